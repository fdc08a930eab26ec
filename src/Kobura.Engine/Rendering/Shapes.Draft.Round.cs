/*
 * Adds turned and prismatic solids to a draft. Each shape works out positions and normals, stores
 * them with Corner and joins them with Quad or Triangle, which choose the winding by those
 * normals, so a wrong normal also turns a face round. Rod and Disc share Lid for flat round faces,
 * while Lathe adds none.
 */
using System.Numerics;

namespace Kobura.Engine;

public static partial class Shapes
{
    public sealed partial class Draft
    {
        /// <summary>
        /// The two ends must differ, because the axis is their normalised difference. An endRadius
        /// of 0 makes a cone.
        /// </summary>
        public void Rod(Vector3 from, Vector3 to, float radius, int sides = 8, float? endRadius = null)
        {
            float end = endRadius ?? radius;
            var axis = Vector3.Normalize(to - from);
            // The helper direction changes near the vertical, because a cross product with a
            // nearly parallel vector has almost no length to normalise.
            var u = Vector3.Normalize(Vector3.Cross(MathF.Abs(axis.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY, axis));
            var v = Vector3.Cross(axis, u);
            // Tilts the normals towards the thinner end: radius 1, end 0 and length 1 add one
            // whole axis, so they lean by 45 degrees.
            var slant = axis * ((radius - end) / Vector3.Distance(from, to));
            int first = CornerCount;
            // Runs up to and including sides: the last pair of corners lies on the first, so 8
            // sides take 9 pairs and 8 quads.
            for (int i = 0; i <= sides; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
                var around = (u * cos) + (v * sin);
                var normal = Vector3.Normalize(around + slant);
                Corner(from + (around * radius), normal);
                Corner(to + (around * end), normal);
                if (i > 0)
                {
                    int c = first + (i * 2);
                    Quad(c - 2, c, c + 1, c - 1);
                }
            }

            Lid(from, -axis, u, v, radius, sides);
            Lid(to, axis, u, v, end, sides);
        }

        /// <summary>A turned solid. Its profile lists radius and height; bends sharper than about 40 degrees stay edges.</summary>
        public void Lathe(Vector3 foot, ReadOnlySpan<Vector2> profile, int sides = 12)
        {
            // Neighbouring segments don't share corners, so a sharp bend can keep two normals.
            // Where the radius is 0, one half of the Quad has no area and is dropped.
            for (int i = 0; i + 1 < profile.Length; i++)
            {
                var across = Across(profile, i);
                var lower = i > 0 ? Blend(across, Across(profile, i - 1)) : across;
                var upper = i + 2 < profile.Length ? Blend(across, Across(profile, i + 1)) : across;
                int first = CornerCount;
                for (int k = 0; k <= sides; k++)
                {
                    var (sin, cos) = MathF.SinCos(k * MathF.Tau / sides);
                    Corner(foot + new Vector3(cos * profile[i].X, profile[i].Y, sin * profile[i].X), new Vector3(cos * lower.X, lower.Y, sin * lower.X));
                    Corner(foot + new Vector3(cos * profile[i + 1].X, profile[i + 1].Y, sin * profile[i + 1].X), new Vector3(cos * upper.X, upper.Y, sin * upper.X));
                    if (k > 0)
                    {
                        int c = first + (k * 2);
                        Quad(c - 2, c, c + 1, c - 1);
                    }
                }
            }
        }

        public void Disc(Vector3 center, Vector3 normal, float radius, int sides = 16)
        {
            var u = Vector3.Normalize(Vector3.Cross(MathF.Abs(normal.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY, normal));
            Lid(center, normal, u, Vector3.Cross(normal, u), radius, sides);
        }

        /// <param name="outline">X and Z of a convex shape.</param>
        public void Prism(ReadOnlySpan<Vector2> outline, float y, float height)
        {
            var middle = Vector2.Zero;
            foreach (var p in outline)
            {
                middle += p / outline.Length;
            }

            // The top is a fan around the middle, which lies inside because the outline is convex.
            // No bottom is added.
            int top = Corner(new Vector3(middle.X, y + height, middle.Y), Vector3.UnitY);
            for (int i = 0; i < outline.Length; i++)
            {
                var (a, b) = (outline[i], outline[(i + 1) % outline.Length]);
                var n2 = Vector2.Normalize(new Vector2(b.Y - a.Y, a.X - b.X));
                // Flips a normal that points at the middle, so the outline may run either way
                // round.
                n2 *= Vector2.Dot(n2, a - middle) < 0f ? -1f : 1f;
                var n = new Vector3(n2.X, 0f, n2.Y);
                Quad(
                    Corner(new Vector3(a.X, y, a.Y), n), Corner(new Vector3(b.X, y, b.Y), n),
                    Corner(new Vector3(b.X, y + height, b.Y), n), Corner(new Vector3(a.X, y + height, a.Y), n));
                Triangle(
                    top, Corner(new Vector3(a.X, y + height, a.Y), Vector3.UnitY), Corner(new Vector3(b.X, y + height, b.Y), Vector3.UnitY));
            }
        }

        private static Vector2 Across(ReadOnlySpan<Vector2> profile, int i)
        {
            // Rising from (1, 0) to (1, 2) gives (1, 0), away from the axis; falling gives (-1,
            // 0), as for the inside of a cup. Neighbouring points must differ.
            var d = profile[i + 1] - profile[i];
            return Vector2.Normalize(new Vector2(d.Y, -d.X));
        }

        /// <summary>
        /// Both segments at a soft bend get the same sum, so the shading passes over it without an
        /// edge.
        /// </summary>
        private static Vector2 Blend(Vector2 own, Vector2 next) =>
            Vector2.Dot(own, next) < 0.75f ? own : Vector2.Normalize(own + next);

        private void Lid(Vector3 center, Vector3 normal, Vector3 u, Vector3 v, float radius, int sides)
        {
            // The tip of a cone needs no lid.
            if (radius < 1e-4f)
            {
                return;
            }

            int first = CornerCount;
            for (int i = 0; i < sides; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
                Corner(center + (((u * cos) + (v * sin)) * radius), normal);
                // The first triangle needs three corners: 8 sides give 8 corners and 6 triangles.
                if (i > 1)
                {
                    Triangle(first, first + i - 1, first + i);
                }
            }
        }
    }
}
