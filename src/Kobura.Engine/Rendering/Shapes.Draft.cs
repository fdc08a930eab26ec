/*
 * Gathers corners in three parallel lists and triangles as numbers into them. Corner returns the
 * number that Triangle and Quad take, so corners must be added before the triangles that use them.
 * Triangle, Quad and Sheet all end in TriangleSeenFrom, which settles the winding, while Add
 * copies finished triangles from another draft. ToMesh copies the lists into a mesh.
 */
using System.Numerics;

namespace Kobura.Engine;

public static partial class Shapes
{
    /// <summary>Collects solids that become one mesh. Each takes the current <see cref="Color"/>.</summary>
    public sealed partial class Draft
    {
        private readonly List<Vector3> _positions = [];
        private readonly List<Vector3> _normals = [];
        private readonly List<Color> _colors = [];
        private readonly List<int> _indices = [];

        public Color Color { get; set; } = Color.White;

        public int TriangleCount => _indices.Count / 3;

        public int CornerCount => _positions.Count;

        /// <summary>
        /// Corners without a triangle still count as empty.
        /// </summary>
        public bool IsEmpty => _indices.Count == 0;

        /// <summary>
        /// A view of the list's own memory, as are the spans below: don't keep it while adding
        /// corners, because a list that grows moves to new memory.
        /// </summary>
        public ReadOnlySpan<Vector3> Positions => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_positions);

        public ReadOnlySpan<Vector3> Normals => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_normals);

        /// <summary>
        /// Writable, so that corners can be recoloured after they were added.
        /// </summary>
        public Span<Color> Colors => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_colors);

        public ReadOnlySpan<int> Indices => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_indices);

        public int Corner(Vector3 position, Vector3 normal) => Corner(position, normal, Color);

        public int Corner(Vector3 position, Vector3 normal, Color color)
        {
            _positions.Add(position);
            _normals.Add(normal);
            _colors.Add(color);
            return _positions.Count - 1;
        }

        /// <summary>The outside is where the normals point.</summary>
        public void Triangle(int a, int b, int c) => TriangleSeenFrom(a, b, c, _normals[a] + _normals[b] + _normals[c]);

        /// <summary>For triangles whose normals don't tell the outside. Blades of grass have the normals of the meadow, to be lit like it.</summary>
        public void TriangleSeenFrom(int a, int b, int c, Vector3 from)
        {
            var cross = Vector3.Cross(_positions[b] - _positions[a], _positions[c] - _positions[a]);
            // The cross product is twice the area long, so this drops triangles that are collapsed
            // or nearly so, such as those at the tip of a cone.
            if (cross.LengthSquared() < 1e-14f)
            {
                return;
            }

            // Swapping two corners reverses the cross product, so each stored triangle faces the
            // side of from.
            bool outwards = Vector3.Dot(cross, from) >= 0f;
            _indices.Add(a);
            _indices.Add(outwards ? b : c);
            _indices.Add(outwards ? c : b);
        }

        /// <summary>The corners must be in their order around the rectangle.</summary>
        public void Quad(int a, int b, int c, int d)
        {
            // Each half finds its own winding. If two neighbouring corners coincide, just one half
            // remains.
            Triangle(a, b, c);
            Triangle(a, c, d);
        }

        /// <summary>Visible from the side to which <c>Cross(u, v)</c> points.</summary>
        public void Sheet(Vector3 corner, Vector3 u, Vector3 v)
        {
            var n = Vector3.Normalize(Vector3.Cross(u, v));
            Quad(Corner(corner, n), Corner(corner + u, n), Corner(corner + u + v, n), Corner(corner + v, n));
        }

        public void Add(Draft other, in Matrix4x4 place, Color? tint = null)
        {
            // Corner numbers of the other draft start at 0, so they are shifted by the corners
            // already here: with 10 present, its 3 becomes 13.
            int first = _positions.Count;
            _positions.EnsureCapacity(first + other.CornerCount);
            for (int i = 0; i < other._positions.Count; i++)
            {
                _positions.Add(Vector3.Transform(other._positions[i], place));
                // TransformNormal leaves out the translation, and normalising removes the scale.
                _normals.Add(Vector3.Normalize(Vector3.TransformNormal(other._normals[i], place)));
                _colors.Add(tint is { } t ? Multiply(other._colors[i], t) : other._colors[i]);
            }

            foreach (int i in other._indices)
            {
                _indices.Add(first + i);
            }
        }

        public Mesh ToMesh(string name = "") =>
            new([.. _positions], [.. _normals], [.. _indices], name) { Colors = [.. _colors] };

        /// <summary>
        /// White changes nothing, and 200 times 128 gives 100, rounded down. The alpha stays that
        /// of the first colour.
        /// </summary>
        private static Color Multiply(Color a, Color b) =>
            new((byte)(a.R * b.R / 255), (byte)(a.G * b.G / 255), (byte)(a.B * b.B / 255), a.A);
    }
}
