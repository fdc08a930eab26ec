using System.Numerics;

namespace Kobura.Engine;

/// <summary>Pulls two points of two bodies together.</summary>
public sealed class SpringJoint : Joint
{
    /// <summary>The tied point of the other body in its own space, or in the world without one.</summary>
    public Vector3 OtherAnchor { get; set; }

    /// <summary>Metres between the points at which it doesn't pull.</summary>
    public float RestLength { get; set; }

    /// <summary>Newtons for each metre.</summary>
    public float Strength { get; set; } = 50f;

    /// <summary>Newtons against each metre a second.</summary>
    public float Damping { get; set; } = 5f;
}
