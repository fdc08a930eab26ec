/*
 * Prints either one sign on the chest or a motif repeated over trunk, sleeves and skirt. Rows
 * turns a body point into a place within a grid cell and asks one motif shape about it, using
 * AroundBody for the way round and the girth. AroundBody in turn reads the arc table made once by
 * MeasureQuarterArc. A print covers only cloth painted before it, so it must follow its top and
 * skirt in the outfit.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed partial class Dyer
{
    private const float BodyWidthPerDepth = 1.38f;
    private const float TrunkGirthMetres = 0.64f;
    private static readonly float[] QuarterArc = MeasureQuarterArc();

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
        float shift = piece.Number("shift", 0f);
        var single = Motifs.Named(piece.Text("motif", "dot"), Vector2.Zero, piece.Number("size", 0.010f));
        // A whole number of motifs makes the pattern close at the back: a step of 0.05 gives 12.8,
        // rounded to 13.
        float rounds = MathF.Round(TrunkGirthMetres / step);
        var around = Rows(rounds, static p => AroundBody(p), static p => p.Y);
        var opening = Opening(_outfit.All("top").Last());
        // Leaves 4 mm free above the hem and 3 mm beside the neck opening.
        _trunk.Fill(around.Intersect(p => MathF.Max(_cut.TopHem + 0.004f - p.Y, 0.003f - opening(p))), color);
        _sleeve.Fill(Rows(MathF.Round(HalfSleeveGirthMetres * 2f / step), static p => (OnSleeve(p).X / (HalfSleeveGirthMetres * 2f), HalfSleeveGirthMetres * 2f), Down), color);
        // The underside is left out because PaintSkirt has already given it its plain colour.
        _skirt?.Fill(around.Intersect(p => _cut.IsUnderside(p) ? 1f : -1f), color);

        // Where the cloth gets wider, motifs stand further apart but keep their size.
        DistanceShape Rows(float count, Func<Vector3, (float Part, float Length)> girth, Func<Vector3, float> height) => p =>
        {
            float y = height(p) / step;
            float row = MathF.Floor(y);
            var (part, length) = girth(p);
            // Odd rows move by half a cell. Multiplying by length / count turns the cell fraction
            // back into metres: 13 motifs on a girth of 0.80 stand 0.062 m apart.
            return single(new Vector3(Sawtooth((part * count) + shift + (row % 2f == 0f ? 0f : 0.5f)) * length / count, (y - row - 0.5f) * step, 0f));
        };
    }

    /// <summary>How far round the body a point lies, from 0 to 1 starting at the middle of the back, and the body's girth there in metres.</summary>
    private static (float Part, float Length) AroundBody(Vector3 p)
    {
        var (x, z) = (MathF.Abs(p.X) / BodyWidthPerDepth, MathF.Abs(p.Z));
        // Dividing X by the body's proportion makes this angle match the even steps of the table.
        float at = MathF.Atan2(x, z) / (MathF.PI / 2f) * (QuarterArc.Length - 1);
        // Exactly at the side the place is 24, the last entry, so the index stops at 23 to leave a
        // neighbour to interpolate with.
        int i = Math.Min((int)at, QuarterArc.Length - 2);
        float arc = QuarterArc[i] + ((QuarterArc[i + 1] - QuarterArc[i]) * (at - i));
        float quarter = QuarterArc[^1];
        // The back quarter gives 0 to 0.25 and the front continues from 0.25 to 0.5. Negative X
        // then counts back from 1.
        float part = (p.Z < 0f ? arc : (2f * quarter) - arc) / quarter / 4f;
        return (p.X >= 0f ? part : 1f - part, MathF.Sqrt((x * x) + (z * z)) * quarter * 4f);
    }

    /// <summary>Lengths along a quarter of an oval with a half depth of 1, from the middle of its back to its side.</summary>
    private static float[] MeasureQuarterArc()
    {
        // Adds up 24 straight pieces. Entry 0 stays 0 and the last is the whole quarter.
        float[] arc = new float[25];
        for (int i = 1; i < arc.Length; i++)
        {
            Vector2 At(int n)
            {
                var (sin, cos) = MathF.SinCos(n / (arc.Length - 1f) * MathF.PI / 2f);
                return new Vector2(sin * BodyWidthPerDepth, cos);
            }

            arc[i] = arc[i - 1] + Vector2.Distance(At(i), At(i - 1));
        }

        return arc;
    }
}
