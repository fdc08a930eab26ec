/*
 * Ties the bodies with two constraints: the ball socket holds them together at the anchor but
 * would let them turn, and the fixed angle stops that turning.
 */
using Jitter2.Dynamics.Constraints;
using SolverBody = Jitter2.Dynamics.RigidBody;

namespace Kobura.Engine;

/// <summary>Holds two bodies together as if they were one.</summary>
public sealed class FixedJoint : Joint
{
    private protected override void Tie(Jitter2.World world, SolverBody first, SolverBody second, List<Constraint> constraints)
    {
        var point = world.CreateConstraint<BallSocket>(first, second);
        point.Initialize(Transform.Point(Anchor));
        var turn = world.CreateConstraint<FixedAngle>(first, second);
        turn.Initialize();
        constraints.AddRange([point, turn]);
    }
}
