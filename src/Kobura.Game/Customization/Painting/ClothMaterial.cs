/*
 * Divides the texture of the clothes into one rectangle for each material and handles paintings by
 * these rectangles. Rows turns a rectangle into byte ranges, HasPaint searches them for visible
 * pixels, and PaintedIn and Join build on both.
 */
using Kobura.Engine;
using Kobura.Protocol.Looks;
using Kobura.Stage.People;

namespace Kobura.Game.Customization.Painting;

/// <param name="Word">One of <see cref="ClothMaterials"/>.</param>
internal sealed record ClothMaterial(string Word, string Name, ClothArea Area, string Piece = "")
{
    public static readonly IReadOnlyList<ClothMaterial> All =
    [
        new("top", "Top", ClothArea.Trunk), new("skirt", "Skirt", ClothArea.Skirt, "skirt"), new("sleeves", "Sleeves", ClothArea.Sleeve), new("legs", "Legs", ClothArea.Leg),
        new("shoes", "Shoes", ClothArea.Shoe), new("collar", "Collar", ClothArea.Collar, "sailor"), new("apron", "Apron", ClothArea.Apron, "apron"),
    ];

    public bool IsPartOf(Outfit outfit) => Piece.Length == 0 || outfit.Find(Piece) is not null;

    public static IEnumerable<ClothMaterial> PaintedIn(Picture painting) => All.Where(m => m.Rows(painting).Any(row => HasPaint(painting, row)));

    /// <summary>
    /// Copies whole rectangles, transparent pixels included, so a later painting replaces an
    /// earlier one in the same material instead of blending with it. The first painting sets the
    /// size, and the others must match it, as offsets come from each painting's own width. Without
    /// paintings the result is null.
    /// </summary>
    public static Picture? Join(IEnumerable<Picture> paintings)
    {
        Picture? joined = null;
        foreach (var painting in paintings)
        {
            joined ??= new Picture(painting.Width, painting.Height);
            foreach (var (start, length) in PaintedIn(painting).SelectMany(m => m.Rows(painting)))
            {
                painting.Pixels.AsSpan(start, length).CopyTo(joined.Pixels.AsSpan(start, length));
            }
        }

        return joined;
    }

    private static bool HasPaint(Picture painting, (int Start, int Length) row)
    {
        // Pixels take four bytes with alpha last, hence the start at 3.
        for (int i = row.Start + 3; i < row.Start + row.Length; i += 4)
        {
            if (painting.Pixels[i] > 0)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// With a width of 100 and X 10, row 2 starts at byte (200 + 10) * 4 = 840.
    /// </summary>
    private IEnumerable<(int Start, int Length)> Rows(Picture painting) => Enumerable.Range(Area.Y, Area.Height).Select(y => (((y * painting.Width) + Area.X) * 4, Area.Width * 4));
}
