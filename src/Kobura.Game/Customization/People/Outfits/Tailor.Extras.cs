/*
 * Sews an outfit's extra pieces into the shared _cloth. SewExtras picks a method by the name of
 * each piece and passes over names it has no case for. Cuffs, hood and the scarf's ring are lofts
 * through rings, sewn by Plain. Collars, apron and the scarf's end are slabs, whose place function
 * turns across and down, both 0 to 1, into a point lifted off the body by _body.Over. Once added,
 * a piece has to be bound to bones, in Plain or in Finish, which also needs the vertex count from
 * before the piece.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

internal sealed partial class Tailor
{
    /// <summary>
    /// One point in the middle of the plain area, shared by all vertices of a piece without a
    /// pattern, so that only the colour handed over tells pieces apart.
    /// </summary>
    private static readonly Vector2 PlainCoord = ClothArea.Plain.Coord(0.5f, 0.5f);

    private void SewExtras()
    {
        foreach (var piece in _outfit.Pieces)
        {
            switch (piece.Name)
            {
                case "cuffs":
                    SewCuffs(piece);
                    break;
                case "collar":
                    SewCollar(piece);
                    break;
                case "sailor":
                    SewSailorCollar(piece);
                    break;
                case "bow":
                    SewBow(piece);
                    break;
                case "hood":
                    SewHood(piece);
                    break;
                case "scarf":
                    SewScarf(piece);
                    break;
                case "apron":
                    SewApron(piece);
                    break;
            }
        }
    }

    /// <summary>Bands that look out of the sleeves.</summary>
    private void SewCuffs(Piece piece)
    {
        float end = _cut.SleeveEnd;
        float radius = piece.Number("wide", 0.0335f);
        Ring At(float down, float r) => Ring.Across(BodyBones.Shoulder + (BodyBones.ArmWay * (end + down)), BodyBones.ArmWay, r, r * 1.03f);
        // The band starts 0.02 inside the sleeve, so that no gap shows, and stands out by 0.012.
        // The last two rings turn the edge inward: by default the radii are 0.0335, 0.0335, 0.0295
        // and 0.015.
        var cuff = new Loft(At(-0.02f, radius), At(0.012f, radius), At(0.0125f, radius - 0.004f), At(0f, 0.015f));
        Plain(cuff, piece.Color(), 14, BodyBones.Arm, mirrored: true);
    }

    /// <summary>The fold-down collar of a shirt, with two tips in front.</summary>
    private void SewCollar(Piece piece)
    {
        float high = piece.Number("high", 0.998f);
        float deep = piece.Number("deep", 0.936f);
        float gap = piece.Number("gap", 0.016f);
        Plate((across, down) =>
        {
            // Half the opening, in turns round the neck. With the default gap it grows from 0.016
            // at the fold to 0.054 at the edge, which spreads the tips about 39 degrees apart.
            float front = gap + (down * 0.038f);
            float around = 0.5f + front + (across * (1f - (2f * front)));
            var (sin, cos) = MathF.SinCos(around * MathF.Tau);
            // 1 in front and 0 behind. The sixth power keeps it small elsewhere, 0.016 at the
            // side, so that only the tips reach down towards deep.
            float tip = MathF.Pow(MathF.Abs(-cos + 1f) / 2f, 6f);
            var fold = new Vector3(sin * 0.047f, high - (0.010f * tip), (-cos * 0.046f) + 0.001f);
            var edge = new Vector3(sin * 0.074f, 0.960f - ((0.960f - deep) * tip), -cos * (0.064f + (0.012f * tip)));
            return _body.Over(Vector3.Lerp(fold, edge, down), 0.0045f * (0.4f + down));
        }, 0.0035f, 22, 3, piece.Color());
    }

    /// <summary>The big collar of a sailor blouse: square behind, running to a point in front.</summary>
    private void SewSailorCollar(Piece piece)
    {
        float point = piece.Number("point", 0.815f);
        float back = piece.Number("back", 0.815f);

        // Half of the inner and the outer edge, from the middle of the back over the shoulder to the point in front.
        Vector3[] inner = [new(0f, 0.966f, -0.052f), new(0.030f, 0.966f, -0.044f), new(0.050f, 0.966f, -0.016f), new(0.051f, 0.962f, 0.016f), new(0.034f, 0.915f, 0.07f), new(0.004f, point + 0.012f, 0.09f)];
        Vector3[] outer = [new(0f, back, -0.09f), new(0.098f, back, -0.085f), new(0.112f, 0.940f, -0.045f), new(0.106f, 0.965f, 0.02f), new(0.074f, 0.890f, 0.080f), new(0.006f, point - 0.014f, 0.095f)];
        int first = _cloth.Positions.Count;
        // Uses the first half of the extra area and the apron the second, so the two can carry
        // different patterns. White leaves the colours of the texture as they are.
        Slab.AddTo(_cloth, (across, down) =>
        {
            // 0 at the middle of the back and 1 at both front points, so one half serves both
            // sides, with X turned round for the first.
            float half = MathF.Abs((across * 2f) - 1f);
            var p = Vector3.Lerp(Along(inner, half), Along(outer, half), down);
            return _body.Over(p with { X = across < 0.5f ? -p.X : p.X }, 0.006f + (0.006f * BodyBones.Ramp(0.90f, 0.95f, p.Y)));
        }, 0.003f, _detail.Pieces(26), _detail.Pieces(5), static (across, down) => ClothArea.Extra.Coord(across, down / 2f), Color.White);
        Finish(first);
    }

    /// <summary>
    /// Each stretch between two points gets an equal share of t, whatever its length, so inner and
    /// outer need equally many points for their corners to match. Six points at t = 0.5 give 2.5,
    /// halfway from the third to the fourth. At t = 1 the index is held at the last stretch.
    /// </summary>
    private static Vector3 Along(Vector3[] path, float t)
    {
        float at = t * (path.Length - 1);
        int i = Math.Min((int)at, path.Length - 2);
        return Vector3.Lerp(path[i], path[i + 1], at - i);
    }

    /// <summary>
    /// The rings rise and widen up to 0.992, then fall outside and draw in again at 0.905. Larger
    /// back radii let the bulk hang behind.
    /// </summary>
    private void SewHood(Piece piece)
    {
        Ring At(float height, float side, float front, float back, float z) => new(new Vector3(0f, height, z), side, front, back);
        var hood = new Loft(
            At(0.962f, 0.052f, 0.050f, 0.050f, 0f), At(0.990f, 0.062f, 0.056f, 0.072f, -0.006f), At(0.992f, 0.080f, 0.066f, 0.100f, -0.010f),
            At(0.965f, 0.094f, 0.078f, 0.118f, -0.010f), At(0.925f, 0.088f, 0.066f, 0.112f, -0.010f), At(0.905f, 0.05f, 0.03f, 0.06f, -0.01f));
        Plain(hood, piece.Color(), 24, BodyBones.Trunk, steps: 2);
    }

    private void SewScarf(Piece piece)
    {
        Ring At(float height, float side, float depth) => Ring.Flat(height, side, depth, 0.004f);
        var scarf = new Loft(At(0.962f, 0.05f, 0.05f), At(1.000f, 0.058f, 0.058f), At(1.006f, 0.072f, 0.072f), At(0.985f, 0.086f, 0.084f), At(0.955f, 0.080f, 0.078f), At(0.945f, 0.05f, 0.05f));
        Plain(scarf, piece.Color(), 24, BodyBones.Trunk, steps: 2);
        Plate((across, down) => _body.Over(new Vector3(0.052f - (across * 0.040f), 0.955f - (down * 0.20f), 0.084f), 0.010f), 0.010f, 2, 6, piece.Color(1));
    }

    private void SewApron(Piece piece)
    {
        float hem = piece.Number("hem", 0.36f);
        int first = _cloth.Positions.Count;
        Slab.AddTo(_cloth, (across, down) =>
        {
            float height = 0.885f + ((hem - 0.885f) * down);
            // Half the width: 0.062 at the top, 0.124 at height 0.66 and 0.154 at the hem.
            float half = 0.062f + (0.062f * BodyBones.Ramp(0.74f, 0.66f, height)) + (0.03f * BodyBones.Ramp(0.66f, hem, height));
            float x = half * (1f - (2f * across));
            // The body is cleared first and the skirt after it, since OverSkirt only ever moves a
            // point forward.
            return OverSkirt(_body.Over(new Vector3(x, height, 0.092f - (x * x * 3f)), 0.006f));
        }, 0.004f, _detail.Pieces(10), _detail.Pieces(12), static (across, down) => ClothArea.Extra.Coord(across, 0.5f + (down / 2f)), Color.White);
        Finish(first);
    }

    /// <summary>Skirts and legs are no part of the draped body: what hangs in front keeps a hand's breadth off the middle.</summary>
    private Vector3 OverSkirt(Vector3 p)
    {
        if (_cut.Skirt is not { } skirt || p.Y > 0.67f)
        {
            return p with { Z = MathF.Max(p.Z, 0.105f - (p.X * p.X * 3f)) };
        }

        // The share of the way down to the skirt's hem, scaled to where ring 5 lies along the
        // loft.
        float along = skirt.AlongRing(5) * (0.672f - p.Y) / (0.672f - _cut.SkirtHem);
        var radii = new Vector2(skirt.At(0.25f, along).X, skirt.At(0.5f, along).Z + 0.010f);
        // Held below 1 so that the root stays real beyond the skirt's side. Halfway to the side,
        // the front stands at 0.87 of its depth in the middle.
        float inside = MathF.Min(0.999f, MathF.Abs(p.X) / radii.X);
        return p with { Z = MathF.Max(p.Z, radii.Y * MathF.Sqrt(1f - (inside * inside))) };
    }

    private void SewBow(Piece piece)
    {
        float size = piece.Number("size", 1f);
        float height = piece.Number("at", 0.925f);
        float behind = piece.Has("behind") ? -1f : 1f;
        var knot = _body.Over(new Vector3(0f, height, 0.06f * behind), 0.012f);
        int first = _cloth.Positions.Count;
        foreach (float side in new[] { 1f, -1f })
        {
            Vector3 At(float x, float y, float z) => knot + (new Vector3(x * side, y, z * behind) * size);
            var front = new Vector3(0f, 0f, behind);
            Clump.Point[] loop =
            [
                new(At(0f, 0f, 0f), front, 0.006f * size, 0.004f), new(At(0.022f, 0.006f, 0.006f), front, 0.016f * size, 0.010f),
                new(At(0.048f, 0.006f, 0.004f), front, 0.020f * size, 0.009f), new(At(0.055f, 0.005f, 0.002f), front, 0.012f * size, 0.004f),
            ];
            Clump.AddTo(_cloth, loop, _detail.Pieces(6), static (_, _) => PlainCoord, piece.Color(), _detail.IsNear);
            Clump.Point[] tail =
            [
                new(At(0f, 0f, -0.002f), front, 0.006f * size, 0.003f), new(At(0.014f, -0.030f, 0.002f), front, 0.010f * size, 0.004f),
                new(At(0.024f, -0.062f, 0.003f), front, 0.013f * size, 0.003f),
            ];
            Clump.AddTo(_cloth, tail, _detail.Pieces(4), static (_, _) => PlainCoord, piece.Color());
        }

        var ball = new Loft(
            Ring.Flat(0.013f, 0f, 0f), Ring.Flat(0.010f, 0.008f, 0.007f), Ring.Flat(0f, 0.011f, 0.009f), Ring.Flat(-0.010f, 0.008f, 0.007f), Ring.Flat(-0.013f, 0f, 0f));
        var tied = ball.AddTo(new Surface(), _detail.Sides(8), 1, static (_, _) => PlainCoord, piece.Color(1));
        // Scaled about its own middle before it is moved; the other way round, the size would also
        // shift the knot.
        _cloth.Add(tied, Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(knot + new Vector3(0f, 0f, 0.005f * behind)));
        Finish(first);
    }

    private void Plate(Func<float, float, Vector3> place, float thickness, int columns, int rows, Color color)
    {
        int first = _cloth.Positions.Count;
        Slab.AddTo(_cloth, place, thickness, _detail.Pieces(columns), _detail.Pieces(rows), static (_, _) => PlainCoord, color);
        Finish(first);
    }

    /// <summary>
    /// The loft becomes a surface of its own first, as a mirrored piece adds it twice, the second
    /// time with X turned round. Binding follows both copies, so that each gets its bones.
    /// </summary>
    private void Plain(Loft loft, Color color, int sides, Func<Vector3, BoneShare> bones, int steps = 1, bool mirrored = false)
    {
        var part = loft.AddTo(new Surface(), _detail.Sides(sides), _detail.Steps(steps), static (_, _) => PlainCoord, color);
        _cloth.Add(part);
        if (mirrored)
        {
            _cloth.Add(part, Matrix4x4.CreateScale(-1f, 1f, 1f));
        }

        _cloth.Bind(bones);
    }

    /// <summary>
    /// Darkens only the vertices from first on, from full brightness at height 0.95 down to 0.65 at
    /// 0.985, close to the neck.
    /// </summary>
    private void Finish(int first)
    {
        _cloth.Bind(BodyBones.Trunk);
        Shade(_cloth, first, static p => 0.65f + (0.35f * BodyBones.Ramp(0.985f, 0.95f, p.Y)));
    }
}
