using System.Numerics;
using Jitter2.Dynamics.Constraints;
using SolverBody = Jitter2.Dynamics.RigidBody;

namespace Kobura.Engine;

/// <summary>
/// Ties the <see cref="RigidBody"/> of its object to another one, as both stand when it is enabled. Tied bodies pass
/// through each other.
/// </summary>
public abstract class Joint : Component
{
    private readonly List<Constraint> _constraints = [];

    /// <summary>The other body; null ties it to a fixed place in the world.</summary>
    public RigidBody? Other { get; set => Change(ref field, value); }

    /// <summary>Where they are tied, in the object's own space.</summary>
    public Vector3 Anchor { get; set => Change(ref field, value); }

    internal SolverBody? First { get; private set; }

    internal SolverBody? Second { get; private set; }

    internal void Tie(Jitter2.World world, SolverBody first, SolverBody second)
    {
        (First, Second) = (first, second);
        Tie(world, first, second, _constraints);
    }

    internal void Untie(Jitter2.World world)
    {
        foreach (var constraint in _constraints)
        {
            if (constraint.IsValid)
            {
                world.Remove(constraint);
            }
        }

        _constraints.Clear();
        (First, Second) = (null, null);
    }

    protected internal override void OnEnable() => World.Get<PhysicsWorld>().Add(this);

    protected internal override void OnDisable() => World.Get<PhysicsWorld>().Remove(this);

    private protected abstract void Tie(Jitter2.World world, SolverBody first, SolverBody second, List<Constraint> constraints);

    private protected void Change<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            if (IsLive)
            {
                World.Get<PhysicsWorld>().Remove(this);
                World.Get<PhysicsWorld>().Add(this);
            }
        }
    }
}
