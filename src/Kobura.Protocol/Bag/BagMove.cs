namespace Kobura.Protocol.Bag;

public sealed record BagMove(IReadOnlyList<BagItem> Items, string? Refusal);
