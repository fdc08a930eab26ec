namespace Kobura.Protocol.Bag;

/// <param name="Version">Grows when things move or leave. The server refuses moves that were made in an older version of the bag.</param>
/// <param name="BoxPrice">Price of a surprise with better gear: gems for small avatars, loyalty points for others.</param>
/// <param name="RowsPrice">Price of more rows, in the same currency; 0 if the bag can't grow any more.</param>
public sealed record BagState(int Version, int Rows, int Surprises, IReadOnlyList<BagEntry> Items, int BoxPrice = 0, int RowsPrice = 0);
