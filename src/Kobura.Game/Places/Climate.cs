using Kobura.Engine;

namespace Kobura.Game.Places;

/// <summary>What the air of a map is like at all hours. White changes nothing.</summary>
public sealed record Climate
{
    public static readonly Climate Mild = new();

    /// <summary>Colours the haze and the foot of the sky.</summary>
    public Color Air { get; init; } = Color.White;

    /// <summary>What lies beyond the map: grass, sea or snow. Null leaves meadows.</summary>
    public Color? Ground { get; init; }

    public Color Sun { get; init; } = Color.White;

    /// <summary>Snow falls there instead of rain.</summary>
    public bool IsCold { get; init; }

    /// <summary>For which part of the time it rains or snows.</summary>
    public float Wetness { get; init; } = 0.33f;

    public float FogStart { get; init; } = 60f;

    public float FogEnd { get; init; } = 350f;
}
