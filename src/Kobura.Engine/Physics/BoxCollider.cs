/*
 * Describes a box in two ways: for the solver in the object's own space with the scale worked in,
 * and for the ground survey as a solid placed in the world.
 */
using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Kobura.Engine;

public sealed class BoxCollider : Collider
{
    public Vector3 Center { get; set => Change(ref field, value); }

    public Vector3 Size { get; set => Change(ref field, value); } = Vector3.One;

    internal override Piece? ConvexOutline(Vector3 scale)
    {
        // The solver can't handle a body without thickness.
        var size = Vector3.Max(Vector3.Abs(Size * scale), new Vector3(0.002f));
        return new Piece(new BoxShape(size), Center * scale, Quaternion.Identity);
    }

    /// <summary>
    /// Mirrored scales are made positive here too.
    /// </summary>
    internal override void AddTo(List<NavSolid> solids) =>
        solids.Add(new NavSolid(Transform.Point(Center), Vector3.Abs(Size * Transform.WorldScale), Transform.Rotation));
}
