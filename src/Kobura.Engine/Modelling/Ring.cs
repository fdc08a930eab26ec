using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// One cross-section of a <see cref="Loft"/>: its reach from the middle to the sides, to the front
/// and to the back. <paramref name="Square"/> is 2 for a round one and grows towards a rounded box.
/// </summary>
public readonly record struct Ring(Vector3 Center, float Side, float Front, float Back, float Square = 2f)
{
    public Quaternion Turn { get; init; } = Quaternion.Identity;

    public static Ring Flat(float height, float side, float depth, float forward = 0f, float square = 2f) =>
        new(new Vector3(0f, height, forward), side, depth, depth, square);

    public static Ring Across(Vector3 center, Vector3 direction, float side, float depth, float square = 2f) =>
        new(center, side, depth, depth, square) { Turn = Between(-Vector3.UnitY, Vector3.Normalize(direction)) };

    private static Quaternion Between(Vector3 from, Vector3 to)
    {
        var axis = Vector3.Cross(from, to);
        return Quaternion.Normalize(new Quaternion(axis, 1f + MathF.Max(Vector3.Dot(from, to), -0.9999f)));
    }
}
