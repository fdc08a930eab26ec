/*
 * Paints the details on the front of the trunk: closures, buttons, pockets, badges, lapels, ties
 * and bibs. PaintTop calls PaintFront and then PaintLapels once the cloth is down, while PaintTie
 * and PaintBib serve pieces of their own. Shapes are mostly drawn flat in X and Y and passed
 * through Front, which keeps them off the back. Within a detail the order is shadow, fill,
 * outline, because later paint covers earlier.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed partial class Dyer
{
    private void PaintFront(Piece piece, Color color, Color seam, float hem)
    {
        // The closure starts at the lowest point of the opening, or near the neck when the top has
        // none.
        float top = piece.Has("open") ? piece.Number("open", 0.78f) : 0.950f;
        if (piece.Has("placket") || piece.Has("zip"))
        {
            // A zip wins over a placket when both are given: it is a filled strip 4.4 mm wide,
            // where a placket is only outlined, 22 mm wide.
            float half = piece.Has("zip") ? 0.0022f : 0.011f;
            var placket = Front(Flat.Box(new(0f, (hem + top) / 2f), new(half, (top - hem) / 2f)));
            if (piece.Has("zip"))
            {
                _trunk.Fill(placket, piece.Color("zip", Dyes.White));
            }
            else
            {
                _trunk.Line(placket, 0.0016f, seam);
            }
        }
        else if (piece.Has("open") && !piece.Has("closed") && !piece.Has("gap"))
        {
            // Below the opening the two edges meet, so one thin line down to the hem stands for
            // them. With "gap" they don't meet and the line would hang in the open strip.
            _trunk.Fill(Front(Flat.Stroke(new(0f, top, 0.0013f), new(0f, hem, 0.0013f))), seam);
        }

        int buttons = (int)piece.Number("buttons", 0f);
        var metal = piece.Color("metal", Color.FromHex("#F0C04F"));
        // The highest button stays at least 25 mm below the opening, whatever "from" says.
        float first = MathF.Min(top - 0.025f, piece.Number("from", 0.93f));
        for (int i = 0; i < buttons; i++)
        {
            // By default the last button lands 30 mm above the hem. With first 0.925, hem 0.6 and
            // 4 buttons the distance is 0.295 / 3, about 0.098, and the last sits at 0.63. Max
            // keeps a single button from dividing by zero.
            float at = first - (i * piece.Number("apart", (first - hem - 0.03f) / MathF.Max(1, buttons - 1)));
            foreach (float x in piece.Has("double") ? new[] { -0.030f, 0.030f } : [piece.Number("aside", 0f)])
            {
                var button = Front(Flat.Oval(new(x, at), new(piece.Number("size", 0.0072f))));
                _trunk.Fill(button, metal).Line(button, 0.0018f, Dyes.Seam(metal));
                // A small highlight, set off towards one upper side so the button looks round.
                _trunk.Fill(Front(Flat.Oval(new(x + 0.002f, at + 0.002f), new(0.0022f))), Dyes.White.WithAlpha(0.8f));
            }
        }

        if (piece.Has("pockets"))
        {
            float at = piece.Number("pockets", hem + 0.058f);
            var pocket = Front(Flat.Box(new(0.068f, at), new(0.027f, 0.0075f), 0.002f).BothSides());
            // Adding to p.Y moves the shape down, so 4.5 mm of shadow shows below the pocket once
            // the fill has covered the rest.
            _trunk.Tone(p => pocket(p + new Vector3(0f, 0.0045f, 0f)), Dyes.Fold).Fill(pocket, color.Shade(1.08f)).Line(pocket, 0.0020f, seam);
        }

        if (piece.Has("pouch"))
        {
            var pouch = Front(Flat.Polygon(new(-0.078f, hem + 0.03f), new(-0.050f, hem + 0.095f), new(0.050f, hem + 0.095f), new(0.078f, hem + 0.03f)));
            _trunk.Line(pouch, 0.0022f, seam);
            // Two cords hang from the neck, one on either side of the middle.
            _trunk.Fill(Front(Flat.Stroke(new(0.020f, 0.925f, 0.0022f), new(0.022f, 0.855f, 0.0022f)).BothSides()), piece.Color("pouch", Dyes.White));
        }

        if (piece.Has("breast"))
        {
            var pocket = Front(Flat.Box(new(-0.060f, 0.835f), new(0.020f, 0.021f), 0.003f));
            _trunk.Line(pocket, 0.0018f, seam).Fill(Front(Flat.Box(new(-0.060f, 0.852f), new(0.020f, 0.0035f))), seam.WithAlpha(0.5f));
        }

        if (piece.Has("badge"))
        {
            var at = new Vector2(-0.062f, 0.806f);
            var pocket = Front(Flat.Box(at, new(0.0215f, 0.0235f), 0.003f));
            _trunk.Tone(pocket.Grow(0.002f), Dyes.Fold).Fill(pocket, color.Shade(1.06f)).Line(pocket, 0.0018f, seam);
            // The shield goes on last and shares the pocket's centre, or the pocket's fill would
            // hide it.
            PaintBadge(piece.Color("badge", Dyes.White), at);
        }
    }

    private void PaintLapels(Color color, Color seam, float low)
    {
        var light = color.Shade(1.16f);
        Vector2[] collar = [new(0.044f, 0.962f), new(0.075f, 0.950f), new(0.084f, 0.908f), new(0.060f, 0.902f), new(0.038f, 0.925f)];
        Vector2[] lapel = [new(0.052f, 0.930f), new(0.060f, 0.900f), new(0.088f, 0.893f), new(0.076f, 0.858f), new(0.005f, low - 0.012f), new(-0.002f, low), new(0.042f, 0.935f)];
        // The same outline as an opening with the default neck of 0.050. Cutting it out keeps the
        // lapels from covering what shows at the throat, so change the two together.
        var v = Flat.Polygon(new(0f, low), new(-0.050f, 0.952f), new(-0.050f, 1f), new(0.050f, 1f), new(0.050f, 0.952f));
        // The collar comes first, so the lapel overlaps its lower end.
        foreach (var part in new[] { collar, lapel })
        {
            var shape = Front(Flat.Polygon(part).BothSides().Cut(v));
            _trunk.Tone(shape.Grow(0.0045f), Dyes.Fold).Fill(shape, light).Line(shape, 0.0022f, seam);
        }
    }

    private void PaintBadge(Color color, Vector2 at)
    {
        // The outline scales with s about the centre, so two sizes make a rim: at the lowest tip
        // it is 1.35 * (0.0145 - 0.0112), about 4.5 mm.
        DistanceShape Shield(float s) => Front(Flat.Blob(
            at + (new Vector2(-1f, 1.1f) * s), at + (new Vector2(0f, 1.25f) * s), at + (new Vector2(1f, 1.1f) * s), at + (new Vector2(0.9f, -0.2f) * s),
            at + (new Vector2(0f, -1.35f) * s), at + (new Vector2(-0.9f, -0.2f) * s)));
        _trunk.Fill(Shield(0.0145f), Color.FromHex("#F0C04F")).Fill(Shield(0.0112f), color);
        _trunk.Fill(Front(Flat.Oval(at, new(0.0045f))), Dyes.White);
    }

    private void PaintTie(Piece piece)
    {
        var color = piece.Color();
        float low = piece.Number("low", 0.70f);
        var blade = Front(Flat.Polygon(new(-0.008f, 0.918f), new(-0.0185f, low + 0.022f), new(0f, low), new(0.0185f, low + 0.022f), new(0.008f, 0.918f)));
        var knot = Front(Flat.Polygon(new(-0.0155f, 0.952f), new(-0.009f, 0.915f), new(0.009f, 0.915f), new(0.0155f, 0.952f)));
        _trunk.Fill(blade, color);
        if (piece.Has("striped"))
        {
            // Stripes repeat every 30 mm of height and cover 28% of that. Their slant brings them
            // closer together, 0.030 / sqrt(1 + 0.7 * 0.7) or about 0.025 m, which is why the
            // result is scaled by 0.025.
            _trunk.Fill(blade.Intersect(static p => (MathF.Abs(Sawtooth((p.Y + (p.X * 0.7f)) / 0.030f)) - 0.14f) * 0.025f), piece.Color(1));
        }

        // The outline follows the stripes so they can't break it, and the knot then hides the
        // blade's upper end.
        _trunk.Line(blade, 0.0022f, Dyes.Seam(color)).Fill(knot, color).Line(knot, 0.0022f, Dyes.Seam(color));
    }

    private void PaintBib(Piece piece)
    {
        var (color, seam) = (piece.Color(), Dyes.Seam(piece.Color()));
        float top = piece.Number("top", 0.86f);
        DistanceShape body = p => MathF.Max(p.Y - 0.725f, _cut.TopHem - 0.001f - p.Y);
        var bib = Front(Flat.Box(new(0f, (top + 0.70f) / 2f), new(0.062f, (top - 0.70f) / 2f), 0.008f));
        // Each strap is 20 mm wide. No Front here, so the straps also run down the back.
        DistanceShape straps = p => MathF.Max(MathF.Abs(MathF.Abs(p.X) - 0.058f) - 0.010f, 0.71f - p.Y);
        // The three overlap between 0.70 and 0.725, and joining them before the outline leaves no
        // lines where they meet.
        var all = Distance.Union(body, bib, straps);
        _trunk.Fill(all, color).Line(all, 0.002f, seam);
        var button = Front(Flat.Oval(new(0.055f, top - 0.012f), new(0.0075f)).BothSides());
        _trunk.Fill(button, piece.Color("metal", Color.FromHex("#F0C04F"))).Line(button, 0.0016f, seam);
        if (piece.Has("pocket"))
        {
            _trunk.Line(Front(Flat.Box(new(0f, 0.79f), new(0.030f, 0.025f), 0.006f)), 0.002f, seam);
        }
    }
}
