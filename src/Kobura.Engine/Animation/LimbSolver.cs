using System.Numerics;

namespace Kobura.Engine;

/// <summary>Bends a limb of two bones so that its end reaches a place: a foot to the ground, a hand to a handle.</summary>
public static class LimbSolver
{
    /// <param name="joint">Direction in the world in which the knee or elbow should point.</param>
    /// <param name="jointInBone">Direction of the knee or elbow in the bones' own space.</param>
    /// <param name="much">Strength of the change: 0 leaves the limb as it is, 1 reaches the place.</param>
    public static void Reach(Transform upper, Transform lower, Transform end, Vector3 target, Vector3 joint, Vector3 jointInBone, float much = 1f)
    {
        var (upperFree, lowerFree) = (upper.LocalRotation, lower.LocalRotation);
        var start = upper.Position;
        float a = Vector3.Distance(lower.Position, start);
        float b = Vector3.Distance(end.Position, lower.Position);
        var way = target - start;
        if (a < 1e-5f || b < 1e-5f || way.LengthSquared() < 1e-10f)
        {
            return;
        }

        float distance = Math.Clamp(way.Length(), MathF.Abs(a - b) + 1e-4f, (a + b) * 0.9995f);
        way = Vector3.Normalize(way);
        var side = joint - (way * Vector3.Dot(joint, way));
        side = side.LengthSquared() < 1e-8f ? Vector3.Transform(jointInBone, upper.Rotation) : Vector3.Normalize(side);

        float along = ((a * a) - (b * b) + (distance * distance)) / (2f * distance);
        float aside = MathF.Sqrt(MathF.Max(0f, (a * a) - (along * along)));
        var middle = (way * along) + (side * aside);
        Point(upper, lower.LocalPosition, middle, side, jointInBone);
        Point(lower, end.Position - lower.Position, (way * distance) - middle, side, jointInBone, isWorld: true);
        if (much < 1f)
        {
            upper.LocalRotation = Quaternion.Slerp(upperFree, upper.LocalRotation, much);
            lower.LocalRotation = Quaternion.Slerp(lowerFree, lower.LocalRotation, much);
        }
    }

    private static void Point(Transform bone, Vector3 axis, Vector3 towards, Vector3 side, Vector3 jointInBone, bool isWorld = false)
    {
        var own = isWorld ? Vector3.Transform(axis, Quaternion.Inverse(bone.Rotation)) : axis;
        bone.Rotation = Quaternion.Normalize(Angles.Look(towards, side) * Quaternion.Inverse(Angles.Look(own, jointInBone)));
    }
}
