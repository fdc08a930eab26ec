namespace Kobura.Engine;

/// <summary>Sizes in the height grid from which walkable ground is found.</summary>
internal static class NavGrid
{
    public const float CellMetres = 0.2f;

    public const int TileCells = 1 << TileShift;

    public const int TileShift = 6;

    public const float TileMetres = CellMetres * TileCells;

    public const float HeadroomMetres = 1.5f;

    /// <summary>Metres up or down that a person can step.</summary>
    public const float Step = 0.31f;

    public const float LeastIslandSquareMetres = 4f;

    public static int CellOf(float place) => (int)MathF.Floor(place / CellMetres);

    public static int TileOf(float place) => (int)MathF.Floor(place / TileMetres);

    public static float Middle(int cell) => (cell + 0.5f) * CellMetres;
}
