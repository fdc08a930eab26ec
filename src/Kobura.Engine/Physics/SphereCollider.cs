namespace Kobura.Engine;

/// <summary>A ball. Under an uneven scale it takes the largest.</summary>
public sealed class SphereCollider : Collider
{
    public float Radius { get; set; } = 0.5f;
}
