namespace Kobura.Engine;

/// <summary>A rod with round ends.</summary>
public sealed class CapsuleCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    /// <summary>Whole length, round ends included.</summary>
    public float Height { get; set; } = 2f;

    /// <summary>Which way it lies in the object's own space.</summary>
    public CapsuleAxis Axis { get; set; } = CapsuleAxis.Y;
}

public enum CapsuleAxis
{
    X,
    Y,
    Z,
}
