/*
 * Joins two bodies with a spring constraint and converts stiffness and damping through the pair's
 * effective mass, on which both solver values depend.
 */
using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.SoftBodies;
using SolverBody = Jitter2.Dynamics.RigidBody;

namespace Kobura.Engine;

/// <summary>The solver takes a frequency and a damping ratio instead of strength and damping.</summary>
internal static class Springs
{
    public static SpringConstraint Tie(
        Jitter2.World world, SolverBody first, SolverBody second, Vector3 from, Vector3 to, float length, float strength, float damping, float step)
    {
        var spring = world.CreateConstraint<SpringConstraint>(first, second);
        spring.Initialize(from, to);
        spring.TargetDistance = length;
        float lightness = InverseMass(first) + InverseMass(second);
        // Two dynamic bodies of 2 kg give 1 / (0.5 + 0.5) = 1 kg. A body that isn't dynamic adds
        // 0, so only the other's mass counts.
        float mass = lightness > 0f ? 1f / lightness : 1f;
        // Keeps the divisor of the damping ratio above zero.
        strength = MathF.Max(strength, 0.001f);
        spring.SetSpringParameters(
            MathF.Sqrt(strength / mass) / (2f * MathF.PI), damping / (2f * MathF.Sqrt(strength * mass)), step);
        return spring;
    }

    private static float InverseMass(SolverBody body) => body.MotionType == MotionType.Dynamic ? 1f / body.Mass : 0f;
}
