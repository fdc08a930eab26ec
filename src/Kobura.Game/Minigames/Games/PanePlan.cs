using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Minigames;

/// <summary>The layout of a <see cref="PaneBridge"/>.</summary>
public sealed record PanePlan(int Rows, int Columns, float Side, float Gap)
{
    public float Aside { get; init; } = 0.35f;

    /// <summary>Players walk on the beams to any pane of the next row.</summary>
    public bool HasBeams { get; init; }

    internal float Pitch => Side + Gap;

    internal void Glass(Shapes.Draft draft, Vector3 at) =>
        draft.Sheet(at + new Vector3(-Side / 2f, 0.05f, -Side / 2f), Vector3.UnitZ * Side, Vector3.UnitX * Side);

    /// <summary>The underside is opaque, so that players in the pool can't look up through the pane.</summary>
    internal void Underside(Shapes.Draft draft, Vector3 at) =>
        draft.Sheet(at + new Vector3(-Side / 2f, -0.056f, -Side / 2f), Vector3.UnitX * Side, Vector3.UnitZ * Side);

    /// <summary>The bars meet at the corners and need no ends.</summary>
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
