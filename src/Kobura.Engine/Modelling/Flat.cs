/*
 * Makes flat outlines as distance functions that ignore Z. Oval and Box use direct formulas, while
 * Polygon and Stroke measure the nearest of their segments. Blob rounds its corner points with a
 * closed spline and hands them to Polygon; Stroke smooths its path through Refine. Both Polygon
 * and Stroke go through WithBounds, which prepares a box once and skips the segment loop for
 * distant points.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>Outlines for a <see cref="Canvas"/>: distance shapes that use only X and Y.</summary>
public static class Flat
{
    /// <param name="turn">Degrees.</param>
    public static DistanceShape Oval(Vector2 center, Vector2 radii, float turn = 0f)
    {
        // The negative angle turns the sampled point back into the oval's own axes, so the oval
        // itself turns from X towards Y.
        var (sin, cos) = MathF.SinCos(-turn * MathF.PI / 180f);
        return p =>
        {
            var (x, y) = (p.X - center.X, p.Y - center.Y);
            var q = new Vector2((x * cos) - (y * sin), (x * sin) + (y * cos));
            float a = (q / radii).Length();
            float b = (q / (radii * radii)).Length();
            return b < 1e-9f ? -MathF.Min(radii.X, radii.Y) : a * (a - 1f) / b;
        };
    }

    public static DistanceShape Box(Vector2 center, Vector2 half, float round = 0f) => p =>
    {
        // The box is shrunk by round here and grown again by the final subtraction, so half
        // remains the outer size. With half (3, 2) and round 1, the point (3, 0) gives q = (1, -1)
        // and distance 0.
        var q = new Vector2(MathF.Abs(p.X - center.X), MathF.Abs(p.Y - center.Y)) - half + new Vector2(round);
        return Vector2.Max(q, Vector2.Zero).Length() + MathF.Min(MathF.Max(q.X, q.Y), 0f) - round;
    };

    public static DistanceShape Polygon(params Vector2[] points) => WithBounds(points, 0f, p =>
    {
        var at = new Vector2(p.X, p.Y);
        float nearest = float.MaxValue;
        bool inside = false;
        // k trails i by one and starts at the last point, which closes the outline without
        // repeating a point.
        for (int i = 0, k = points.Length - 1; i < points.Length; k = i++)
        {
            var (a, b) = (points[i], points[k]);
            var (edge, way) = (b - a, at - a);
            // The lower limit on the divisor lets coinciding points act as a single point instead
            // of giving NaN.
            float t = Math.Clamp(Vector2.Dot(way, edge) / MathF.Max(edge.LengthSquared(), 1e-12f), 0f, 1f);
            nearest = MathF.Min(nearest, (way - (edge * t)).LengthSquared());
            // Counts the edges crossed to the right of the point; an odd count means inside. The
            // strict comparison on both ends counts a shared corner once and skips level edges, so
            // the division never meets zero height.
            if (a.Y > at.Y != b.Y > at.Y && at.X < ((b.X - a.X) * (at.Y - a.Y) / (b.Y - a.Y)) + a.X)
            {
                inside = !inside;
            }
        }

        return inside ? -MathF.Sqrt(nearest) : MathF.Sqrt(nearest);
    });

    /// <summary>A smooth brush stroke through the points. The third number of each point is half the stroke's width.</summary>
    public static DistanceShape Stroke(params Vector3[] points)
    {
        var path = points.Length > 2 ? Refine(points) : points;
        // The widest half-width is taken after refining, because the spline can swell beyond the
        // given widths.
        return WithBounds([.. path.Select(static q => new Vector2(q.X, q.Y))], path.Max(static q => q.Z), p =>
        {
            float nearest = float.MaxValue;
            for (int i = 0; i + 1 < path.Length; i++)
            {
                var (a, b) = (new Vector2(path[i].X, path[i].Y), new Vector2(path[i + 1].X, path[i + 1].Y));
                var (edge, way) = (b - a, new Vector2(p.X, p.Y) - a);
                float t = Math.Clamp(Vector2.Dot(way, edge) / MathF.Max(edge.LengthSquared(), 1e-12f), 0f, 1f);
                // The width is interpolated along the segment and subtracted before comparing, so
                // a farther but thicker segment can win.
                nearest = MathF.Min(nearest, (way - (edge * t)).Length() - (path[i].Z + ((path[i + 1].Z - path[i].Z) * t)));
            }

            return nearest;
        });
    }

    public static DistanceShape Blob(params Vector2[] points)
    {
        var round = new Vector2[points.Length * 6];
        for (int i = 0; i < round.Length; i++)
        {
            int k = i / 6;
            // Adding the length before the modulo keeps the index from going negative: with five
            // points, k = 0 and n = -1 give 4.
            Vector3 At(int n) => new(points[(k + n + points.Length) % points.Length], 0f);
            var q = Spline(At(-1), At(0), At(1), At(2), i % 6 / 6f);
            round[i] = new Vector2(q.X, q.Y);
        }

        return Polygon(round);
    }

    /// <summary>Far from all points, the distance to their box is exact enough and much quicker.</summary>
    private static DistanceShape WithBounds(Vector2[] points, float wide, DistanceShape exact)
    {
        // Needs at least one point, since Aggregate without a seed throws on an empty array.
        var (min, max) = (points.Aggregate(Vector2.Min), points.Aggregate(Vector2.Max));
        var (center, half) = ((min + max) / 2f, ((max - min) / 2f) + new Vector2(wide));
        // The margin is half the box's half-diagonal: half (3, 4) has length 5, so the shortcut
        // starts beyond 2.5. Nearer points need the exact shape, because the box says nothing
        // about the outline within it.
        float far = half.Length() * 0.5f;
        return p =>
        {
            float away = Vector2.Max(Vector2.Abs(new Vector2(p.X, p.Y) - center) - half, Vector2.Zero).Length();
            return away > far ? away : exact(p);
        };
    }

    private static Vector3[] Refine(Vector3[] points)
    {
        const int Steps = 6;
        var path = new Vector3[((points.Length - 1) * Steps) + 1];
        for (int i = 0; i < path.Length; i++)
        {
            // The last sample would start a segment past the end; the cap gives it the last
            // segment at t = 1. Three points make 13 samples, and sample 12 gets k = 1 and (12 -
            // 6) / 6 = 1.
            int k = Math.Min(i / Steps, points.Length - 2);
            path[i] = Spline(points[Math.Max(0, k - 1)], points[k], points[k + 1], points[Math.Min(points.Length - 1, k + 2)], (i - (k * Steps)) / (float)Steps);
        }

        return path;
    }

    /// <summary>
    /// Z is carried through the same curve, so Stroke's half-widths are smoothed together with its
    /// positions.
    /// </summary>
    private static Vector3 Spline(Vector3 before, Vector3 a, Vector3 b, Vector3 after, float t) =>
        0.5f * ((2f * a) + ((b - before) * t) + (((2f * before) - (5f * a) + (4f * b) - after) * t * t)
            + (((3f * a) - before - (3f * b) + after) * t * t * t));
}
