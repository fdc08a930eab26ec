namespace Kobura.Protocol.Bag;

/// <summary>How a move went.</summary>
/// <param name="Items">All things afterwards; as before if it was refused.</param>
/// <param name="Refusal">What to tell the player; null if it went well.</param>
public sealed record BagMove(IReadOnlyList<BagItem> Items, string? Refusal);
