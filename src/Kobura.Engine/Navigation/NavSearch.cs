/*
 * Finds a way over the rectangles of a mesh with A* and turns it into corners. Search fills _nodes
 * and returns the last rectangle; Find follows the By portals back from there, reverses them, and
 * gives the stretches between jumps to NavString.Pull. Straighten then takes out needless corners.
 * The nodes, the queue and the portal list are kept between calls, so an object can run just one
 * search at a time.
 */
using System.Numerics;

namespace Kobura.Engine;

internal sealed class NavSearch
{
    private readonly PriorityQueue<int, float> _open = new();
    private readonly List<NavPortal> _pathPortals = [];
    private Node[] _nodes = [];
    private int _searchNumber;

    /// <returns>False when the goal can't be reached. The path then ends as near as possible.</returns>
    public bool Find(NavMesh mesh, NavSpot start, NavSpot goal, int areas, List<NavCorner> corners)
    {
        // The caller's list may already hold corners; Straighten leaves those before this index
        // alone.
        int before = corners.Count;
        int last = Search(mesh, start, goal, areas);
        bool isWhole = last == goal.Rect;
        var end = isWhole ? goal.Position : Nearest(mesh.Rects[last], _nodes[last].Entry, goal.Position);
        _pathPortals.Clear();
        for (int at = last; at != start.Rect; at = _nodes[at].By.From)
        {
            _pathPortals.Add(_nodes[at].By);
        }

        _pathPortals.Reverse();
        var from = start.Position;
        int first = 0;
        for (int i = 0; i < _pathPortals.Count; i++)
        {
            if (_pathPortals[i].Jump)
            {
                // Portals from first to i - 1 are ground. They are pulled up to where the jump
                // starts, and the next stretch begins where it lands.
                NavString.Pull(from, _pathPortals[i].Left, _pathPortals, first, i, corners);
                corners.Add(new NavCorner(_pathPortals[i].Right, IsJump: true));
                from = _pathPortals[i].Right;
                first = i + 1;
            }
        }

        NavString.Pull(from, end, _pathPortals, first, _pathPortals.Count, corners);
        Straighten(mesh, start.Position, areas, corners, before);
        return isWhole;
    }

    /// <summary>Removes unnecessary corners. The search works with whole rectangles and makes small detours.</summary>
    private static void Straighten(NavMesh mesh, Vector3 from, int areas, List<NavCorner> corners, int first)
    {
        for (int i = first; i + 1 < corners.Count; i++)
        {
            // Neither corner may be a landing: without the corner before a landing, the place
            // where the jump starts would be lost.
            while (i + 1 < corners.Count && !corners[i].IsJump && !corners[i + 1].IsJump && mesh.CanWalkStraight(from, corners[i + 1].Position, areas))
            {
                corners.RemoveAt(i);
            }

            from = corners[i].Position;
        }
    }

    private int Search(NavMesh mesh, NavSpot start, NavSpot goal, int areas)
    {
        // Nodes aren't cleared between searches; a Round other than _searchNumber marks a node as
        // left over. A new array holds zeros, so the count can start again.
        if (_nodes.Length < mesh.Rects.Count)
        {
            _nodes = new Node[mesh.Rects.Count];
            _searchNumber = 0;
        }

        _searchNumber++;
        _open.Clear();
        _nodes[start.Rect] = new Node(_searchNumber, 0f, start.Position, default, false);
        _open.Enqueue(start.Rect, 0f);
        int nearest = start.Rect;
        float nearestAway = float.MaxValue;
        while (_open.TryDequeue(out int rect, out _))
        {
            ref var node = ref _nodes[rect];
            // A cheaper way enqueues the rectangle again and leaves the old entry in the queue,
            // which comes out later and is skipped here.
            if (node.IsClosed)
            {
                continue;
            }

            node.IsClosed = true;
            if (rect == goal.Rect)
            {
                return rect;
            }

            // Keeps the visited rectangle closest to the goal, as the answer if the queue runs
            // empty.
            float away = Vector3.Distance(Nearest(mesh.Rects[rect], node.Entry, goal.Position), goal.Position);
            if (away < nearestAway)
            {
                (nearest, nearestAway) = (rect, away);
            }

            foreach (ref readonly var portal in mesh.PortalsOf(rect))
            {
                ref var next = ref _nodes[portal.To];
                bool isNew = next.Round != _searchNumber;
                if ((!isNew && next.IsClosed) || !mesh.Allows(portal.To, areas))
                {
                    continue;
                }

                // A rectangle is entered at one guessed point, so costs are estimates and the way
                // can have small detours.
                var entry = portal.Jump ? portal.Right : Crossing(portal, node.Entry, goal.Position);
                float cost = node.Cost + Vector3.Distance(node.Entry, portal.Jump ? portal.Left : entry)
                    + (portal.Jump ? Vector3.Distance(portal.Left, entry) : 0f);
                if (isNew || cost < next.Cost)
                {
                    next = new Node(_searchNumber, cost, entry, portal, false);
                    _open.Enqueue(portal.To, cost + Vector3.Distance(entry, goal.Position));
                }
            }
        }

        return nearest;
    }

    private static Vector3 Crossing(in NavPortal portal, Vector3 from, Vector3 to)
    {
        var edge = portal.Right - portal.Left;
        var way = to - from;
        float cross = (edge.X * way.Z) - (edge.Z * way.X);
        // t is the place along the edge where the line crosses it, seen from above. For an edge
        // from (0, 0) to (2, 0) and a line from (0.5, -1) to (0.5, 1) it is 1 / 4, so X is 0.5.
        // Parallel lines have no single crossing and take the middle.
        float t = MathF.Abs(cross) < 1e-6f
            ? 0.5f
            : (((from.X - portal.Left.X) * way.Z) - ((from.Z - portal.Left.Z) * way.X)) / cross;
        return portal.Left + (edge * Math.Clamp(t, 0f, 1f));
    }

    /// <summary>
    /// Stays between the middles of the outermost cells, half a cell from the border. The height is
    /// taken from inside, not from the ground at the result.
    /// </summary>
    private static Vector3 Nearest(in NavRect rect, Vector3 inside, Vector3 to) => new(
        Math.Clamp(to.X, NavGrid.Middle(rect.X0), NavGrid.Middle(rect.X1)),
        inside.Y,
        Math.Clamp(to.Z, NavGrid.Middle(rect.Z0), NavGrid.Middle(rect.Z1)));

    private record struct Node(int Round, float Cost, Vector3 Entry, NavPortal By, bool IsClosed);
}
