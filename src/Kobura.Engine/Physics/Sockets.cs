using System.Numerics;
using Jitter2.Dynamics.Constraints;
using SolverBody = Jitter2.Dynamics.RigidBody;

namespace Kobura.Engine;

/// <summary>Ball joints with limits, for joints and rag dolls alike.</summary>
internal static class Sockets
{
    /// <param name="axis">Where the limb points now, in the world; the limits count from here.</param>
    public static void Tie(
        Jitter2.World world, SolverBody first, SolverBody second, Vector3 point, Vector3 axis, float swing, float twist, List<Constraint> constraints)
    {
        var socket = world.CreateConstraint<BallSocket>(first, second);
        socket.Initialize(point);
        constraints.Add(socket);
        if (swing < 180f)
        {
            var cone = world.CreateConstraint<ConeLimit>(first, second);
            cone.Initialize(axis, AngularLimit.FromDegree(0f, MathF.Max(swing, 1f)));
            constraints.Add(cone);
        }

        if (twist < 180f)
        {
            var limit = world.CreateConstraint<TwistAngle>(first, second);
            limit.Initialize(axis, axis, AngularLimit.FromDegree(-twist, twist));
            constraints.Add(limit);
        }
    }
}
