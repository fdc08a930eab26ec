/*
 * Writes the height ranges of a box or of triangles into NavColumns, for the cells whose middles
 * they cover. Fill picks FillBox or FillTriangle, and both first clip the wanted cells to the
 * bounds of the shape. A tilted box is cut by an upright line with Cross and Slab; a triangle is
 * tested from above with three Edge values. Thin shapes are widened sideways, so that they still
 * cover cell middles.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>One solid thing as the worker thread sees it: a box, or triangles in the world.</summary>
internal sealed class NavSolid
{
    private readonly Vector3 _center;
    private readonly Vector3 _half;
    private readonly Vector3 _thick;

    private readonly Vector3 _x;
    private readonly Vector3 _y;
    private readonly Vector3 _z;
    private readonly Vector3[]? _triangles;

    public NavSolid(Vector3 center, Vector3 size, Quaternion rotation)
    {
        _center = center;
        _half = size / 2f;
        _x = Vector3.Transform(Vector3.UnitX, rotation);
        _y = Vector3.Transform(Vector3.UnitY, rotation);
        _z = Vector3.Transform(Vector3.UnitZ, rotation);

        // A thing thinner than a cell could lie between the middles of two cells.
        _thick = Vector3.Max(_half, new Vector3(Flat(_x), Flat(_y), Flat(_z)) * ((NavGrid.CellMetres * 0.5f) + 0.005f));
        // The bounds must hold the widened box, or Clip would cut off the cells it was widened
        // for.
        var reach = (Vector3.Abs(_x) * _thick.X) + (Vector3.Abs(_y) * _thick.Y) + (Vector3.Abs(_z) * _thick.Z);
        Bounds = new Bounds(center - reach, center + reach);
    }

    /// <summary>
    /// Keeps the array itself, so it must not change afterwards, or Bounds would no longer fit.
    /// Three points make a triangle, so the length must be a multiple of 3.
    /// </summary>
    public NavSolid(Vector3[] triangles)
    {
        _triangles = triangles;
        Bounds = Bounds.Of(triangles);
    }

    public Bounds Bounds { get; }

    /// <summary>
    /// x1 and z1 are included, and the cells must lie in the square that was last given to
    /// into.Begin.
    /// </summary>
    public void Fill(int x0, int z0, int x1, int z1, NavColumns into)
    {
        if (_triangles is null)
        {
            FillBox(x0, z0, x1, z1, into);
            return;
        }

        for (int i = 0; i < _triangles.Length; i += 3)
        {
            FillTriangle(_triangles[i], _triangles[i + 1], _triangles[i + 2], x0, z0, x1, z1, into);
        }
    }

    /// <summary>
    /// The sideways share of an axis: 0 for an upright one, so tops aren't raised, 1 along X or Z,
    /// and 1.41 halfway between them, because a square cell is wider across its diagonal. A wall
    /// 0.05 m thick along X gets a half of 0.105 instead of 0.025.
    /// </summary>
    private static float Flat(Vector3 axis) => MathF.Abs(axis.X) + MathF.Abs(axis.Z);

    /// <summary>
    /// Without any overlap the first cell ends up past the last one, and the loops over the cells
    /// do nothing.
    /// </summary>
    private static void Clip(in Bounds bounds, ref int x0, ref int z0, ref int x1, ref int z1)
    {
        x0 = Math.Max(x0, NavGrid.CellOf(bounds.Min.X));
        z0 = Math.Max(z0, NavGrid.CellOf(bounds.Min.Z));
        x1 = Math.Min(x1, NavGrid.CellOf(bounds.Max.X));
        z1 = Math.Min(z1, NavGrid.CellOf(bounds.Max.Z));
    }

    private void FillBox(int x0, int z0, int x1, int z1, NavColumns into)
    {
        Clip(Bounds, ref x0, ref z0, ref x1, ref z1);
        bool isUpright = MathF.Abs(_y.Y) > 0.9999f;
        for (int z = z0; z <= z1; z++)
        {
            for (int x = x0; x <= x1; x++)
            {
                var from = new Vector3(NavGrid.Middle(x), _center.Y, NavGrid.Middle(z)) - _center;
                if (isUpright)
                {
                    if (MathF.Abs(Vector3.Dot(from, _x)) <= _thick.X && MathF.Abs(Vector3.Dot(from, _z)) <= _thick.Z)
                    {
                        into.Add(x, z, _center.Y - _half.Y, _center.Y + _half.Y, isSteep: false);
                    }
                }
                else if (Cross(from, _half, out float low, out float high, out bool isSteep) || Cross(from, _thick, out low, out high, out isSteep))
                {
                    // Cross measures from the box's middle, so its height is added. The widened
                    // box is tried just where the true one misses the cell's middle, which keeps
                    // the true heights elsewhere.
                    into.Add(x, z, _center.Y + low, _center.Y + high, isSteep);
                }
            }
        }
    }

    /// <summary>Whether an upright line goes through the box, and at which heights above the box's middle.</summary>
    private bool Cross(Vector3 from, Vector3 half, out float low, out float high, out bool isSteep)
    {
        (low, high, isSteep) = (float.MinValue, float.MaxValue, false);
        return Slab(Vector3.Dot(from, _x), _x.Y, half.X, ref low, ref high, ref isSteep)
            && Slab(Vector3.Dot(from, _y), _y.Y, half.Y, ref low, ref high, ref isSteep)
            && Slab(Vector3.Dot(from, _z), _z.Y, half.Z, ref low, ref high, ref isSteep);
    }

    /// <summary>
    /// Cuts the upright line down to the part between two opposite faces, where at + t * rise lies
    /// from -half to half. With at 0.2, rise 0.5 and half 0.3, t goes from -1 to 0.2. rise is also
    /// the upright part of the faces' normal, so the pair that sets the top decides the steepness;
    /// 0.5 is below 0.695 and thus steep.
    /// </summary>
    private static bool Slab(float at, float rise, float half, ref float low, ref float high, ref bool isSteep)
    {
        // The line runs along the faces, so it is between them at all heights or at none.
        if (MathF.Abs(rise) < 1e-5f)
        {
            return MathF.Abs(at) <= half;
        }

        float a = (-half - at) / rise;
        float b = (half - at) / rise;
        (a, b) = a < b ? (a, b) : (b, a);
        low = MathF.Max(low, a);
        if (b < high)
        {
            high = b;
            isSteep = MathF.Abs(rise) < NavColumns.LeastWalkableNormalY;
        }

        return low <= high;
    }

    private static void FillTriangle(Vector3 a, Vector3 b, Vector3 c, int x0, int z0, int x1, int z1, NavColumns into)
    {
        var bounds = new Bounds(Vector3.Min(Vector3.Min(a, b), c), Vector3.Max(Vector3.Max(a, b), c));
        Clip(bounds, ref x0, ref z0, ref x1, ref z1);
        if (x0 > x1 || z0 > z1)
        {
            return;
        }

        var normal = Vector3.Cross(b - a, c - a);
        float length = normal.Length();
        if (length < 1e-9f)
        {
            return;
        }

        normal /= length;
        // Without the sign, the order of the corners doesn't matter.
        bool isSteep = MathF.Abs(normal.Y) < NavColumns.LeastWalkableNormalY;
        var (ab, bc, ca) = (new Edge(a, b, c), new Edge(b, c, a), new Edge(c, a, b));
        for (int z = z0; z <= z1; z++)
        {
            for (int x = x0; x <= x1; x++)
            {
                var at = new Vector2(NavGrid.Middle(x), NavGrid.Middle(z));
                if (!ab.IsNear(at) || !bc.IsNear(at) || !ca.IsNear(at))
                {
                    continue;
                }

                // Dividing by such a small normal.Y below would blow up small errors, so an almost
                // upright triangle fills its whole height.
                if (MathF.Abs(normal.Y) < 0.05f)
                {
                    into.Add(x, z, bounds.Min.Y, bounds.Max.Y, isSteep);
                    continue;
                }

                // Solves the plane for the height at the cell's middle; at.Y holds a world Z. With
                // normal (0.6, 0.8, 0), a at (0, 1, 0) and X 0.4 this is 1 - 0.24 / 0.8 = 0.7.
                float y = a.Y - (((normal.X * (at.X - a.X)) + (normal.Z * (at.Y - a.Z))) / normal.Y);
                // The middle may lie outside the triangle by the tolerance, where the plane runs
                // on past the corners.
                y = Math.Clamp(y, bounds.Min.Y, bounds.Max.Y);
                into.Add(x, z, y - 0.01f, y, isSteep);
            }
        }
    }

    private readonly struct Edge
    {
        private const float ToleranceMetres = NavGrid.CellMetres * 0.5f;

        private readonly Vector2 _start;

        // Direction to the inner side; zero if the edge is upright.
        private readonly Vector2 _side;
        private readonly bool _isThin;

        public Edge(Vector3 from, Vector3 to, Vector3 inner)
        {
            _start = new Vector2(from.X, from.Z);
            var edge = new Vector2(to.X, to.Z) - _start;
            float length = edge.Length();
            // For an upright edge _side stays zero, so IsNear is true and the other two edges
            // decide.
            if (length >= 1e-6f)
            {
                _side = new Vector2(edge.Y, -edge.X) / length;
                float inside = Vector2.Dot(new Vector2(inner.X, inner.Z) - _start, _side);
                _isThin = MathF.Abs(inside) < 1e-5f;
                _side *= inside < 0f ? -1f : 1f;
            }
        }

        public bool IsNear(Vector2 at)
        {
            float here = Vector2.Dot(at - _start, _side);
            // Seen from above, a thin triangle is just a line without an inner side, so it is
            // limited on both sides and becomes a band 0.2 m wide.
            return here >= -ToleranceMetres && (!_isThin || here <= ToleranceMetres);
        }
    }
}
