namespace Kobura.Protocol.Bag;

/// <summary>The place of a thing, as the game sends it to the server.</summary>
public sealed record BagSpot(long Id, BagPlace Place, int Cell);
