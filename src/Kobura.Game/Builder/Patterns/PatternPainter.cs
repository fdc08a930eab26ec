/*
 * Paints a square picture of a named pattern from a list of colours. Of turns the name into a
 * function that gives the colour at a point, with x and y from 0 to 1, and Paint averages four
 * calls of that function for each pixel. Simple shapes work straight from the point, Motif repeats
 * one figure in a grid of cells, and Voronoi and Scattered first work out a table of places that
 * their function then searches.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Builder;

internal static class PatternPainter
{
    private const int SidePixels = 256;

    private const int SamplesPerPixelSide = 2;

    /// <param name="colors">Colours, the background's first.</param>
    public static Picture Paint(string shape, int count, IReadOnlyList<Color> colors)
    {
        // Made once before the loop, so an unknown shape fails before a pixel is painted and
        // tables of places aren't worked out again for each sample.
        var at = Of(shape, count, colors);
        var picture = new Picture(SidePixels, SidePixels);
        for (int i = 0; i < SidePixels * SidePixels; i++)
        {
            var (x, y) = (i % SidePixels, i / SidePixels);
            var sum = Vector3.Zero;
            for (int k = 0; k < SamplesPerPixelSide * SamplesPerPixelSide; k++)
            {
                // Samples lie a quarter and three quarters into the pixel: k = 1 gives 0.75 across
                // and 0.25 down. None reaches 1, so (int)(x * n) is at most n - 1.
                var c = at((x + ((k % SamplesPerPixelSide + 0.5f) / SamplesPerPixelSide)) / SidePixels, (y + ((k / SamplesPerPixelSide + 0.5f) / SamplesPerPixelSide)) / SidePixels);
                sum += new Vector3(c.R, c.G, c.B);
            }

            sum /= SamplesPerPixelSide * SamplesPerPixelSide;
            picture[x, y] = new Color((byte)sum.X, (byte)sum.Y, (byte)sum.Z);
        }

        return picture;
    }

    /// <summary>
    /// Shapes differ in the colours they need: "grid" and "diamonds" read c[1], "tartan" and "turf"
    /// read c[2], and those that keep c[0] for joints or ground need at least one more. "round"
    /// scales its distance so that Blend stops just before it returns to the first colour: with
    /// three colours the greatest value is 0.999 * 2 / 3, which is step 1.998, almost c[2]. "waves"
    /// adds n before rounding down, because the sine can push the first row below zero and a
    /// negative index would fail.
    /// </summary>
    private static Func<float, float, Color> Of(string shape, int n, IReadOnlyList<Color> c) => shape switch
    {
        "plain" => (_, _) => c[0],
        "fade" => (_, y) => Blend(c, y),
        "round" => (x, y) => Blend(c, MathF.Min(0.999f, 1.4f * Vector2.Distance(new(x, y), new(0.5f))) * (c.Count - 1f) / c.Count),
        "stripes" => (x, _) => c[(int)(x * n) % c.Count],
        "bars" => (_, y) => c[(int)(y * n) % c.Count],
        "slant" => (x, y) => c[(int)((x + y) * n) % c.Count],
        "rays" => (x, y) => c[(int)((MathF.Atan2(y - 0.5f, x - 0.5f) / MathF.Tau + 0.5f) * n) % c.Count],
        "checks" => (x, y) => c[((int)(x * n) + (int)(y * n)) % c.Count],
        "grid" => (x, y) => Fraction(x * n) is < 0.12f or > 0.94f || Fraction(y * n) is < 0.12f or > 0.94f ? c[1] : c[0],
        "waves" => (x, y) => c[(int)MathF.Floor(((y + (0.35f / n * MathF.Sin(x * MathF.Tau * 2f))) * n) + n) * 7 % c.Count],
        "zigzag" => (x, y) => c[(int)((y * n) + (MathF.Abs(Fraction(x * n / 2f) - 0.5f) * 2f)) % n % c.Count],
        "tartan" => (x, y) => Tartan(Fraction(x * n), Fraction(y * n), c),
        "diamonds" => (x, y) => MathF.Abs(Fraction(x * n) - 0.5f) + MathF.Abs(Fraction(y * n) - 0.5f) < 0.44f ? c[1] : c[0],
        "dots" => Motif(n, c, static p => p.Length() < 0.27f ? 1 : 0),
        "rings" => Motif(n, c, static p => p.Length() is > 0.2f and < 0.34f ? 1 : p.Length() < 0.1f ? 2 : 0),
        "hearts" => Motif(n, c, static p => Heart(p) ? 1 : 0),
        "stars" => Motif(n, c, static p => p.Length() < Star(p, 5, 0.17f, 0.38f) ? 1 : 0),
        "flakes" => Motif(n, c, static p => p.Length() < 0.36f && (MathF.Abs(MathF.Sin(AngleOf(p) * 3f)) < 0.03f / p.Length() || (p.Length() is > 0.2f and < 0.24f)) ? 1 : 0),
        "flowers" => Motif(n, c, static p => p.Length() < 0.1f ? 2 : p.Length() < 0.25f + (0.1f * MathF.Cos(AngleOf(p) * 5f)) ? 1 : 0),
        "moons" => Motif(n, c, static p => p.Length() < 0.3f && (p - new Vector2(0.13f, -0.08f)).Length() > 0.25f ? 1 : 0),
        "scales" => (x, y) => Scales(x, y, n, c),
        "bricks" => (x, y) => Rows(x, y, n, n / 2, 0.06f, 0.5f, c),
        "tiles" => (x, y) => Rows(x, y, n, n, 0.05f, 0f, c),
        "planks" => (x, y) => Rows(y, x, n, 1, 0.05f, 0.37f, c),
        "cobbles" => Voronoi(n * n, c, static (first, second) => second - first < 0.022f),
        "spots" => Scattered(n, c, 0.022f, 0.05f),
        "turf" => (x, y) => y < 0.2f + (0.05f * MathF.Sin(x * MathF.Tau * n)) + (0.03f * MathF.Sin(x * MathF.Tau * 2f)) ? c[1]
            : Fraction((x * 4f) + ((int)(y * 7f) * 0.37f)) < 0.2f && Fraction(y * 7f) < 0.45f ? c[2]
            : c[0],
        "smile" => Motif(1, c, static p => (Vector2.Abs(p) - new Vector2(0.16f, 0f) is var eye && new Vector2(eye.X, p.Y + 0.12f).Length() < 0.06f)
            || (p.Y > 0.06f && p.Length() is > 0.24f and < 0.31f) ? 1 : 0),
        "arrow" => Motif(1, c, static p => MathF.Abs(p.X) < (p.Y < 0f ? p.Y + 0.35f : p.Y < 0.34f ? 0.11f : 0f) ? 1 : 0),
        "confetti" => Scattered(n, c, 0.018f, 0.024f),
        _ => throw new ArgumentException($"No pattern has the shape \"{shape}\""),
    };

    /// <summary>
    /// Rounds down rather than towards zero, so negative values wrap too: -0.25 gives 0.75.
    /// </summary>
    private static float Fraction(float value) => value - MathF.Floor(value);

    /// <summary>
    /// Zero points to negative y, the top of a figure, and the angle grows towards positive x.
    /// </summary>
    private static float AngleOf(Vector2 p) => MathF.Atan2(p.X, -p.Y);

    private static Color Blend(IReadOnlyList<Color> c, float at)
    {
        // The last colour blends back into the first. With three colours, 0.5 is step 1.5, halfway
        // from c[1] to c[2], and 0.9 is step 2.7, most of the way from c[2] to c[0].
        float step = Fraction(at) * c.Count;
        int i = (int)step;
        return Color.Lerp(c[i % c.Count], c[(i + 1) % c.Count], step - i);
    }

    // Shifting every other row needs an even number of rows, as the picture repeats.
    private static Func<float, float, Color> Motif(int n, IReadOnlyList<Color> c, Func<Vector2, int> figure) => (x, y) =>
    {
        int row = (int)(y * n);
        float aside = n % 2 == 0 && row % 2 == 1 ? 0.5f : 0f;
        // The figure gets a point from -0.5 to 0.5 around the middle of its cell. In a shifted
        // row, a figure cut by the right edge goes on at the left one.
        int color = figure(new Vector2(Fraction((x * n) + aside) - 0.5f, Fraction(y * n) - 0.5f));
        // A figure's part without a colour of its own takes the last one, so a flower's middle is
        // c[1] if there are two colours.
        return c[Math.Min(color, c.Count - 1)];
    };

    /// <summary>
    /// Inside the curve (x² + y² - 1)³ = x²y³. Its y points up, so p.Y is negated.
    /// </summary>
    private static bool Heart(Vector2 p)
    {
        var (x, y) = (p.X * 3.3f, (-p.Y * 3.3f) + 0.12f);
        float a = (x * x) + (y * y) - 1f;
        return (a * a * a) - (x * x * y * y * y) < 0f;
    }

    /// <summary>
    /// Gives the distance from the middle to the star's outline in the direction of p, so a point
    /// is inside if its length is smaller.
    /// </summary>
    private static float Star(Vector2 p, int tips, float inner, float outer)
    {
        // 1 at a tip and 0 in the notch halfway to the next, which folds the star into one half
        // tip.
        float part = MathF.Abs((Fraction(AngleOf(p) * tips / MathF.Tau) * 2f) - 1f);
        float half = MathF.PI / tips;
        var (a, b) = (new Vector2(outer, 0f), new Vector2(inner * MathF.Cos(half), inner * MathF.Sin(half)));
        var way = new Vector2(MathF.Cos((1f - part) * half), MathF.Sin((1f - part) * half));
        var edge = b - a;
        // Where the ray along way meets the line from tip a to notch b: outer at a tip, inner in a
        // notch.
        return ((a.X * edge.Y) - (a.Y * edge.X)) / ((way.X * edge.Y) - (way.Y * edge.X));
    }

    private static Color Tartan(float x, float y, IReadOnlyList<Color> c)
    {
        if (x is > 0.73f and < 0.77f || y is > 0.73f and < 0.77f)
        {
            return c[2];
        }

        // Bands cross like threads: no dark band gives c[0], one the mean, two c[1].
        int dark = (x < 0.5f ? 1 : 0) + (y < 0.5f ? 1 : 0);
        return Color.Lerp(c[0], c[1], dark / 2f);
    }

    private static Color Scales(float x, float y, int n, IReadOnlyList<Color> c)
    {
        int row = (int)MathF.Floor(y * n);
        float up = (y * n) - row;
        float aside = Fraction((x * n) + (row % 2 * 0.5f)) - 0.5f;
        // Both limits follow a scale's round lower edge. With aside = 0.4 the rim starts at about
        // 0.67 and the gap at 0.8; in the middle the rim starts at about 0.94.
        bool isGap = up >= Edge(0.25f), isRim = new Vector2(aside, up).Length() > 0.5f && up > Edge(0.19f);
        return isGap || isRim ? c[0] : c[1 + (ScaleNumber(x * n, row) % (c.Count - 1))];

        // Max keeps the root from a negative number near the sides, where aside² exceeds 0.19.
        float Edge(float radiusSquared) => 0.5f + MathF.Sqrt(MathF.Max(0f, radiusSquared - (aside * aside)));
    }

    private static int ScaleNumber(float x, int row) => ((int)MathF.Floor(x) * 5) + ((row + 20) * 3);

    private static Color Rows(float x, float y, int rows, int columns, float joint, float aside, IReadOnlyList<Color> c)
    {
        int row = (int)(y * rows);
        // Each row moves on by aside of a column. Eight rows of four bricks shift row 3 by 1.5
        // bricks.
        float along = Fraction(x + (row * aside / columns)) * columns;
        // Scaling by rows / columns makes upright joints as thick as level ones: for those bricks,
        // 0.12 of a row and 0.06 of a brick are both 0.015 of the picture.
        bool isJoint = Fraction(y * rows) < joint * 2f || Fraction(along) * rows / columns < joint * 2f;
        // The factor 0.999 keeps the index inside the list even for a chance of 1.
        return isJoint ? c[0] : c[1 + (int)(Palette.Chance(((int)along * 31) + (row * 7) + 3) * 0.999f * (c.Count - 1))];
    }

    private static Func<float, float, Color> Voronoi(int count, IReadOnlyList<Color> c, Func<float, float, bool> isJoint)
    {
        int side = (int)MathF.Sqrt(count);
        // One place in each cell of a side by side grid, kept off the cell's borders so that
        // stones come out similar in size. This needs count to be a square number.
        var places = Enumerable.Range(0, count).Select(i => new Vector2(
            ((i % side) + 0.2f + (0.6f * Palette.Chance(i))) / side, ((i / side) + 0.2f + (0.6f * Palette.Chance(i + 500))) / side)).ToArray();
        return (x, y) =>
        {
            // 9 is more than the greatest wrapped distance, about 0.71, so the first place always
            // replaces it.
            var (first, second, which) = (9f, 9f, 0);
            for (int i = 0; i < places.Length; i++)
            {
                float far = WrappedDistance(places[i], x, y);
                (first, second, which) = far < first ? (far, first, i) : (first, MathF.Min(second, far), which);
            }

            // Near the border of two stones both distances are almost equal, which makes the
            // joint.
            return isJoint(first, second) ? c[0] : c[1 + (which * 7 % (c.Count - 1))];
        };
    }

    private static Func<float, float, Color> Scattered(int count, IReadOnlyList<Color> c, float least, float most)
    {
        var spots = Enumerable.Range(0, count)
            .Select(i => (At: new Vector2(Palette.Chance(i), Palette.Chance(i + 900)), Size: least + ((most - least) * Palette.Chance(i + 70)))).ToArray();
        return (x, y) =>
        {
            // The first match wins, so where spots overlap the one with the lower number is on
            // top.
            int i = Array.FindIndex(spots, s => WrappedDistance(s.At, x, y) < s.Size);
            return i < 0 ? c[0] : c[1 + (i % (c.Count - 1))];
        };
    }

    private static float WrappedDistance(Vector2 place, float x, float y)
    {
        // Takes the shorter way on each axis, also across the edge: 0.05 and 0.95 are 0.1 apart.
        var away = Vector2.Abs(place - new Vector2(x, y));
        return Vector2.Min(away, Vector2.One - away).Length();
    }
}
