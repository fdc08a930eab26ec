using System.Numerics;

namespace Kobura.Engine;

/// <summary>The first collider that a cast hit.</summary>
/// <param name="Point">Place of the hit.</param>
/// <param name="Normal">Direction out of the hit surface.</param>
/// <param name="Distance">Metres that the ray or shape travelled.</param>
/// <param name="Collider">The collider that was hit.</param>
public readonly record struct CastHit(Vector3 Point, Vector3 Normal, float Distance, Collider Collider)
{
    public SceneObject Object => Collider.Object;
}
