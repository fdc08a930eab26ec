using System.Numerics;

namespace Kobura.Engine;

/// <summary>What a cast met first.</summary>
/// <param name="Point">Where it was met.</param>
/// <param name="Normal">Points out of its surface.</param>
/// <param name="Distance">Metres that the ray or shape travelled.</param>
/// <param name="Collider">What was met.</param>
public readonly record struct CastHit(Vector3 Point, Vector3 Normal, float Distance, Collider Collider)
{
    public SceneObject Object => Collider.Object;
}
