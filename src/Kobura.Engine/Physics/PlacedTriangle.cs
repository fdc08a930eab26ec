/*
 * Ties a mesh triangle to its collider; RigidBody recognises surfaces by this type.
 */
using Jitter2.Collision.Shapes;

namespace Kobura.Engine;

internal sealed class PlacedTriangle(Collider owner, TriangleMesh mesh, int index) : TriangleShape(mesh, index), IColliderShape
{
    public Collider Owner => owner;
}
