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

    /// <summary>Only its upper side shows: around it is the <see cref="Frame"/>, below it the <see cref="Underside"/>.</summary>
    internal Mesh Glass { get; } = Shapes.Of(d => d.Sheet(new Vector3(-Side / 2f, 0.05f, -Side / 2f), Vector3.UnitZ * Side, Vector3.UnitX * Side), "pane");

    /// <summary>Seen from below alone: people stand up there in skirts, while others lie in the balls.</summary>
    internal Mesh Underside { get; } =
        Shapes.Of(d => d.Sheet(new Vector3(-Side / 2f, -0.056f, -Side / 2f), Vector3.UnitX * Side, Vector3.UnitZ * Side), "underside");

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
