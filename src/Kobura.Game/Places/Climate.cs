using Kobura.Engine;

namespace Kobura.Game.Places;

/// <summary>Light, air and weather of a map. White colours change nothing.</summary>
public sealed record Climate
{
    public static readonly Climate Mild = new();

    public Color Air { get; init; } = Color.White;

    /// <summary>Colour beyond the map, such as grass, sea or snow. Null gives meadows.</summary>
    public Color? Ground { get; init; }

    public Color Sun { get; init; } = Color.White;

    public bool IsCold { get; init; }

    public float Wetness { get; init; } = 0.33f;

    public float FogStart { get; init; } = 60f;

    public float FogEnd { get; init; } = 350f;
}
