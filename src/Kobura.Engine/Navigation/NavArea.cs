using System.Numerics;

namespace Kobura.Engine;

/// <summary>Marks the ground inside a box as a separate area, so that agents can be kept out.</summary>
public sealed class NavArea : Component
{
    public Vector3 Center { get; set; }

    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>Number of the area, 1 to 30, or <see cref="Forbidden"/>. Other ground is 0.</summary>
    public int Area { get; set; } = Forbidden;

    public const int Forbidden = 31;
}
