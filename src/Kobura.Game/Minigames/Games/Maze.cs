namespace Kobura.Game.Minigames;

/// <summary>A maze on a square grid, with exactly one way between any two cells.</summary>
internal sealed class Maze
{
    private static readonly (int X, int Y)[] Ways = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    private readonly HashSet<(int X, int Y, int Way)> _open = [];

    /// <param name="random">All players of a maze need the same seed.</param>
    /// <param name="branches">From 0 to 1: the chance that the next way starts at a random cell instead of the newest one.</param>
    public Maze(int side, Random random, float branches)
    {
        Side = side;
        var seen = new HashSet<(int, int)> { (side / 2, 0) };
        var active = new List<(int X, int Y)> { (side / 2, 0) };
        while (active.Count > 0)
        {
            int at = random.NextSingle() < branches ? random.Next(active.Count) : active.Count - 1;
            var cell = active[at];
            int[] free = [.. Enumerable.Range(0, Ways.Length).Where(w => IsInside(Next(cell, w)) && !seen.Contains(Next(cell, w)))];
            if (free.Length == 0)
            {
                active.RemoveAt(at);
                continue;
            }

            int way = free[random.Next(free.Length)];
            var next = Next(cell, way);
            _open.Add((cell.X, cell.Y, way));
            _open.Add((next.X, next.Y, (way + 2) % 4));
            seen.Add(next);
            active.Add(next);
        }
    }

    public int Side { get; }

    public IEnumerable<(int X, int Y)> DeadEnds =>
        from x in Enumerable.Range(0, Side)
        from y in Enumerable.Range(0, Side)
        where (x, y) != (Side / 2, 0) && Enumerable.Range(0, Ways.Length).Count(w => IsOpen(x, y, w)) == 1
        select (x, y);

    /// <summary>Whether a cell is open to the right (0), ahead (1), to the left (2) or back (3).</summary>
    public bool IsOpen(int x, int y, int way) => _open.Contains((x, y, way));

    private static (int X, int Y) Next((int X, int Y) cell, int way) => (cell.X + Ways[way].X, cell.Y + Ways[way].Y);

    private bool IsInside((int X, int Y) cell) => cell.X >= 0 && cell.Y >= 0 && cell.X < Side && cell.Y < Side;
}
