/*
 * Turns solid height ranges into heights to stand on, for a square of cells. One object can serve
 * one square after another: Begin sets the origin and empties the lists, Add takes ranges, and
 * FindSurfaces sorts them by cell and height and fills Starts and Heights. SurfaceNear reads those
 * two, so its answers belong to the last FindSurfaces. The heights of cell c go from Starts[c] up
 * to but without Starts[c + 1], lowest first.
 */
namespace Kobura.Engine;

/// <summary>Collects the solid things above each cell of a square, and finds the surfaces with enough room for a person.</summary>
internal sealed class NavColumns(int size)
{
    /// <summary>
    /// The upright part of a surface's unit normal; 0.695 is a slope of about 46 degrees.
    /// </summary>
    public const float LeastWalkableNormalY = 0.695f;

    // Players can stack thousands of things at one place, and sorting them would take very long.
    private const int MostSolidsPerCell = 100;

    // A tile counts all its surfaces with 16 bits.
    private const int MostSurfacesPerCell = ushort.MaxValue / (NavGrid.TileCells * NavGrid.TileCells);

    private readonly List<(int Cell, float Low, float High, bool IsSteep)> _solids = [];
    private readonly List<float> _heights = [];
    private readonly int[] _cellStarts = new int[(size * size) + 1];
    private readonly int[] _nextFree = new int[(size * size) + 1];
    private readonly int[] _counts = new int[size * size];
    private (int Cell, float Low, float High, bool IsSteep)[] _sorted = [];
    private int _x0;
    private int _z0;

    /// <summary>For each cell the index of its first surface. The last entry is the count of all surfaces.</summary>
    public int[] Starts { get; } = new int[(size * size) + 1];

    public IReadOnlyList<float> Heights => _heights;

    public void Begin(int x0, int z0)
    {
        (_x0, _z0) = (x0, z0);
        _solids.Clear();
        _heights.Clear();
        Array.Clear(_counts);
    }

    /// <summary>
    /// The cell must lie inside the square: x and z aren't checked, and an x past the side would
    /// count as a cell of the next row.
    /// </summary>
    public void Add(int x, int z, float low, float high, bool isSteep)
    {
        int cell = ((z - _z0) * size) + x - _x0;
        if (_counts[cell] < MostSolidsPerCell)
        {
            _counts[cell]++;
            _solids.Add((cell, low, high, isSteep));
        }
    }

    public void FindSurfaces()
    {
        Sort();
        var order = _sorted.AsSpan(0, _solids.Count);
        int i = 0;
        for (int cell = 0; cell < size * size; cell++)
        {
            Starts[cell] = _heights.Count;
            while (i < order.Length && order[i].Cell == cell)
            {
                var (_, _, high, isSteep) = order[i++];
                // Ranges that overlap or lie at most 2 cm apart become one block, and its highest
                // top decides whether it is steep. Ranges 0 to 0.1 and 0.11 to 0.2 give a top of
                // 0.2; if the next range starts at 1.6, just 1.4 m are free and there is no
                // surface.
                while (i < order.Length && order[i].Cell == cell && order[i].Low <= high + 0.02f)
                {
                    if (order[i].High > high)
                    {
                        (high, isSteep) = (order[i].High, order[i].IsSteep);
                    }

                    i++;
                }

                bool hasRoom = i >= order.Length || order[i].Cell != cell || order[i].Low - high >= NavGrid.HeadroomMetres;
                if (hasRoom && !isSteep && _heights.Count - Starts[cell] < MostSurfacesPerCell)
                {
                    _heights.Add(high);
                }
            }
        }

        Starts[size * size] = _heights.Count;
    }

    /// <summary>-1 for none.</summary>
    public int SurfaceNear(int cell, float height, float step = NavGrid.Step)
    {
        // Takes the lowest surface within the step, which needn't be the closest one.
        for (int i = Starts[cell]; i < Starts[cell + 1]; i++)
        {
            if (MathF.Abs(_heights[i] - height) <= step)
            {
                return i;
            }
        }

        return -1;
    }

    /// <summary>
    /// A counting sort by cell, with an insertion by Low inside a cell, which MostSolidsPerCell
    /// keeps short.
    /// </summary>
    private void Sort()
    {
        Array.Clear(_cellStarts);
        foreach (var solid in _solids)
        {
            _cellStarts[solid.Cell + 1]++;
        }

        for (int i = 1; i < _cellStarts.Length; i++)
        {
            _cellStarts[i] += _cellStarts[i - 1];
        }

        _cellStarts.CopyTo(_nextFree, 0);
        // The array is kept for later squares, so entries past the count of solids can be old;
        // FindSurfaces cuts them off.
        if (_sorted.Length < _solids.Count)
        {
            _sorted = new (int Cell, float Low, float High, bool IsSteep)[_solids.Capacity];
        }

        foreach (var solid in _solids)
        {
            int at = _nextFree[solid.Cell]++;
            while (at > _cellStarts[solid.Cell] && _sorted[at - 1].Low > solid.Low)
            {
                _sorted[at] = _sorted[at - 1];
                at--;
            }

            _sorted[at] = solid;
        }
    }
}
