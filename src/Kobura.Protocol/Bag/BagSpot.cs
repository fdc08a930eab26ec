namespace Kobura.Protocol.Bag;

/// <summary>Where the player put a thing; all that the game tells the server of it.</summary>
public sealed record BagSpot(long Id, BagPlace Place, int Cell);
