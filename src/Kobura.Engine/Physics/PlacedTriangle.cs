using Jitter2.Collision.Shapes;

namespace Kobura.Engine;

/// <summary>One triangle of a collider's surface.</summary>
internal sealed class PlacedTriangle(Collider owner, TriangleMesh mesh, int index) : TriangleShape(mesh, index), IColliderShape
{
    public Collider Owner => owner;
}
