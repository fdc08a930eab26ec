using System.Numerics;
using Jitter2.Dynamics.Constraints;
using SolverBody = Jitter2.Dynamics.RigidBody;

namespace Kobura.Engine;

/// <summary>Lets a body turn about one axis, like a door or a wheel.</summary>
public sealed class HingeJoint : Joint
{
    /// <summary>In the object's own space.</summary>
    public Vector3 Axis { get; set => Change(ref field, value); } = Vector3.UnitY;

    /// <summary>Degrees from how it stood.</summary>
    public float MinAngle { get; set => Change(ref field, value); } = -180f;

    /// <summary>Degrees from how it stood.</summary>
    public float MaxAngle { get; set => Change(ref field, value); } = 180f;

    private protected override void Tie(Jitter2.World world, SolverBody first, SolverBody second, List<Constraint> constraints)
    {
        // The solver measures how the second body turns against the first; here the own body turns against the other.
        var hinge = world.CreateConstraint<HingeAngle>(second, first);
        var limit = MaxAngle - MinAngle >= 360f ? AngularLimit.Full : AngularLimit.FromDegree(MinAngle, MaxAngle);
        hinge.Initialize(Transform.Direction(Axis), limit);
        var point = world.CreateConstraint<BallSocket>(second, first);
        point.Initialize(Transform.Point(Anchor));
        constraints.AddRange([hinge, point]);
    }
}
