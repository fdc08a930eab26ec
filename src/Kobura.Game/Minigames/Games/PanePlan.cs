using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Minigames;

public sealed record PanePlan(int Rows, int Columns, float PaneMetres, float RowGapMetres)
{
    public float PaneGapMetres { get; init; } = 0.35f;

    /// <summary>Whether there is a beam before and behind each row, on which players walk to any of its panes.</summary>
    public bool HasBeams { get; init; }

    internal float RowSpacing => PaneMetres + RowGapMetres;

    internal void DrawGlass(Shapes.Draft draft, Vector3 at) =>
        draft.Sheet(at + new Vector3(-PaneMetres / 2f, 0.05f, -PaneMetres / 2f), Vector3.UnitZ * PaneMetres, Vector3.UnitX * PaneMetres);

    /// <summary>The underside is opaque, so that players in the pool can't look up through the pane.</summary>
    internal void DrawUnderside(Shapes.Draft draft, Vector3 at) =>
        draft.Sheet(at + new Vector3(-PaneMetres / 2f, -0.056f, -PaneMetres / 2f), Vector3.UnitX * PaneMetres, Vector3.UnitZ * PaneMetres);

    internal void DrawFrame(Shapes.Draft draft, Vector3 at)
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
                float wide = (PaneMetres / 2f) + (aside * Thick);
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
