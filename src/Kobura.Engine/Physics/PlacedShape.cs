/*
 * Gives a convex piece a fixed place on a solver body and leads from the shape back to its
 * collider.
 */
using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Kobura.Engine;

internal sealed class PlacedShape : TransformedShape, IColliderShape
{
    private readonly JMatrix _turn;

    /// <summary>
    /// The rotation moves the offset too: at (1, 0, 0), turned 90 degrees about Y, an offset of (0,
    /// 0, 1) puts the piece at (2, 0, 0).
    /// </summary>
    public PlacedShape(Collider owner, in Piece piece, Vector3 position, Quaternion rotation)
        : this(owner, piece.Shape, position + Vector3.Transform(piece.Offset, rotation), rotation * piece.Turn)
    {
    }

    private PlacedShape(Collider owner, RigidBodyShape shape, Vector3 position, Quaternion rotation)
        : base(shape, position, JMatrix.CreateFromQuaternion(rotation))
    {
        Owner = owner;
        _turn = Transformation;
    }

    public Collider Owner { get; }

    public bool IsStillScenery { get; init; }

    // Uses the ray cast of the plain shape, which is exact and several times faster than the general search.
    public override bool LocalRayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
    {
        // The matrix is a pure rotation, so its transpose undoes it and lambda stays valid.
        var from = JVector.TransposedTransform(origin - Translation, _turn);
        var along = JVector.TransposedTransform(direction, _turn);
        bool hit = OriginalShape.LocalRayCast(from, along, out normal, out lambda);
        normal = JVector.Transform(normal, _turn);
        return hit;
    }
}
