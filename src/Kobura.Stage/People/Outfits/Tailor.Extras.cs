/*
 * Sews the extras of an outfit onto the cloth that SewBody has already filled. SewExtras walks the
 * recipe in order and passes each piece it knows to its method. Parts are appended to _cloth, so
 * sheets and bows note the vertex count first, add their points and then call Finish, which binds
 * them to the trunk and sets their light from that index on. Plate wraps these steps for a plain
 * sheet, while Plain adds a loft with bones of the caller's choice and leaves its light alone.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed partial class Tailor
{
    /// <summary>
    /// One fixed spot of the texture for plain parts, whose dye comes in as vertex colour instead.
    /// </summary>
    private static readonly Vector2 PlainCoord = ClothArea.Plain.Coord(0.5f, 0.5f);

    private void SewExtras()
    {
        foreach (var piece in _outfit.Pieces)
        {
            // Goes by Name, so "bow.obi" is sewn as a bow. Other names, such as "legs" or "top",
            // pass without effect.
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

    private void SewCuffs(Piece piece)
    {
        float end = _cut.SleeveLength;
        float radius = piece.Number("wide", 0.0335f);
        Ring At(float down, float r) => Ring.Across(BodyBones.Shoulder + (BodyBones.RightArmDirection * (end + down)), BodyBones.RightArmDirection, r, r * 1.03f);
        // Starts 0.02 before the sleeve's end, passes it by 0.012, then turns back inward to a
        // narrow ring round the wrist.
        var cuff = new Loft(At(-0.02f, radius), At(0.012f, radius), At(0.0125f, radius - 0.004f), At(0f, 0.015f));
        Plain(cuff, piece.Color(), 14, BodyBones.Arm, mirrored: true);
    }

    private void SewApron(Piece piece)
    {
        float hem = piece.Number("hem", 0.36f);
        int first = _cloth.Positions.Count;
        // Takes the Extra area from 0.5 to 1 in the second direction, since the sailor collar uses
        // 0 to 0.5.
        Slab.AddTo(_cloth, (across, down) =>
        {
            float height = 0.885f + ((hem - 0.885f) * down);
            // Half the width: 0.062 at the chest, 0.124 at height 0.66 and 0.154 at the hem.
            float half = 0.062f + (0.062f * BodyBones.Ramp(0.74f, 0.66f, height)) + (0.03f * BodyBones.Ramp(0.66f, hem, height));
            float x = half * (1f - (2f * across));
            return OverSkirt(_body.Over(new Vector3(x, height, 0.092f - (x * x * 3f)), 0.006f));
        }, 0.004f, _detail.Pieces(10), _detail.Pieces(12), static (across, down) => ClothArea.Extra.Coord(across, 0.5f + (down / 2f)), Color.White);
        Finish(first);
    }

    /// <summary>Moves a point forward until it lies in front of skirt and legs. <see cref="_body"/> has only trunk and sleeves.</summary>
    private Vector3 OverSkirt(Vector3 p)
    {
        if (_cut.Skirt is not { } skirt || p.Y > 0.67f)
        {
            return p with { Z = MathF.Max(p.Z, 0.105f + (0.022f * BodyBones.Ramp(0.62f, 0.45f, p.Y)) - (p.X * p.X * 3f)) };
        }

        // Turns height into a place along the skirt: 0 at 0.672 and ring 5 at the hem. With the
        // hem at 0.36, a height of 0.516 lies halfway.
        float along = skirt.AlongRing(5) * (0.672f - p.Y) / (0.672f - _cut.SkirtHem);
        var radii = new Vector2(skirt.At(0.25f, along).X, skirt.At(0.5f, along).Z + 0.012f);
        // Stays below 1 so that the power below never gets a negative base, which would give NaN.
        float inside = MathF.Min(0.999f, MathF.Abs(p.X) / radii.X);
        // Front of a slightly squared ellipse: halfway to the side it still has about 0.88 of the
        // depth in the middle.
        return p with { Z = MathF.Max(p.Z, radii.Y * MathF.Pow(1f - MathF.Pow(inside, 2.1f), 1f / 2.1f)) };
    }

    private void SewBow(Piece piece)
    {
        float size = piece.Number("size", 1f);
        float height = piece.Number("at", 0.925f);
        // Flips depth and facing together, so the same points make a bow on the back.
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
        // Scaling comes first and works about the ball's own centre. After the move it would scale
        // the knot's position too.
        _cloth.Add(tied, Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(knot + new Vector3(0f, 0f, 0.005f * behind)));
        Finish(first);
    }

    private void Plate(Func<float, float, Vector3> place, float thickness, int columns, int rows, Color color)
    {
        int first = _cloth.Positions.Count;
        Slab.AddTo(_cloth, place, thickness, _detail.Pieces(columns), _detail.Pieces(rows), static (_, _) => PlainCoord, color);
        Finish(first);
    }

    private void Plain(Loft loft, Color color, int sides, Func<Vector3, BoneShare> bones, int steps = 1, bool mirrored = false)
    {
        // Built apart from the cloth so that the same part can be added again, mirrored to the
        // other side.
        var part = loft.AddTo(new Surface(), _detail.Sides(sides), _detail.Steps(steps), static (_, _) => PlainCoord, color);
        _cloth.Add(part);
        if (mirrored)
        {
            _cloth.Add(part, Matrix4x4.CreateScale(-1f, 1f, 1f));
        }

        _cloth.Bind(bones);
    }

    private void Finish(int first)
    {
        // Bind gets no start index, so parts are bound right after they are added, before parts
        // with other bones follow.
        _cloth.Bind(BodyBones.Trunk);
        // Darkens cloth close to the chin: the light is 0.65 from height 0.985 up and 1 from 0.95
        // down.
        Shade(_cloth, first, static p => 0.65f + (0.35f * BodyBones.Ramp(0.985f, 0.95f, p.Y)));
    }
}
