/*
 * Paints the pieces worn on the upper body, such as tops, ties, bibs and prints, in layers on the
 * trunk and sleeve canvases. Shapes are distances that are negative inside, so the larger of two
 * values is their overlap and a minus sign turns a shape inside out. PaintTop lays the base
 * colour, then lets PaintSleeve, PaintFront and PaintLapels add their details over it. Opening
 * tells it where to leave cloth out, so that the paint of earlier pieces shows there.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

internal sealed partial class Dyer
{
    /// <summary>
    /// The order of the steps matters, as each fill hides what is beneath it: stripes and yoke come
    /// before ribs and trim, then the front and its lapels, and the hem seam last.
    /// </summary>
    private void PaintTop(Piece piece)
    {
        var color = piece.Color();
        var seam = Dyes.Seam(color);
        // A recipe may end a top higher than the cut does, but not lower: with a cut at 0.65 and
        // the default of 0.6, the hem is 0.65.
        float hem = MathF.Max(_cut.Hem, piece.Number("hem", 0.6f));
        var opening = Opening(piece);
        // Cloth reaches 1.2 mm below the hem, so that the seam at the end of this method, from 0.6
        // mm below the hem to 1.8 mm above it, has cloth under its whole width.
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
            // Wave is within a quarter of its middle for half of each step, so at 0.026 stripes
            // and spaces are 13 mm each. The last factor turns the fraction of a step back into
            // metres.
            DistanceShape stripes = p => (MathF.Abs(Wave(p.Y / step)) - 0.25f) * step;
            _trunk.Fill(cloth.Meet(stripes), piece.Color(1));
            _sleeve.Fill(p => (MathF.Abs(Wave(Down(p) / step)) - 0.25f) * step, piece.Color(1));
        }

        if (piece.Has("yoke"))
        {
            // This fill doesn't go through the cloth shape, so it has to leave out the opening
            // itself. The first 5 cm of the sleeve carry the yoke on over the shoulder.
            _trunk.Fill(p => MathF.Max(0.875f - p.Y, -opening(p)), piece.Color(1)).Fill(Band(0.875f, 0.0015f), seam);
            _sleeve.Fill(static p => Down(p) - 0.05f, piece.Color(1));
        }

        if (piece.Has("ribs"))
        {
            _trunk.Fill(Band(hem + 0.010f, 0.011f), color.Shade(0.93f)).Fill(Band(hem + 0.022f, 0.001f), seam);
        }

        if (piece.Has("trim"))
        {
            var trim = piece.Color("trim", Dyes.White);
            // The band reaches 7 mm to both sides of the opening's edge, but cloth ends at that
            // edge, so only the outer half is painted. Without an opening the distance is 1
            // everywhere and just the line above the hem appears.
            _trunk.Fill(cloth.Meet(p => MathF.Abs(opening(p)) - 0.007f), trim).Fill(Band(hem + 0.014f, 0.003f), trim);
            _sleeve.Fill(p => MathF.Abs(Down(p) - _cut.SleeveEnd + 0.018f) - 0.003f, trim);
        }

        if (piece.Has("open") || piece.Has("cross"))
        {
            _trunk.Fill(cloth.Meet(p => MathF.Abs(opening(p)) - 0.0014f), seam);
        }

        PaintFront(piece, color, seam, hem);
        if (piece.Has("lapels"))
        {
            PaintLapels(color, seam, piece.Number("open", 0.78f));
        }

        _trunk.Fill(Band(hem + 0.0006f, 0.0012f), seam);
    }

    /// <summary>Where the garments below look out: a V down to "open", a gap all the way down, or crossed edges.</summary>
    private static DistanceShape Opening(Piece piece)
    {
        if (piece.Has("cross"))
        {
            // The wearer's left side always lies on top.
            return Front(Flat.Polygon(new(-0.052f, 0.99f), new(-0.050f, 0.955f), new(0.012f, 0.868f), new(0.050f, 0.955f), new(0.052f, 0.99f)));
        }

        if (!piece.Has("open"))
        {
            // No point is inside this opening, so its negative takes nothing away from the cloth.
            return static _ => 1f;
        }

        float low = piece.Number("open", 0.78f);
        float wide = piece.Number("neck", 0.050f);
        var v = Front(Flat.Polygon(new(0f, low), new(-wide, 0.952f), new(-wide, 1f), new(wide, 1f), new(wide, 0.952f)));
        float gap = piece.Number("gap", 0f);
        // The smaller distance joins the V and a strip down the front. The gap is measured from
        // the middle, so 0.01 leaves 2 cm open; the strip has no lower end of its own, as the hem
        // in PaintTop limits the cloth around it.
        return gap <= 0f ? v : p => MathF.Min(v(p), MathF.Max(MathF.Abs(p.X) - gap, -p.Z));
    }

    /// <summary>
    /// Expects the sleeve to be filled with the top's colour already. A short sleeve returns early,
    /// so ribs, cuff and side stripe have no effect on it.
    /// </summary>
    private void PaintSleeve(Piece piece, Color color, Color seam)
    {
        float end = _cut.SleeveEnd;
        if (piece.Has("short"))
        {
            // A short sleeve over a long one: arms are always dressed.
            var under = piece.Color("short", Dyes.White);
            _sleeve.Fill(static p => 0.125f - Down(p), under).Fill(static p => MathF.Abs(Down(p) - 0.124f) - 0.0016f, seam);
            return;
        }

        if (piece.Has("ribs") || piece.Has("cuff"))
        {
            var cuff = piece.Color("cuff", color.Shade(0.93f));
            // Down grows towards the hand, so the cuff takes the last 26 mm of the sleeve and the
            // seam sits on its upper edge.
            _sleeve.Fill(p => end - 0.026f - Down(p), cuff).Fill(p => MathF.Abs(Down(p) - end + 0.026f) - 0.0013f, seam);
        }

        if (piece.Has("sidestripe"))
        {
            var stripe = piece.Color("sidestripe", Dyes.White);
            // Taking the absolute value twice makes two stripes, each 6.4 mm wide and centred 6 mm
            // from the arm's middle line. The negative Out keeps them on the side away from the
            // body.
            _sleeve.Fill(static p => MathF.Max(MathF.Abs(MathF.Abs(p.Z) - 0.006f) - 0.0032f, -Out(p)), stripe);
        }
    }

    /// <summary>
    /// Needs the hem that PaintTop has settled on, not the recipe's own number, because the
    /// closing, the button spacing and the pockets are measured from it.
    /// </summary>
    private void PaintFront(Piece piece, Color color, Color seam, float hem)
    {
        // The closing begins at the lowest point of the V, or just below the neck when the top
        // isn't open.
        float top = piece.Has("open") ? piece.Number("open", 0.78f) : 0.975f;
        if (piece.Has("placket") || piece.Has("zip"))
        {
            float half = piece.Has("zip") ? 0.0022f : 0.011f;
            // A box is given by its middle and half its size: a hem at 0.60 and a top at 0.78 give
            // a middle of 0.69 and half a height of 0.09.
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
            // Shows where the two edges meet. A gap needs no such line, as its edges are apart,
            // and "closed" leaves it out.
            _trunk.Fill(Front(Flat.Stroke(new(0f, top, 0.0013f), new(0f, hem, 0.0013f))), seam);
        }

        int buttons = (int)piece.Number("buttons", 0f);
        var metal = piece.Color("metal", Color.FromHex("#F0C04F"));
        float first = MathF.Min(top - 0.025f, piece.Number("from", 0.93f));
        for (int i = 0; i < buttons; i++)
        {
            // By default the last button sits 3 cm above the hem: with the hem at 0.60, first at
            // 0.755 and three buttons, they are 0.0625 apart, at 0.755, 0.6925 and 0.63. A single
            // button uses no spacing, but the divisor must still not be zero.
            float at = first - (i * piece.Number("apart", (first - hem - 0.03f) / MathF.Max(1, buttons - 1)));
            foreach (float x in piece.Has("double") ? new[] { -0.030f, 0.030f } : [piece.Number("aside", 0f)])
            {
                var button = Front(Flat.Oval(new(x, at), new(piece.Number("size", 0.0072f))));
                _trunk.Fill(button, metal).Line(button, 0.0018f, Dyes.Seam(metal));
                _trunk.Fill(Front(Flat.Oval(new(x + 0.002f, at + 0.002f), new(0.0022f))), Dyes.White.WithAlpha(0.8f));
            }
        }

        if (piece.Has("pockets"))
        {
            // One key both asks for the pockets and sets their height.
            float at = piece.Number("pockets", hem + 0.058f);
            var pocket = Front(Flat.Box(new(0.068f, at), new(0.027f, 0.0075f), 0.002f).BothSides());
            _trunk.Fill(pocket, color.Shade(0.94f)).Line(pocket, 0.0020f, seam);
        }

        if (piece.Has("pouch"))
        {
            var pouch = Front(Flat.Polygon(new(-0.078f, hem + 0.03f), new(-0.050f, hem + 0.095f), new(0.050f, hem + 0.095f), new(0.078f, hem + 0.03f)));
            _trunk.Line(pouch, 0.0022f, seam);
            // The colour under "pouch" is that of the two strings at the neck; the pouch itself is
            // only outlined and keeps the colour of the cloth.
            _trunk.Fill(Front(Flat.Stroke(new(0.020f, 0.925f, 0.0022f), new(0.022f, 0.855f, 0.0022f)).BothSides()), piece.Color("pouch", Dyes.White));
        }

        if (piece.Has("breast"))
        {
            var pocket = Front(Flat.Box(new(-0.060f, 0.835f), new(0.020f, 0.021f), 0.003f));
            // The pocket ends at 0.856, so this strip from 0.8485 to 0.8555 darkens its upper
            // edge.
            _trunk.Line(pocket, 0.0018f, seam).Fill(Front(Flat.Box(new(-0.060f, 0.852f), new(0.020f, 0.0035f))), seam.WithAlpha(0.5f));
        }

        if (piece.Has("badge"))
        {
            // The badge overlaps the upper edge of the breast pocket and so has to come after it.
            PaintBadge(piece.Color("badge", Dyes.White), new Vector2(-0.055f, 0.852f));
        }
    }

    private void PaintLapels(Color color, Color seam, float low)
    {
        var light = color.Shade(1.10f);
        Vector2[] collar = [new(0.044f, 0.962f), new(0.075f, 0.950f), new(0.084f, 0.908f), new(0.060f, 0.902f), new(0.038f, 0.925f)];
        Vector2[] lapel = [new(0.052f, 0.930f), new(0.060f, 0.900f), new(0.088f, 0.893f), new(0.076f, 0.858f), new(0.005f, low - 0.012f), new(-0.002f, low), new(0.042f, 0.935f)];
        // The same V as in Opening with its default neck of 0.050. Both must agree, or the lapels
        // no longer end at the edge of the cloth.
        var v = Flat.Polygon(new(0f, low), new(-0.050f, 0.952f), new(-0.050f, 1f), new(0.050f, 1f), new(0.050f, 0.952f));
        foreach (var part in new[] { collar, lapel })
        {
            // The halves are mirrored before the V is cut out, so that one cut trims both sides.
            // The lapel comes second and covers the lower part of the collar.
            var shape = Front(Flat.Polygon(part).BothSides().Cut(v));
            _trunk.Fill(shape, light).Line(shape, 0.0022f, seam);
        }
    }

    private void PaintBadge(Color color, Vector2 at)
    {
        // The corners are multiples of s around the badge's middle, so the smaller shield painted
        // over the golden one leaves an even-looking rim, 3.3 mm wide at the upper corners.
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
            // The stripes slant because X adds to the height. That makes the value grow about 1.22
            // times as fast as along Y alone, so the factor is 0.025 and not the full repeat of
            // 0.030.
            _trunk.Fill(blade.Meet(static p => (MathF.Abs(Wave((p.Y + (p.X * 0.7f)) / 0.030f)) - 0.14f) * 0.025f), piece.Color(1));
        }

        // The outline follows the stripes to keep its line whole, and the knot covers the blade's
        // upper end.
        _trunk.Line(blade, 0.0022f, Dyes.Seam(color)).Fill(knot, color).Line(knot, 0.0022f, Dyes.Seam(color));
    }

    /// <summary>The front of a pinafore or dungarees with its straps, over what was painted before.</summary>
    private void PaintBib(Piece piece)
    {
        var (color, seam) = (piece.Color(), Dyes.Seam(piece.Color()));
        float top = piece.Number("top", 0.86f);
        DistanceShape body = p => MathF.Max(p.Y - 0.725f, _cut.Hem - 0.001f - p.Y);
        // The bib begins at 0.70, below the body's upper edge at 0.725, so the two overlap without
        // a gap. A top of 0.86 gives a middle of 0.78 and half a height of 0.08; top has to stay
        // above 0.70.
        var bib = Front(Flat.Box(new(0f, (top + 0.70f) / 2f), new(0.062f, (top - 0.70f) / 2f), 0.008f));
        // Not limited to the front, so the straps run down the back as well.
        DistanceShape straps = p => MathF.Max(MathF.Abs(MathF.Abs(p.X) - 0.058f) - 0.010f, 0.71f - p.Y);
        // Joined before painting, so that the outline runs around the whole and not between its
        // parts.
        var all = Distance.Union(body, bib, straps);
        _trunk.Fill(all, color).Line(all, 0.002f, seam);
        var button = Front(Flat.Oval(new(0.055f, top - 0.012f), new(0.0075f)).BothSides());
        _trunk.Fill(button, piece.Color("metal", Color.FromHex("#F0C04F"))).Line(button, 0.0016f, seam);
        if (piece.Has("pocket"))
        {
            _trunk.Line(Front(Flat.Box(new(0f, 0.79f), new(0.030f, 0.025f), 0.006f)), 0.002f, seam);
        }
    }

    /// <summary>A pattern over trunk, sleeves and skirt: dots, flowers, stars, hearts; or one big sign on the chest.</summary>
    private void PaintPrint(Piece piece)
    {
        var color = piece.Color();
        if (piece.Has("sign"))
        {
            var at = new Vector2(0f, piece.Number("at", 0.82f));
            _trunk.Fill(Front(Motif(piece.Text("sign"), at, piece.Number("size", 0.03f))), color);
            return;
        }

        float step = piece.Number("step", 0.05f);
        string motif = piece.Text("motif", "dot");
        var single = Motif(motif, Vector2.Zero, piece.Number("size", 0.010f));
        DistanceShape Spread(Func<Vector3, Vector2> flat) => p =>
        {
            // Each point is moved into its own cell, so one motif around zero serves the whole
            // pattern. A motif must be smaller than half a step, or the cell cuts it off.
            var q = flat(p) / step;
            float row = MathF.Floor(q.Y);
            float shifted = q.X + (row % 2f == 0f ? 0f : 0.5f);
            return single(new Vector3(Wave(shifted) * step, (q.Y - row - 0.5f) * step, 0f));
        };
        // Front and back are projected along Z, the narrow sides along X, which keeps motifs from
        // being stretched where the trunk curves away. The added numbers set back and sides apart
        // in the pattern.
        var around = Spread(static p => new Vector2(MathF.Abs(p.Z) > 0.045f ? p.X + (p.Z > 0f ? 0f : 0.3f) : p.Z + 0.6f, p.Y));
        _trunk.Fill(around.Meet(p => _cut.Hem + 0.004f - p.Y), color);
        _sleeve.Fill(Spread(static p => new Vector2(MathF.Abs(p.Z) > 0.025f ? Out(p) + 0.01f : p.Z + 0.3f, Down(p))), color);
        _skirt?.Fill(Spread(static p => new Vector2(Around(p), p.Y)).Meet(p => _cut.IsUnderside(p) ? 1f : -1f), color);
    }

    /// <summary>
    /// Names that aren't listed become dots, and "dot" itself takes that way too.
    /// </summary>
    private static DistanceShape Motif(string name, Vector2 at, float size) => name switch
    {
        "flower" => Flower(at, size),
        "star" => Star(at, size),
        "heart" => Heart(at, new Vector2(size)),
        _ => Flat.Oval(at, new Vector2(size)),
    };

    private static DistanceShape Flower(Vector2 at, float size) => p =>
    {
        var q = new Vector2(p.X - at.X, p.Y - at.Y);
        // The edge swings five times around between 0.44 and 1 times the size: for 0.010, petals
        // reach 10 mm and the notches 4.4 mm. The second distance below leaves a hole of 2 mm in
        // the middle.
        float petals = 0.72f + (0.28f * MathF.Cos(MathF.Atan2(q.Y, q.X) * 5f));
        return MathF.Max(q.Length() - (size * petals), (size * 0.2f) - q.Length());
    };

    private static DistanceShape Star(Vector2 at, float size) => p =>
    {
        var q = new Vector2(p.X - at.X, p.Y - at.Y);
        // This is 1 at a point of the star and 0 between two; the angle counts from straight up,
        // so one point is on top. Squaring it makes the points slimmer.
        float spikes = MathF.Abs(Wave(MathF.Atan2(q.X, q.Y) * 5f / MathF.Tau)) * 2f;
        // Along the steep sides the raw value grows faster than the true distance. The factor 0.6
        // tempers that without moving the edge, where the value is zero.
        return (q.Length() - (size * (0.42f + (0.58f * spikes * spikes)))) * 0.6f;
    };

    private static DistanceShape Heart(Vector2 at, Vector2 size)
    {
        // The triangle makes the lower tip and two ovals the lobes. Width and height are separate,
        // and a negative height turns the heart over, as PaintApron needs.
        var tip = Flat.Polygon(at + (new Vector2(-0.86f, 0.06f) * size), at + (new Vector2(0.86f, 0.06f) * size), at + (new Vector2(0f, -1f) * size));
        return Distance.Union(
            tip, Flat.Oval(at + (new Vector2(0.46f, 0.36f) * size), 0.52f * size), Flat.Oval(at + (new Vector2(-0.46f, 0.36f) * size), 0.52f * size));
    }

    /// <summary>Metres from the shoulder towards the hand.</summary>
    private static float Down(Vector3 p) => Vector3.Dot((p with { X = MathF.Abs(p.X) }) - BodyBones.Shoulder, BodyBones.ArmWay);

    /// <summary>Metres from the middle of the arm away from the body.</summary>
    private static float Out(Vector3 p) =>
        Vector3.Dot((p with { X = MathF.Abs(p.X) }) - BodyBones.Shoulder, new Vector3(-BodyBones.ArmWay.Y, BodyBones.ArmWay.X, 0f));
}
