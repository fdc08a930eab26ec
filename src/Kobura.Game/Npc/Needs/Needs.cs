using Kobura.Engine;

namespace Kobura.Game.Npc;

/// <summary>A person's needs, each from 0 to 100. They grow by themselves, and activities lower them.</summary>
public sealed class Needs : Component
{
    private const float Period = 25f;

    private const int MostHigh = 5;

    private const int Usually = 30;

    private const int Eased = 20;

    /// <summary>Without SPECIAL, which people can't lower.</summary>
    public static IReadOnlyList<Need> Shown { get; } = [.. Enum.GetValues<Need>().Where(static n => n != Need.SPECIAL)];

    public static readonly int Length = Enum.GetValues<Need>().Length + 1;

    // In the order of the needs, without SPECIAL.
    private static readonly int[] Limits = [85, 70, 75, 85, 95, 90, 95, 75, 80];

    private readonly int[] _all = new int[Enum.GetValues<Need>().Length];
    private float _untilRise = Period;

    public Manners Manners { get; set; }

    public Need? Likes { get; set; }

    internal Wish? Wish { get; set; }

    internal Wish? Last { get; set; }

    internal double LastServed { get; set; }

    private bool HasEase => World.First<Timetable>() is { } table && (table.HasEase || table.IsExpected(Object.Name));

    /// <summary>Number of times that others have blamed the person for litter.</summary>
    public int Strikes { get; set; }

    public int this[Need need]
    {
        get => _all[(int)need];
        set => _all[(int)need] = Math.Clamp(value, 0, 100);
    }

    public Need? Critical
    {
        get
        {
            for (int i = 0; i < Limits.Length; i++)
            {
                if (_all[i] >= Limits[i])
                {
                    return (Need)i;
                }
            }

            return null;
        }
    }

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

    public Need Worst => Shown.MaxBy(n => this[n]);

    public bool IsMad =>
        (this[Need.HUNGER] == 100 && (this[Need.BORED] == 100 || this[Need.SOCIAL] == 100)) || (this[Need.SICK] == 100 && this[Need.LONELY] == 100);

    public float Pace => this[Need.TIRED] switch { > 89 => 0.6f, > 59 => 0.88f, > 39 => 1f, > 25 => 1.08f, _ => 1.2f };

    /// <summary>The answer is random for usual manners.</summary>
    public bool IsTidyNow() => Manners == Manners.Tidy || (Manners == Manners.Usual && World.Random.Next(100) < Usually);

    public bool IsCarelessNow() => Manners == Manners.Careless || (Manners == Manners.Usual && World.Random.Next(100) < Usually);

    public byte[] ToBytes() => [.. _all.Select(static n => (byte)n), (byte)Math.Min(Strikes, byte.MaxValue)];

    public void Read(ReadOnlySpan<byte> told)
    {
        for (int i = 0; i < _all.Length; i++)
        {
            this[(Need)i] = told[i];
        }

        Strikes = told[^1];
    }

    public void Serve(Need need, bool strong = true)
    {
        int amount = need switch
        {
            Need.THIRST or Need.TOILET => Between(40, 69),
            Need.LONELY => Between(35, 69),
            _ => Between(30, 59),
        };
        this[need] -= strong ? amount + (amount / 2) : amount;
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

    /// <summary>For a person who appears in the middle of a lesson.</summary>
    public void Settle()
    {
        for (int i = 0; i < Limits.Length; i++)
        {
            _all[i] = Math.Min(_all[i], Limits[i] - Eased);
        }
    }

    public void Sweat() => this[Need.THIRST] += HasEase ? 0 : Manners == Manners.Careless ? 3 : 2;

    protected override void OnWake()
    {
        int high = 0;
        foreach (var need in Enum.GetValues<Need>())
        {
            bool isHigh = high < MostHigh && World.Random.Next(100) < 60;
            high += isHigh ? 1 : 0;
            this[need] = isHigh ? Between(40, 84) : Between(0, 44);
        }

        (_untilRise, LastServed) = (World.Random.NextSingle() * Period, World.Time.Now);
    }

    protected override void OnFrame(float seconds)
    {
        _untilRise -= seconds;
        if (_untilRise <= 0f)
        {
            _untilRise += Period;
            if (!HasEase)
            {
                Rise();
            }
        }
    }

    private int Between(int least, int most) => World.Random.Next(least, most + 1);

    private int UpTo(int most) => Between(1, Math.Max(1, most));
}
