namespace Kobura.Protocol.Social;

/// <summary>A look on one of the player's hangers on the server, visible to all players.</summary>
/// <param name="Version">Changes with each new look on the hanger.</param>
public sealed record KeptLook(long Id, long Version);
