/*
 * Draws the decorative frames around avatars, each as a square picture in two given colours. Paint
 * picks a pattern by its place in the list, and the pattern then calls drawing steps one after the
 * other on the same canvas, where later steps cover earlier ones. Shapes are functions that tell
 * the distance of a point from their edge, below zero inside, so taking a small number off makes a
 * shape grow. Most steps use this to lay a larger dark shape beneath the coloured one as an
 * outline.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Accounts;

/// <summary>Lengths are in halves of the frame's width.</summary>
internal sealed class FramePainter
{
    private const int PixelsPerSide = 256;

    private const float RingRadius = 0.79f;
    private static readonly Color Cream = Color.FromHex("#FFF8EC");

    /// <summary>
    /// Paint takes the place in this list as the pattern's number. A new pattern belongs at the
    /// end, as one put in between would change the look of those after it.
    /// </summary>
    public static readonly IReadOnlyList<Action<FramePainter>> Patterns =
    [
        static f => f.Plain(0.055f, f._main).Line(0.012f, Cream),
        static f => f.Around(20, Ball(0.065f, RingRadius), f._second, f._main),
        static f => f.Around(18, Ball(0.1f, 0.85f), f._second).Plain(0.05f, f._main).Around(18, Ball(0.026f, 0.88f), f._main),
        static f => f.Stripes(),
        static f => f.Around(12, Petal(0.1f, 0.14f), f._second, f._main).Plain(0.035f, Cream),
        static f => f.Plain(0.02f, f._second).Around(28, Leaf, f._main).Bow(),
        static f => f.Plain(0.03f, f._main).Around(8, Star(0.13f), f._second).Around(8, Ball(0.03f, RingRadius), Cream, turn: 0.5f),
        static f => f.Ears(),
        static f => f.Around(32, Ray, f._second).Plain(0.045f, f._main),
        static f => f.Plain(0.045f, f._main).Line(0.01f, Cream).Crown(),
        static f => f.Around(9, Ball(0.12f, 0.82f), f._main, f._second).Around(9, Ball(0.035f, 0.82f), Cream).Plain(0.02f, Cream),
    ];

    private readonly Color _main;
    private readonly Color _second;
    private readonly Canvas _canvas;

    private FramePainter(Picture picture, Color main, Color second)
    {
        (_main, _second) = (main, second);
        // The canvas runs from -1 to 1 both ways, with the top at negative y. One unit is 128
        // pixels, so the usual outline of 0.014 is nearly 2 pixels wide.
        _canvas = new Canvas(picture, (0, 0, picture.Width, picture.Height), -Vector2.One, Vector2.One);
    }

    private Color Dark => Color.Lerp(_main, Color.FromHex("#3A2340"), 0.45f);

    public static Picture Paint(int pattern, Color main, Color second)
    {
        var picture = new Picture(PixelsPerSide, PixelsPerSide);
        Patterns[pattern](new FramePainter(picture, main, second));
        return picture;
    }

    private static DistanceShape Ball(float radius, float at) => Flat.Oval(new Vector2(0f, -at), new Vector2(radius));

    private static DistanceShape Petal(float wide, float high) => Flat.Oval(new Vector2(0f, -0.84f), new Vector2(wide, high));

    private static DistanceShape Leaf => Flat.Oval(new Vector2(0f, -0.81f), new Vector2(0.045f, 0.12f), 48f);

    private static DistanceShape Ray => Flat.Polygon(new(-0.06f, -0.8f), new(0f, -0.97f), new(0.06f, -0.8f));

    /// <summary>
    /// Ten corners, 36 degrees apart, lie in turn at the full and at half the radius, which gives
    /// five points. The first one points away from the middle of the frame.
    /// </summary>
    private static DistanceShape Star(float radius) => Flat.Polygon([.. Enumerable.Range(0, 10).Select(i =>
    {
        var (sin, cos) = MathF.SinCos(i * MathF.PI / 5f);
        return new Vector2(0f, -RingRadius - 0.02f) + (new Vector2(sin, -cos) * (i % 2 == 0 ? radius : radius * 0.5f));
    })]);

    /// <summary>
    /// The width counts to both sides of the ring's line: 0.055 gives a band from 0.735 to 0.845.
    /// </summary>
    private static DistanceShape Circle(float width) => p => MathF.Abs(MathF.Sqrt((p.X * p.X) + (p.Y * p.Y)) - RingRadius) - width;

    /// <param name="one">A shape at the top of the ring, which is repeated around it.</param>
    private FramePainter Around(int count, DistanceShape one, Color color, Color? other = null, float turn = 0f)
    {
        float step = MathF.Tau / count;
        // The number of the copy nearest to the point, counted clockwise from the top and negative
        // on the left. With 8 copies, 45 degrees apart, a point at 100 degrees gives 2.2 and so
        // copy 2. A turn of 0.5 moves all copies by half a step.
        int Place(Vector3 p) => (int)MathF.Round((MathF.Atan2(p.X, -p.Y) / step) - turn);
        float Folded(Vector3 p)
        {
            // Turns the point back by the angle of its copy, so a single shape at the top serves
            // for the whole ring. The point at 100 degrees is looked up at 10.
            var (sin, cos) = MathF.SinCos(-(Place(p) + turn) * step);
            return one(new Vector3((p.X * cos) - (p.Y * sin), (p.X * sin) + (p.Y * cos), 0f));
        }

        _canvas.Fill(p => Folded(p) - 0.014f, Dark);
        // Odd copies take the other colour. The test is against 0, as the remainder of a negative
        // odd number is -1.
        _canvas.Fill(Folded, p => other is { } o && Place(p) % 2 != 0 ? o : color);
        return this;
    }

    private FramePainter Plain(float width, Color color)
    {
        _canvas.Fill(Circle(width + 0.014f), Dark).Fill(Circle(width), color);
        return this;
    }

    private FramePainter Line(float width, Color color)
    {
        _canvas.Fill(Circle(width), color);
        return this;
    }

    private void Stripes()
    {
        Plain(0.06f, _main);
        // Adding the radius to the angle makes the stripes slant. The factor of the angle must be
        // a whole number, or the stripes wouldn't meet at the bottom, where the angle jumps by a
        // full turn.
        _canvas.Fill(Circle(0.06f), p => MathF.Sin((MathF.Atan2(p.X, -p.Y) * 22f) + (MathF.Sqrt((p.X * p.X) + (p.Y * p.Y)) * 30f)) > 0f ? _main : Cream);
    }

    private void Ears()
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            Shape(Flat.Blob(new(side * 0.78f, -0.42f), new(side * 0.76f, -0.96f), new(side * 0.3f, -0.78f)), _main);
            Shape(Flat.Blob(new(side * 0.71f, -0.56f), new(side * 0.7f, -0.84f), new(side * 0.45f, -0.74f)), _second, 0f);
        }

        // Comes last so that the band covers the lower ends of the ears.
        Plain(0.05f, _main);
    }

    private void Bow()
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            Shape(Flat.Blob(new(side * 0.03f, 0.8f), new(side * 0.24f, 0.68f), new(side * 0.26f, 0.9f)), _second);
        }

        // The knot is drawn after both loops and hides their inner ends.
        Shape(Flat.Oval(new Vector2(0f, 0.8f), new Vector2(0.065f)), _second);
    }

    private void Crown()
    {
        Shape(Flat.Polygon(new(-0.25f, -0.7f), new(-0.31f, -0.95f), new(-0.14f, -0.84f), new(0f, -0.98f), new(0.14f, -0.84f), new(0.31f, -0.95f), new(0.25f, -0.7f)), _second);
        foreach (float x in (ReadOnlySpan<float>)[-0.14f, 0f, 0.14f])
        {
            Shape(Flat.Oval(new Vector2(x, -0.77f), new Vector2(0.032f)), _main, 0f);
        }
    }

    /// <summary>
    /// With a rim of 0 the dark shape is just as large as the coloured one, so no outline shows.
    /// </summary>
    private void Shape(DistanceShape shape, Color color, float rim = 0.014f) => _canvas.Fill(p => shape(p) - rim, Dark).Fill(shape, color);
}
