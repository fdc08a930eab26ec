using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Combat;

/// <summary>The special paint that an avatar has for the blaster, and the kind that is loaded.</summary>
[PartOf(Home.Avatar)]
public sealed class Paints : AvatarPart
{
    /// <summary>Seconds for which shots stay stronger.</summary>
    private const float StrongTime = 45f;

    // More than twice at once is of no use.
    private const int MostStrong = 2;

    private readonly int[] _left = new int[Enum.GetValues<PaintKind>().Length];
    private readonly Queue<double> _strongUntil = [];

    /// <summary>By how much plain shots are stronger than usual.</summary>
    public int Strength => 1 << _strongUntil.Count;

    /// <summary>The kind that is loaded; null for plain paint, of which there is always some.</summary>
    public PaintKind? Loaded { get; private set; }

    /// <summary>Shots left of a kind.</summary>
    public int Left(PaintKind kind) => _left[(int)kind];

    public void Add(PaintKind kind, int shots) => _left[(int)kind] += shots;

    /// <summary>Adds paint that is rare, and says so.</summary>
    public void Find(PaintKind kind, int shots)
    {
        Add(kind, shots);
        Tell(kind == PaintKind.Fire ? $"Lucky find! Fire paint: {shots}" : $"Lucky find! Shock paint: {shots}");
    }

    /// <summary>Makes plain shots twice as strong for a while.</summary>
    public void Strengthen()
    {
        if (_strongUntil.Count < MostStrong)
        {
            _strongUntil.Enqueue(World.Time.Now + StrongTime);
            TellShooter($"Your shots are {Strength} times as strong");
        }
    }

    /// <summary>One shot: says with what.</summary>
    public PaintKind? Spend()
    {
        var spent = Loaded;
        if (spent is { } kind && --_left[(int)kind] <= 0)
        {
            LoadNext();
        }

        return spent;
    }

    /// <summary>Loads the next kind of which there is some, or plain paint after the last.</summary>
    public void LoadNext()
    {
        int next = Loaded is { } now ? (int)now + 1 : 0;
        while (next < _left.Length && _left[next] <= 0)
        {
            next++;
        }

        Loaded = next < _left.Length ? (PaintKind)next : null;
    }

    protected override void OnFrame(float seconds)
    {
        if (_strongUntil.TryPeek(out double end) && World.Time.Now >= end)
        {
            _strongUntil.Dequeue();
            TellShooter("Your shots are weaker again");
        }
    }

    /// <summary>Without a blaster in the hands the message would be a riddle.</summary>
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
