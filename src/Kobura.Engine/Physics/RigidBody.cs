using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Lets an object fall, roll and be pushed, with the colliders on it and below it. It moves the object; when others place
/// the object, it goes there at once.
/// </summary>
public sealed partial class RigidBody : Component
{
    /// <summary>Kilograms.</summary>
    public float Mass { get; set => Set(ref field, MathF.Max(value, 0.001f)); } = 1f;

    /// <summary>Slows it: each second takes away this many times its speed.</summary>
    public float Damping { get; set => Set(ref field, value); } = 0.05f;

    /// <summary>Slows its spin in the same way.</summary>
    public float SpinDamping { get; set => Set(ref field, value); } = 0.5f;

    public bool UsesGravity { get; set => Set(ref field, value); } = true;

    /// <summary>Moves only where it is placed, and pushes everything aside.</summary>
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

    /// <summary>0 lands dead, 1 jumps back as high as it fell.</summary>
    public float Bounciness { get; set => Set(ref field, value); }

    /// <summary>Metres a second.</summary>
    public Vector3 Velocity
    {
        get => Solver?.Velocity ?? field;
        set
        {
            field = Number(value);
            Solver?.Velocity = field;
        }
    }

    /// <summary>Degrees a second about the axes of the world.</summary>
    public Vector3 Spin
    {
        get => Solver is { } s ? (Vector3)s.AngularVelocity * Turning.Degrees : field;
        set
        {
            field = Number(value);
            Solver?.AngularVelocity = field / Turning.Degrees;
        }
    }

    /// <summary>It has come to rest and costs nothing until something wakes it.</summary>
    public bool IsAsleep => Solver is { IsActive: false };

    /// <summary>Newtons through the next step; call it in each physics step for a lasting force.</summary>
    /// <param name="at">Where it acts in the world; null pushes without turning.</param>
    public void AddForce(Vector3 force, Vector3? at = null) => AddImpulse(force * World.Time.PhysicsStep, at);

    /// <summary>Changes its speed at once, the less the heavier it is.</summary>
    /// <param name="at">Where it acts in the world; null pushes without turning.</param>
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

    /// <summary>What isn't a number counts as nothing.</summary>
    internal static Vector3 Number(Vector3 v) => float.IsFinite(v.X + v.Y + v.Z) ? v : Vector3.Zero;

    public void WakeUp() => Solver?.SetActivationState(true);
}
