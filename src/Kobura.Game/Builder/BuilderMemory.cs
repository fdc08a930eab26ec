using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>What the builder remembers for the player until the game ends, from one thing and one map to the next.</summary>
public sealed class BuilderMemory : WorldSystem
{
    /// <summary>Roots and the like go into the ground; what is made around its middle stands on it.</summary>
    private const float Deep = -0.2f;

    private readonly Dictionary<ThingKind, Bounds> _bounds = [];
    private int _nextColor;

    /// <summary>Where the player last was in the catalogue: department and group, empty for none.</summary>
    public (string Department, string Group) Place { get; set; }

    /// <summary>Colours that the player has kept.</summary>
    public Color?[] Colors { get; } = new Color?[3];

    /// <summary>The kind of cube in hand; 0 takes cubes away.</summary>
    public byte Cube { get; set; } = 5;

    /// <summary>The name under which a land was last kept.</summary>
    public string LandName { get; set; } = "";

    /// <summary>What stood in Cube land before another land was loaded; null for nothing. It outlasts the game.</summary>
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

    /// <summary>Of things in maps.</summary>
    public RememberedForm Standing { get; } = new();

    /// <summary>Of what is built or worn on the workbench, seen from what it hangs on.</summary>
    public RememberedForm Hanging { get; } = new();

    /// <summary>Keeps a colour in place of the oldest.</summary>
    public void Keep(Color color)
    {
        if (!Colors.Contains(color))
        {
            Colors[_nextColor] = color;
            _nextColor = (_nextColor + 1) % Colors.Length;
        }
    }

    /// <summary>How far a thing reaches below the point at which it is placed, as a negative height.</summary>
    public float FootOf(ThingKind kind) => BoundsOf(kind).Min.Y is < Deep and var low ? low : 0f;

    /// <summary>How far it reaches around that point.</summary>
    public float HalfOf(ThingKind kind) => MathF.Max(BoundsOf(kind).Size.X, BoundsOf(kind).Size.Z) / 2f;

    private Bounds BoundsOf(ThingKind kind)
    {
        if (!_bounds.TryGetValue(kind, out var bounds))
        {
            // Out of sight.
            var away = new Vector3(0f, -500f, 0f);
            var it = World.Spawn(kind.Template, away);
            bounds = Bounds.Of(it);
            it.Destroy();
            _bounds[kind] = bounds = new Bounds(bounds.Min - away, bounds.Max - away);
        }

        return bounds;
    }
}
