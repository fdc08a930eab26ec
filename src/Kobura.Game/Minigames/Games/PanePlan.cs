using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Minigames;

/// <summary>How a <see cref="PaneBridge"/> is laid out.</summary>
/// <param name="Rows">One after the other.</param>
/// <param name="Columns">Panes in a row.</param>
/// <param name="Side">Of a pane, in metres.</param>
/// <param name="Gap">To the next row.</param>
public sealed record PanePlan(int Rows, int Columns, float Side, float Gap)
{
    /// <summary>Metres between two panes of a row.</summary>
    public float Aside { get; init; } = 0.35f;

    /// <summary>Between the rows lie beams, on which one walks to any pane of the next row.</summary>
    public bool HasBeams { get; init; }

    internal float Pitch => Side + Gap;

    internal Mesh Glass { get; } = Shapes.Of(d => d.Block(new Vector3(-Side / 2f, -0.05f, -Side / 2f), new Vector3(Side / 2f, 0.05f, Side / 2f), 0.02f), "pane");

    /// <summary>Seen from below alone: people stand up there in skirts, while others lie in the balls.</summary>
    internal Mesh Underside { get; } = new(
        [new(-Side / 2f, -0.056f, -Side / 2f), new(Side / 2f, -0.056f, -Side / 2f), new(Side / 2f, -0.056f, Side / 2f), new(-Side / 2f, -0.056f, Side / 2f)],
        [-Vector3.UnitY, -Vector3.UnitY, -Vector3.UnitY, -Vector3.UnitY],
        [0, 1, 2, 0, 2, 3],
        "underside");

    internal Mesh Frame { get; } = Shapes.Of(
        d =>
        {
            for (int i = 0; i < 4; i++)
            {
                float half = Side / 2f;
                var (a, b) = i switch
                {
                    0 => (new Vector3(-half, 0f, -half), new Vector3(half, 0f, -half)),
                    1 => (new Vector3(half, 0f, -half), new Vector3(half, 0f, half)),
                    2 => (new Vector3(half, 0f, half), new Vector3(-half, 0f, half)),
                    _ => (new Vector3(-half, 0f, half), new Vector3(-half, 0f, -half)),
                };
                d.Rod(a, b, 0.045f, 6);
            }
        },
        "frame");
}
