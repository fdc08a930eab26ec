/*
 * Holds a rectangle as an immutable value: Right, Bottom, Center and Size are worked out on each
 * read, and the methods that change a rectangle return a new one.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>A rectangle of the interface, in units of the 1280x720 reference, from the window's top left.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;

    public float Bottom => Y + Height;

    public Vector2 Center => new(X + (Width / 2f), Y + (Height / 2f));

    public Vector2 Size => new(Width, Height);

    /// <summary>
    /// The left and top edges count, the right and bottom don't, so a point on the edge between two
    /// neighbours lies in just one of them.
    /// </summary>
    public bool Contains(Vector2 at) => at.X >= X && at.Y >= Y && at.X < Right && at.Y < Bottom;

    public bool Touches(Rect other) => other.X < Right && other.Right > X && other.Y < Bottom && other.Bottom > Y;

    public Rect Inside(Edges edges) => new(
        X + edges.Left, Y + edges.Top, MathF.Max(0f, Width - edges.Left - edges.Right), MathF.Max(0f, Height - edges.Top - edges.Bottom));

    public Rect Grown(float by) => new(X - by, Y - by, MathF.Max(0f, Width + (2f * by)), MathF.Max(0f, Height + (2f * by)));

    public Rect Moved(Vector2 by) => this with { X = X + by.X, Y = Y + by.Y };

    public Rect Intersection(Rect other)
    {
        float x = MathF.Max(X, other.X);
        float y = MathF.Max(Y, other.Y);
        // Without overlap on an axis, the size there is 0, not negative.
        return new Rect(x, y, MathF.Max(0f, MathF.Min(Right, other.Right) - x), MathF.Max(0f, MathF.Min(Bottom, other.Bottom) - y));
    }
}
