/*
 * Builds a solver capsule from a total height, a radius and an axis, with the object's scale
 * worked in.
 */
using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Kobura.Engine;

public sealed class CapsuleCollider : Collider
{
    public Vector3 Center { get; set => Change(ref field, value); }

    public float Radius { get; set => Change(ref field, value); } = 0.5f;

    /// <summary>Length including both round ends.</summary>
    public float Height { get; set => Change(ref field, value); } = 2f;

    public CapsuleAxis Axis { get; set => Change(ref field, value); } = CapsuleAxis.Y;

    internal override Piece? ConvexOutline(Vector3 scale)
    {
        // The solver's capsule stands along Y, so the other axes need a quarter turn. A capsule
        // must stay round, so the larger scale across it counts.
        var (along, across, turn) = Axis switch
        {
            CapsuleAxis.X => (scale.X, MathF.Max(scale.Y, scale.Z), Angles.ToRotation(0f, 0f, 90f)),
            CapsuleAxis.Y => (scale.Y, MathF.Max(scale.X, scale.Z), Quaternion.Identity),
            _ => (scale.Z, MathF.Max(scale.X, scale.Y), Angles.ToRotation(90f, 0f, 0f)),
        };
        float radius = MathF.Max(Radius * across, 0.001f);
        // The solver wants the length without the round ends: height 2 and radius 0.5 give 1.
        float length = MathF.Max((Height * along) - (2f * radius), 0.001f);
        return new Piece(new CapsuleShape(radius, length), Center * scale, turn);
    }
}
