using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>The builder's settings, kept for all things and maps until the game ends.</summary>
public sealed class BuilderMemory : WorldSystem
{
    /// <summary>Height in metres to which roots and the like reach into the ground. Things that reach deeper have their origin in the middle.</summary>
    private const float Deep = -0.2f;

    private readonly Dictionary<ThingKind, Bounds> _bounds = [];
    private int _nextColor;

    /// <summary>The department and group of the catalogue that the player opened last; empty for none.</summary>
    public (string Department, string Group) Place { get; set; }

    public Color?[] Colors { get; } = new Color?[3];

    /// <summary>The kind of cube in hand; 0 removes cubes.</summary>
    public byte Cube { get; set; } = 5;

    public string LandName { get; set; } = "";

    /// <summary>The land that stood in Cube land before another was loaded; null for none. It is kept after the game ends.</summary>
    public string? LandBefore
    {
        get => KeptLands.Read(KeptLands.LastLoaded);
        set
        {
            if (value is not null)
            {
                KeptLands.Keep(KeptLands.LastLoaded, () => value)();
            }
        }
    }

    /// <summary>Remembered place, turn and size of things in maps.</summary>
    public RememberedForm Standing { get; } = new();

    /// <summary>Remembered place, turn and size of things on the workbench, relative to what they hang on.</summary>
    public RememberedForm Hanging { get; } = new();

    /// <summary>Stores a colour in place of the oldest.</summary>
    public void Keep(Color color)
    {
        if (!Colors.Contains(color))
        {
            Colors[_nextColor] = color;
            _nextColor = (_nextColor + 1) % Colors.Length;
        }
    }

    /// <summary>How far a thing with its origin in the middle reaches below it, as a negative height; 0 for other things.</summary>
    public float FootOf(ThingKind kind) => BoundsOf(kind).Min.Y is < Deep and var low ? low : 0f;

    /// <summary>How far a thing reaches sideways from the point at which it is placed.</summary>
    public float HalfOf(ThingKind kind) => MathF.Max(BoundsOf(kind).Size.X, BoundsOf(kind).Size.Z) / 2f;

    private Bounds BoundsOf(ThingKind kind)
    {
        if (!_bounds.TryGetValue(kind, out var bounds))
        {
            var away = new Vector3(0f, -500f, 0f);
            var it = World.Spawn(kind.Template, away);
            bounds = Bounds.Of(it);
            it.Destroy();
            _bounds[kind] = bounds = new Bounds(bounds.Min - away, bounds.Max - away);
        }

        return bounds;
    }
}
