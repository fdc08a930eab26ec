/*
 * Draws the walls of all rooms so that neighbours share one wall instead of each having its own.
 * Draw visits every distinct edge coordinate on both axes, DrawLine cuts that line into stretches
 * with the same rooms on either side, and DrawWall builds one Wall per stretch with the holes that
 * lie in it. Rooms count as neighbours only if their edge coordinates are exactly equal.
 */
using System.Numerics;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

/// <summary><paramref name="Make"/> gets the hole's distance from the wall's start in metres.</summary>
internal readonly record struct Hole(Vector2 At, Func<float, Opening> Make);

internal static class RoomWalls
{
    private const float HoleToleranceMetres = 0.05f;

    public static void Draw(Model m, IReadOnlyList<PlanRoom> rooms, IReadOnlyList<Hole> holes)
    {
        for (int axis = 0; axis < 2; axis++)
        {
            foreach (float line in rooms.SelectMany(r => new[] { r.Min[axis], r.Max[axis] }).Distinct())
            {
                DrawLine(m, rooms, holes, axis, line);
            }
        }
    }

    /// <summary>The walls on the line share X if <paramref name="axis"/> is 0, and Z if it is 1.</summary>
    private static void DrawLine(Model m, IReadOnlyList<PlanRoom> rooms, IReadOnlyList<Hole> holes, int axis, float line)
    {
        int other = 1 - axis;
        float[] ends = [.. rooms.Where(r => r.Min[axis] == line || r.Max[axis] == line).SelectMany(r => new[] { r.Min[other], r.Max[other] }).Distinct().Order()];
        int start = 0;
        for (int i = 0; i + 1 < ends.Length; i++)
        {
            var sides = Sides(i);
            // Joins pieces until the pair of rooms changes. With one room from 0 to 8 before the
            // line and another from 0 to 4 after it, the ends 0, 4, 8 give two walls: one between
            // both rooms, one with the first room alone.
            if (i + 2 == ends.Length || Sides(i + 1) != sides)
            {
                DrawWall(m, holes, axis, line, ends[start], ends[i + 1], sides);
                start = i + 1;
            }
        }

        (PlanRoom? Before, PlanRoom? After) Sides(int i)
        {
            // Testing the middle avoids doubt at the ends, where several rooms may touch.
            float middle = (ends[i] + ends[i + 1]) / 2f;
            return (rooms.FirstOrDefault(r => r.Max[axis] == line && r.Min[other] < middle && middle < r.Max[other]),
                rooms.FirstOrDefault(r => r.Min[axis] == line && r.Min[other] < middle && middle < r.Max[other]));
        }
    }

    private static void DrawWall(Model m, IReadOnlyList<Hole> holes, int axis, float line, float low, float high, (PlanRoom? Before, PlanRoom? After) sides)
    {
        // No room on either side is a gap between rooms that merely share the coordinate.
        if ((sides.Before ?? sides.After) is not { } inside)
        {
            return;
        }

        // The inner side of a wall is on the left of its direction.
        var outside = sides.Before is null ? null : sides.After;
        // With a room before the line, walls of constant X run upwards and walls of constant Z
        // downwards; without one, it is the reverse.
        bool forward = (axis == 0) == (sides.Before is not null);
        var (from, to) = (On(forward ? low : high), On(forward ? high : low));
        var way = Vector2.Normalize(to - from);
        // Distances count from the wall's own start: on a wall from 8 to 0, a hole at 3 is made
        // with 5.
        var openings = holes.Where(h => MathF.Abs(h.At[axis] - line) < HoleToleranceMetres && h.At[1 - axis] > low && h.At[1 - axis] < high)
            .Select(h => h.Make(Vector2.Dot(h.At - from, way))).ToArray();
        new Wall(from, to)
        {
            Height = MathF.Max(inside.Height, outside?.Height ?? 0f),
            Thickness = 0.16f,
            Inside = inside.Wall,
            Dado = inside.Dado,
            Outside = outside?.Wall ?? inside.Wall,
            OutsideDado = outside?.Dado,
            InsideTrim = inside.Trim,
            OutsideTrim = outside?.Trim,
            IsIndoors = outside is not null,
            Frame = inside.Frame,
            Openings = openings,
        }.Draw(m);

        Vector2 On(float at) => axis == 0 ? new Vector2(line, at) : new Vector2(at, line);
    }
}
