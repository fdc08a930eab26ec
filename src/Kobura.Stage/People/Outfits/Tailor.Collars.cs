/*
 * Sews what sits round the neck: shirt collar, sailor collar, hood and scarf. SewExtras calls
 * these methods once the body is sewn. Collars are sheets given by a function of across and down,
 * both from 0 to 1, whose points go through _body.Over to follow the clothes below. Hood and scarf
 * are lofts, rings joined in order, which Plain binds to the trunk.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed partial class Tailor
{
    public static float CollarTop(Piece collar) => collar.Number("high", 0.998f);

    /// <summary>Height of the lower edge. <paramref name="around"/> runs from the back (0) to the front (0.5).</summary>
    public static float CollarEdge(Piece collar, float around) =>
        0.960f - ((0.960f - collar.Number("deep", 0.932f)) * MathF.Pow((1f - MathF.Cos(around * MathF.Tau)) / 2f, 6f));

    /// <summary>Half the gap between the collar's two ends, as a share of the circle round the neck.</summary>
    public static float CollarGap(Piece collar, float down) => collar.Number("gap", 0.016f) + (down * 0.038f);

    private void SewCollar(Piece piece)
    {
        Plate((across, down) =>
        {
            float front = CollarGap(piece, down);
            // Runs from just past the front (0.5) round the back (1) to the other side of the
            // front. With the usual gap the top row goes from 0.516 to 1.484 and the bottom row
            // from 0.554 to 1.446, so the ends spread downward. Values above 1 work because sine
            // and cosine repeat.
            float around = 0.5f + front + (across * (1f - (2f * front)));
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            // 1 at the front, 1/64 at the sides and 0 at the back, so only the front tips dip.
            float tip = MathF.Pow((1f - cos) / 2f, 6f);
            var fold = new Vector3(sin * 0.047f, CollarTop(piece) - (0.010f * tip), (-cos * 0.046f) + 0.001f);
            var edge = new Vector3(sin * 0.076f, CollarEdge(piece, around), -cos * (0.064f + (0.012f * tip)));
            return _body.Over(Vector3.Lerp(fold, edge, down), 0.0050f * (0.4f + down));
        }, 0.0042f, 22, 3, piece.Color());
    }

    private void SewSailorCollar(Piece piece)
    {
        float point = piece.Number("point", 0.815f);
        float back = piece.Number("back", 0.815f);

        // Half of the inner and the outer edge, from the middle of the back over the shoulder to the point in front.
        Vector3[] inner =
        [
            new(0f, 0.966f, -0.052f), new(0.030f, 0.966f, -0.044f), new(0.050f, 0.966f, -0.016f), new(0.051f, 0.962f, 0.016f), new(0.034f, 0.915f, 0.07f),
            new(0.004f, point + 0.012f, 0.09f),
        ];
        // Needs as many points as the inner edge, because Along reads both with the same share and
        // so pairs them point by point.
        Vector3[] outer =
        [
            new(0f, back, -0.09f), new(0.098f, back, -0.085f), new(0.112f, 0.940f, -0.045f), new(0.106f, 0.965f, 0.02f), new(0.074f, 0.890f, 0.080f),
            new(0.006f, point - 0.014f, 0.095f),
        ];
        int first = _cloth.Positions.Count;
        Slab.AddTo(_cloth, (across, down) =>
        {
            // 1 at both front points and 0 at the middle of the back, so one half of the outline
            // serves both sides.
            float half = MathF.Abs((across * 2f) - 1f);
            var p = Vector3.Lerp(Along(inner, half), Along(outer, half), down);
            return _body.Over(p with { X = across < 0.5f ? -p.X : p.X }, 0.006f + (0.006f * BodyBones.Ramp(0.90f, 0.95f, p.Y)));
        }, 0.003f, _detail.Pieces(26), _detail.Pieces(5), static (across, down) => ClothArea.Extra.Coord(across, down / 2f), Color.White);
        Finish(first);
    }

    private static Vector3 Along(Vector3[] path, float t)
    {
        float at = t * (path.Length - 1);
        // The cap keeps i + 1 inside the path at t = 1: with six points, at is 5 and i is 4, which
        // gives the last point.
        int i = Math.Min((int)at, path.Length - 2);
        return Vector3.Lerp(path[i], path[i + 1], at - i);
    }

    private void SewHood(Piece piece)
    {
        Ring At(float height, float side, float front, float back, float z) => new(new Vector3(0f, height, z), side, front, back);
        // The rings climb out of the neckline, turn over at 0.992 and go down outside. Larger back
        // radii let the hood hang behind.
        var hood = new Loft(
            At(0.962f, 0.052f, 0.050f, 0.050f, 0f), At(0.990f, 0.062f, 0.056f, 0.072f, -0.006f), At(0.992f, 0.080f, 0.066f, 0.100f, -0.010f),
            At(0.965f, 0.094f, 0.078f, 0.118f, -0.010f), At(0.925f, 0.088f, 0.066f, 0.112f, -0.010f), At(0.905f, 0.05f, 0.03f, 0.06f, -0.01f));
        Plain(hood, piece.Color(), 24, BodyBones.Trunk, steps: 2);
    }

    private void SewScarf(Piece piece)
    {
        Ring At(float height, float side, float depth) => Ring.Flat(height, side, depth, 0.004f);
        var scarf = new Loft(
            At(0.962f, 0.05f, 0.05f), At(1.000f, 0.058f, 0.058f), At(1.006f, 0.072f, 0.072f),
            At(0.985f, 0.086f, 0.084f), At(0.955f, 0.080f, 0.078f), At(0.945f, 0.05f, 0.05f));
        Plain(scarf, piece.Color(), 24, BodyBones.Trunk, steps: 2);
        // One loose end hangs from 0.955 down to 0.755, in the second colour if the piece has one.
        Plate((across, down) => _body.Over(new Vector3(0.052f - (across * 0.040f), 0.955f - (down * 0.20f), 0.084f), 0.010f), 0.010f, 2, 6, piece.Color(1));
    }
}
