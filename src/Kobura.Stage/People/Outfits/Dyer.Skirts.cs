/*
 * Paints skirts, belts, sailor collars and aprons. PaintSkirt works on two canvases over the same
 * cloth: the flat one for patterns that follow the way round, the body one for those that follow
 * height or the front. PaintBelt draws on the trunk. Sailor collar and apron share the extra
 * canvas, the collar where Y is below 1 and the apron above, so an outfit can have both.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed partial class Dyer
{
    private void PaintSkirt(Piece piece)
    {
        // A skirt piece needs a cut with a skirt, otherwise both skirt canvases are null.
        var canvas = _skirt!;
        var color = piece.Color();
        canvas.Fill(color);
        if (piece.Has("plaid"))
        {
            var line = piece.Color("plaid", Dyes.White);
            float repeats = 10f;
            // Ten repeats, a whole number, let the plaid meet itself where X wraps. Broad bands
            // cover 22% of a repeat, and being see-through they look denser where they cross.
            _flatSkirt!.Fill(p => (MathF.Abs(Sawtooth(p.X * repeats)) - 0.11f) / repeats, line.WithAlpha(0.28f));
            canvas.Fill(p => (MathF.Abs(Sawtooth(p.Y / 0.062f)) - 0.11f) * 0.06f, line.WithAlpha(0.28f));
            // Half a repeat of shift puts the thin lines midway between the broad bands.
            _flatSkirt.Fill(p => (MathF.Abs(Sawtooth((p.X * repeats) + 0.5f)) - 0.018f) / repeats, line.WithAlpha(0.75f));
            canvas.Fill(p => (MathF.Abs(Sawtooth((p.Y / 0.062f) + 0.5f)) - 0.018f) * 0.06f, line.WithAlpha(0.75f));
        }

        if (piece.Has("stripes"))
        {
            float step = piece.Number("step", 0.026f);
            // Half of every step is coloured, so stripe and ground are equally wide.
            canvas.Fill(p => (MathF.Abs(Sawtooth(p.Y / step)) - 0.25f) * step, piece.Color(1));
        }

        if (_cut.Pleats > 0)
        {
            // Shades 44% of each pleat, with a sharp edge where the sawtooth jumps, as if the next
            // pleat lay over it.
            _flatSkirt!.Tone(p => (0.06f - Sawtooth((p.X * _cut.Pleats) + 0.25f)) / _cut.Pleats, Dyes.Fold);
            _flatSkirt.Fill(p => (MathF.Abs(Sawtooth((p.X * _cut.Pleats) + 0.5f)) - 0.045f) / _cut.Pleats, Dyes.Seam(color).WithAlpha(0.8f));
        }

        float hem = _cut.SkirtHem;
        if (piece.Has("wrap"))
        {
            canvas.Tone(Front(Flat.Stroke(new(-0.030f, 0.66f, 0.0035f), new(-0.052f, hem, 0.0055f))), Dyes.Fold);
            // The thin edge lies slightly nearer the middle than the broad shadow it runs along.
            canvas.Fill(Front(Flat.Stroke(new(-0.027f, 0.66f, 0.0012f), new(-0.047f, hem, 0.0012f))), Dyes.Seam(color));
        }

        if (piece.Has("line"))
        {
            canvas.Fill(Band(hem + 0.027f, 0.0030f), piece.Color("line", Dyes.White));
        }

        if (piece.Has("frill"))
        {
            // The frill's upper edge waves between 20 and 28 mm above the hem. 34 is whole, so the
            // wave closes at the back.
            canvas.Fill(p => p.Y - hem - 0.024f - (0.004f * MathF.Sin(AroundBody(p).Part * 34f * MathF.Tau)), piece.Color("frill", Dyes.White));
        }

        // When the wearer crouches, the skirt falls over the knees and shows its underside.
        canvas.Fill(p => _cut.IsUnderside(p) ? -1f : 1f, p => color.Shade(0.94f - (0.16f * BodyBones.Ramp(0.55f, 0.9f, MathF.Abs(MathF.Sin(p.X * 95f))))));
    }

    private void PaintBelt(Piece piece)
    {
        float at = piece.Number("at", 0.69f);
        float half = piece.Number("wide", 0.02f) / 2f;
        var (color, seam) = (piece.Color(), Dyes.Seam(piece.Color()));
        _trunk.Fill(Band(at, half), color).Line(Band(at, half), 0.0022f, seam);
        if (piece.Has("cord"))
        {
            // The cord takes the middle 22% of the belt's height.
            _trunk.Fill(Band(at, half * 0.22f), piece.Color(1));
        }

        if (piece.Has("buckle"))
        {
            _trunk.Line(Front(Flat.Box(new(0f, at), new(half * 1.3f, half * 0.95f), 0.003f)), 0.0035f, Dyes.White);
        }

        if (piece.Has("knot"))
        {
            var ends = Front(Flat.Polygon(new(-0.004f, at), new(-0.038f, at - 0.085f), new(-0.022f, at - 0.090f), new(0.004f, at - 0.01f)).BothSides());
            var knot = Front(Flat.Box(new(0f, at), new(0.014f, half * 1.25f), 0.005f));
            // The ends go first so that the knot covers the place where they begin.
            _trunk.Fill(ends, color).Line(ends, 0.002f, seam).Fill(knot, color).Line(knot, 0.002f, seam);
        }
    }

    private void PaintSailorCollar(Piece piece)
    {
        _extra.Fill(static p => p.Y - 1f, piece.Color());
        foreach (float line in new[] { 0.72f, 0.86f })
        {
            // Sizes here are fractions of the collar's own height, not metres.
            _extra.Fill(p => MathF.Abs(p.Y - line) - 0.028f, piece.Color(1));
        }
    }

    private void PaintApron(Piece piece)
    {
        var color = piece.Color();
        _extra.Fill(static p => 1f - p.Y, color);
        var pocket = Flat.Box(new(0.5f, 1.62f), new(0.24f, 0.10f), 0.03f);
        _extra.Fill(pocket, color.Shade(0.95f)).Line(pocket, 0.016f, Dyes.Seam(color));
        _extra.Fill(Motifs.Heart(new(0.5f, 1.25f), new(0.15f, -0.062f)), piece.Color(1));
        // A frame just inside the apron's edge, from 0.03 to 0.97 across and 1.02 to 1.98 down.
        _extra.Line(Flat.Box(new(0.5f, 1.5f), new(0.47f, 0.48f), 0.03f), 0.02f, piece.Color(1));
    }
}
