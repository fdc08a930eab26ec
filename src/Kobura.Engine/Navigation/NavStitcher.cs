/*
 * Turns touching cells into portals and groups rectangles into islands. Edges visits the surfaces
 * of the tiles and looks one cell on in X and in Z; where the surface found there belongs to
 * another rectangle, Extend lengthens the edge of that pair. Across a tile border it asks
 * mesh.Find, so the mesh must know its tiles by then and have no islands yet. Islands then joins
 * rectangles over the portals it is given.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>Finds the edges at which rectangles touch, within tiles and across their borders.</summary>
internal static class NavStitcher
{
    // Paths keep away from the ends of an edge, so that they don't touch the border of the ground.
    private const float EdgeInsetMetres = NavGrid.CellMetres * 0.45f;

    public static List<NavPortal> Edges(NavMesh mesh, IEnumerable<(NavTile Tile, int FirstRect)> tiles)
    {
        var edges = new Dictionary<(int, int), Edge>();
        foreach (var (tile, firstRect) in tiles)
        {
            int x0 = tile.X * NavGrid.TileCells;
            int z0 = tile.Z * NavGrid.TileCells;
            for (int z = z0; z < z0 + NavGrid.TileCells; z++)
            {
                for (int x = x0; x < x0 + NavGrid.TileCells; x++)
                {
                    var (first, end) = tile.Surfaces(x, z);
                    for (int i = first; i < end; i++)
                    {
                        int here = firstRect + tile.Rect(i);
                        // Two directions are enough: the cells at x - 1 and z - 1 look at this one
                        // themselves, and portals are made both ways below.
                        Join(x + 1, z, x + 1 < x0 + NavGrid.TileCells);
                        Join(x, z + 1, z + 1 < z0 + NavGrid.TileCells);

                        void Join(int nextX, int nextZ, bool isInside)
                        {
                            float height = tile.Height(i);
                            int there;
                            float thereHeight;
                            if (isInside)
                            {
                                int next = tile.SurfaceNear(nextX, nextZ, height);
                                // here stands for no neighbour, so the test below drops it just
                                // like a neighbour in the same rectangle.
                                there = next < 0 ? here : firstRect + tile.Rect(next);
                                thereHeight = next < 0 ? 0f : tile.Height(next);
                            }
                            else if (!mesh.Find(nextX, nextZ, height, NavGrid.Step, out there, out thereHeight))
                            {
                                return;
                            }

                            if (there != here)
                            {
                                // The edge lies on the near side of the next cell, and its height
                                // is halfway between both surfaces.
                                Extend(edges, here, there, nextX > x, nextX > x ? nextX : nextZ, nextX > x ? z : x, (height + thereHeight) / 2f);
                            }
                        }
                    }
                }
            }
        }

        var portals = new List<NavPortal>(edges.Count * 2);
        foreach (var ((from, to), edge) in edges)
        {
            // End is the last cell inside, so the edge runs up to End + 1. An edge of the single
            // cell 5 goes from 1.09 to 1.11 after the inset.
            var (start, end) = edge.IsEast
                ? (new Vector3(edge.At * NavGrid.CellMetres, edge.StartHeight, (edge.Start * NavGrid.CellMetres) + EdgeInsetMetres),
                    new Vector3(edge.At * NavGrid.CellMetres, edge.EndHeight, ((edge.End + 1) * NavGrid.CellMetres) - EdgeInsetMetres))
                : (new Vector3((edge.Start * NavGrid.CellMetres) + EdgeInsetMetres, edge.StartHeight, edge.At * NavGrid.CellMetres),
                    new Vector3(((edge.End + 1) * NavGrid.CellMetres) - EdgeInsetMetres, edge.EndHeight, edge.At * NavGrid.CellMetres));
            // Someone walking towards +X has +Z on the left, and someone walking towards +Z has -X
            // on the left. The way back swaps the sides.
            var (left, right) = edge.IsEast ? (end, start) : (start, end);
            portals.Add(new NavPortal(from, to, left, right));
            portals.Add(new NavPortal(to, from, right, left));
        }

        return portals;
    }

    /// <summary>Numbers the connected pieces of ground. Pieces that are too small get -1.</summary>
    public static int[] Islands(IReadOnlyList<NavRect> rects, List<NavPortal> portals)
    {
        int[] root = new int[rects.Count];
        for (int i = 0; i < root.Length; i++)
        {
            root[i] = i;
        }

        foreach (var portal in portals)
        {
            int a = RootOf(root, portal.From);
            int b = RootOf(root, portal.To);
            // The smaller index becomes the root, so an island's number is its lowest rectangle
            // index, and following root leads downwards to an end.
            root[Math.Max(a, b)] = Math.Min(a, b);
        }

        float[] area = new float[rects.Count];
        for (int i = 0; i < root.Length; i++)
        {
            var r = rects[i];
            // X1 and Z1 are inside the rectangle, hence the + 1. A cell has 0.04 square metres, so
            // an island needs about 100 cells.
            area[RootOf(root, i)] += (r.X1 - r.X0 + 1) * (r.Z1 - r.Z0 + 1) * NavGrid.CellMetres * NavGrid.CellMetres;
        }

        int[] islands = new int[rects.Count];
        for (int i = 0; i < root.Length; i++)
        {
            int its = RootOf(root, i);
            islands[i] = area[its] >= NavGrid.LeastIslandSquareMetres ? its : -1;
        }

        return islands;
    }

    private static int RootOf(int[] root, int i)
    {
        while (root[i] != i)
        {
            // Points the entry to its grandparent on the way, which shortens the chain for later
            // calls.
            i = root[i] = root[root[i]];
        }

        return i;
    }

    private static void Extend(Dictionary<(int, int), Edge> edges, int here, int there, bool isEast, int at, int along, float height)
    {
        // The reference writes straight into the dictionary with a single lookup. It must not be
        // used after another entry is added.
        ref var edge = ref CollectionsMarshal.GetValueRefOrAddDefault(edges, (here, there), out bool exists);
        if (!exists)
        {
            edge = new Edge(isEast, at, along, along, height, height);
        }
        else if (edge.End == along - 1)
        {
            // Cells come in rising order, so an edge grows at its end. It holds one unbroken run,
            // and a cell after a gap doesn't extend it.
            edge = edge with { End = along, EndHeight = height };
        }
    }

    private readonly record struct Edge(bool IsEast, int At, int Start, int End, float StartHeight, float EndHeight);
}
