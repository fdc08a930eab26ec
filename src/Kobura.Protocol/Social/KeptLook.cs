namespace Kobura.Protocol.Social;

/// <summary>A look on one of the player's hangers on the server, visible to all players.</summary>
public sealed record KeptLook(long Id, long Version);
