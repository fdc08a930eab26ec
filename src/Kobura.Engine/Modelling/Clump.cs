/*
 * Sweeps a lens-shaped outline along a path and appends the resulting band to a Surface. AddTo
 * samples the path through On once per row, builds a frame from the path's direction and Outside,
 * and places a ring of corners there. A second pass joins neighbouring rings with triangles. The
 * path needs at least two points and steps at least 1. The ends get no caps, so they close only
 * where width and thickness reach zero.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>A lens-shaped band along a path: a lock of hair, a feather, a leaf, a ribbon.</summary>
public static class Clump
{
    /// <param name="Outside">Direction that the outside of the band faces.</param>
    public readonly record struct Point(Vector3 Position, Vector3 Outside, float HalfWidth, float Thickness);

    /// <param name="coord">Gives the texture coordinate for (across, along), both from 0 to 1.</param>
    public static void AddTo(Surface surface, ReadOnlySpan<Point> path, int steps, Func<float, float, Vector2> coord, Color color, bool finer = false)
    {
        // Corners around the lens: from one edge over the outside to the other edge, then back along the flat inside.
        ReadOnlySpan<Vector2> outline = finer
            ? [new(-1f, 0f), new(-0.6f, 0.68f), new(0f, 1f), new(0.6f, 0.68f), new(1f, 0f), new(0f, -0.35f)]
            : [new(-1f, 0f), new(0f, 1f), new(1f, 0f), new(0f, -0.35f)];
        int count = outline.Length;
        int first = surface.Positions.Count;
        for (int row = 0; row <= steps; row++)
        {
            float along = row / (float)steps;
            var at = On(path, along);
            // A central difference gives the direction. At either end the clamp makes it
            // one-sided, so it doesn't vanish there.
            var way = On(path, MathF.Min(1f, along + 0.02f)).Position - On(path, MathF.Max(0f, along - 0.02f)).Position;
            var across = Vector3.Cross(Vector3.Normalize(way), at.Outside);
            // The cross product vanishes where the path runs along Outside; a fixed axis then
            // avoids NaN corners.
            across = across.LengthSquared() < 1e-8f ? Vector3.UnitX : Vector3.Normalize(across);
            // Outside need not be at right angles to the path, so the frame's own outside is
            // derived again from the other two axes.
            var outside = Vector3.Normalize(Vector3.Cross(across, way));
            for (int i = 0; i < count; i++)
            {
                var o = outline[i];
                // Normals are shaded rounder than the geometry: an edge corner leans 0.8 sideways
                // and 0.45 outwards, while the inside corner points straight back.
                var normal = Vector3.Normalize((across * o.X * 0.8f) + (outside * (o.Y >= 0f ? 0.45f + (0.55f * o.Y) : -1f)));
                surface.Corner(
                    at.Position + (across * o.X * at.HalfWidth) + (outside * o.Y * at.Thickness), normal, coord((o.X + 1f) / 2f, along), color);
            }
        }

        for (int row = 0; row < steps; row++)
        {
            for (int i = 0; i < count; i++)
            {
                int a = first + (row * count) + i;
                // The modulo closes the ring: with four corners, corner 3 joins corner 0 of the
                // same row.
                int b = first + (row * count) + ((i + 1) % count);
                surface.Face(a, b, b + count);
                surface.Face(a, b + count, a + count);
            }
        }
    }

    private static Point On(ReadOnlySpan<Point> path, float along)
    {
        float t = along * (path.Length - 1);
        // At along = 1 the cap keeps i + 1 inside the path and leaves t = 1. With four points,
        // along = 0.5 gives i = 1, t = 0.5.
        int i = Math.Min((int)t, path.Length - 2);
        t -= i;
        var (before, a, b, after) = (path[Math.Max(0, i - 1)], path[i], path[i + 1], path[Math.Min(path.Length - 1, i + 2)]);
        return new Point(
            Spline(before.Position, a.Position, b.Position, after.Position, t),
            Vector3.Normalize(Vector3.Lerp(a.Outside, b.Outside, t)),
            a.HalfWidth + ((b.HalfWidth - a.HalfWidth) * t),
            a.Thickness + ((b.Thickness - a.Thickness) * t));
    }

    /// <summary>
    /// Passes exactly through a at t = 0 and b at t = 1; the outer points only shape the tangents.
    /// </summary>
    private static Vector3 Spline(Vector3 before, Vector3 a, Vector3 b, Vector3 after, float t) =>
        0.5f * ((2f * a) + ((b - before) * t) + (((2f * before) - (5f * a) + (4f * b) - after) * t * t)
            + (((3f * a) - before - (3f * b) + after) * t * t * t));
}
