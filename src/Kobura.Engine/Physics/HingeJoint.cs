using System.Numerics;

namespace Kobura.Engine;

/// <summary>Lets a body turn about one axis, like a door or a wheel.</summary>
public sealed class HingeJoint : Joint
{
    /// <summary>In the object's own space.</summary>
    public Vector3 Axis { get; set; } = Vector3.UnitY;

    /// <summary>Degrees from how it stood.</summary>
    public float MinAngle { get; set; } = -180f;

    /// <summary>Degrees from how it stood.</summary>
    public float MaxAngle { get; set; } = 180f;
}
