using System.Numerics;

namespace Kobura.Engine;

/// <summary>A connection that isn't walked on the ground, such as a ladder.</summary>
public sealed class NavLink : Component
{
    /// <summary>In the object's own space.</summary>
    public Vector3 Start { get; set; }

    public Vector3 End { get; set; } = Vector3.UnitZ;

    public bool IsTwoWay { get; set; } = true;
}
