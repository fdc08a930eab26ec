using System.Numerics;

namespace Kobura.Engine;

public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public Vector3 Center => (Min + Max) / 2f;

    public Vector3 Size => Max - Min;

    public static Bounds Of(ReadOnlySpan<Vector3> points)
    {
        if (points.Length == 0)
        {
            return default;
        }

        var (min, max) = (points[0], points[0]);
        foreach (var p in points)
        {
            min = Vector3.Min(min, p);
            max = Vector3.Max(max, p);
        }

        return new Bounds(min, max);
    }

    /// <summary>The object must have at least one mesh.</summary>
    public static Bounds Of(SceneObject it) => it.AllBelow<MeshRenderer>().Select(static r => r.WorldBounds).Aggregate(static (a, b) => a.Join(b));

    public Bounds Join(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public bool Contains(Vector3 p) =>
        p.X >= Min.X && p.Y >= Min.Y && p.Z >= Min.Z && p.X <= Max.X && p.Y <= Max.Y && p.Z <= Max.Z;

    /// <summary>Distance along the ray; 0 from inside, null if the ray misses the box.</summary>
    public float? Meets(Vector3 origin, Vector3 direction)
    {
        var (a, b) = ((Min - origin) / direction, (Max - origin) / direction);
        var (near, far) = (Vector3.Min(a, b), Vector3.Max(a, b));
        float enters = MathF.Max(0f, MathF.Max(near.X, MathF.Max(near.Y, near.Z)));
        return enters <= MathF.Min(far.X, MathF.Min(far.Y, far.Z)) ? enters : null;
    }

    public Bounds Transform(in Matrix4x4 matrix)
    {
        var center = Vector3.Transform(Center, matrix);
        var half = Size / 2f;
        var extent = new Vector3(
            (MathF.Abs(matrix.M11) * half.X) + (MathF.Abs(matrix.M21) * half.Y) + (MathF.Abs(matrix.M31) * half.Z),
            (MathF.Abs(matrix.M12) * half.X) + (MathF.Abs(matrix.M22) * half.Y) + (MathF.Abs(matrix.M32) * half.Z),
            (MathF.Abs(matrix.M13) * half.X) + (MathF.Abs(matrix.M23) * half.Y) + (MathF.Abs(matrix.M33) * half.Z));
        return new Bounds(center - extent, center + extent);
    }
}
