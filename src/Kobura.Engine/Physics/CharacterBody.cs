using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// The upright body of a person or an animal, with the object's origin at its feet. It replaces a <see cref="RigidBody"/>
/// and its collider. In each physics step it moves in the direction of <see cref="Walk"/>. It climbs steps and slopes,
/// falls, pushes light things and rides on moving ground. Setting the object's position moves it there at once. Lengths
/// grow with the object's scale.
/// </summary>
public sealed partial class CharacterBody : Collider
{
    public float Radius { get; set => Change(ref field, value); } = 0.2f;

    /// <summary>Height in metres from the feet to the top. Lower it to crouch, and check <see cref="HasRoom"/> before raising it again.</summary>
    public float Height { get; set => Change(ref field, value); } = 1.45f;

    /// <summary>Highest step in metres that the body climbs without a jump.</summary>
    public float StepHeight { get; set; } = 0.3f;

    /// <summary>Steepest ground in degrees that the body can stand on.</summary>
    public float SlopeLimit { get; set; } = 45f;

    /// <summary>Mass in kilograms. The body pushes only lighter things.</summary>
    public float Mass { get; set; } = 45f;

    /// <summary>Wanted velocity in metres a second, in the world's directions. It stays until changed.</summary>
    public Vector3 Walk { get; set => field = RigidBody.Number(value); }

    /// <summary>Velocity besides walking, from falls, jumps and pushes. Ground slows it down.</summary>
    public Vector3 Momentum { get; set => field = RigidBody.Number(value); }

    /// <summary>Rate at which momentum fades in air or water: the loss in each second is this many times the speed. It may be above 1.</summary>
    public float Damping { get; set; }

    /// <summary>Whether the body falls. Off while it flies or swims, when <see cref="Walk"/> can also point up and down.</summary>
    public bool UsesGravity { get; set; } = true;

    /// <summary>Whether the body passes through everything and doesn't fall.</summary>
    public bool IsFree { get; set; }

    /// <summary>
    /// Gravity of this body alone, such as towards the middle of a small planet. The body stands upright against it. Null takes
    /// the world's gravity.
    /// </summary>
    public Vector3? Gravity { get; set; }

    /// <summary>
    /// Whether the body only follows the object, which other code moves. This costs almost
    /// nothing. For people far from the player and for those whom other games move.
    /// </summary>
    public bool IsSimple { get; set; }

    /// <summary>Whether the body walks through other people. People with a <see cref="NavAgent"/> do, and step aside for others.</summary>
    public bool PassesPeople { get; set; }

    /// <summary>Whether people and things pass through the body, and casts miss it. For example while a person isn't visible yet.</summary>
    public bool IsPassable { get; set; }

    public bool OnGround { get; private set; }

    public Collider? Ground { get; private set; }

    public Vector3 GroundNormal { get; private set; } = Vector3.UnitY;

    /// <summary>The upward direction, against gravity.</summary>
    public Vector3 Up { get; private set; } = Vector3.UnitY;

    /// <summary>Real velocity in the last step, in metres a second. For a simple body the code that moves it sets the value.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>Jumps with that speed in metres a second. Returns false without ground under the feet.</summary>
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

    /// <summary>Adds a push, which moves a lighter body faster.</summary>
    public void Push(Vector3 impulse) => Momentum += impulse / Mass;

    /// <summary>Whether there is room for that height at the present place.</summary>
    public bool HasRoom(float height)
    {
        float scale = Transform.WorldScale.Y;
        float radius = Radius * scale * 0.95f;
        var feet = Transform.Position + (Up * StepHeight * scale);
        float rise = (height - StepHeight) * scale - (2f * radius);
        return !World.Get<PhysicsWorld>().Touches(this, feet + (Up * (radius + MathF.Max(rise, 0f) / 2f)), radius, MathF.Max(rise, 0f) / 2f);
    }
}
