namespace Kobura.Protocol.Bag;

/// <summary>A player's bag on its way from the server to the game.</summary>
/// <param name="Version">Goes back with every change; the server refuses one to an older bag.</param>
/// <param name="Rows">Rows of cells.</param>
/// <param name="Surprises">Surprises that wait to be opened.</param>
/// <param name="Items">Everything in it, in the hands and worn.</param>
/// <param name="BoxPrice">Loyalty points for a surprise with better gear.</param>
/// <param name="RowsPrice">Loyalty points for two more rows; 0 for a bag that can't grow any more.</param>
public sealed record BagState(int Version, int Rows, int Surprises, IReadOnlyList<BagEntry> Items, int BoxPrice = 0, int RowsPrice = 0);
