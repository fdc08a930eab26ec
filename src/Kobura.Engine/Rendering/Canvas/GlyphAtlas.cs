/*
 * Packs distance fields of glyphs and icons into one byte picture, in rows from the top, and
 * remembers where each one lies. Glyph and Icon look in their dictionaries first; on a miss, Add
 * reserves room, computes the field and writes it. A user copies the rows in ChangedRows from
 * Pixels and then calls ForgetChanges. When the picture is full, everything is thrown away and
 * Generation grows, so a cell may be kept only while Generation stays the same.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Kobura.Engine;

/// <summary>Distance fields of glyphs and icons in one picture of one byte a pixel: 128 is the edge, more is inside.</summary>
public sealed class GlyphAtlas
{
    public const int Width = 4096;

    public const float FontSizePixels = 48f;

    public const float FieldReachPixels = 7f;

    private const int MostRows = 8192;

    private const float IconPixels = 56f;

    /// <summary>
    /// The key leaves out Thick, so plain and thickened glyphs share a cell; the painter thickens
    /// while drawing.
    /// </summary>
    private readonly Dictionary<(FontFile, int), Cell> _glyphs = [];
    private readonly Dictionary<IconShape, Cell> _icons = [];
    private readonly DistanceField _strokeField = new();
    private readonly DistanceField _fillField = new();

    private Scratch? _memory;
    /// <summary>
    /// Doesn't shrink when the atlas is emptied, so Pixels still covers the rows that were cleared.
    /// </summary>
    private int _usedRows;
    private int _x;
    private int _y;
    private int _rowHeight;

    /// <summary>
    /// The distance field of one shape, in pixels of the atlas. Corner and Size tell where the field lies on the shape, in parts of the font's or
    /// icon's size.
    /// </summary>
    public readonly record struct Cell(int X, int Y, int Width, int Height, Vector2 Corner, Vector2 Size);

    public ReadOnlySpan<byte> Pixels => Filled;

    private Span<byte> Filled => _memory is null ? [] : _memory.Bytes[..(_usedRows * Width)];

    /// <summary>
    /// From above To means that nothing changed. These start values also let Min and Max in Add
    /// take over the first range as it is.
    /// </summary>
    public (int From, int To) ChangedRows { get; private set; } = (MostRows, 0);

    /// <summary>Grows when the picture has no room left and is emptied, which makes all earlier cells invalid.</summary>
    public int Generation { get; private set; }

    public void ForgetChanges() => ChangedRows = (MostRows, 0);

    /// <summary>Null if the glyph is empty.</summary>
    public Cell? Glyph(GlyphKey key)
    {
        if (!_glyphs.TryGetValue((key.Face, key.Glyph), out var cell))
        {
            var outline = key.Face.OutlineOf(key.Glyph);
            var (least, most) = outline.Bounds();
            // An outline without extent is stored as a default cell, so its width of 0 marks the
            // glyph as empty and later calls needn't read the outline again.
            cell = least == most ? default : Add(least, most - least, FontSizePixels, new Outline(), outline, 0f, Matrix3x2.Identity);
            _glyphs[(key.Face, key.Glyph)] = cell;
        }

        return cell.Width > 0 ? cell : null;
    }

    public Cell Icon(IconShape shape)
    {
        if (!_icons.TryGetValue(shape, out var cell))
        {
            const float Unit = 1f / 24f;
            var strokes = PathReader.Read(shape.Strokes, Unit);
            var fills = PathReader.Read(shape.Fills, Unit);
            var zoom = Matrix3x2.CreateScale(shape.Zoom, new Vector2(0.5f));
            // Half the pen is the distance from a stroke's middle to its edge. The matrix scales
            // just the points, so the pen needs the zoom as well. A pen of 2.2 at zoom 1 gives 2.2
            // / 24 / 2 = 0.046, or about 2.6 pixels at 56 pixels.
            cell = Add(Vector2.Zero, Vector2.One, IconPixels, strokes, fills, shape.Pen * Unit / 2f * shape.Zoom, zoom);
            _icons[shape] = cell;
        }

        return cell;
    }

    /// <summary>0 at the edge of the shape, up to 1 inside, down to -1 outside, and smooth between pixels.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public float Depth(Cell cell, Vector2 at)
    {
        // Pixel centres lie at halves, hence the 0.5. The upper limit leaves room for the right
        // neighbour: at a width of 70, x ends at 68.999, so pixels 68 and 69 are read.
        float x = Math.Clamp(at.X - 0.5f, 0f, cell.Width - 1.001f);
        float y = Math.Clamp(at.Y - 0.5f, 0f, cell.Height - 1.001f);
        var (left, top) = ((int)x, (int)y);
        float right = x - left;
        // One slice holds both rows: entries 0 and 1 are the upper pair, Width and Width + 1 the
        // pair below.
        var upper = Pixels.Slice(((cell.Y + top) * Width) + cell.X + left, Width + 2);
        float above = upper[0] + ((upper[1] - upper[0]) * right);
        float below = upper[Width] + ((upper[Width + 1] - upper[Width]) * right);
        return (above + ((below - above) * (y - top)) - 128f) / 127f;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private Cell Add(Vector2 from, Vector2 size, float scale, Outline strokes, Outline fills, float pen, Matrix3x2 form)
    {
        // The field needs its reach on both sides: a glyph half the font's size wide takes 24 + 14
        // = 38 pixels.
        int width = (int)MathF.Ceiling((size.X * scale) + (2f * FieldReachPixels));
        int height = (int)MathF.Ceiling((size.Y * scale) + (2f * FieldReachPixels));
        // Must come before _x, _y and Filled are used, since it may start a new row, empty the
        // atlas or create the memory.
        Reserve(width, height);
        var corner = from - new Vector2(FieldReachPixels / scale);
        // Applied from left to right: the shape's own form, then the move of the field's corner to
        // zero, then the scale to pixels.
        var place = form * Matrix3x2.CreateTranslation(-corner) * Matrix3x2.CreateScale(scale);
        float reach = pen * scale;
        // The stroke field is given the pen's reach on top, because depth is later counted from
        // the pen's edge and not from the stroke's middle.
        _strokeField.Begin(width, height, FieldReachPixels + reach + 1f);
        _strokeField.Add(strokes, place);
        _fillField.Begin(width, height, FieldReachPixels + 1f);
        _fillField.Add(fills, place);
        var turns = _fillField.WindingNumbers(fills, place);
        var pixels = Filled;
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
            {
                // A winding number other than 0 means inside, so contours that run in opposite
                // directions cut holes.
                float filled = turns[(y * width) + x] != 0 ? _fillField[x, y] : -_fillField[x, y];
                // The larger depth joins strokes and fills into one shape.
                float depth = MathF.Max(filled, reach - _strokeField[x, y]);
                // A depth of 3.5 pixels gives 128 + 63.5, stored as 191; 7 pixels or more gives
                // 255.
                pixels[((_y + y) * Width) + _x + x] = (byte)Math.Clamp(128f + (depth / FieldReachPixels * 127f), 0f, 255f);
            }
        }

        // Size comes from the rounded pixel counts, so the cell's pixels and its place on the
        // shape match exactly.
        var cell = new Cell(_x, _y, width, height, corner, new Vector2(width, height) / scale);
        _x += width + 1;
        ChangedRows = (Math.Min(ChangedRows.From, _y), Math.Max(ChangedRows.To, Math.Min(MostRows, _y + height + 1)));
        return cell;
    }

    private void Reserve(int width, int height)
    {
        if (_x + width > Width)
        {
            _x = 0;
            _y += _rowHeight + 1;
            _rowHeight = 0;
        }

        if (_y + height > MostRows)
        {
            Filled.Clear();
            // The cleared rows count as changed too, or a copy of the picture would keep the old
            // shapes.
            ChangedRows = (0, _usedRows);
            _glyphs.Clear();
            _icons.Clear();
            _x = _y = _rowHeight = 0;
            Generation++;
        }

        _rowHeight = Math.Max(_rowHeight, height);

        // An empty row below each shape keeps the shapes apart.
        _usedRows = Math.Max(_usedRows, Math.Min(MostRows, _y + height + 1));
        _memory ??= new Scratch(MostRows * Width, isClear: true);
    }
}
