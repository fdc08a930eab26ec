/*
 * Shades creases onto cloth that the outfit's pieces have already painted, so PaintFolds has to
 * run after them or their fills would hide its work. Sleeve and trunk are creased for any outfit,
 * while collar, trouser and skirt folds depend on the pieces and the cut. Wrinkles are strokes on
 * a plane, and body points are first brought into that plane: unrolled for the sleeve, mirrored
 * for the trunk, shifted to the leg's middle for trousers.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed partial class Dyer
{
    /// <summary>
    /// Half the way round a circle of 0.037 m radius, about 0.116 m.
    /// </summary>
    private const float HalfSleeveMetres = 0.037f * MathF.PI;

    private void PaintFolds()
    {
        FoldSleeve();
        FoldTrunk();
        if (_outfit.Find("collar") is { } collar)
        {
            DistanceShape edge = p => OffCollar(p, collar);
            _trunk.Tone(edge.Grow(0.0060f), Dyes.Fold).Tone(p => MathF.Abs(edge(p) - 0.0006f) - 0.0014f, Dyes.Seam);
        }

        // Without a "legs" piece the comparison with null is false, so bare legs get no trouser
        // folds.
        if (_outfit.Find("legs")?.Number("loose", 0f) > 0.005f)
        {
            FoldTrousers();
        }

        if (_flatSkirt is not null && _cut.Pleats == 0 && _outfit.Find("skirt")?.Has("wrap") == false)
        {
            // Nine folds go round the skirt. Their width grows with Y, from nothing at the waist
            // to 38% of a repeat at the hem.
            _flatSkirt.Tone(static p => (MathF.Abs(Sawtooth((p.X * 9f) + 0.25f)) - (0.19f * p.Y)) / 9f, Dyes.Fold);
        }
    }

    private void FoldSleeve()
    {
        var wrinkles = Distance.Union(
            Flat.Stroke(new(0.104f, 0.146f, 0.0004f), new(0.072f, 0.158f, 0.0040f), new(0.022f, 0.153f, 0.0004f)),
            Flat.Stroke(new(0.100f, 0.182f, 0.0004f), new(0.066f, 0.175f, 0.0034f), new(0.034f, 0.186f, 0.0004f)),
            Flat.Stroke(new(-0.090f, 0.176f, 0.0004f), new(-0.058f, 0.167f, 0.0034f), new(-0.020f, 0.172f, 0.0004f)),
            Flat.Stroke(new(0.106f, 0.050f, 0.0010f), new(0.080f, 0.076f, 0.0036f), new(0.052f, 0.112f, 0.0004f)),
            Flat.Stroke(new(-0.106f, 0.050f, 0.0010f), new(-0.080f, 0.080f, 0.0036f), new(-0.056f, 0.116f, 0.0004f)),
            Flat.Stroke(new(0.060f, _cut.SleeveLength - 0.052f, 0.0004f), new(0.030f, _cut.SleeveLength - 0.045f, 0.0030f), new(-0.004f, _cut.SleeveLength - 0.050f, 0.0004f)));
        _sleeve.Tone(p => wrinkles(OnSleeve(p)), Dyes.Fold);
        var top = _outfit.All("top").Last();
        // Comes after the wrinkles so that the inside of the sleeve stays flat and dark. Last()
        // throws if the outfit has no top.
        _sleeve.Fill(p => _cut.IsInSleeve(p) ? -1f : 1f, top.Color("cuff", top.Color()).Shade(0.6f));
    }

    private void FoldTrunk()
    {
        // The second term grows below a height of 0.895, so the armhole line tapers away instead
        // of ending bluntly.
        DistanceShape seam = p => MathF.Abs(_cut.OffSleeve(p) - 0.0016f) + (0.06f * MathF.Max(0f, 0.895f - p.Y));
        _trunk.Tone(seam.Grow(0.0030f), Dyes.Fold, 0.008f).Tone(seam.Grow(0.0014f), Dyes.Seam);
        var wrinkles = Distance.Union(
            Flat.Stroke(new(0.112f, 0.722f, 0.0010f), new(0.086f, 0.704f, 0.0042f), new(0.044f, 0.708f, 0.0004f)),
            Flat.Stroke(new(0.114f, 0.682f, 0.0010f), new(0.092f, 0.676f, 0.0034f), new(0.062f, 0.686f, 0.0004f)),
            Flat.Stroke(new(0.104f, 0.852f, 0.0010f), new(0.088f, 0.826f, 0.0038f), new(0.078f, 0.782f, 0.0004f)));
        // The mirrored X serves both sides with one set of strokes, and the hem term stops them 12
        // mm above the top's hem.
        _trunk.Tone(p => MathF.Max(wrinkles(p with { X = MathF.Abs(p.X) }), _cut.TopHem + 0.012f - p.Y), Dyes.Fold);
    }

    private void FoldTrousers()
    {
        var wrinkles = Distance.Union(
            Flat.Stroke(new(0.042f, 0.300f, 0.0004f), new(0.014f, 0.289f, 0.0040f), new(-0.018f, 0.296f, 0.0004f)),
            Flat.Stroke(new(-0.044f, 0.268f, 0.0004f), new(-0.016f, 0.262f, 0.0036f), new(0.014f, 0.272f, 0.0004f)),
            Flat.Stroke(new(0.040f, 0.142f, 0.0004f), new(0.010f, 0.130f, 0.0038f), new(-0.024f, 0.136f, 0.0004f)));
        _leg.Tone(p => wrinkles(p with { X = p.X - Cut.LegX }), Dyes.Fold);
    }

    /// <summary>A place on the unrolled sleeve: X runs from its outside to the front, Y from the shoulder to the hand.</summary>
    private static Vector3 OnSleeve(Vector3 p) => new(MathF.Atan2(p.Z, Out(p)) / MathF.PI * HalfSleeveMetres, Down(p), 0f);

    /// <summary>Metres from a place on the trunk to the edge of a folded collar; below 0 under the collar.</summary>
    private static float OffCollar(Vector3 p, Piece collar)
    {
        // 0 at the middle of the back, 0.25 at the side and 0.5 at the middle of the front, the
        // same for left and right.
        float around = MathF.Atan2(MathF.Abs(p.X) / 0.074f, -p.Z / 0.070f) / MathF.Tau;
        float edge = Tailor.CollarEdge(collar, around);
        float down = Math.Clamp((Tailor.CollarTop(collar) - p.Y) / (Tailor.CollarTop(collar) - edge), 0f, 1f);
        // A point is under the collar only if it is above the edge and outside the front gap. With
        // a gap of 0.05, the middle of the front is 0.05 * 0.452, about 0.023 m, away.
        return MathF.Max(edge - p.Y, (around - 0.5f + Tailor.CollarGap(collar, down)) * MathF.Tau * 0.072f);
    }
}
