/*
 * Keeps an avatar's stock of special paint, the kind that is loaded and the boosts that make shots
 * stronger for a while. Add fills the stock, LoadNext chooses a kind, and Spend takes one shot of
 * it. Strengthen queues the end time of a boost, and OnFrame removes it when that time has come.
 */
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Combat;

[PartOf(Home.Avatar)]
public sealed class Paints : AvatarPart
{
    private const float BoostSeconds = 45f;

    private const int MostBoosts = 2;

    private readonly int[] _left = new int[Enum.GetValues<PaintKind>().Length];
    /// <summary>
    /// Boosts last equally long, so the earliest end is at the front and OnFrame need only look
    /// there.
    /// </summary>
    private readonly Queue<double> _boostEnds = [];

    /// <summary>
    /// No boost gives 1, one gives 2 and two give 4.
    /// </summary>
    public int StrengthFactor => 1 << _boostEnds.Count;

    /// <summary>Null for plain paint, which never runs out.</summary>
    public PaintKind? Loaded { get; private set; }

    public int Left(PaintKind kind) => _left[(int)kind];

    public void Add(PaintKind kind, int shots) => _left[(int)kind] += shots;

    public void AddLuckyFind(PaintKind kind, int shots)
    {
        Add(kind, shots);
        Tell(kind == PaintKind.Fire ? $"Lucky find! Fire paint: {shots}" : $"Lucky find! Shock paint: {shots}");
    }

    public void Strengthen()
    {
        if (_boostEnds.Count < MostBoosts)
        {
            _boostEnds.Enqueue(World.Time.Now + BoostSeconds);
            TellShooter($"Your shots are {StrengthFactor} times as strong");
        }
    }

    /// <summary>
    /// Returns the kind of this shot, even when it was the last one and another kind is now loaded.
    /// </summary>
    public PaintKind? Spend()
    {
        var spent = Loaded;
        if (spent is { } kind && --_left[(int)kind] <= 0)
        {
            LoadNext();
        }

        return spent;
    }

    public void LoadNext()
    {
        // The search only goes upwards and ends at plain paint. With nothing but Fire in stock,
        // repeated calls give Fire, null, Fire.
        int next = Loaded is { } now ? (int)now + 1 : 0;
        while (next < _left.Length && _left[next] <= 0)
        {
            next++;
        }

        Loaded = next < _left.Length ? (PaintKind)next : null;
    }

    protected override void OnFrame(float seconds)
    {
        if (_boostEnds.TryPeek(out double end) && World.Time.Now >= end)
        {
            _boostEnds.Dequeue();
            TellShooter("Your shots are weaker again");
        }
    }

    private void TellShooter(string text)
    {
        if (Object.Get<ToolBelt>()?.InHand?.Barrel is not null)
        {
            Tell(text);
        }
    }

    [MenuAction("RIFLE", "V1")]
    private void Choose()
    {
        LoadNext();
        if (Loaded is null && _left.All(static l => l <= 0))
        {
            Tell("You have only plain paint");
        }
    }
}
