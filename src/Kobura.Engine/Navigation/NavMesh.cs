/*
 * Answers where ground is, which ground is nearest and whether a straight walk stays on it. The
 * constructor gives rectangles indices that run on from tile to tile, then finds edges, then
 * islands, then the ends of jumps, and each step relies on the one before. The portals end up in
 * one array sorted by From, where _firstPortal marks the slice of a rectangle. Find looks up one
 * cell, and Nearest and CanWalkStraight are built on it.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>All walkable ground as rectangles and the portals between them. Never changes once it is built.</summary>
internal sealed class NavMesh
{
    private readonly Dictionary<(int X, int Z), (NavTile Tile, int FirstRect)> _tiles = [];
    private readonly List<NavRect> _rects = [];
    private readonly int[] _firstPortal;
    private readonly NavPortal[] _portals;

    // For each rectangle the number of its piece of connected ground. Null while the constructor looks for the edges between rectangles.
    private readonly int[]? _islands;

    public NavMesh(IEnumerable<NavTile> tiles, IEnumerable<NavJump> jumps)
    {
        foreach (var tile in tiles)
        {
            _tiles.Add((tile.X, tile.Z), (tile, _rects.Count));
            _rects.AddRange(tile.Rects);
        }

        var portals = NavStitcher.Edges(this, _tiles.Values);
        // Islands are numbered before the jumps are added, so ground that is reached by a jump
        // counts by its own size. From here on Find skips pieces with -1, and a jump can't end on
        // them.
        _islands = NavStitcher.Islands(_rects, portals);
        foreach (var jump in jumps)
        {
            // -1 has all bits set, so any area will do. A jump is left out unless both ends have
            // usable ground within 1 m.
            if (Nearest(jump.Start, 1f, -1) is { } start && Nearest(jump.End, 1f, -1) is { } end)
            {
                portals.Add(new NavPortal(start.Rect, end.Rect, start.Position, end.Position, Jump: true));
                if (jump.IsTwoWay)
                {
                    portals.Add(new NavPortal(end.Rect, start.Rect, end.Position, start.Position, Jump: true));
                }
            }
        }

        _portals = [.. portals.OrderBy(p => p.From)];
        _firstPortal = new int[_rects.Count + 1];
        foreach (var portal in _portals)
        {
            // Counting one place further on lets the sums below become start indices.
            _firstPortal[portal.From + 1]++;
        }

        for (int i = 0; i < _rects.Count; i++)
        {
            _firstPortal[i + 1] += _firstPortal[i];
        }
    }

    public IEnumerable<NavTile> Tiles => _tiles.Values.Select(t => t.Tile);

    public IReadOnlyList<NavRect> Rects => _rects;

    public ReadOnlySpan<NavPortal> PortalsOf(int rect) => _portals.AsSpan(_firstPortal[rect].._firstPortal[rect + 1]);

    /// <summary>-1 for pieces of ground that are too small, such as table tops.</summary>
    public int IslandOf(int rect) => _islands![rect];

    public bool Find(int x, int z, float height, float reach, out int rect, out float found)
    {
        (rect, found) = (-1, 0f);
        // The shift rounds down for negative cells too: cell -1 belongs to tile -1, where a
        // division would give 0.
        if (_tiles.TryGetValue((x >> NavGrid.TileShift, z >> NavGrid.TileShift), out var at))
        {
            var (first, end) = at.Tile.Surfaces(x, z);
            for (int i = first; i < end; i++)
            {
                float away = MathF.Abs(at.Tile.Height(i) - height);
                // reach shrinks with each match, so the closest surface wins, and on a tie the
                // later one.
                if (away <= reach && (_islands is null || _islands[at.FirstRect + at.Tile.Rect(i)] >= 0))
                {
                    reach = away;
                    rect = at.FirstRect + at.Tile.Rect(i);
                    found = at.Tile.Height(i);
                }
            }
        }

        return rect >= 0;
    }

    public bool Find(Vector3 at, float reach, out int rect, out float height) =>
        Find(NavGrid.CellOf(at.X), NavGrid.CellOf(at.Z), at.Y, reach, out rect, out height);

    public bool Allows(int rect, int areas) => (areas & (1 << _rects[rect].Area)) != 0;

    public NavSpot? Nearest(Vector3 point, float distance, int areas)
    {
        int cx = NavGrid.CellOf(point.X);
        int cz = NavGrid.CellOf(point.Z);
        NavSpot? best = null;
        float bestAway = distance;
        // Goes outwards in square rings until none can beat the best. The extra cell is there
        // because the point may lie at the edge of its own cell, and so nearer to a ring than the
        // ring's number says.
        for (int ring = 0; ring * NavGrid.CellMetres <= bestAway + NavGrid.CellMetres; ring++)
        {
            for (int dz = -ring; dz <= ring; dz++)
            {
                for (int dx = -ring; dx <= ring; dx += Math.Abs(dz) == ring || ring == 0 ? 1 : 2 * ring)
                {
                    if (!Find(cx + dx, cz + dz, point.Y, distance, out int rect, out float height) || !Allows(rect, areas))
                    {
                        continue;
                    }

                    var at = ring == 0
                        ? new Vector3(point.X, height, point.Z)
                        : new Vector3(NavGrid.Middle(cx + dx), height, NavGrid.Middle(cz + dz));
                    float aside = Vector2.Distance(new(at.X, at.Z), new(point.X, point.Z));
                    // Height beyond one step counts double: 0.4 m aside and 0.51 m up make 0.4 + 2
                    // * 0.2 = 0.8.
                    float away = aside + (2f * MathF.Max(0f, MathF.Abs(height - point.Y) - NavGrid.Step));
                    if (away < bestAway)
                    {
                        bestAway = away;
                        best = new NavSpot(rect, at);
                    }
                }
            }
        }

        return best;
    }

    public bool CanWalkStraight(Vector3 from, Vector3 to, int areas)
    {
        var way = new Vector2(to.X - from.X, to.Z - from.Z);
        // Samples lie at most half a cell apart. The added 1 avoids a division by zero when both
        // points are the same.
        int steps = (int)(way.Length() / (NavGrid.CellMetres * 0.5f)) + 1;
        var step = way / steps;
        var (lastX, lastZ, height) = (int.MinValue, 0, from.Y);
        for (int i = 0; i <= steps; i++)
        {
            int x = NavGrid.CellOf(from.X + (step.X * i));
            int z = NavGrid.CellOf(from.Z + (step.Y * i));
            if (x == lastX && z == lastZ)
            {
                continue;
            }

            // height carries over from cell to cell, so the walk can climb a slope by up to 0.31 m
            // per cell but can't leap to another floor.
            if (!Find(x, z, height, NavGrid.Step, out int rect, out height) || !Allows(rect, areas))
            {
                return false;
            }

            (lastX, lastZ) = (x, z);
        }

        // The walk may arrive at the right place on the wrong floor.
        return MathF.Abs(height - to.Y) <= NavGrid.Step;
    }
}
