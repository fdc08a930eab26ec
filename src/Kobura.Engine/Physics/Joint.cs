using System.Numerics;

namespace Kobura.Engine;

/// <summary>Ties the <see cref="RigidBody"/> of its object to another one, as both stand when it is enabled.</summary>
public abstract class Joint : Component
{
    /// <summary>The other body; null ties it to a fixed place in the world.</summary>
    public RigidBody? Other { get; set; }

    /// <summary>Where they are tied, in the object's own space.</summary>
    public Vector3 Anchor { get; set; }
}
