using System.Numerics;

namespace Kobura.Engine;

/// <param name="Distance">Metres that the ray or shape travelled.</param>
public readonly record struct CastHit(Vector3 Point, Vector3 Normal, float Distance, Collider Collider)
{
    public SceneObject Object => Collider.Object;
}
