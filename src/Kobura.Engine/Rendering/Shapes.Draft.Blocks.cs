/*
 * Adds boxes, posts, saddle roofs and slanted plates to a draft. Block serves upright boxes and
 * can bevel them; Post only places such a box by its foot. Plate takes three free edge directions
 * and always has sharp edges, and Saddle leans two plates against each other. Faces get corners of
 * their own, so that each can have its own normal.
 */
using System.Numerics;

namespace Kobura.Engine;

public static partial class Shapes
{
    public sealed partial class Draft
    {
        private static readonly Vector3[] Axes = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ];

        public void Block(Vector3 min, Vector3 max, float round = 0f)
        {
            (min, max) = (Vector3.Min(min, max), Vector3.Max(min, max));
            var (center, half) = ((min + max) / 2f, (max - min) / 2f);
            // A greater bevel than half the shortest side would make faces turn inside out.
            round = MathF.Min(round, MathF.Min(half.X, MathF.Min(half.Y, half.Z)));

            // Three corners for each of the 8 box corners, one for each face that meets there, at
            // corner * 3 + axis. Bits 0, 1 and 2 of the box corner choose the greater X, Y and Z.
            Span<int> ids = stackalloc int[24];
            for (int corner = 0; corner < 8; corner++)
            {
                for (int axis = 0; axis < 3; axis++)
                {
                    var n = Axes[axis] * Sign(corner, axis);
                    var sign = new Vector3(Sign(corner, 0), Sign(corner, 1), Sign(corner, 2));
                    // The corner moves inwards along the two other axes but stays in the plane of
                    // its face. With half sizes of 1 and a bevel of 0.1, corner 7 on the X face
                    // lies at (1, 0.9, 0.9).
                    ids[(corner * 3) + axis] = Corner(center + (sign * half) - ((sign - n) * round), n);
                }
            }

            for (int axis = 0; axis < 3; axis++)
            {
                // For the Y axis these bits are 4 and 1, so the upper face joins the box corners
                // 2, 6, 7 and 3.
                var (a, b) = (1 << ((axis + 1) % 3), 1 << ((axis + 2) % 3));
                for (int side = 0; side < 2; side++)
                {
                    int c = side << axis;
                    Quad(ids[(c * 3) + axis], ids[((c | a) * 3) + axis], ids[((c | a | b) * 3) + axis], ids[((c | b) * 3) + axis]);
                }

                if (round > 0f)
                {
                    Edges(ids, axis, a, b);
                }
            }

            for (int corner = 0; round > 0f && corner < 8; corner++)
            {
                // Closes the gap that the bevel leaves at a box corner. Without a bevel the three
                // points coincide.
                Triangle(ids[corner * 3], ids[(corner * 3) + 1], ids[(corner * 3) + 2]);
            }
        }

        public void Post(Vector3 foot, float width, float height, float depth, float round = 0f) =>
            Block(foot - new Vector3(width / 2f, 0f, depth / 2f), foot + new Vector3(width / 2f, height, depth / 2f), round);

        /// <summary>A saddle roof with its ridge along X.</summary>
        public void Saddle(Vector3 min, Vector3 max, float thickness)
        {
            float ridge = (min.Z + max.Z) / 2f;
            // The thickness goes straight up, so both plates end in the same upright plane at the
            // ridge and meet without a gap. The roof's top is at max.Y plus the thickness.
            var lift = Vector3.UnitY * thickness;
            foreach (float eaves in (ReadOnlySpan<float>)[min.Z, max.Z])
            {
                var low = new Vector3(min.X, min.Y, eaves);
                var high = new Vector3(min.X, max.Y, ridge);
                var along = Vector3.UnitX * (max.X - min.X);
                Plate(low, along, high - low, lift);
            }
        }

        public void Plate(Vector3 corner, Vector3 u, Vector3 v, Vector3 thickness)
        {
            var center = corner + ((u + v + thickness) / 2f);
            Span<Vector3> edges = [u, v, thickness];
            for (int i = 0; i < 3; i++)
            {
                var (a, b, across) = (edges[(i + 1) % 3], edges[(i + 2) % 3], edges[i]);
                var n = Vector3.Normalize(Vector3.Cross(a, b));
                // The cross product may point either way, so it is turned towards the third edge.
                // The edges may thus come in any order, but must not lie in one plane.
                n *= MathF.Sign(Vector3.Dot(n, across));
                for (int side = 0; side < 2; side++)
                {
                    var normal = side == 0 ? -n : n;
                    var middle = center + (across * (side - 0.5f));
                    Quad(
                        Corner(middle - ((a + b) / 2f), normal), Corner(middle + ((a - b) / 2f), normal),
                        Corner(middle + ((a + b) / 2f), normal), Corner(middle - ((a - b) / 2f), normal));
                }
            }
        }

        private static float Sign(int corner, int axis) => (corner >> axis & 1) == 0 ? -1f : 1f;

        /// <summary>
        /// Adds the four bevels that run along one axis. Each joins the corners of two neighbouring
        /// faces, whose normals differ, so the light changes smoothly across it.
        /// </summary>
        private void Edges(ReadOnlySpan<int> ids, int axis, int a, int b)
        {
            var (axisA, axisB, along) = ((axis + 1) % 3, (axis + 2) % 3, 1 << axis);
            foreach (int c in (ReadOnlySpan<int>)[0, a, b, a | b])
            {
                int d = c | along;
                Quad(ids[(c * 3) + axisA], ids[(d * 3) + axisA], ids[(d * 3) + axisB], ids[(c * 3) + axisB]);
            }
        }
    }
}
