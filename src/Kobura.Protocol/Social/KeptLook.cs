namespace Kobura.Protocol.Social;

/// <summary>A look that a player keeps on one of the server's hangers, where everybody may look at it.</summary>
/// <param name="Id">Fetches it.</param>
/// <param name="Version">Another one for each new look.</param>
public sealed record KeptLook(long Id, long Version);
