/*
 * Sweeps a ring of corners along a path and joins neighbouring rings with quads. Each ring takes
 * its up direction from the one before, which keeps the tube from twisting at bends. An open path
 * gets a lid at both ends, while a closed one repeats its first point as the last ring.
 */
using System.Numerics;

namespace Kobura.Engine;

public static class Tube
{
    public static void AddTo(Surface surface, ReadOnlySpan<Vector3> path, float radius, int sides, Color color, bool closed = false, float flat = 1f)
    {
        int first = surface.Positions.Count;
        int rows = closed ? path.Length + 1 : path.Length;
        var up = Vector3.UnitY;
        for (int row = 0; row < rows; row++)
        {
            int i = row % path.Length;
            var before = path[closed ? (i + path.Length - 1) % path.Length : Math.Max(0, i - 1)];
            var after = path[closed ? (i + 1) % path.Length : Math.Min(path.Length - 1, i + 1)];
            // The points before and after must differ, or the direction is NaN.
            var way = Vector3.Normalize(after - before);
            var side = Vector3.Cross(way, up);
            // When the path runs within about half a degree of up, the cross product is too short
            // to trust, and UnitX takes its place.
            side = side.LengthSquared() < 1e-4f ? Vector3.Cross(way, Vector3.UnitX) : side;
            side = Vector3.Normalize(side);
            up = Vector3.Cross(side, way);
            // The last corner repeats the place of the first, so the texture can run from 0 to 1
            // without jumping back.
            for (int k = 0; k <= sides; k++)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / sides);
                var n = (side * cos) + (up * sin);
                surface.Corner(path[i] + (side * cos * radius) + (up * sin * radius * flat), n, new Vector2(k / (float)sides, row / (float)rows), color);
            }
        }

        for (int row = 0; row + 1 < rows; row++)
        {
            for (int k = 0; k < sides; k++)
            {
                int a = first + (row * (sides + 1)) + k;
                surface.Quad(a, a + sides + 1, a + sides + 2, a + 1);
            }
        }

        if (!closed)
        {
            Lid(first, true);
            Lid(first + ((rows - 1) * (sides + 1)), false);
        }

        void Lid(int start, bool front)
        {
            for (int k = 1; k + 1 < sides; k++)
            {
                // A fan from the ring's first corner: 6 sides take 4 triangles. The two lids wind
                // in opposite ways to face outwards.
                surface.Triangle(start, start + (front ? k : k + 1), start + (front ? k + 1 : k));
            }
        }
    }
}
