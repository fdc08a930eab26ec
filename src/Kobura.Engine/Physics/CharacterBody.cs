using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// The upright body of a person or an animal, with the object's origin at its feet. It replaces a <see cref="RigidBody"/> and its collider. Lengths
/// grow with the object's scale.
/// </summary>
public sealed partial class CharacterBody : Collider
{
    public float Radius { get; set => Change(ref field, value); } = 0.2f;

    /// <summary>Lower it to crouch, and check <see cref="HasRoom"/> before raising it again.</summary>
    public float Height { get; set => Change(ref field, value); } = 1.45f;

    public float StepHeight { get; set; } = 0.3f;

    public float SlopeLimitDegrees { get; set; } = 45f;

    /// <summary>Mass in kilograms. The body pushes only lighter things.</summary>
    public float Mass { get; set; } = 45f;

    public Vector3 WalkVelocity { get; set => field = RigidBody.Number(value); }

    /// <summary>Velocity from falls, jumps and pushes.</summary>
    public Vector3 ExtraVelocity { get; set => field = RigidBody.Number(value); }

    public float DampingPerSecond { get; set; }

    /// <summary>Off in flight and in water, where <see cref="WalkVelocity"/> can also point up and down.</summary>
    public bool UsesGravity { get; set; } = true;

    public bool IsNoClip { get; set; }

    /// <summary>Gravity of this body alone, such as towards the middle of a small planet. Null takes the world's.</summary>
    public Vector3? Gravity { get; set; }

    public bool IsKinematic { get; set; }

    /// <summary>Whether the body walks through other people, and steps aside when they walk into it.</summary>
    public bool PassesPeople { get; set; }

    /// <summary>Whether people and things pass through the body, and casts miss it.</summary>
    public bool IsPassable { get; set; }

    public bool OnGround { get; private set; }

    public Collider? Ground { get; private set; }

    public Vector3 GroundNormal { get; private set; } = Vector3.UnitY;

    public Vector3 Up { get; private set; } = Vector3.UnitY;

    /// <summary>Real velocity in the last step. A kinematic body doesn't measure it.</summary>
    public Vector3 Velocity { get; set; }

    public bool Jump(float speed)
    {
        if (!OnGround)
        {
            return false;
        }

        OnGround = false;
        ExtraVelocity += Up * speed;
        return true;
    }

    public void Push(Vector3 impulse) => ExtraVelocity += impulse / Mass;

    public bool HasRoom(float height)
    {
        float scale = Transform.WorldScale.Y;
        float radius = Radius * scale * 0.95f;
        var feet = Transform.Position + (Up * StepHeight * scale);
        float rise = (height - StepHeight) * scale - (2f * radius);
        return !World.Get<PhysicsWorld>().Touches(this, feet + (Up * (radius + MathF.Max(rise, 0f) / 2f)), radius, MathF.Max(rise, 0f) / 2f);
    }
}
