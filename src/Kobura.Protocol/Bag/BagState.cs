namespace Kobura.Protocol.Bag;

/// <summary>A player's bag, as the server sends it to the game.</summary>
/// <param name="Version">Grows when the player moves things. The server refuses moves that the game made in an older version.</param>
/// <param name="Items">All things in the bag, in the hands and worn.</param>
/// <param name="BoxPrice">Price in loyalty points of a surprise with better gear.</param>
/// <param name="RowsPrice">Price in loyalty points of two more rows; 0 if the bag can't grow any more.</param>
public sealed record BagState(int Version, int Rows, int Surprises, IReadOnlyList<BagEntry> Items, int BoxPrice = 0, int RowsPrice = 0);
