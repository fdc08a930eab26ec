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
    internal void Glass(Shapes.Draft draft, Vector3 at) =>
        draft.Sheet(at + new Vector3(-Side / 2f, 0.05f, -Side / 2f), Vector3.UnitZ * Side, Vector3.UnitX * Side);

    /// <summary>Seen from below alone: people stand up there in skirts, while others lie in the balls.</summary>
    internal void Underside(Shapes.Draft draft, Vector3 at) =>
        draft.Sheet(at + new Vector3(-Side / 2f, -0.056f, -Side / 2f), Vector3.UnitX * Side, Vector3.UnitZ * Side);

    internal void Frame(Shapes.Draft draft, Vector3 at)
    {
        float half = Side / 2f;
        Span<Vector3> corners = [at + new Vector3(-half, 0f, -half), at + new Vector3(half, 0f, -half), at + new Vector3(half, 0f, half), at + new Vector3(-half, 0f, half)];
        for (int i = 0; i < corners.Length; i++)
        {
            draft.Rod(corners[i], corners[(i + 1) % corners.Length], 0.045f, 6);
        }
    }
}
