namespace Kobura.Protocol.Bag;

/// <summary>A player's bag on its way from the server to the game.</summary>
/// <param name="Version">Goes back with every change; the server refuses one to an older bag.</param>
/// <param name="Rows">Rows of cells.</param>
/// <param name="Surprises">Surprises that wait to be opened.</param>
/// <param name="Items">Everything in it, in the hands and worn.</param>
public sealed record BagState(int Version, int Rows, int Surprises, IReadOnlyList<BagEntry> Items);
