/*
 * Turns the solids over one square of the world into walkable surfaces and covers these with
 * rectangles. Build runs the steps in a fixed order: the solids fill columns that reach past the
 * tile's edge, KeepInnerSurfaces copies the surfaces with ground around them, Merge joins them and
 * Pack shrinks the arrays. A cell can hold several surfaces, such as a floor and a bridge above
 * it. So _starts maps a cell to a run of surface numbers, and these index the heights, areas and
 * rectangles alike.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>The walkable ground of one square of the world. Never changes once it is built.</summary>
internal sealed class NavTile
{
    private const int Size = NavGrid.TileCells;

    /// <summary>
    /// HasGroundAround looks at all eight neighbours of a cell, so cells at the tile's edge need
    /// surveyed cells beyond it.
    /// </summary>
    private const int BorderCells = 2;

    private const int CellsWithBorder = Size + (2 * BorderCells);
    /// <summary>
    /// Marks a surface that no rectangle holds yet. No rectangle gets this number, because there
    /// are at most 65535 surfaces and the rectangles count from 0.
    /// </summary>
    private const ushort None = ushort.MaxValue;

    // Shared by all tiles that a single rectangle fills, to save memory.
    private static readonly ushort[] OneSurfacePerCell = [.. Enumerable.Range(0, (Size * Size) + 1).Select(static i => (ushort)i)];

    /// <summary>
    /// All zeros, so each surface belongs to rectangle 0. Tiles share it, so nobody may write to
    /// it.
    /// </summary>
    private static readonly ushort[] AllInFirstRect = new ushort[Size * Size];

    private readonly int _x0;
    private readonly int _z0;

    /// <summary>For each cell the index of its first surface. The last entry is the count of all surfaces.</summary>
    private ushort[] _starts = new ushort[(Size * Size) + 1];
    private readonly List<float> _heights = [];
    private readonly List<byte> _areas = [];
    private readonly List<NavRect> _rects = [];

    private ushort[] _rectOf = [];

    /// <summary>
    /// Set when all surfaces have the same height; _heights is empty from then on, so read heights
    /// through Height.
    /// </summary>
    private float? _commonHeight;

    private NavTile(int x, int z)
    {
        (X, Z) = (x, z);
        (_x0, _z0) = (x * Size, z * Size);
    }

    public int X { get; }

    public int Z { get; }

    public IReadOnlyList<NavRect> Rects => _rects;

    public static NavColumns NewColumns() => new(CellsWithBorder);

    /// <summary>
    /// Returns null when no walkable surface is left. The columns must have the size that
    /// NewColumns gives them, since cell numbers are worked out with CellsWithBorder.
    /// </summary>
    public static NavTile? Build(int x, int z, IEnumerable<NavSolid> solids, ReadOnlySpan<NavZone> zones, NavColumns columns)
    {
        var tile = new NavTile(x, z);
        // These two are the lowest x and the lowest z of the bordered square, not two ends of a
        // range.
        int from = tile._x0 - BorderCells;
        int to = tile._z0 - BorderCells;
        columns.Begin(from, to);
        foreach (var solid in solids)
        {
            solid.Fill(from, to, from + CellsWithBorder - 1, to + CellsWithBorder - 1, columns);
        }

        columns.FindSurfaces();
        tile._heights.EnsureCapacity(Size * Size);
        tile._areas.EnsureCapacity(Size * Size);
        tile.KeepInnerSurfaces(columns, zones);
        tile.Merge();
        if (tile._rects.Count == 0)
        {
            return null;
        }

        tile.Pack();
        return tile;
    }

    /// <summary>
    /// Takes cells of the world, which must lie in this tile. The cell 3 to the right of _x0 and 2
    /// beyond _z0 has the number 2 * Size + 3. First equals End where the cell has no surface.
    /// </summary>
    public (int First, int End) Surfaces(int cellX, int cellZ)
    {
        int cell = ((cellZ - _z0) * Size) + cellX - _x0;
        return (_starts[cell], _starts[cell + 1]);
    }

    public float Height(int surface) => _commonHeight ?? _heights[surface];

    /// <summary>-1 for none.</summary>
    public int SurfaceNear(int cellX, int cellZ, float height)
    {
        var (first, end) = Surfaces(cellX, cellZ);
        // The first surface within a step wins, even if a later one is closer.
        for (int i = first; i < end; i++)
        {
            if (MathF.Abs(Height(i) - height) <= NavGrid.Step)
            {
                return i;
            }
        }

        return -1;
    }

    public int Rect(int surface) => _rectOf[surface];

    private void Pack()
    {
        // A rectangle holds one surface per cell, so a single one with Size * Size surfaces covers
        // the whole tile, and surface i lies in cell i. That is just what the shared arrays say.
        if (_rects.Count == 1 && _heights.Count == Size * Size)
        {
            (_starts, _rectOf) = (OneSurfacePerCell, AllInFirstRect);
        }

        // Reading the first height is possible only because Build has already turned away tiles
        // without surfaces.
        if (!CollectionsMarshal.AsSpan(_heights).ContainsAnyExcept(_heights[0]))
        {
            _commonHeight = _heights[0];
            _heights.Clear();
        }

        _heights.TrimExcess();

        // The rectangles hold the areas from now on.
        _areas.Clear();
        _areas.TrimExcess();
    }

    private void KeepInnerSurfaces(NavColumns columns, ReadOnlySpan<NavZone> zones)
    {
        for (int z = 0; z < Size; z++)
        {
            for (int x = 0; x < Size; x++)
            {
                // This cast may wrap, but the count only grows, so the checked cast at the end
                // throws if any entry was too large.
                _starts[(z * Size) + x] = (ushort)_heights.Count;
                int cell = ((z + BorderCells) * CellsWithBorder) + x + BorderCells;
                for (int i = columns.Starts[cell]; i < columns.Starts[cell + 1]; i++)
                {
                    float height = columns.Heights[i];
                    if (!HasGroundAround(columns, cell, height))
                    {
                        continue;
                    }

                    byte area = 0;
                    foreach (ref readonly var zone in zones)
                    {
                        // Later zones override earlier ones, and ground outside all zones keeps
                        // area 0. The test uses the middle of the cell at the surface's height.
                        area = zone.Holds(new Vector3(NavGrid.Middle(_x0 + x), height, NavGrid.Middle(_z0 + z))) ? zone.Area : area;
                    }

                    if (area != NavArea.Forbidden)
                    {
                        _heights.Add(height);
                        _areas.Add(area);
                    }
                }
            }
        }

        _starts[Size * Size] = checked((ushort)_heights.Count);
    }

    /// <summary>
    /// Drops surfaces at edges and walls, so that walkable ground keeps a cell away from them.
    /// Diagonal neighbours may differ by 1.4 steps, because their middles lie about 1.4 times as
    /// far apart.
    /// </summary>
    private static bool HasGroundAround(NavColumns columns, int cell, float height) =>
        columns.SurfaceNear(cell - 1, height) >= 0 && columns.SurfaceNear(cell + 1, height) >= 0
        && columns.SurfaceNear(cell - CellsWithBorder, height) >= 0 && columns.SurfaceNear(cell + CellsWithBorder, height) >= 0
        && columns.SurfaceNear(cell - CellsWithBorder - 1, height, NavGrid.Step * 1.4f) >= 0 && columns.SurfaceNear(cell - CellsWithBorder + 1, height, NavGrid.Step * 1.4f) >= 0
        && columns.SurfaceNear(cell + CellsWithBorder - 1, height, NavGrid.Step * 1.4f) >= 0 && columns.SurfaceNear(cell + CellsWithBorder + 1, height, NavGrid.Step * 1.4f) >= 0;

    /// <summary>
    /// Goes through the cells row by row and starts a rectangle at each surface that is still free.
    /// It needs the areas, so it must run before Pack clears them.
    /// </summary>
    private void Merge()
    {
        _rectOf = new ushort[_heights.Count];
        Array.Fill(_rectOf, None);
        var row = new List<int>();
        var next = new List<int>();
        var all = new List<int>();
        for (int z = 0; z < Size; z++)
        {
            for (int x = 0; x < Size; x++)
            {
                for (int i = _starts[(z * Size) + x]; i < _starts[(z * Size) + x + 1]; i++)
                {
                    if (_rectOf[i] == None)
                    {
                        GrowRect(x, z, i, row, next, all);
                    }
                }
            }
        }
    }

    /// <summary>
    /// Grows to the right as far as it can, then adds whole rows in the direction of z. Each cell
    /// is compared with its neighbour, not with the first one, so a ramp can become one rectangle
    /// although its ends differ by more than a step.
    /// </summary>
    private void GrowRect(int x, int z, int first, List<int> row, List<int> next, List<int> all)
    {
        row.Clear();
        row.Add(first);
        while (x + row.Count < Size && Step(row[^1], x + row.Count, z) is >= 0 and int right)
        {
            row.Add(right);
        }

        int width = row.Count;
        int end = z;
        all.Clear();
        all.AddRange(row);
        while (end + 1 < Size)
        {
            next.Clear();
            for (int i = 0; i < width; i++)
            {
                int below = Step(row[i], x + i, end + 1);
                // The new surface must be reached both from the row before and from its left
                // neighbour. Otherwise a rectangle could join two storeys that meet on one side
                // only.
                if (below < 0 || (i > 0 && Step(next[^1], x + i, end + 1) != below))
                {
                    break;
                }

                next.Add(below);
            }

            // A row that is only partly filled is thrown away; its surfaces stay free for later
            // rectangles.
            if (next.Count < width)
            {
                break;
            }

            end++;
            (row, next) = (next, row);
            all.AddRange(row);
        }

        // Surfaces are marked only now, when the final extent is known.
        foreach (int i in all)
        {
            _rectOf[i] = (ushort)_rects.Count;
        }

        // The corner cells are both inclusive. The height is that of the first surface alone.
        _rects.Add(new NavRect(_x0 + x, _z0 + z, _x0 + x + width - 1, _z0 + end, _areas[first], _heights[first]));
    }

    /// <summary>A surface of the cell that can join the rectangle; -1 for none.</summary>
    private int Step(int from, int x, int z)
    {
        for (int i = _starts[(z * Size) + x]; i < _starts[(z * Size) + x + 1]; i++)
        {
            if (_rectOf[i] == None && _areas[i] == _areas[from] && MathF.Abs(_heights[i] - _heights[from]) <= NavGrid.Step)
            {
                return i;
            }
        }

        return -1;
    }
}
