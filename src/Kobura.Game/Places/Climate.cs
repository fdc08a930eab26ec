using Kobura.Engine;

namespace Kobura.Game.Places;

/// <summary>Light, air and weather of a map. White colours change nothing.</summary>
public sealed record Climate
{
    public static readonly Climate Mild = new();

    /// <summary>Colour of the haze and of the lower sky.</summary>
    public Color Air { get; init; } = Color.White;

    /// <summary>Colour of the ground beyond the map, such as grass, sea or snow. Null gives meadows.</summary>
    public Color? Ground { get; init; }

    public Color Sun { get; init; } = Color.White;

    /// <summary>Whether it snows instead of raining.</summary>
    public bool IsCold { get; init; }

    /// <summary>Part of the time, from 0 to 1, in which it rains or snows.</summary>
    public float Wetness { get; init; } = 0.33f;

    /// <summary>Metres from the camera at which the haze begins.</summary>
    public float FogStart { get; init; } = 60f;

    /// <summary>Metres from the camera at which the haze hides everything.</summary>
    public float FogEnd { get; init; } = 350f;
}
