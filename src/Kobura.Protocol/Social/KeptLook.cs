namespace Kobura.Protocol.Social;

/// <summary>A look that a player keeps on one of the server's hangers, where everybody may look at it.</summary>
/// <param name="Id">Fetches its picture.</param>
/// <param name="Version">Another one for each new picture.</param>
public sealed record KeptLook(long Id, long Version);
