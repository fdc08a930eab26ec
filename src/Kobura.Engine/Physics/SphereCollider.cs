/*
 * Describes a sphere to the solver, with its size and centre scaled by the object.
 */
using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Kobura.Engine;

public sealed class SphereCollider : Collider
{
    public Vector3 Center { get; set => Change(ref field, value); }

    public float Radius { get; set => Change(ref field, value); } = 0.5f;

    internal override Piece? ConvexOutline(Vector3 scale)
    {
        // A sphere can't stretch, so radius 0.5 at scale (1, 3, 2) becomes 1.5.
        float largest = MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
        return new Piece(new SphereShape(MathF.Max(Radius * largest, 0.001f)), Center * scale, Quaternion.Identity);
    }
}
