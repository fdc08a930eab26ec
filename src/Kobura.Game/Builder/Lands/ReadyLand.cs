/*
 * Draws the lands that players can start from without a server. Each entry of All pairs a title
 * with a drawing method, and ToText runs that method on an empty grid and writes the result as
 * text that a ground can load. The drawings consist of calls to Box and Put, where a later call
 * overwrites an earlier one and 0 clears a place, so walls come before their gates and solid
 * blocks before their rooms.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Stage.Models;

namespace Kobura.Game.Builder;

internal sealed record ReadyLand(string Title, Action<CubeGrid> Draw)
{
    private const int SideCubes = 30;

    /// <summary>
    /// Centres the square of 30 in the grid. Last is inclusive, so the square reaches from Middle -
    /// 15 to Middle + 14.
    /// </summary>
    private const int First = (CubeGrid.SideCubes - SideCubes) / 2, Last = First + SideCubes - 1, Middle = CubeGrid.SideCubes / 2;

    private const byte Green = 1, Grey = 3, Cream = 4, Red = 5, Yellow = 7, Blue = 11, Wood = 14,
        White = 15, Grass = 17, Sand = 18, WetSand = 19, Rock = 20, Bricks = 21, Planks = 22, Smile = 23;

    public static readonly IReadOnlyList<ReadyLand> All =
        [new("Empty floor", Floor), new("Hills", Hills), new("Castle", Castle), new("Pirate ship", Ship), new("Hedge maze", Maze)];

    /// <summary>
    /// Draws anew at each call, so Hills gives another land each time.
    /// </summary>
    public string ToText()
    {
        var grid = new CubeGrid();
        Draw(grid);
        return CubeText.Write(grid.All.Select(static c => new DocumentEntry(c.Number, 0, [c.Cube])));
    }

    private static void Floor(CubeGrid g) => Box(g, First, 0, First, Last, 0, Last, Grass);

    private static void Hills(CubeGrid g)
    {
        // Two random shifts and a random wave width make each set of hills different.
        var (a, b, c) = (Random.Shared.NextSingle() * 9f, Random.Shared.NextSingle() * 9f, 0.24f + (Random.Shared.NextSingle() * 0.12f));
        for (int i = 0; i < SideCubes * SideCubes; i++)
        {
            var (x, z) = (First + (i % SideCubes), First + (i / SideCubes));
            // The waves add up to 4.5 at most, so the height lies between -1.3 and 7.7; the clamp
            // lifts the negative ones to 0, which leaves no hole in the ground.
            float high = 3.2f + (1.9f * MathF.Sin((x * c) + a)) + (1.7f * MathF.Cos((z * c) + b)) + (0.9f * MathF.Sin((x + z) * 0.5f));
            int top = Math.Clamp((int)high, 0, 7);
            for (int y = 0; y <= top; y++)
            {
                // Layers count from the top: a column with top 5 has grass at 5, sand at 4 and 3,
                // wet sand at 2 and 1, and rock at 0.
                Put(g, x, y, z, (top - y) switch { 0 => top == 0 ? Sand : Grass, <= 2 => Sand, <= 4 => WetSand, _ => Rock });
            }
        }
    }

    private static void Castle(CubeGrid g)
    {
        Floor(g);
        int low = Middle - 9, high = Middle + 8;
        Box(g, low, 1, low, high, 4, low, Grey);
        Box(g, low, 1, high, high, 4, high, Grey);
        Box(g, low, 1, low, low, 4, high, Grey);
        Box(g, high, 1, low, high, 4, high, Grey);
        // Every second cube on top of the walls makes the battlements.
        for (int i = low; i <= high; i += 2)
        {
            Array.ForEach([(i, low), (i, high), (low, i), (high, i)], p => Put(g, p.Item1, 5, p.Item2, Grey));
        }

        // The towers are 3 by 3 and come after the walls, whose corners they overwrite.
        foreach (var (x, z) in (ReadOnlySpan<(int, int)>)[(low, low), (high - 2, low), (low, high - 2), (high - 2, high - 2)])
        {
            Box(g, x, 1, z, x + 2, 8, z + 2, Rock);
            Box(g, x, 9, z, x + 2, 9, z + 2, Red);
            Put(g, x + 1, 10, z + 1, Red);
            Put(g, x + 1, 11, z + 1, Yellow);
        }

        // The gate faces the place where players arrive. Steps beside the keep lead up to its roof.
        Box(g, Middle - 1, 1, low, Middle, 3, low, 0);
        Box(g, Middle - 4, 1, Middle - 1, Middle + 3, 6, Middle + 6, Cream);
        // Hollows out the keep, leaving walls one cube thick and a ceiling at height 6 that
        // carries the blue roof.
        Box(g, Middle - 3, 1, Middle, Middle + 2, 5, Middle + 5, 0);
        Box(g, Middle - 1, 1, Middle - 1, Middle, 2, Middle - 1, 0);
        Box(g, Middle - 4, 7, Middle - 1, Middle + 3, 7, Middle + 6, Blue);
        Put(g, Middle - 3, 4, Middle - 1, CubeKind.Of(Smile)!.Turned(2));
        Put(g, Middle + 2, 4, Middle - 1, CubeKind.Of(Smile)!.Turned(2));
        for (int i = 0; i < 6; i++)
        {
            // Six columns, each one cube higher than the last, climb from 1 to 6, one below the
            // roof at 7.
            Box(g, Middle + 4, 1, Middle + 6 - i, Middle + 4, 1 + i, Middle + 6 - i, Planks);
        }
    }

    private static void Ship(CubeGrid g)
    {
        Box(g, First, 0, First, Last, 0, Last, Blue);
        for (int z = -11; z <= 11; z++)
        {
            // Half the width of the hull: 4 up to z = 6, then 3, 2, 1 and 0, which forms the bow.
            int half = Math.Clamp(5 - Math.Max(0, z - 5) + Math.Min(0, z + 13), 0, 4);
            for (int y = 1; y <= 3; y++)
            {
                Box(g, Middle - half, y, Middle + z, Middle + half, y, Middle + z, y == 3 ? Planks : Wood);
            }

            Put(g, Middle - half, 4, Middle + z, Wood);
            Put(g, Middle + half, 4, Middle + z, Wood);
        }

        Box(g, Middle - 3, 4, Middle - 11, Middle + 3, 6, Middle - 7, Wood);
        // Clears the cabin through to its side at Middle - 7, which leaves it open towards the
        // deck.
        Box(g, Middle - 2, 4, Middle - 10, Middle + 2, 5, Middle - 7, 0);
        Array.ForEach([-3, 4], mast =>
        {
            Box(g, Middle, 4, Middle + mast, Middle, 14, Middle + mast, Wood);
            Box(g, Middle - 4, 7, Middle + mast + 1, Middle + 4, 12, Middle + mast + 1, White);
            Box(g, Middle - 4, 9, Middle + mast + 1, Middle + 4, 10, Middle + mast + 1, Red);
        });
        Put(g, Middle, 15, Middle - 3, Yellow);

        for (int i = 0; i < 4; i++)
        {
            // A gangway two cubes wide, falling from height 4 beside the rail to 1.
            Box(g, Middle + 5 + i, 1, Middle, Middle + 5 + i, 4 - i, Middle + 1, Planks);
        }
    }

    /// <summary>
    /// Carves a maze out of a solid hedge by a depth-first walk. Cells lie two cubes apart with a
    /// wall between them, so 14 cells need 29 cubes, which fit on the floor of 30.
    /// </summary>
    private static void Maze(CubeGrid g)
    {
        const int Cells = 14;
        Floor(g);
        Box(g, First, 1, First, First + (Cells * 2), 2, First + (Cells * 2), Green);
        var way = new Stack<(int X, int Z)>([(0, 0)]);
        var seen = new HashSet<(int, int)> { (0, 0) };
        int step = 0;
        Open(0, 0);
        while (way.TryPeek(out var at))
        {
            (int X, int Z)[] next = [.. new[] { (1, 0), (-1, 0), (0, 1), (0, -1) }.Select(d => (at.X + d.Item1, at.Z + d.Item2))
                .Where(n => n is { Item1: >= 0 and < Cells, Item2: >= 0 and < Cells } && !seen.Contains(n))];
            // A dead end: steps back to the cell before. The walk ends when the stack is empty,
            // and by then all cells are open.
            if (next.Length == 0)
            {
                way.Pop();
                continue;
            }

            // The factor keeps the index below the length even for a chance of 1: 4 * 0.999 gives
            // 3.
            var to = next[(int)(Palette.Chance(step++) * next.Length * 0.999f)];
            seen.Add(to);
            way.Push(to);
            Open(to.X, to.Z);
            // Opens the wall halfway between both cells: from cell 2 to 3, at offsets 5 and 7, it
            // is the cube at 1 + 2 + 3 = 6.
            Box(g, First + 1 + at.X + to.X, 1, First + 1 + at.Z + to.Z, First + 1 + at.X + to.X, 2, First + 1 + at.Z + to.Z, 0);
        }

        Box(g, First + 1, 1, First, First + 1, 2, First, 0);
        Box(g, First + (Cells * 2) - 1, 1, First + (Cells * 2), First + (Cells * 2) - 1, 2, First + (Cells * 2), 0);
        // Clears a place around the tower, which rises above the hedges of height 2 as a landmark.
        Box(g, Middle - 1, 1, Middle - 1, Middle + 1, 2, Middle + 1, 0);
        Box(g, Middle, 1, Middle, Middle, 3, Middle, Bricks);
        Put(g, Middle, 4, Middle, Red);

        void Open(int x, int z) => Box(g, First + 1 + (2 * x), 1, First + 1 + (2 * z), First + 1 + (2 * x), 2, First + 1 + (2 * z), 0);
    }

    /// <summary>
    /// Both ends are inclusive, so equal bounds give a single cube and reversed ones give none.
    /// </summary>
    private static void Box(CubeGrid g, int x, int y, int z, int right, int top, int ahead, byte cube)
    {
        for (int i = x; i <= right; i++)
        {
            for (int j = y; j <= top; j++)
            {
                for (int k = z; k <= ahead; k++)
                {
                    Put(g, i, j, k, cube);
                }
            }
        }
    }

    /// <summary>
    /// Leaves out what lies outside the grid, so a shape may reach over the edge.
    /// </summary>
    private static void Put(CubeGrid g, int x, int y, int z, byte cube)
    {
        if (CubeGrid.IsInside(x, y, z))
        {
            g.Set(CubeGrid.NumberOf(x, y, z), cube);
        }
    }
}
