using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Lets an object fall, roll and be pushed, with the colliders on it and below it. It moves the object; when others place
/// the object, it goes there at once.
/// </summary>
public sealed class RigidBody : Component
{
    /// <summary>Kilograms.</summary>
    public float Mass { get; set; } = 1f;

    /// <summary>Part of the speed that is lost in a second.</summary>
    public float Damping { get; set; }

    /// <summary>Part of the spin that is lost in a second.</summary>
    public float SpinDamping { get; set; } = 0.05f;

    public bool UsesGravity { get; set; } = true;

    /// <summary>Moves only where it is placed, and pushes everything aside.</summary>
    public bool IsKinematic { get; set; }

    public FrozenAxes Frozen { get; set; }

    public float Friction { get; set; } = 0.4f;

    /// <summary>0 lands dead, 1 jumps back as high as it fell.</summary>
    public float Bounciness { get; set; }

    /// <summary>Metres a second.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>Degrees a second about the axes of the world.</summary>
    public Vector3 Spin { get; set; }
}
