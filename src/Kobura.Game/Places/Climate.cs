using Kobura.Engine;

namespace Kobura.Game.Places;

/// <summary>A white <see cref="HazeColor"/> or <see cref="SunColor"/> changes nothing.</summary>
public sealed record Climate
{
    public static readonly Climate Mild = new();

    public Color HazeColor { get; init; } = Color.White;

    /// <summary>Colour beyond the map, such as grass, sea or snow. Null gives meadows.</summary>
    public Color? GroundColor { get; init; }

    public Color SunColor { get; init; } = Color.White;

    public bool HasSnow { get; init; }

    public float RainShare { get; init; } = 0.33f;

    public float FogStartMetres { get; init; } = 60f;

    public float FogEndMetres { get; init; } = 350f;
}
