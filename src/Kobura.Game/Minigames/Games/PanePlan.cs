using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Minigames;

/// <summary>The layout of a <see cref="PaneBridge"/>.</summary>
/// <param name="Side">Side length of a pane in metres.</param>
/// <param name="Gap">Metres between two rows.</param>
public sealed record PanePlan(int Rows, int Columns, float Side, float Gap)
{
    /// <summary>Metres between two panes of a row.</summary>
    public float Aside { get; init; } = 0.35f;

    /// <summary>Whether beams lie between the rows, on which players can walk to any pane of the next row.</summary>
    public bool HasBeams { get; init; }

    internal float Pitch => Side + Gap;

    /// <summary>Draws the upper side of a pane. The <see cref="Frame"/> is around it, the <see cref="Underside"/> below.</summary>
    internal void Glass(Shapes.Draft draft, Vector3 at) =>
        draft.Sheet(at + new Vector3(-Side / 2f, 0.05f, -Side / 2f), Vector3.UnitZ * Side, Vector3.UnitX * Side);

    /// <summary>Draws the opaque lower side of a pane, so that players in the pool can't look up through it.</summary>
    internal void Underside(Shapes.Draft draft, Vector3 at) =>
        draft.Sheet(at + new Vector3(-Side / 2f, -0.056f, -Side / 2f), Vector3.UnitX * Side, Vector3.UnitZ * Side);

    /// <summary>Draws a bar with six faces along each side. The bars meet at the corners and need no ends.</summary>
    internal void Frame(Shapes.Draft draft, Vector3 at)
    {
        // Radius of a bar in metres.
        const float Thick = 0.045f;
        ReadOnlySpan<Vector3> corners = [new(-1f, 0f, -1f), new(1f, 0f, -1f), new(1f, 0f, 1f), new(-1f, 0f, 1f)];
        for (int i = 0; i < corners.Length; i++)
        {
            var (from, to) = (corners[i], corners[(i + 1) % corners.Length]);
            for (int edge = 0; edge <= 6; edge++)
            {
                var (up, aside) = MathF.SinCos(edge * MathF.Tau / 6f);
                var normal = ((from + to) / 2f * aside) + (Vector3.UnitY * up);
                float wide = (Side / 2f) + (aside * Thick);
                int corner = draft.Corner(at + (from * wide) + (Vector3.UnitY * up * Thick), normal);
                draft.Corner(at + (to * wide) + (Vector3.UnitY * up * Thick), normal);
                if (edge > 0)
                {
                    draft.Quad(corner - 2, corner, corner + 1, corner - 1);
                }
            }
        }
    }
}
