/*
 * Draws shapes, given as functions that return a distance below zero inside, onto an area of a
 * picture. Fill, Tone and Line all lead to Paint, which tests the shape once per tile and passes
 * only the tiles it may touch to FillTile. There each pixel's distance becomes a cover from 0 to
 * 1, and Blend mixes the colour in. Shapes are asked in places, not pixels, and later calls paint
 * over earlier ones.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Paints distance shapes into a rectangle of a picture. Every pixel has a place in space: by default its own position in the picture, and for
/// clothes the place on the body that it will cover, so that nothing gets stretched.
/// </summary>
public sealed class Canvas
{
    private const int TilePixels = 8;

    private readonly Picture _picture;
    private readonly (int X, int Y, int Width, int Height) _area;
    private readonly Vector2 _topLeft;
    private readonly Vector2 _pixelSize = Vector2.One;
    private readonly Vector3[]? _places;

    public Canvas(Picture picture)
    {
        _picture = picture;
        _area = (0, 0, picture.Width, picture.Height);
    }

    /// <summary>A flat canvas whose places go from <paramref name="first"/> at the top left to <paramref name="last"/> at the bottom right.</summary>
    public Canvas(Picture picture, (int X, int Y, int Width, int Height) area, Vector2 first, Vector2 last)
    {
        (_picture, _area) = (picture, area);
        (_topLeft, _pixelSize) = (first, (last - first) / new Vector2(area.Width, area.Height));
    }

    /// <param name="place">Gives the place in space for a point of the area, where (0, 0) is the top left and (1, 1) the bottom right.</param>
    public Canvas(Picture picture, (int X, int Y, int Width, int Height) area, Func<Vector2, Vector3> place)
    {
        (_picture, _area) = (picture, area);
        // Worked out once, row by row, at pixel centres: in an area 4 wide, index 6 is column 2 of
        // row 1 and asks for x = 2.5 / 4.
        _places = new Vector3[area.Width * area.Height];
        for (int i = 0; i < _places.Length; i++)
        {
            _places[i] = place(new Vector2(((i % area.Width) + 0.5f) / area.Width, ((i / area.Width) + 0.5f) / area.Height));
        }
    }

    /// <summary>
    /// A distance this far below zero puts ordinary tiles wholly inside, so they are filled without
    /// asking the shape for each pixel.
    /// </summary>
    public Canvas Fill(Color color) => Fill(static _ => -1e6f, color);

    public Canvas Fill(DistanceShape shape, Color color, float soft = 0f) => Paint(shape, color, null, soft);

    public Canvas Fill(DistanceShape shape, Func<Vector3, Color> color, float soft = 0f) => Paint(shape, default, (p, _) => color(p), soft);

    /// <summary>
    /// The change gets the colour already in the picture, and its result is blended over that by
    /// the cover.
    /// </summary>
    public Canvas Tone(DistanceShape shape, Func<Color, Color> change, float soft = 0f) => Paint(shape, default, (_, under) => change(under), soft);

    /// <summary>
    /// Makes a band centred on the shape's edge: with width 4, a distance of 1 on either side gives
    /// -1, inside, and 3 gives 1, outside.
    /// </summary>
    public Canvas Line(DistanceShape shape, float width, Color color) => Fill(p => MathF.Abs(shape(p)) - (width / 2f), color);

    private Canvas Paint(DistanceShape shape, Color color, Func<Vector3, Color, Color>? change, float soft)
    {
        for (int top = 0; top < _area.Height; top += TilePixels)
        {
            for (int left = 0; left < _area.Width; left += TilePixels)
            {
                // Both ends are inclusive and the last tile may be smaller: a width of 20 gives 0
                // to 7, 8 to 15 and 16 to 19.
                var (right, bottom) = (Math.Min(left + TilePixels, _area.Width) - 1, Math.Min(top + TilePixels, _area.Height) - 1);
                var middle = Place((left + right) / 2, (top + bottom) / 2);
                // All four corners are measured because places on a body need not be evenly
                // spaced.
                float reach = MathF.Max(
                    MathF.Max((Place(left, top) - middle).Length(), (Place(right, bottom) - middle).Length()),
                    MathF.Max((Place(right, top) - middle).Length(), (Place(left, bottom) - middle).Length()));
                float distance = shape(middle);
                // Skipping a tile relies on the distance changing no faster than the place does,
                // with half the reach to spare. A shape that overstates its distance can lose
                // tiles.
                float edge = (reach * 1.5f) + soft;
                if (distance <= edge)
                {
                    // Estimates the size of a pixel in space: in a full flat tile with pixels of
                    // size 1 the reach is about 5.66, which gives 0.99. The lower limit prevents a
                    // division by zero where all places coincide.
                    float pixel = MathF.Max(reach * 1.4f / TilePixels, 1e-6f);
                    FillTile((left, top, right, bottom), distance < -edge ? null : shape, color, change, MathF.Max(pixel, soft));
                }
            }
        }

        return this;
    }

    private void FillTile((int Left, int Top, int Right, int Bottom) tile, DistanceShape? shape, Color color, Func<Vector3, Color, Color>? change, float blur)
    {
        for (int y = tile.Top; y <= tile.Bottom; y++)
        {
            for (int x = tile.Left; x <= tile.Right; x++)
            {
                var p = Place(x, y);
                // With a blur of 1, distance -0.5 gives full cover, 0 gives half and 0.5 none, so
                // a larger blur softens the edge evenly to both sides.
                float cover = shape is null ? 1f : Math.Clamp(0.5f - (shape(p) / blur), 0f, 1f);
                if (cover > 0f)
                {
                    Blend(_area.X + x, _area.Y + y, change is null ? color : change(p, _picture[_area.X + x, _area.Y + y]), cover);
                }
            }
        }
    }

    private Vector3 Place(int x, int y) =>
        _places is null ? new Vector3(_topLeft + (new Vector2(x + 0.5f, y + 0.5f) * _pixelSize), 0f) : _places[(y * _area.Width) + x];

    private void Blend(int x, int y, Color color, float cover)
    {
        if (color.A == 255 && cover >= 1f)
        {
            _picture[x, y] = color;
            return;
        }

        // Weighs both colours by their alpha. Half cover of an opaque 200 over an opaque 100 gives
        // 150; over a clear pixel the rest is 0, so the colour stays 200 with alpha 128. If both
        // are clear, the sum is 0 and the pixel is left alone.
        float a = color.A / 255f * cover;
        var under = _picture[x, y];
        float rest = under.A / 255f * (1f - a);
        float sum = a + rest;
        if (sum > 0f)
        {
            byte Mix(byte top, byte below) => (byte)MathF.Round(((top * a) + (below * rest)) / sum);
            _picture[x, y] = new Color(Mix(color.R, under.R), Mix(color.G, under.G), Mix(color.B, under.B), (byte)MathF.Round(sum * 255f));
        }
    }
}
