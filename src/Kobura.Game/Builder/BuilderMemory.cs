using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>The builder's settings, which all maps share.</summary>
public sealed class BuilderMemory : WorldSystem
{
    // A thing whose lowest point is deeper than this has its origin in the middle, not at its foot.
    private const float LowestRootMetres = -0.2f;

    private readonly Dictionary<ThingKind, Bounds> _bounds = [];
    private int _nextColor;

    public (string Department, string Group) CatalogueSection { get; set; }

    public Color?[] Colors { get; } = new Color?[3];

    /// <summary>Number of a <see cref="CubeKind"/>; 0 removes cubes.</summary>
    public byte CubeInHand { get; set; } = 5;

    public string LandName { get; set; } = "";

    public string? PreviousLand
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

    public RememberedForm MapForm { get; } = new();

    public RememberedForm WorkbenchForm { get; } = new();

    public void KeepColor(Color color)
    {
        if (!Colors.Contains(color))
        {
            Colors[_nextColor] = color;
            _nextColor = (_nextColor + 1) % Colors.Length;
        }
    }

    /// <summary>Height of a thing's lowest point if its origin is in the middle; 0 for other things.</summary>
    public float FootHeightOf(ThingKind kind) => BoundsOf(kind).Min.Y is < LowestRootMetres and var low ? low : 0f;

    public float HalfWidthOf(ThingKind kind) => MathF.Max(BoundsOf(kind).Size.X, BoundsOf(kind).Size.Z) / 2f;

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
