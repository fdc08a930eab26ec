/*
 * Paints the cloth picture of an outfit, piece by piece in the order of its recipe. Paint makes
 * one picture, the constructor lays a canvas over each area of it, and a switch hands each piece
 * to the method for its name. Those methods share no state but the canvases, so a later fill
 * simply covers an earlier one, and full fills such as legs must come before what lies over them.
 * The canvases give points on the body, which the shapes measure in metres; only the extra area
 * has coordinates of its own.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>Paints an outfit's cloth. Later pieces of a recipe lie over earlier ones.</summary>
internal sealed partial class Dyer
{
    private readonly Outfit _outfit;
    private readonly Cut _cut;
    private readonly Canvas _trunk;
    private readonly Canvas _sleeve;
    private readonly Canvas _leg;
    private readonly Canvas _shoe;
    /// <summary>
    /// Null when the cut has no skirt.
    /// </summary>
    private readonly Canvas? _skirt;
    /// <summary>
    /// Holds the sailor collar where Y is below 1 and the apron where it is above.
    /// </summary>
    private readonly Canvas _extra;

    private Dyer(Outfit outfit, Cut cut, Picture picture)
    {
        (_outfit, _cut) = (outfit, cut);
        // Has to come first: it covers the whole picture, and areas that no piece paints stay
        // white.
        new Canvas(picture).Fill(Color.White);
        _trunk = ClothArea.Trunk.On(picture, cut.Trunk);
        _sleeve = ClothArea.Sleeve.On(picture, cut.Sleeve);
        _leg = ClothArea.Leg.On(picture, cut.Leg);
        _shoe = ClothArea.Shoe.On(picture, cut.Shoe);
        _skirt = cut.Skirt is null ? null : ClothArea.Skirt.On(picture, cut.Skirt);
        var extra = ClothArea.Extra;
        // Doubling Y gives collar and apron one unit of height each.
        _extra = new Canvas(picture, (extra.X, extra.Y, extra.Width, extra.Height), static at => new Vector3(at.X, at.Y * 2f, 0f));
    }

    public static Picture Paint(Outfit outfit, Cut cut)
    {
        var picture = new Picture(ClothArea.TextureWidth, ClothArea.TextureHeight);
        new Dyer(outfit, cut, picture).Paint();
        return picture;
    }

    private void Paint()
    {
        foreach (var piece in _outfit.Pieces)
        {
            // A piece with any other name paints nothing.
            switch (piece.Name)
            {
                case "legs":
                    PaintLegs(piece);
                    break;
                case "socks":
                    PaintSocks(piece);
                    break;
                case "shoes":
                    PaintShoes(piece);
                    break;
                case "skirt":
                    PaintSkirt(piece);
                    break;
                case "top":
                    PaintTop(piece);
                    break;
                case "tie":
                    PaintTie(piece);
                    break;
                case "belt":
                    PaintBelt(piece);
                    break;
                case "bib":
                    PaintBib(piece);
                    break;
                case "sailor":
                    PaintSailorCollar(piece);
                    break;
                case "apron":
                    PaintApron(piece);
                    break;
                case "print":
                    PaintPrint(piece);
                    break;
            }
        }
    }

    /// <summary>
    /// Fills the trunk as well, so that trousers show below a top; a top painted earlier would
    /// vanish under it.
    /// </summary>
    private void PaintLegs(Piece piece)
    {
        var color = piece.Color();
        _leg.Fill(color);
        _trunk.Fill(color);
        if (piece.Has("seams"))
        {
            var seam = Dyes.Seam(color);
            // Only where X is beyond the leg's middle, so the seam runs down one side of the leg.
            _leg.Fill(p => MathF.Max(MathF.Abs(p.Z) - 0.0013f, Cut.LegX - p.X), seam);
            _leg.Fill(Band(0.092f, 0.0015f), seam);
            _trunk.Fill(Front(Flat.Stroke(new(0f, 0.6f, 0.0012f), new(0f, 0.48f, 0.0012f))), seam);
            _trunk.Fill(Front(Flat.Stroke(new(0.085f, 0.60f, 0.001f), new(0.108f, 0.555f, 0.001f)).BothSides()), seam);
        }

        if (piece.Has("stripe"))
        {
            var stripe = piece.Color("stripe", Dyes.White);
            // Two stripes of 5.6 mm, centred 5 mm before and behind the side seam's place.
            _leg.Fill(p => MathF.Max(MathF.Abs(MathF.Abs(p.Z) - 0.005f) - 0.0028f, Cut.LegX - p.X), stripe);
        }

        if (piece.Has("turned"))
        {
            _leg.Fill(p => p.Y - 0.118f, piece.Color(1)).Fill(Band(0.118f, 0.0014f), Dyes.Seam(piece.Color(1)));
        }
    }

    /// <summary>
    /// Covers the leg only up to "high", so whatever the legs were given stays visible above.
    /// </summary>
    private void PaintSocks(Piece piece)
    {
        float high = piece.Number("high", 0.14f);
        _leg.Fill(p => p.Y - high, piece.Color());
        // The cuff reaches half a millimetre past the sock's upper edge, so no rim of the plain
        // colour is left: for 0.14 it runs from 0.1315 to 0.1405.
        _leg.Fill(Band(high - 0.004f, 0.0045f), piece.Color().Shade(0.93f));
        _leg.Fill(Band(high - 0.0095f, 0.0008f), Dyes.Seam(piece.Color()));
        if (piece.Has("stripes"))
        {
            _leg.Fill(Band(high - 0.020f, 0.0028f), piece.Color(1)).Fill(Band(high - 0.030f, 0.0028f), piece.Color(1));
        }
    }

    private void PaintShoes(Piece piece)
    {
        var color = piece.Color();
        var seam = Dyes.Seam(color);
        _shoe.Fill(color);
        if (piece.Has("sneaker"))
        {
            // The toe cap is what lies both in front of 0.070 and below 0.045.
            _shoe.Fill(p => MathF.Max(0.070f - p.Z, p.Y - 0.045f), piece.Color(1));
            _shoe.Line(p => MathF.Max(0.070f - p.Z, p.Y - 0.045f), 0.0018f, seam);
            foreach (float lace in new[] { 0.022f, 0.038f, 0.054f })
            {
                // The laces cross the shoe at 0.034, 0.050 and 0.066, and only on its upper side,
                // above 0.05.
                _shoe.Fill(p => MathF.Max(MathF.Max(MathF.Abs(p.Z - lace - 0.012f) - 0.0028f, MathF.Abs(p.X - Cut.LegX) - 0.019f), 0.05f - p.Y), Dyes.White);
            }
        }
        else if (piece.Has("strap"))
        {
            _shoe.Fill(p => MathF.Max(MathF.Abs(p.Z - 0.040f) - 0.009f, 0.045f - p.Y), seam);
        }
        else if (!piece.Has("plain"))
        {
            // The tongue of a loafer.
            DistanceShape tongue = p => MathF.Max(new Vector2(p.X - Cut.LegX, (p.Z - 0.052f) * 0.8f).Length() - 0.027f, 0.05f - p.Y);
            // Scaling Z by 0.8 makes the circle an oval, 27 mm to each side and about 34 mm to
            // front and back.
            _shoe.Fill(tongue, color.Shade(1.12f)).Line(tongue, 0.0022f, seam);
        }

        // The sole comes last to cover the lower ends of everything else on the shoe.
        _shoe.Fill(p => p.Y - 0.0135f, piece.Color("sole", piece.Has("sneaker") ? Dyes.White : seam));
    }

    /// <summary>
    /// Needs a cut with a skirt, as there is no canvas otherwise. Plaid comes before the pleats, so
    /// that the folds shade it too.
    /// </summary>
    private void PaintSkirt(Piece piece)
    {
        var canvas = _skirt!;
        var color = piece.Color();
        canvas.Fill(color);
        if (piece.Has("plaid"))
        {
            var line = piece.Color("plaid", Dyes.White);
            float repeats = 10f;
            // Broad bands take 22% of each repeat. They are mostly transparent, so the cloth shows
            // through and looks deeper dyed where two of them cross.
            canvas.Fill(p => (MathF.Abs(Wave(Around(p) * repeats)) - 0.11f) * 0.06f, line.WithAlpha(0.28f));
            canvas.Fill(p => (MathF.Abs(Wave(p.Y / 0.062f)) - 0.11f) * 0.06f, line.WithAlpha(0.28f));
            // Half a repeat further on, a thin line runs midway between the broad bands.
            canvas.Fill(p => (MathF.Abs(Wave((Around(p) * repeats) + 0.5f)) - 0.018f) * 0.06f, line.WithAlpha(0.75f));
            canvas.Fill(p => (MathF.Abs(Wave((p.Y / 0.062f) + 0.5f)) - 0.018f) * 0.06f, line.WithAlpha(0.75f));
        }

        if (_cut.Pleats > 0)
        {
            // Each fold has a lit and a shaded side.
            float width = 0.14f * MathF.Tau / _cut.Pleats;
            // Shades the 36% of each pleat where Wave is above 0.14; the next fill draws the fold
            // itself, 9% wide, where one pleat meets the next.
            canvas.Fill(p => (0.14f - Wave((Around(p) * _cut.Pleats) + 0.25f)) * width, Dyes.Seam(color).WithAlpha(0.30f));
            canvas.Fill(p => (MathF.Abs(Wave((Around(p) * _cut.Pleats) + 0.5f)) - 0.045f) * width, Dyes.Seam(color).WithAlpha(0.8f));
        }

        float hem = _cut.SkirtHem;
        if (piece.Has("line"))
        {
            canvas.Fill(Band(hem + 0.027f, 0.0030f), piece.Color("line", Dyes.White));
        }

        if (piece.Has("frill"))
        {
            // The edge waves between 20 and 28 mm above the hem. The number of waves must be
            // whole, or they wouldn't meet behind, where Around jumps from 1 to 0.
            canvas.Fill(p => p.Y - hem - 0.024f - (0.004f * MathF.Sin(Around(p) * 34f * MathF.Tau)), piece.Color("frill", Dyes.White));
        }

        // Painted last, so that the inside is plain and hides the pattern, pleats and frill there.
        canvas.Fill(p => _cut.IsUnderside(p) ? -1f : 1f, color.Shade(0.85f));
    }

    private void PaintBelt(Piece piece)
    {
        float at = piece.Number("at", 0.69f);
        float half = piece.Number("wide", 0.02f) / 2f;
        var (color, seam) = (piece.Color(), Dyes.Seam(piece.Color()));
        _trunk.Fill(Band(at, half), color).Line(Band(at, half), 0.0022f, seam);
        if (piece.Has("cord"))
        {
            _trunk.Fill(Band(at, half * 0.22f), piece.Color(1));
        }

        if (piece.Has("buckle"))
        {
            _trunk.Line(Front(Flat.Box(new(0f, at), new(half * 1.3f, half * 0.95f), 0.003f)), 0.0035f, Dyes.White);
        }

        if (piece.Has("knot"))
        {
            // The ends start at the belt's middle and hang down; the knot is painted afterwards
            // and hides where they begin.
            var ends = Front(Flat.Polygon(new(-0.004f, at), new(-0.038f, at - 0.085f), new(-0.022f, at - 0.090f), new(0.004f, at - 0.01f)).BothSides());
            var knot = Front(Flat.Box(new(0f, at), new(0.014f, half * 1.25f), 0.005f));
            _trunk.Fill(ends, color).Line(ends, 0.002f, seam).Fill(knot, color).Line(knot, 0.002f, seam);
        }
    }

    private void PaintSailorCollar(Piece piece)
    {
        // Stops at 1 to leave the apron's half of the area alone.
        _extra.Fill(static p => p.Y - 1f, piece.Color());
        foreach (float line in new[] { 0.72f, 0.86f })
        {
            _extra.Fill(p => MathF.Abs(p.Y - line) - 0.028f, piece.Color(1));
        }
    }

    private void PaintApron(Piece piece)
    {
        var color = piece.Color();
        _extra.Fill(static p => 1f - p.Y, color);
        var pocket = Flat.Box(new(0.5f, 1.62f), new(0.24f, 0.10f), 0.03f);
        _extra.Fill(pocket, color.Shade(0.95f)).Line(pocket, 0.016f, Dyes.Seam(color));
        // Y runs towards the apron's lower edge here, so the negative height puts the heart's tip
        // at 1.312 and its lobes near 1.228.
        _extra.Fill(Heart(new(0.5f, 1.25f), new(0.15f, -0.062f)), piece.Color(1));
        _extra.Line(Flat.Box(new(0.5f, 1.5f), new(0.47f, 0.48f), 0.03f), 0.02f, piece.Color(1));
    }

    /// <summary>Only what is seen from the front.</summary>
    private static DistanceShape Front(DistanceShape shape) => p => MathF.Max(shape(p), -p.Z);

    /// <summary>
    /// A level stripe all the way round; half is measured to each side, so Band(0.69, 0.01) is 2 cm
    /// high.
    /// </summary>
    private static DistanceShape Band(float height, float half) => p => MathF.Abs(p.Y - height) - half;

    /// <summary>0 behind, a half in front, as on a loft.</summary>
    private static float Around(Vector3 p) => (MathF.Atan2(p.X, -p.Z) / MathF.Tau) + (p.X < 0f ? 1f : 0f);

    /// <summary>Runs from -0.5 to 0.5 in each whole step.</summary>
    private static float Wave(float x) => x - MathF.Floor(x) - 0.5f;
}
