/*
 * Adds round things to a draft: whole balls, balls sunk into a floor at three levels of detail,
 * and clusters that melt several balls into one skin. Each method first adds corners with their
 * normals and then links them by index, so it notes CornerCount or the first corner of a ring
 * before it goes on. Balls and clusters share the geodesic points and Join; the two coarser sunken
 * balls share Belt. The sunken balls have no underside, because the floor hides it.
 */
using System.Numerics;

namespace Kobura.Engine;

public static partial class Shapes
{
    /// <summary>One ball of a <see cref="Draft.Cluster"/>; <see cref="Stretch"/> makes it an ellipsoid.</summary>
    public readonly record struct Puff(Vector3 Center, float Radius, Vector3 Stretch)
    {
        /// <summary>
        /// Only the height is scaled: a radius of 2 with flat 0.5 gives a puff that reaches 2 to
        /// the sides and 1 up.
        /// </summary>
        public Puff(float x, float y, float z, float radius, float flat = 1f)
            : this(new Vector3(x, y, z), radius, new Vector3(1f, flat, 1f))
        {
        }
    }

    public sealed partial class Draft
    {
        /// <summary>A ball or ellipsoid of 20 * 4^detail triangles.</summary>
        public void Ball(Vector3 center, Vector3 radius, int detail = 1)
        {
            var (points, triangles) = Geodesic.Of(detail);
            int first = CornerCount;
            foreach (var p in points)
            {
                // The normal of an ellipsoid is divided by the radius, not multiplied. For radius
                // (2, 1, 1) the point (0.6, 0.8, 0) lands at (1.2, 0.8, 0), but its normal follows
                // (0.3, 0.8, 0). No part of the radius may be 0.
                Corner(center + (p * radius), Vector3.Normalize(p / radius));
            }

            Join(first, triangles);
        }

        public void Ball(Vector3 center, float radius, int detail = 1) => Ball(center, new Vector3(radius), detail);

        /// <param name="floor">Height above which the ball is visible, a little below its middle.</param>
        public void SunkenBall(Vector3 center, float radius, float floor)
        {
            // One top corner, a ring of 5 and two rings of 10 make 26 corners. The wider rings
            // have twice as many, so that every second corner lies straight below a shoulder.
            const int Sides = 5;
            int top = Corner(center + (Vector3.UnitY * radius), Vector3.UnitY);
            int shoulders = Ring(Sides, 58f);
            int waist = Ring(Sides * 2, 25f);
            // The angle is chosen so that the ring lies exactly at the floor: half a radius below
            // the middle gives -30 degrees. The floor must be within one radius of the middle, or
            // Asin returns NaN.
            int foot = Ring(Sides * 2, MathF.Asin((floor - center.Y) / radius) * 180f / MathF.PI);
            for (int i = 0; i < Sides; i++)
            {
                var (here, next) = (shoulders + i, shoulders + ((i + 1) % Sides));
                // The remainder closes the ring: for i = 4 these are waist corners 8, 9 and 0. The
                // middle one lies between the two shoulders.
                var (first, middle, last) = (waist + (i * 2), waist + (i * 2) + 1, waist + (((i * 2) + 2) % (Sides * 2)));
                Triangle(top, here, next);
                Triangle(here, first, middle);
                Triangle(here, middle, next);
                Triangle(next, middle, last);
                Quad(first, middle, middle - waist + foot, first - waist + foot);
                Quad(middle, last, last - waist + foot, middle - waist + foot);
            }

            int Ring(int corners, float degreesUp)
            {
                int start = CornerCount;
                var (up, wide) = MathF.SinCos(degreesUp * MathF.PI / 180f);
                for (int i = 0; i < corners; i++)
                {
                    var (z, x) = MathF.SinCos(i * MathF.Tau / corners);
                    var way = new Vector3(x * wide, up, z * wide);
                    Corner(center + (way * radius), way);
                }

                return start;
            }
        }

        public void FarSunkenBall(Vector3 center, float radius, float floor)
        {
            const int Sides = 6;

            // Some corners lie a little outside the ball, or it would look smaller than one with many corners.
            int top = Corner(center + (Vector3.UnitY * radius * 1.15f), Vector3.UnitY);
            // With the top this makes 13 corners and 18 triangles.
            int shoulders = Belt(center, radius, floor, Sides, shoulder: 0.5f, wide: 0.97f, footWide: 1.02f);
            for (int i = 0; i < Sides; i++)
            {
                Triangle(top, shoulders + i, shoulders + ((i + 1) % Sides));
            }
        }

        public void FarthestSunkenBall(Vector3 center, float radius, float floor)
        {
            const int Sides = 4;
            int shoulders = Belt(center, radius, floor, Sides, shoulder: 0.8f, wide: 0.78f, footWide: 1.12f);
            for (int i = 2; i < Sides; i++)
            {
                // There is no top corner here. The four shoulders are closed by a flat lid of two
                // triangles, fanned out from the first shoulder, which leaves 10 triangles in all.
                Triangle(shoulders, shoulders + i - 1, shoulders + i);
            }
        }

        /// <summary>
        /// Builds the side between a shoulder ring and a foot ring on the floor, and returns the
        /// index of the first shoulder, from which the caller closes the top. The shoulder ring
        /// must come first and be unbroken, because callers count on from that index.
        /// </summary>
        private int Belt(Vector3 center, float radius, float floor, int sides, float shoulder, float wide, float footWide)
        {
            int shoulders = Ring(0f, wide, center.Y + (radius * shoulder), shoulder);
            // Half a step of turn puts each foot corner between two shoulders, so the side is a
            // zigzag of triangles. With 4 sides the shoulders are at 0 and 90 degrees and the foot
            // between them at 45.
            int foot = Ring(0.5f, footWide, floor, 0f);
            for (int i = 0; i < sides; i++)
            {
                int next = (i + 1) % sides;
                Triangle(shoulders + i, foot + i, shoulders + next);
                Triangle(shoulders + next, foot + i, foot + next);
            }

            return shoulders;

            int Ring(float turn, float across, float height, float up)
            {
                int start = CornerCount;
                for (int i = 0; i < sides; i++)
                {
                    var (z, x) = MathF.SinCos((i + turn) * MathF.Tau / sides);
                    // The normal is set by the parameter up and not by the true slope, so the foot
                    // is lit as if the side were upright.
                    Corner(new Vector3(center.X + (x * across * radius), height, center.Z + (z * across * radius)), Vector3.Normalize(new Vector3(x, up, z)));
                }

                return start;
            }
        }

        /// <summary>The common skin of balls that all hold the point <paramref name="heart"/>, such as a cloud or the crown of a tree.</summary>
        /// <param name="paint">Gives the colour for a place and its outward direction.</param>
        public void Cluster(Vector3 heart, ReadOnlySpan<Puff> puffs, int detail, Func<Vector3, Vector3, Color>? paint = null)
        {
            // A ray goes from the heart through each geodesic point, and its corner is put where
            // the ray leaves the balls. The heart must lie inside at least one puff; a ray that
            // hits none would make the sum 0 and its logarithm infinite.
            var (points, triangles) = Geodesic.Of(detail);
            int first = CornerCount;
            Span<float> reach = stackalloc float[puffs.Length];
            foreach (var direction in points)
            {
                float far = 0f;
                for (int i = 0; i < puffs.Length; i++)
                {
                    reach[i] = Exit(heart, direction, puffs[i]);
                    far = MathF.Max(far, reach[i]);
                }

                // Where balls meet, the surface changes gradually from one to the other.
                var (sum, normal) = (0f, Vector3.Zero);
                for (int i = 0; i < puffs.Length; i++)
                {
                    // The farthest ball has weight 1, and one that ends 0.5 nearer only about
                    // 0.01. Subtracting the greatest reach also keeps the exponent at 0 or below,
                    // so it can't overflow.
                    float weight = reach[i] > 0f ? MathF.Exp((reach[i] - far) * 9f) : 0f;
                    sum += weight;
                    normal += weight * Vector3.Normalize((heart + (direction * reach[i]) - puffs[i].Center) / (puffs[i].Stretch * puffs[i].Stretch));
                }

                // Two balls with equal reach push the surface out by ln 2 / 9, about 0.08; a
                // single ball adds nothing. This is a fixed length, so it shows more on small
                // clusters.
                var at = heart + (direction * (far + (MathF.Log(sum) / 9f)));
                normal = Vector3.Normalize(Vector3.Normalize(normal) + (direction * 0.25f));
                Corner(at, normal, paint?.Invoke(at, normal) ?? Color);
            }

            Join(first, triangles);
        }

        /// <summary>Distance at which a ray leaves a puff; 0 if it misses the puff.</summary>
        private static float Exit(Vector3 from, Vector3 direction, Puff puff)
        {
            // Dividing by the stretch turns the ellipsoid into a ball. The direction is not
            // normalized again, so the result is still a distance in the unstretched space.
            // Straight up from the middle of a puff with radius 2 and height stretch 0.5, a is 4,
            // root is 16 and the distance 4 / 4 = 1.
            var o = (from - puff.Center) / puff.Stretch;
            var d = direction / puff.Stretch;
            float a = d.LengthSquared();
            float b = Vector3.Dot(o, d);
            float root = (b * b) - (a * (o.LengthSquared() - (puff.Radius * puff.Radius)));
            return root > 0f ? MathF.Max(0f, (-b + MathF.Sqrt(root)) / a) : 0f;
        }

        /// <summary>
        /// The triangles count their corners from 0, so each index is moved up by the index of the
        /// shape's first corner.
        /// </summary>
        private void Join(int first, int[] triangles)
        {
            for (int i = 0; i < triangles.Length; i += 3)
            {
                Triangle(first + triangles[i], first + triangles[i + 1], first + triangles[i + 2]);
            }
        }
    }
}
