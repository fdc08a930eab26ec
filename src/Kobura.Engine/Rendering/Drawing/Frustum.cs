/*
 * Holds the six planes around the visible space and tells whether a box or a moving ball reaches
 * the inner side of each. A thing beyond a corner of that space may pass every test without being
 * visible, so true means only "perhaps".
 */
using System.Numerics;

namespace Kobura.Engine;

public readonly struct Frustum
{
    private readonly Vector4 _left;
    private readonly Vector4 _right;
    private readonly Vector4 _bottom;
    private readonly Vector4 _top;
    private readonly Vector4 _near;
    private readonly Vector4 _far;

    public Frustum(in Matrix4x4 viewProjection)
    {
        // Points are row vectors here, so the columns of the matrix give the clip coordinates. A
        // visible point has -w <= x <= w, so w + x and w - x must not be negative; y and z work
        // alike.
        var m = viewProjection;
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        (_left, _right, _bottom, _top, _near, _far) = (w + x, w - x, w + y, w - y, w + z, w - z);
    }

    /// <summary>False only if no part of the box can be visible.</summary>
    public bool Touches(in Bounds box)
    {
        var (center, half) = (box.Center, box.Size / 2f);
        return Reaches(_left, center, half) && Reaches(_right, center, half) && Reaches(_bottom, center, half)
            && Reaches(_top, center, half) && Reaches(_near, center, half) && Reaches(_far, center, half);
    }

    /// <summary>False only if no part of a ball can be visible on its way between both places.</summary>
    public bool Touches(Vector3 from, Vector3 to, float radius) =>
        Reaches(_left, from, to, radius) && Reaches(_right, from, to, radius) && Reaches(_bottom, from, to, radius)
        && Reaches(_top, from, to, radius) && Reaches(_near, from, to, radius) && Reaches(_far, from, to, radius);

    private static bool Reaches(Vector4 plane, Vector3 from, Vector3 to, float radius)
    {
        var n = plane.AsVector3();
        // The plane's normal doesn't have length 1, so the radius is scaled by its length. The
        // greatest value along a straight way lies at one of its ends.
        return MathF.Max(Vector3.Dot(n, from), Vector3.Dot(n, to)) + (n.Length() * radius) + plane.W >= 0f;
    }

    private static bool Reaches(Vector4 plane, Vector3 center, Vector3 half)
    {
        var n = plane.AsVector3();
        // The second product is how far the box extends towards the inner side, so this judges its
        // innermost corner.
        return Vector3.Dot(n, center) + Vector3.Dot(Vector3.Abs(n), half) + plane.W >= 0f;
    }
}
