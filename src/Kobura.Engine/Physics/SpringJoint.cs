using System.Numerics;
using Jitter2.Dynamics.Constraints;
using Jitter2.SoftBodies;
using SolverBody = Jitter2.Dynamics.RigidBody;

namespace Kobura.Engine;

/// <summary>Pulls two points of two bodies together.</summary>
public sealed class SpringJoint : Joint
{
    /// <summary>The tied point of the other body in its own space, or in the world without one.</summary>
    public Vector3 OtherAnchor { get; set => Change(ref field, value); }

    /// <summary>Metres between the points at which it doesn't pull.</summary>
    public float RestLength { get; set => Change(ref field, value); }

    /// <summary>Newtons for each metre.</summary>
    public float Strength { get; set => Change(ref field, value); } = 50f;

    /// <summary>Newtons against each metre a second.</summary>
    public float Damping { get; set => Change(ref field, value); } = 5f;

    private protected override void Tie(Jitter2.World world, SolverBody first, SolverBody second, List<Constraint> constraints) =>
        constraints.Add(Springs.Tie(
            world, first, second, Transform.Point(Anchor), Other?.Transform.Point(OtherAnchor) ?? OtherAnchor,
            RestLength, Strength, Damping, World.Time.PhysicsStep));
}
