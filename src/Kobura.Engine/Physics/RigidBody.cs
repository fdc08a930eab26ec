using System.Numerics;

namespace Kobura.Engine;

public sealed partial class RigidBody : Component
{
    public float Mass { get; set => Set(ref field, MathF.Max(value, 0.001f)); } = 1f;

    public float DampingPerSecond { get; set => Set(ref field, value); } = 0.05f;

    public float SpinDampingPerSecond { get; set => Set(ref field, value); } = 0.5f;

    public bool UsesGravity { get; set => Set(ref field, value); } = true;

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

    /// <summary>0 stays on the ground, 1 returns to the height of the fall.</summary>
    public float Bounciness { get; set => Set(ref field, value); }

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
        get => Solver is { } s ? (Vector3)s.AngularVelocity * Turning.DegreesPerRadian : field;
        set
        {
            field = Number(value);
            Solver?.AngularVelocity = field / Turning.DegreesPerRadian;
        }
    }

    public bool IsAsleep => Solver is { IsActive: false };

    /// <summary>The force in newtons acts for one physics step. Call this in each step for a lasting force.</summary>
    /// <param name="at">Place in the world; null pushes without turning.</param>
    public void AddForce(Vector3 force, Vector3? at = null) => AddImpulse(force * World.Time.PhysicsStepSeconds, at);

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

    internal static Vector3 Number(Vector3 v) => float.IsFinite(v.X + v.Y + v.Z) ? v : Vector3.Zero;

    public void WakeUp() => Solver?.SetActivationState(true);
}
