using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Lets an object fall, roll and be pushed, with the colliders on it and below it. The body moves
/// the object. When other code moves the object, the body follows in the next step.
/// </summary>
public sealed partial class RigidBody : Component
{
    /// <summary>Mass in kilograms.</summary>
    public float Mass { get; set => Set(ref field, MathF.Max(value, 0.001f)); } = 1f;

    /// <summary>Rate at which the speed fades: the loss in each second is this many times the speed. It may be above 1.</summary>
    public float Damping { get; set => Set(ref field, value); } = 0.05f;

    /// <summary>Rate at which the spin fades: the loss in each second is this many times the spin. It may be above 1.</summary>
    public float SpinDamping { get; set => Set(ref field, value); } = 0.5f;

    public bool UsesGravity { get; set => Set(ref field, value); } = true;

    /// <summary>Whether only other code moves the body. It then pushes everything aside.</summary>
    public bool IsKinematic
    {
        get;
        set
        {
            field = value;
            if (Solver is not null)
            {
                World.Get<PhysicsWorld>().Rebuild(this);
            }
        }
    }

    public FrozenAxes Frozen { get; set => Set(ref field, value); }

    public float Friction { get; set => Set(ref field, value); } = 0.4f;

    /// <summary>Height of a bounce: 0 stays on the ground, 1 returns to the height of the fall.</summary>
    public float Bounciness { get; set => Set(ref field, value); }

    /// <summary>Velocity in metres a second.</summary>
    public Vector3 Velocity
    {
        get => Solver?.Velocity ?? field;
        set
        {
            field = Number(value);
            Solver?.Velocity = field;
        }
    }

    /// <summary>Spin in degrees a second about the axes of the world.</summary>
    public Vector3 Spin
    {
        get => Solver is { } s ? (Vector3)s.AngularVelocity * Turning.Degrees : field;
        set
        {
            field = Number(value);
            Solver?.AngularVelocity = field / Turning.Degrees;
        }
    }

    /// <summary>Whether the body rests. It then costs nothing until something wakes it.</summary>
    public bool IsAsleep => Solver is { IsActive: false };

    /// <summary>Applies a force in newtons during the next step. Call it in each physics step for a lasting force.</summary>
    /// <param name="at">Place in the world where the force acts; null pushes without turning.</param>
    public void AddForce(Vector3 force, Vector3? at = null) => AddImpulse(force * World.Time.PhysicsStep, at);

    /// <summary>Changes the velocity at once. A heavier body changes less.</summary>
    /// <param name="at">Place in the world where the impulse acts; null pushes without turning.</param>
    public void AddImpulse(Vector3 impulse, Vector3? at = null)
    {
        if (!IsLive || IsKinematic)
        {
            return;
        }

        impulse = Number(impulse);
        var solver = Solver ?? World.Get<PhysicsWorld>().Build(this);
        if (at is { } point)
        {
            solver.ApplyImpulse(impulse, point);
        }
        else
        {
            solver.ApplyImpulse(impulse);
        }
    }

    /// <summary>Replaces invalid numbers by zero.</summary>
    internal static Vector3 Number(Vector3 v) => float.IsFinite(v.X + v.Y + v.Z) ? v : Vector3.Zero;

    public void WakeUp() => Solver?.SetActivationState(true);
}
