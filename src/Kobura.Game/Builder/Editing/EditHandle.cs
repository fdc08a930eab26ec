using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <param name="Axis">Axis of the chosen thing; zero for resizing it as a whole and for dragging it horizontally.</param>
/// <param name="Line">Points of the handle in the window, with their distance from the eye.</param>
internal sealed record EditHandle(EditTools Tool, Vector3 Axis, Color Color, Vector3[] Line)
{
    public bool Is(EditHandle? other) => other is not null && other.Tool == Tool && other.Axis == Axis;

    /// <summary>Distance of a point of the window from the handle, and the index of the handle's nearest point.</summary>
    public (float Distance, int Point) From(Vector2 at)
    {
        var best = (Distance: float.MaxValue, Point: 0);
        for (int i = 1; i < Line.Length; i++)
        {
            var (a, b) = (Flat(Line[i - 1]), Flat(Line[i]));
            var way = b - a;
            float part = way == Vector2.Zero ? 0f : Math.Clamp(Vector2.Dot(at - a, way) / way.LengthSquared(), 0f, 1f);
            float distance = Vector2.Distance(at, a + (way * part));
            best = distance < best.Distance ? (distance, part < 0.5f ? i - 1 : i) : best;
        }

        return best;
    }

    public static Vector2 Flat(Vector3 point) => new(point.X, point.Y);
}
