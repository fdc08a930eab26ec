/*
 * Names the axis along which a CapsuleCollider lays its length.
 */
namespace Kobura.Engine;

public enum CapsuleAxis
{
    X,
    Y,
    Z,
}
