/*
 * Paints the square ground textures pixel by pixel. Each public method lays a plain tone with
 * Plain, which stays visible as soil or joints, and then paints lighter or darker shapes over it.
 * All painting ends in Fill, which wraps coordinates around the picture's edges, so that shapes
 * crossing one edge go on at the opposite one. The random numbers have fixed seeds, so an added or
 * reordered draw changes everything painted after it.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Pictures of the ground in shades of white, which the surface's colour tints. They repeat without a seam.</summary>
internal static class GroundPictures
{
    private const int SidePixels = 512;

    public static Texture Meadow()
    {
        var picture = Plain(0.965f);
        var random = new Random(3);
        for (int i = 0; i < 150; i++)
        {
            var middle = new Vector2(random.NextSingle(), random.NextSingle()) * SidePixels;
            var tone = Color.White.Shade(i % 3 == 0 ? 0.9f : 1f);
            for (int k = 0; k < 7; k++)
            {
                // The seven blades of a tuft start up to 23 pixels beside and 11 above or below
                // its middle.
                var at = middle + new Vector2((random.NextSingle() - 0.5f) * 46f, (random.NextSingle() - 0.5f) * 22f);
                var way = new Vector2((random.NextSingle() - 0.5f) * 7f, 7f + (8f * random.NextSingle()));
                Stroke(picture, at, way, 1.9f, tone);
            }
        }

        return new Texture(picture, "meadow") { Repeats = true, OnlyShown = true };
    }

    public static Texture Slabs()
    {
        const int Cells = 12;
        const float Cell = (float)SidePixels / Cells;
        var picture = Plain(0.84f);
        var random = new Random(21);
        bool[,] taken = new bool[Cells, Cells];
        ReadOnlySpan<(int Wide, int Deep)> sizes = [(3, 2), (2, 3), (2, 2), (2, 1), (1, 2), (1, 1)];
        for (int i = 0; i < Cells * Cells; i++)
        {
            var (x, y) = (i % Cells, i / Cells);
            // A free cell starts with one of the first four sizes and then tries the smaller ones
            // in turn. The last, a single cell, fits in any case, so no cell stays empty. A taken
            // cell skips the loop.
            for (int k = taken[x, y] ? sizes.Length : random.Next(4); k < sizes.Length; k++)
            {
                var (wide, deep) = sizes[k];
                if (!TryReserve(taken, x, y, wide, deep))
                {
                    continue;
                }

                float tone = 0.93f + (0.07f * random.NextSingle());
                // Leaves a joint two pixels wide. A slab of three cells at x = 0 fills pixels 1 to
                // 126, and its neighbour starts at 129.
                Fill(picture, (x * Cell) + 1.5f, ((x + wide) * Cell) - 0.5f, (y * Cell) + 1.5f, ((y + deep) * Cell) - 0.5f, Color.White.Shade(tone));
                Wear(picture, random, new Vector2(x, y) * Cell, new Vector2(wide, deep) * Cell, tone);
                break;
            }
        }

        return new Texture(picture, "slabs") { Repeats = true, OnlyShown = true };
    }

    /// <summary>
    /// Checks all cells in the first pass and marks them in the second, so a refused size leaves no
    /// marks. The remainder keeps indices in range: two cells at x = 11 reach column 0, which is
    /// already taken in that row, so the slab is refused.
    /// </summary>
    private static bool TryReserve(bool[,] taken, int x, int y, int wide, int deep)
    {
        int cells = taken.GetLength(0);
        for (int pass = 0; pass < 2; pass++)
        {
            for (int i = 0; i < wide * deep; i++)
            {
                ref bool cell = ref taken[(x + (i % wide)) % cells, (y + (i / wide)) % cells];
                if (pass == 0 && cell)
                {
                    return false;
                }

                cell |= pass == 1;
            }
        }

        return true;
    }

    /// <summary>
    /// Call it after the slab is filled, which would cover the marks otherwise. The spots end at
    /// least three pixels before the slab's far sides.
    /// </summary>
    private static void Wear(Picture picture, Random random, Vector2 corner, Vector2 size, float tone)
    {
        for (int i = 0; i < 3; i++)
        {
            var at = corner + new Vector2(4f) + ((size - new Vector2(14f)) * new Vector2(random.NextSingle(), random.NextSingle()));
            Fill(picture, at.X, at.X + 2f + (5f * random.NextSingle()), at.Y, at.Y + 2f, Color.White.Shade(tone - 0.035f));
        }

        if (random.Next(5) == 0)
        {
            // Moss.
            Fill(picture, corner.X, corner.X + (size.X * 0.4f), corner.Y - 1f, corner.Y + 1f, Color.FromHex("#C2CCA6"));
        }
    }

    public static Texture Boards() => Rows("boards", 16, static random => 180f + (160f * random.NextSingle()), 1.5f, 0.08f, 0.82f);

    public static Texture Squares()
    {
        var picture = Plain(0.93f);
        for (int i = 0; i < 16; i++)
        {
            var (x, y) = (i % 4 * SidePixels / 4, i / 4 * SidePixels / 4);
            // Adding the row number shifts every other row by one square, which makes a chequered
            // pattern. With four squares a side, it also continues across the edges.
            Fill(picture, x + 2f, x + (SidePixels / 4f), y + 2f, y + (SidePixels / 4f), Color.White.Shade((i + (i / 4)) % 2 == 0 ? 1f : 0.965f));
        }

        return new Texture(picture, "squares") { Repeats = true, OnlyShown = true }.Prepare(mayWait: true);
    }

    private static Texture Rows(string name, int count, Func<Random, float> length, float joint, float amount, float dark)
    {
        var picture = Plain(dark);
        var random = new Random(8);
        float height = (float)SidePixels / count;
        for (int row = 0; row < count; row++)
        {
            float start = random.NextSingle() * SidePixels;
            // The row is exactly one picture long from its random start, so its last board meets
            // its first.
            float end = start + SidePixels;
            for (float x = start; x < end - 1f;)
            {
                float next = x + length(random);
                // A rest under 60 pixels joins the current board, and a board that would pass the
                // end is cut there. This also ends the loop.
                next = end - next < 60f ? end : next;
                Fill(picture, x + joint, next, (row * height) + joint, (row + 1) * height, Color.White.Shade(1f - (amount * random.NextSingle())));
                x = next;
            }
        }

        return new Texture(picture, name) { Repeats = true, OnlyShown = true };
    }

    private static Picture Plain(float tone)
    {
        var picture = new Picture(SidePixels, SidePixels);
        Fill(picture, 0f, SidePixels, 0f, SidePixels, Color.White.Shade(tone));
        return picture;
    }

    /// <summary>
    /// Right and bottom are exclusive, and fractions are cut off. Coordinates may exceed the
    /// picture, but not fall below -512, as the remainder would then be negative.
    /// </summary>
    private static void Fill(Picture picture, float left, float right, float top, float bottom, Color color)
    {
        for (int y = (int)top; y < (int)bottom; y++)
        {
            for (int x = (int)left; x < (int)right; x++)
            {
                picture[(x + SidePixels) % SidePixels, (y + SidePixels) % SidePixels] = color;
            }
        }
    }

    /// <summary>
    /// Paints a blade that is widest at its start and tapers towards its tip. The way must be at
    /// least one pixel long, or the division by steps fails.
    /// </summary>
    private static void Stroke(Picture picture, Vector2 from, Vector2 way, float width, Color color)
    {
        int steps = (int)way.Length();
        for (int i = 0; i <= steps; i++)
        {
            // The added side keeps coordinates positive. Casts round towards zero, so a row from
            // -0.5 to 0.5 would otherwise be empty.
            var at = from + (way * i / steps) + new Vector2(SidePixels);
            float half = width * (1f - ((float)i / (steps + 1))) / 2f;
            Fill(picture, at.X - half, at.X + half + 1f, at.Y, at.Y + 1f, color);
        }
    }
}
