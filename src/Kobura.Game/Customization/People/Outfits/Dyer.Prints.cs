/*
 * Paints a print, either one sign on the front of the trunk or a small motif repeated over trunk,
 * sleeves and skirt by folding each point into a cell of a staggered grid.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

internal sealed partial class Dyer
{
    /// <summary>A pattern over trunk, sleeves and skirt: dots, flowers, stars, hearts; or one big sign on the chest.</summary>
    private void PaintPrint(Piece piece)
    {
        var color = piece.Color();
        if (piece.Has("sign"))
        {
            var at = new Vector2(0f, piece.Number("at", 0.82f));
            _trunk.Fill(Front(Motifs.Named(piece.Text("sign"), at, piece.Number("size", 0.03f))), color);
            return;
        }

        float step = piece.Number("step", 0.05f);
        string motif = piece.Text("motif", "dot");
        var single = Motifs.Named(motif, Vector2.Zero, piece.Number("size", 0.010f));
        DistanceShape Spread(Func<Vector3, Vector2> flat) => p =>
        {
            // Odd rows shift by half a step. At a step of 0.05 the point (0.06, 0.08) gives q =
            // (1.2, 1.6) and row 1, so the motif is measured at (0.01, 0.005).
            var q = flat(p) / step;
            float row = MathF.Floor(q.Y);
            float shifted = q.X + (row % 2f == 0f ? 0f : 0.5f);
            return single(new Vector3(Wave(shifted) * step, (q.Y - row - 0.5f) * step, 0f));
        };
        var around = Spread(static p => new Vector2(MathF.Abs(p.Z) > 0.045f ? p.X + (p.Z > 0f ? 0f : 0.3f) : p.Z + 0.6f, p.Y));
        _trunk.Fill(around.Meet(p => _cut.Hem + 0.004f - p.Y), color);
        _sleeve.Fill(Spread(static p => new Vector2(MathF.Abs(p.Z) > 0.025f ? Out(p) + 0.01f : p.Z + 0.3f, Down(p))), color);
        // Around runs from 0 to 1, so a step of 0.05 makes 20 columns.
        _skirt?.Fill(Spread(static p => new Vector2(Around(p), p.Y)).Meet(p => _cut.IsUnderside(p) ? 1f : -1f), color);
    }
}
