/*
 * Turns an outfit and its cut into one finished picture. The static Paint makes the picture, the
 * constructor lays canvases for the areas of cloth over it, and the instance Paint hands the
 * pieces to their methods in outfit order before PaintFolds shades the result. Shapes are distance
 * functions, below 0 inside, so Max intersects them and Min joins them. The canvases write into
 * the same picture, so the order of calls decides what stays visible.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Paints an outfit's cloth. Later pieces of the outfit lie over earlier ones.</summary>
internal sealed partial class Dyer
{
    private readonly Outfit _outfit;
    private readonly Cut _cut;
    private readonly Canvas _trunk;
    private readonly Canvas _sleeve;
    private readonly Canvas _leg;
    private readonly Canvas _shoe;
    /// <summary>
    /// Null when the cut has no skirt, and _flatSkirt is then null too.
    /// </summary>
    private readonly Canvas? _skirt;

    // The skirt's cloth rolled out flat: X runs round the body and Y down, both from 0 to 1.
    private readonly Canvas? _flatSkirt;
    /// <summary>
    /// Holds the sailor collar in Y 0 to 1 and the apron in 1 to 2.
    /// </summary>
    private readonly Canvas _extra;

    private Dyer(Outfit outfit, Cut cut, Picture picture)
    {
        (_outfit, _cut) = (outfit, cut);
        // Runs before other paint so that areas no piece covers stay white.
        new Canvas(picture).Fill(Color.White);
        _trunk = ClothArea.Trunk.CanvasOn(picture, cut.Trunk);
        _sleeve = ClothArea.Sleeve.CanvasOn(picture, cut.Sleeve);
        _leg = ClothArea.Leg.CanvasOn(picture, cut.Leg);
        _shoe = ClothArea.Shoe.CanvasOn(picture, cut.Shoe);
        _skirt = cut.Skirt is null ? null : ClothArea.Skirt.CanvasOn(picture, cut.Skirt);
        var skirt = ClothArea.Skirt;
        // Covers the same rectangle as _skirt, so paint on either one lands on the same cloth.
        _flatSkirt = _skirt is null ? null : new Canvas(picture, (skirt.X, skirt.Y, skirt.Width, skirt.Height), Vector2.Zero, Vector2.One);
        var extra = ClothArea.Extra;
        _extra = new Canvas(picture, (extra.X, extra.Y, extra.Width, extra.Height), Vector2.Zero, new(1f, 2f));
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
            // Names without a case paint nothing here. A "collar", for one, is only looked up
            // later by PaintFolds.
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

        PaintFolds();
    }

    /// <summary>
    /// Max with -Z leaves only points with Z above 0, the wearer's front. Without it a flat shape
    /// would also appear on the back.
    /// </summary>
    private static DistanceShape Front(DistanceShape shape) => p => MathF.Max(shape(p), -p.Z);

    /// <summary>
    /// A ring right round the body, twice half in height.
    /// </summary>
    private static DistanceShape Band(float height, float half) => p => MathF.Abs(p.Y - height) - half;

    /// <summary>
    /// Runs from -0.5 up to just under 0.5 and is 0 midway through each repeat, also for negative
    /// x: 2.25 gives -0.25 and -0.25 gives 0.25. Abs(Sawtooth(x)) - h is therefore below 0 over 2h
    /// of a repeat, which is how the stripes get their width.
    /// </summary>
    public static float Sawtooth(float x) => x - MathF.Floor(x) - 0.5f;
}
