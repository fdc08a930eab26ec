namespace Kobura.Protocol.Bag;

/// <param name="Items">All things after the move; unchanged if the move was refused.</param>
/// <param name="Refusal">The reason for a refusal, for the player; null after a success.</param>
public sealed record BagMove(IReadOnlyList<BagItem> Items, string? Refusal);
