using System.Numerics;

namespace Kobura.Engine;

/// <summary>Lets a body swing and twist about a point, like a shoulder.</summary>
public sealed class BallJoint : Joint
{
    /// <summary>The way along which the limb points, in the object's own space.</summary>
    public Vector3 Axis { get; set; } = Vector3.UnitY;

    /// <summary>Degrees that it may swing away from how it stood.</summary>
    public float SwingLimit { get; set; } = 180f;

    /// <summary>Degrees that it may twist about the axis to either side.</summary>
    public float TwistLimit { get; set; } = 180f;
}
