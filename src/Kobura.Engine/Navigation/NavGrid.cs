namespace Kobura.Engine;

/// <summary>Sizes in the height grid from which walkable ground is found.</summary>
internal static class NavGrid
{
    /// <summary>Metres from one cell to the next.</summary>
    public const float Cell = 0.2f;

    /// <summary>Cells along a side of a tile. Each tile is built as a whole.</summary>
    public const int TileCells = 1 << TileShift;

    public const int TileShift = 6;

    /// <summary>Metres along a side of a tile.</summary>
    public const float Tile = Cell * TileCells;

    /// <summary>Free height in metres that a person needs.</summary>
    public const float Clearance = 1.5f;

    /// <summary>Height of the highest step in metres.</summary>
    public const float Step = 0.31f;

    /// <summary>Least area in square metres of a separate piece of ground.</summary>
    public const float SmallestIsland = 4f;

    public static int CellOf(float place) => (int)MathF.Floor(place / Cell);

    public static int TileOf(float place) => (int)MathF.Floor(place / Tile);

    public static float Middle(int cell) => (cell + 0.5f) * Cell;
}
