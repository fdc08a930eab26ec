/*
 * Paints tops and their sleeves. PaintTop finds the hem and the neck opening, fills the cloth
 * around that opening, and then lays sleeves, patterns, edges and front details over it in turn.
 * The opening is a hole in the fill, so a top painted earlier shows through it. Sleeve patterns
 * use Down and Out, which measure along and across the arm and treat both arms as one.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed partial class Dyer
{
    private void PaintTop(Piece piece)
    {
        var color = piece.Color();
        var seam = Dyes.Seam(color);
        // The hem never falls below the cut's own, even if the piece asks for it.
        float hem = MathF.Max(_cut.TopHem, piece.Number("hem", 0.6f));
        var opening = Opening(piece);
        // Cloth lies above the hem and outside the opening. Negating the opening's distance turns
        // its inside into a hole.
        DistanceShape cloth = p => MathF.Max(hem - 0.0012f - p.Y, -opening(p));
        _trunk.Fill(cloth, color);
        if (!piece.Has("sleeveless"))
        {
            _sleeve.Fill(color);
            PaintSleeve(piece, color, seam);
        }

        if (piece.Has("stripes"))
        {
            float step = piece.Number("step", 0.026f);
            DistanceShape stripes = p => (MathF.Abs(Sawtooth(p.Y / step)) - 0.25f) * step;
            _trunk.Fill(cloth.Intersect(stripes), piece.Color(1));
            // Follows PaintSleeve, so stripes run over cuffs too.
            _sleeve.Fill(p => (MathF.Abs(Sawtooth(Down(p) / step)) - 0.25f) * step, piece.Color(1));
        }

        if (piece.Has("yoke"))
        {
            _trunk.Fill(p => MathF.Max(0.875f - p.Y, -opening(p)), piece.Color(1)).Fill(Band(0.875f, 0.0015f), seam);
            _sleeve.Fill(static p => Down(p) - 0.05f, piece.Color(1));
        }

        if (piece.Has("ribs"))
        {
            var band = Band(hem + 0.011f, 0.013f);
            // 64 ribs go round the body, each darkened over 34% of its width.
            _trunk.Fill(band, color.Shade(0.95f)).Tone(band.Intersect(static p => (MathF.Abs(Sawtooth(AroundBody(p).Part * 64f)) - 0.17f) * 0.01f), Dyes.Fold)
                .Fill(Band(hem + 0.024f, 0.001f), seam);
        }

        if (piece.Has("trim"))
        {
            var trim = piece.Color("trim", Dyes.White);
            // Trim follows the opening for 7 mm on the cloth side only. A top without an opening
            // has distance 1 everywhere and gets just the hem band.
            _trunk.Fill(cloth.Intersect(p => MathF.Abs(opening(p)) - 0.007f), trim).Fill(Band(hem + 0.016f, 0.0042f), trim);
            _sleeve.Fill(p => MathF.Abs(Down(p) - _cut.SleeveLength + 0.018f) - 0.003f, trim);
        }

        if (piece.Has("open") || piece.Has("cross"))
        {
            _trunk.Fill(cloth.Intersect(p => MathF.Abs(opening(p)) - 0.0014f), seam);
        }

        PaintFront(piece, color, seam, hem);
        if (piece.Has("lapels"))
        {
            PaintLapels(color, seam, piece.Number("open", 0.78f));
        }

        // Comes last so that plackets, zips and lapels end at the hem line.
        _trunk.Fill(Band(hem + 0.0006f, 0.0012f), seam);
    }

    private static DistanceShape Opening(Piece piece)
    {
        if (piece.Has("cross"))
        {
            // By custom the wearer's left side lies on top.
            return Front(Flat.Polygon(new(-0.052f, 0.99f), new(-0.050f, 0.955f), new(0.012f, 0.868f), new(0.050f, 0.955f), new(0.052f, 0.99f)));
        }

        if (!piece.Has("open"))
        {
            // A constant above 0 means no point is in the opening, so callers need no special
            // case.
            return static _ => 1f;
        }

        float low = piece.Number("open", 0.78f);
        float wide = piece.Number("neck", 0.050f);
        var v = Front(Flat.Polygon(new(0f, low), new(-wide, 0.952f), new(-wide, 1f), new(wide, 1f), new(wide, 0.952f)));
        float gap = piece.Number("gap", 0f);
        // With a gap the opening is the V joined to a strip down the front, 2 * gap wide, so the
        // top hangs open to its hem.
        return gap <= 0f ? v : p => MathF.Min(v(p), MathF.Max(MathF.Abs(p.X) - gap, -p.Z));
    }

    private void PaintSleeve(Piece piece, Color color, Color seam)
    {
        float end = _cut.SleeveLength;
        if (piece.Has("short"))
        {
            // A short sleeve lies over a long one, so that arms are always dressed.
            var under = piece.Color("short", Dyes.White);
            _sleeve.Fill(static p => 0.125f - Down(p), under).Fill(static p => MathF.Abs(Down(p) - 0.124f) - 0.0016f, seam);
            // Leaving here means a short sleeve gets no cuff, ribs or side stripe.
            return;
        }

        if (piece.Has("ribs") || piece.Has("cuff"))
        {
            var cuff = piece.Color("cuff", color.Shade(0.93f));
            // The cuff is the last 26 mm before the hand.
            DistanceShape band = p => end - 0.026f - Down(p);
            _sleeve.Fill(band, cuff).Fill(p => MathF.Abs(Down(p) - end + 0.026f) - 0.0013f, seam);
            if (piece.Has("ribs"))
            {
                // X over the half girth runs from -1 to 1, so 11 gives 22 ribs round the sleeve.
                _sleeve.Tone(band.Intersect(static p => (MathF.Abs(Sawtooth(OnSleeve(p).X / HalfSleeveMetres * 11f)) - 0.17f) * 0.01f), Dyes.Fold);
            }
        }

        if (piece.Has("sidestripe"))
        {
            var stripe = piece.Color("sidestripe", Dyes.White);
            // Two stripes 6.4 mm wide, kept to the outer side of the arm by the Out term.
            _sleeve.Fill(static p => MathF.Max(MathF.Abs(MathF.Abs(p.Z) - 0.006f) - 0.0032f, -Out(p)), stripe);
        }
    }

    /// <summary>Metres from the shoulder towards the hand.</summary>
    private static float Down(Vector3 p) => Vector3.Dot((p with { X = MathF.Abs(p.X) }) - BodyBones.Shoulder, BodyBones.RightArmDirection);

    /// <summary>Metres from the middle of the arm away from the body.</summary>
    private static float Out(Vector3 p) =>
        Vector3.Dot((p with { X = MathF.Abs(p.X) }) - BodyBones.Shoulder, new Vector3(-BodyBones.RightArmDirection.Y, BodyBones.RightArmDirection.X, 0f));
}
