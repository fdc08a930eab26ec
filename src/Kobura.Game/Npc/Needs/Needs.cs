/*
 * Keeps a person's needs as numbers and changes them over time. OnWake draws random starting
 * values, OnFrame calls Rise every 25 seconds unless needs are paused, and Satisfy lowers a need
 * with side effects on others. Writes go through the indexer, which clamps to 0 to 100; Settle
 * alone writes directly, since it only lowers values. ToBytes and Read carry the state between
 * games in a fixed layout.
 */
using Kobura.Engine;

namespace Kobura.Game.Npc;

/// <summary>A person's needs, each from 0 to 100. They grow by themselves, and activities lower them.</summary>
public sealed class Needs : Component
{
    private const float RiseSeconds = 25f;

    private const int MostHighNeeds = 5;

    private const int UsualMannersPercent = 30;

    private const int SettleMargin = 20;

    /// <summary>Without SPECIAL, which people can't lower.</summary>
    public static IReadOnlyList<Need> ShownNeeds { get; } = [.. Enum.GetValues<Need>().Where(static n => n != Need.SPECIAL)];

    /// <summary>
    /// One byte for each of the 10 needs and one for Strikes make 11. ShowNeeds cuts its array by
    /// this number, so it must match ToBytes and Read.
    /// </summary>
    public static readonly int ByteCount = Enum.GetValues<Need>().Length + 1;

    // In the order of the needs, without SPECIAL.
    private static readonly int[] UrgentLimits = [85, 70, 75, 85, 95, 90, 95, 75, 80];

    /// <summary>
    /// Indexed by the numeric value of Need, so the enum must stay without gaps.
    /// </summary>
    private readonly int[] _values = new int[Enum.GetValues<Need>().Length];
    private float _secondsUntilRise = RiseSeconds;

    public Manners Manners { get; set; }

    public Need? PreferredNeed { get; set; }

    internal Wish? Wish { get; set; }

    internal Wish? LastWish { get; set; }

    internal double LastServedTime { get; set; }

    /// <summary>
    /// Without a timetable needs are never paused.
    /// </summary>
    private bool IsPaused => World.First<Timetable>() is { } table && (table.HasPausedNeeds || table.IsNeededByQuest(Object.Name));

    /// <summary>Number of times that others have blamed the person for litter.</summary>
    public int Strikes { get; set; }

    public int this[Need need]
    {
        get => _values[(int)need];
        set => _values[(int)need] = Math.Clamp(value, 0, 100);
    }

    /// <summary>
    /// Order beats size: with HUNGER at 85 and THIRST at 100 the result is HUNGER. SPECIAL has no
    /// limit and is never urgent; null means that no limit is reached.
    /// </summary>
    public Need? FirstUrgent
    {
        get
        {
            for (int i = 0; i < UrgentLimits.Length; i++)
            {
                if (_values[i] >= UrgentLimits[i])
                {
                    return (Need)i;
                }
            }

            return null;
        }
    }

    /// <summary>
    /// The first matching arm wins, so 25 is "none", 26 is "light" and 91 is "very urgent".
    /// </summary>
    public static string Describe(int need) => need switch
    {
        <= 25 => $"{need} · none",
        <= 40 => $"{need} · light",
        <= 60 => $"{need} · normal",
        <= 75 => $"{need} · strong",
        <= 90 => $"{need} · urgent",
        _ => $"{need} · very urgent",
    };

    public static string NameOf(Need need) => need switch
    {
        Need.HUNGER => "Hunger",
        Need.THIRST => "Thirst",
        Need.TOILET => "Needs a break",
        Need.SOCIAL => "Wants to chat",
        Need.WISDOM => "Wants to learn",
        Need.LONELY => "Lonely",
        Need.TIRED => "Tired",
        Need.SICK => "Unwell",
        Need.BORED => "Bored",
        _ => "Special",
    };

    /// <summary>
    /// With equal values the need that comes first in the enum wins.
    /// </summary>
    public Need Worst => ShownNeeds.MaxBy(n => this[n]);

    public bool IsOutOfControl =>
        (this[Need.HUNGER] == 100 && (this[Need.BORED] == 100 || this[Need.SOCIAL] == 100)) || (this[Need.SICK] == 100 && this[Need.LONELY] == 100);

    public float WalkSpeedFactor => this[Need.TIRED] switch { > 89 => 0.6f, > 59 => 0.88f, > 39 => 1f, > 25 => 1.08f, _ => 1.2f };

    /// <summary>
    /// Usual manners roll anew at each call, so ask once and keep the answer where one decision
    /// must hold.
    /// </summary>
    public bool IsTidyNow() => Manners == Manners.Tidy || (Manners == Manners.Usual && World.Random.Next(100) < UsualMannersPercent);

    public bool IsCarelessNow() => Manners == Manners.Careless || (Manners == Manners.Usual && World.Random.Next(100) < UsualMannersPercent);

    /// <summary>
    /// Needs never exceed 100 and fit a byte, but Strikes has no upper bound and is capped at 255.
    /// </summary>
    public byte[] ToBytes() => [.. _values.Select(static n => (byte)n), (byte)Math.Min(Strikes, byte.MaxValue)];

    /// <summary>
    /// Expects ByteCount bytes, with Strikes last. The indexer clamps values above 100.
    /// </summary>
    public void Read(ReadOnlySpan<byte> told)
    {
        for (int i = 0; i < _values.Length; i++)
        {
            this[(Need)i] = told[i];
        }

        Strikes = told[^1];
    }

    public void Satisfy(Need need, bool strong = true)
    {
        int amount = need switch
        {
            Need.THIRST or Need.TOILET => Between(40, 69),
            Need.LONELY => Between(35, 69),
            _ => Between(30, 59),
        };
        // Strong adds half again in whole numbers: 59 becomes 59 + 29 = 88. The indexer stops at
        // 0.
        this[need] -= strong ? amount + (amount / 2) : amount;
        // Satisfying one need moves others, for example drinking raises TOILET by 10 to 19.
        switch (need)
        {
            case Need.THIRST:
                this[Need.TOILET] += Between(10, 19);
                this[Need.SICK] += Between(5, 9);
                break;
            case Need.TOILET:
                this[Need.SICK] += Between(2, 4);
                break;
            case Need.HUNGER:
                this[Need.SICK] += Between(5, 14);
                break;
            case Need.SICK:
                this[Need.LONELY] -= Between(15, 29);
                this[Need.TOILET] += Between(10, 19);
                break;
        }
    }

    /// <summary>
    /// One roll of k, from 0 to 2, drives all the needs, so they rise slowly or quickly together.
    /// Tidy people get "good", which adds to THIRST, LONELY, WISDOM and SOCIAL; the others get
    /// "bad", which adds to BORED. TIRED, for example, grows by 1 to 4 when k is 0 and by 1 to 8
    /// when it is 2.
    /// </summary>
    public void Rise()
    {
        bool isTidy = IsTidyNow();
        int good = isTidy ? Between(0, 4) : 0;
        int bad = isTidy ? 0 : Between(0, 4);
        int k = Between(0, 2);
        this[Need.THIRST] += UpTo(k + good);
        this[Need.HUNGER] += UpTo((2 * k) + 2);
        this[Need.TOILET] += UpTo(k);
        this[Need.LONELY] += UpTo(k) + (2 * good);
        this[Need.TIRED] += UpTo((2 * k) + 4);
        this[Need.SICK] += UpTo(k + 11);
        this[Need.BORED] += bad + UpTo(3 * k);
        this[Need.WISDOM] += good + UpTo(3 * k);
        this[Need.SOCIAL] += good + UpTo((4 * k) + 1);
        this[Need.SPECIAL] += UpTo(k);
    }

    /// <summary>
    /// Caps each need 20 below its urgent limit, HUNGER at 65 for example, so that none is urgent
    /// afterwards. Lower values stay.
    /// </summary>
    public void Settle()
    {
        for (int i = 0; i < UrgentLimits.Length; i++)
        {
            _values[i] = Math.Min(_values[i], UrgentLimits[i] - SettleMargin);
        }
    }

    public void Sweat() => this[Need.THIRST] += IsPaused ? 0 : Manners == Manners.Careless ? 3 : 2;

    /// <summary>
    /// The first rise comes after a random part of the 25 seconds, so people who appear together
    /// don't all rise in the same frame.
    /// </summary>
    protected override void OnWake()
    {
        int high = 0;
        foreach (var need in Enum.GetValues<Need>())
        {
            // Each need has a 60 percent chance to start high until five do; the rest start at 44
            // or less.
            bool isHigh = high < MostHighNeeds && World.Random.Next(100) < 60;
            high += isHigh ? 1 : 0;
            this[need] = isHigh ? Between(40, 84) : Between(0, 44);
        }

        (_secondsUntilRise, LastServedTime) = (World.Random.NextSingle() * RiseSeconds, World.Time.Now);
    }

    protected override void OnFrame(float seconds)
    {
        _secondsUntilRise -= seconds;
        if (_secondsUntilRise <= 0f)
        {
            // Adding keeps the overshoot, so -0.1 becomes 24.9. The countdown also runs during a
            // pause, so missed rises are skipped and not made up later.
            _secondsUntilRise += RiseSeconds;
            if (!IsPaused)
            {
                Rise();
            }
        }
    }

    /// <summary>
    /// Both ends are included; Next leaves out its upper bound, hence the + 1.
    /// </summary>
    private int Between(int least, int most) => World.Random.Next(least, most + 1);

    /// <summary>
    /// Gives at least 1 even for 0, so each need grows at every rise.
    /// </summary>
    private int UpTo(int most) => Between(1, Math.Max(1, most));
}
