/*
 * Holds a paint layer over an unchanged cloth picture and does the pixel work of the tools.
 * Stroke, Stamp, Lay and Pour write into the paint inside Area and record no undo step themselves,
 * so AddUndoStep has to run before them. Undo puts back the pixels of the last step together with
 * its Area.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Customization.Painting;

/// <summary>Positions are in pixels. Nothing is painted outside <see cref="Area"/>.</summary>
internal sealed class PaintSheet(Picture below, Picture paint)
{
    private const int MostUndoSteps = 16;

    private const int MostPourColorDifference = 84;

    private readonly List<((int X, int Y, int Width, int Height) Area, byte[] Pixels)> _undoSteps = [];

    public Picture Paint => paint;

    public Picture Below => below;

    public bool CanUndo => _undoSteps.Count > 0;

    public (int X, int Y, int Width, int Height) Area { get; set; } = (0, 0, below.Width, below.Height);

    /// <summary>
    /// Blends by the paint's alpha: 0 shows the cloth, 255 the paint, 128 about half of both.
    /// </summary>
    public Color this[int x, int y] => Color.Lerp(below[x, y], paint[x, y] with { A = 255 }, paint[x, y].A / 255f);

    /// <summary>
    /// Takes one pixel of four without averaging. Odd edges round down: an area starting at X 5
    /// begins at half pixel 2, which reads pixel 4.
    /// </summary>
    public void DrawHalfSize(Picture half)
    {
        for (int y = Area.Y / 2; y < (Area.Y + Area.Height) / 2; y++)
        {
            for (int x = Area.X / 2; x < (Area.X + Area.Width) / 2; x++)
            {
                half[x, y] = OpaqueCloth.Of(paint[x * 2, y * 2], below[x * 2, y * 2]);
            }
        }
    }

    public void AddUndoStep()
    {
        byte[] pixels = new byte[Area.Width * Area.Height * 4];
        for (int y = 0; y < Area.Height; y++)
        {
            Row(y).CopyTo(pixels.AsSpan(y * Area.Width * 4));
        }

        _undoSteps.Add((Area, pixels));
        if (_undoSteps.Count > MostUndoSteps)
        {
            _undoSteps.RemoveAt(0);
        }
    }

    /// <summary>
    /// Needs CanUndo, as an empty list throws. Area is restored before the rows, because Row finds
    /// its place through Area.
    /// </summary>
    public void Undo()
    {
        (Area, byte[] pixels) = _undoSteps[^1];
        _undoSteps.RemoveAt(_undoSteps.Count - 1);
        for (int y = 0; y < Area.Height; y++)
        {
            pixels.AsSpan(y * Area.Width * 4, Area.Width * 4).CopyTo(Row(y));
        }
    }

    /// <param name="color">Null erases paint.</param>
    public void Stroke(Vector2 from, Vector2 to, float radius, Color? color)
    {
        var (low, high) = (Vector2.Min(from, to) - new Vector2(radius + 1f), Vector2.Max(from, to) + new Vector2(radius + 1f));
        var way = to - from;
        for (int y = Math.Max(Area.Y, (int)low.Y); y < Math.Min(Area.Y + Area.Height, high.Y); y++)
        {
            for (int x = Math.Max(Area.X, (int)low.X); x < Math.Min(Area.X + Area.Width, high.X); x++)
            {
                var at = new Vector2(x + 0.5f, y + 0.5f) - from;
                // The nearest point of the stroke as a fraction of its way. A click without
                // movement has no way, and dividing by its zero length would give NaN.
                float along = way == Vector2.Zero ? 0f : Math.Clamp(Vector2.Dot(at, way) / way.LengthSquared(), 0f, 1f);
                // Softens the edge over one pixel: with radius 3, a distance of 2.5 gives 1, 3
                // gives 0.5 and 3.5 gives 0.
                float cover = Math.Clamp(radius + 0.5f - (at - (way * along)).Length(), 0f, 1f);
                if (cover > 0f)
                {
                    // Wiping caps the alpha instead of multiplying it, so passing the same edge
                    // twice erases no more: cover 0.5 leaves at most 127.
                    paint[x, y] = color is { } wet ? Over(paint[x, y], wet, cover) : paint[x, y] with { A = (byte)Math.Min(paint[x, y].A, (1f - cover) * 255f) };
                }
            }
        }
    }

    /// <param name="flat">Factor for the motif's height, which balances the stretching of the cloth.</param>
    public void Stamp(Vector2 at, string motif, float size, Color color, float flat = 1f)
    {
        // Figures are upright, but rows are counted downwards.
        var figure = Motifs.Named(motif, Vector2.Zero, size);
        var (x, y, width, height) = Area;
        // Dividing by flat squeezes the motif: at 0.5, 10 rows count as 20, so it becomes half as
        // tall.
        new Canvas(paint, Area, new Vector2(x, y), new Vector2(x + width, y + height)).Fill(p => figure(new Vector3(p.X - at.X, (at.Y - p.Y) / flat, 0f)), color);
    }

    /// <param name="picture">Must have the size of the area.</param>
    public void Lay(Picture picture)
    {
        for (int y = 0; y < Area.Height; y++)
        {
            picture.Pixels.AsSpan(y * Area.Width * 4, Area.Width * 4).CopyTo(Row(y));
        }
    }

    /// <summary>Folds and seams keep their shading.</summary>
    public void Pour(Vector2 at, Color color)
    {
        var (left, top, width, height) = Area;
        var (startX, startY) = (Math.Clamp((int)at.X, left, left + width - 1), Math.Clamp((int)at.Y, top, top + height - 1));
        var from = this[startX, startY];
        // The lower limit avoids dividing by zero when pouring starts on black.
        float light = MathF.Max(0.1f, Light(from));
        bool[] seen = new bool[width * height];
        var next = new Stack<(int X, int Y)>([(startX, startY)]);
        while (next.TryPop(out var place))
        {
            var (x, y) = place;
            if (x < left || y < top || x >= left + width || y >= top + height || seen[((y - top) * width) + x - left])
            {
                continue;
            }

            var here = this[x, y];
            // Compared with the starting place, not the neighbour, so the fill can't creep along a
            // gradient. A difference of 28 in all three channels makes 84 and is still filled.
            if (Math.Abs(here.R - from.R) + Math.Abs(here.G - from.G) + Math.Abs(here.B - from.B) > MostPourColorDifference)
            {
                continue;
            }

            seen[((y - top) * width) + x - left] = true;
            paint[x, y] = color.Shade(Math.Clamp(Light(here) / light, 0.4f, 1.15f)) with { A = 255 };
            next.Push((x + 1, y));
            next.Push((x - 1, y));
            next.Push((x, y + 1));
            next.Push((x, y - 1));
        }
    }

    private static float Light(Color color) => ((color.R * 0.3f) + (color.G * 0.59f) + (color.B * 0.11f)) / 255f;

    /// <summary>
    /// Needs a cover above 0; on bare cloth the division would otherwise be 0 by 0. Cover 0.5 on
    /// bare cloth gives alpha 0.5, and a second pass 0.75.
    /// </summary>
    private static Color Over(Color under, Color wet, float cover)
    {
        float rest = under.A / 255f * (1f - cover);
        return Color.Lerp(wet, under with { A = 255 }, rest / (cover + rest)) with { A = (byte)MathF.Round((cover + rest) * 255f) };
    }

    /// <summary>
    /// Counts y from the top of Area and gives a view into the paint, so writing to it paints.
    /// </summary>
    private Span<byte> Row(int y) => paint.Pixels.AsSpan((((Area.Y + y) * paint.Width) + Area.X) * 4, Area.Width * 4);
}
