using System.Numerics;
using Jitter2.Dynamics.Constraints;
using SolverBody = Jitter2.Dynamics.RigidBody;

namespace Kobura.Engine;

/// <summary>Lets a body swing and twist about a point, like a shoulder.</summary>
public sealed class BallJoint : Joint
{
    /// <summary>The way along which the limb points, in the object's own space.</summary>
    public Vector3 Axis { get; set => Change(ref field, value); } = Vector3.UnitY;

    /// <summary>Degrees that it may swing away from how it stood.</summary>
    public float SwingLimit { get; set => Change(ref field, value); } = 180f;

    /// <summary>Degrees that it may twist about the axis to either side.</summary>
    public float TwistLimit { get; set => Change(ref field, value); } = 180f;

    private protected override void Tie(Jitter2.World world, SolverBody first, SolverBody second, List<Constraint> constraints) =>
        Sockets.Tie(world, first, second, Transform.Point(Anchor), Transform.Direction(Axis), SwingLimit, TwistLimit, constraints);
}
