/*
 * Makes point sets and triangles for balls of five finenesses, once, when the class is first used.
 * Make starts with the 12 corners of an icosahedron and lets Split refine them from level to
 * level; Of then just picks a level. The arrays are shared by all callers, who must not change
 * them.
 */
using System.Numerics;

namespace Kobura.Engine;

public static partial class Shapes
{
    /// <summary>Evenly spread points on a ball: an icosahedron whose triangles are cut in four again and again.</summary>
    private static class Geodesic
    {
        private static readonly (Vector3[] Points, int[] Triangles)[] Levels = Make(5);

        /// <summary>
        /// Out-of-range details get the nearest level: -1 gives level 0 and 9 gives level 4.
        /// </summary>
        public static (Vector3[] Points, int[] Triangles) Of(int detail) => Levels[Math.Clamp(detail, 0, Levels.Length - 1)];

        private static (Vector3[], int[])[] Make(int count)
        {
            // With the golden ratio, the 12 corners below are equally far from their neighbours.
            float g = (1f + MathF.Sqrt(5f)) / 2f;
            List<Vector3> points =
            [
                new(-1, g, 0), new(1, g, 0), new(-1, -g, 0), new(1, -g, 0), new(0, -1, g), new(0, 1, g),
                new(0, -1, -g), new(0, 1, -g), new(g, 0, -1), new(g, 0, 1), new(-g, 0, -1), new(-g, 0, 1),
            ];
            for (int i = 0; i < points.Count; i++)
            {
                points[i] = Vector3.Normalize(points[i]);
            }

            int[] triangles =
            [
                0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11, 1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1, 8,
                3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9, 4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
            ];
            var levels = new (Vector3[], int[])[count];
            for (int level = 0; level < count; level++)
            {
                // The points are copied because Split goes on adding to the list. Level 0 has 12
                // points and 20 triangles, level 1 has 42 and 80.
                levels[level] = ([.. points], triangles);
                triangles = Split(points, triangles);
            }

            return levels;
        }

        private static int[] Split(List<Vector3> points, int[] triangles)
        {
            var middles = new Dictionary<(int, int), int>();
            var finer = new List<int>(triangles.Length * 4);
            for (int i = 0; i < triangles.Length; i += 3)
            {
                var (a, b, c) = (triangles[i], triangles[i + 1], triangles[i + 2]);
                var (ab, bc, ca) = (Middle(a, b), Middle(b, c), Middle(c, a));
                // Three corner triangles and the middle one, all turning the same way as the old
                // triangle.
                finer.AddRange([a, ab, ca, b, bc, ab, c, ca, bc, ab, bc, ca]);
            }

            return [.. finer];

            int Middle(int a, int b)
            {
                // Two triangles share an edge but name its ends in opposite order. Sorting them
                // finds the same middle, so no point is doubled.
                var key = (Math.Min(a, b), Math.Max(a, b));
                if (!middles.TryGetValue(key, out int middle))
                {
                    middles[key] = middle = points.Count;
                    // Normalising lifts the middle of the edge onto the ball.
                    points.Add(Vector3.Normalize(points[a] + points[b]));
                }

                return middle;
            }
        }
    }
}
