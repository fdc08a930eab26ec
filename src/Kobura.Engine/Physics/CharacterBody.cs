using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// The upright body of a person or an animal; the object's origin is at its feet. It takes the place of a <see cref="RigidBody"/> and its collider. In
/// each physics step it goes where <see cref="Walk"/> points, up steps and slopes, falls, pushes light things and rides on what moves under it. Setting
/// the object's position warps it. Lengths grow with the object's scale.
/// </summary>
public sealed partial class CharacterBody : Collider
{
    public float Radius { get; set => Change(ref field, value); } = 0.2f;

    /// <summary>From the feet to the top; lower it to crouch, and ask <see cref="HasRoom"/> before it grows again.</summary>
    public float Height { get; set => Change(ref field, value); } = 1.45f;

    /// <summary>The highest step that it takes without a jump, in metres.</summary>
    public float StepHeight { get; set; } = 0.3f;

    /// <summary>The steepest ground that it can stand on, in degrees.</summary>
    public float SlopeLimit { get; set; } = 45f;

    /// <summary>Kilograms; it pushes only what is lighter.</summary>
    public float Mass { get; set; } = 45f;

    /// <summary>Where it wants to go, in metres a second in the world. It stays until changed.</summary>
    public Vector3 Walk { get; set => field = RigidBody.Number(value); }

    /// <summary>What it has of speed besides walking: from falling, jumps and pushes. Ground brakes it.</summary>
    public Vector3 Momentum { get; set => field = RigidBody.Number(value); }

    /// <summary>Slows momentum in the air and in water: each second takes away this many times its speed.</summary>
    public float Damping { get; set; }

    /// <summary>Off while it flies or swims; then it also walks up and down.</summary>
    public bool UsesGravity { get; set; } = true;

    /// <summary>Goes through everything and doesn't fall.</summary>
    public bool IsFree { get; set; }

    /// <summary>Its own gravity, such as towards the middle of a small planet, which also turns it upright there; null takes the world's.</summary>
    public Vector3? Gravity { get; set; }

    /// <summary>
    /// Only marks where the object is and leaves moving it to others. Costs next to nothing; for those far from the player.
    /// </summary>
    public bool IsSimple { get; set; }

    /// <summary>Walks through other people. Those who are led by a <see cref="NavAgent"/> do, and step aside for others.</summary>
    public bool PassesPeople { get; set; }

    /// <summary>Others walk through it, things fly through it, and no cast meets it. For people who aren't shown yet.</summary>
    public bool IsPassable { get; set; }

    public bool OnGround { get; private set; }

    /// <summary>What it stands on.</summary>
    public Collider? Ground { get; private set; }

    public Vector3 GroundNormal { get; private set; } = Vector3.UnitY;

    /// <summary>Away from where it falls to.</summary>
    public Vector3 Up { get; private set; } = Vector3.UnitY;

    /// <summary>Metres a second that it really made in the last step. A simple one is told by its mover.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>Leaves the ground with that many metres a second; false if it has none under its feet.</summary>
    public bool Jump(float speed)
    {
        if (!OnGround)
        {
            return false;
        }

        OnGround = false;
        Momentum += Up * speed;
        return true;
    }

    /// <summary>Throws it; the same push moves a lighter one further.</summary>
    public void Push(Vector3 impulse) => Momentum += impulse / Mass;

    /// <summary>Whether it would fit with that height where it is.</summary>
    public bool HasRoom(float height)
    {
        float scale = Transform.WorldScale.Y;
        float radius = Radius * scale * 0.95f;
        var feet = Transform.Position + (Up * StepHeight * scale);
        float rise = (height - StepHeight) * scale - (2f * radius);
        return !World.Get<PhysicsWorld>().Touches(this, feet + (Up * (radius + MathF.Max(rise, 0f) / 2f)), radius, MathF.Max(rise, 0f) / 2f);
    }
}
