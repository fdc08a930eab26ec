/*
 * Builds solids by nesting closures: basic shapes return a distance for a point, and the combining
 * methods wrap other shapes and change either the point or the result. Nothing is computed until
 * the outermost shape is called, which then calls its inner shapes for that point. Several results
 * are estimates rather than true distances, but their sign still tells inside from outside.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>Distance of a point from a surface: negative inside, positive outside.</summary>
public delegate float DistanceShape(Vector3 point);

/// <summary>
/// Makes solids as distance shapes. <see cref="SurfaceNets"/> turns them into triangles, and <see cref="Canvas"/> paints with them.
/// </summary>
public static class Distance
{
    public static DistanceShape Ball(Vector3 center, float radius) => p => (p - center).Length() - radius;

    public static DistanceShape Egg(Vector3 center, Vector3 radii) => p =>
    {
        var q = p - center;
        float a = (q / radii).Length();
        float b = (q / (radii * radii)).Length();
        // Scales the implicit value by its gradient, which is exact along an axis: radius 2 and a
        // point at 4 give a = 2, b = 1, distance 2. At the centre b is zero, so the smallest
        // radius is used.
        return b < 1e-9f ? -MathF.Min(radii.X, MathF.Min(radii.Y, radii.Z)) : a * (a - 1f) / b;
    };

    public static DistanceShape Rod(Vector3 from, Vector3 to, float radius, float endRadius) => p =>
    {
        var axis = to - from;
        // Clamping to the segment gives round ends. The two ends must differ, because their
        // squared distance is the divisor.
        float t = Math.Clamp(Vector3.Dot(p - from, axis) / axis.LengthSquared(), 0f, 1f);
        return (p - from - (axis * t)).Length() - (radius + ((endRadius - radius) * t));
    };

    public static DistanceShape Union(params DistanceShape[] shapes) => p =>
    {
        // With no shapes this stays the result, so an empty union is outside everywhere.
        float d = float.MaxValue;
        foreach (var shape in shapes)
        {
            d = MathF.Min(d, shape(p));
        }

        return d;
    };

    public static DistanceShape Melt(float soft, params DistanceShape[] shapes) => p =>
    {
        // Needs at least one shape. The rest are blended in one by one, so their order can
        // slightly alter the result.
        float d = shapes[0](p);
        for (int i = 1; i < shapes.Length; i++)
        {
            d = Melt(d, shapes[i](p), soft);
        }

        return d;
    };

    public static float Melt(float a, float b, float soft)
    {
        // Blends only where the distances differ by less than soft, which must be above zero.
        // Equal distances give h = 1 and lower the result by soft / 4.
        float h = MathF.Max(soft - MathF.Abs(a - b), 0f) / soft;
        return MathF.Min(a, b) - (h * h * soft / 4f);
    }

    /// <summary>
    /// Negating the hole swaps its inside and outside: -0.2 in the shape and -0.05 in the hole give
    /// 0.05, outside.
    /// </summary>
    public static DistanceShape Cut(this DistanceShape shape, DistanceShape hole) => p => MathF.Max(shape(p), -hole(p));

    public static DistanceShape Intersect(this DistanceShape shape, DistanceShape other) => p => MathF.Max(shape(p), other(p));

    public static DistanceShape Grow(this DistanceShape shape, float by) => p => shape(p) - by;

    /// <summary>
    /// Only the half with X of zero or more is ever sampled; its mirror image replaces whatever the
    /// shape has at negative X.
    /// </summary>
    public static DistanceShape BothSides(this DistanceShape shape) => p => shape(new Vector3(MathF.Abs(p.X), p.Y, p.Z));

    public static DistanceShape Turn(this DistanceShape shape, Vector3 angles, Vector3 pivot = default)
    {
        // The sampled point is turned backwards, which turns the shape forwards. The rotation is
        // worked out once, not per point.
        var back = Quaternion.Inverse(Angles.ToRotation(angles));
        return p => shape(Vector3.Transform(p - pivot, back) + pivot);
    }

    public static Vector3 Normal(DistanceShape shape, Vector3 p, float step = 0.001f)
    {
        var (x, y, z) = (Vector3.UnitX * step, Vector3.UnitY * step, Vector3.UnitZ * step);
        var n = new Vector3(shape(p + x) - shape(p - x), shape(p + y) - shape(p - y), shape(p + z) - shape(p - z));
        // Where opposite samples cancel, as at the centre of a ball, there is no direction to
        // normalize, so up is returned.
        return n.LengthSquared() < 1e-16f ? Vector3.UnitY : Vector3.Normalize(n);
    }
}
