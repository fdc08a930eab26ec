using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// The solid outline of an object. It follows the object's place, turn and scale. With a <see cref="RigidBody"/> on the
/// same object or above it belongs to that body; without one it is scenery, which costs nothing while it stands still
/// and pushes others when it is moved.
/// </summary>
public abstract class Collider : Component
{
    /// <summary>Middle of the outline in the object's own space.</summary>
    public Vector3 Center { get; set; }

    /// <summary>Others pass through it and are told when they enter and leave.</summary>
    public bool IsTrigger { get; set; }

    /// <summary>People can't walk through it when ways are planned. Off for doors that open by themselves.</summary>
    public bool BlocksWay { get; set; } = true;
}
