namespace Kobura.Game.Builder;

/// <param name="Part">By which part of its size the thing grows or shrinks.</param>
public sealed record EditStep(string Text, float Metres, float Degrees, float Part)
{
    // A wall's height is a multiple of each vertical step, so that players can put one wall exactly on top of another.
    public static readonly IReadOnlyList<EditStep> MapSteps =
    [
        new("XS", 0.01f, 1f, 0.05f) { VerticalMetres = 0.1f / 3f },
        new("S", 0.02f, 5f, 0.1f) { VerticalMetres = 0.2f / 3f },
        new("M", 0.04f, 15f, 0.2f) { VerticalMetres = 0.4f / 3f },
        new("L", 0.2f, 45f, 1f) { VerticalMetres = 2f / 3f },
        new("XXL", 0.4f, 90f, 2f) { VerticalMetres = 4f / 3f },
    ];

    public static readonly IReadOnlyList<EditStep> WornSteps = [new("XS", 0.001f, 1f, 0.001f), new("S", 0.01f, 5f, 0.01f), new("M", 0.05f, 15f, 0.05f)];

    public float VerticalMetres { get; init; } = Metres;
}
