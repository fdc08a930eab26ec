/*
 * Finds the first stairs on a walker's way: a leg between two corners that changes height by more
 * than a metre and somewhere gets steep. The flight starts where the steepness begins and ends at
 * the leg's last corner.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Story;

/// <summary>A flight of stairs on a walker's way.</summary>
internal readonly record struct Flight(int EndCornerIndex, Vector3 Start, Vector3 End)
{
    private const float LeastHeightMetres = 1f;

    private const float LeastSlope = 0.38f;

    private const float SlopeSpanMetres = 0.9f;

    private const float SearchStepMetres = 0.3f;

    public bool GoesUp => End.Y > Start.Y;

    public static Flight? First(Navigation ground, Vector3 from, IReadOnlyList<NavCorner> way)
    {
        for (int i = 0; i < way.Count; i++)
        {
            var to = way[i].Position;
            if (MathF.Abs(to.Y - from.Y) > LeastHeightMetres && FindStart(ground, from, to) is { } foot)
            {
                return new Flight(i, foot, to);
            }

            from = to;
        }

        return null;
    }

    /// <summary>
    /// Compares the ground here with the ground 0.9 m ahead. A change above 0.38 * 0.9 = 0.342 m in
    /// the leg's direction marks the start, and the sign makes stairs down count too.
    /// </summary>
    private static Vector3? FindStart(Navigation ground, Vector3 from, Vector3 to)
    {
        var way = to - from;
        float length = new Vector2(way.X, way.Z).Length();
        // A leg with no horizontal length never enters the loop, so Ground doesn't divide by zero.
        for (float at = 0f; at < length - (SlopeSpanMetres / 2f); at += SearchStepMetres)
        {
            var here = Ground(at);
            if ((Ground(MathF.Min(at + SlopeSpanMetres, length)).Y - here.Y) * MathF.Sign(way.Y) > LeastSlope * SlopeSpanMetres)
            {
                return here;
            }
        }

        return null;

        Vector3 Ground(float metres) => ground.NearestPoint(from + (way * (metres / length)), out var found) ? found : from;
    }
}
