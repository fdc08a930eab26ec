namespace Kobura.Protocol.Social;

/// <summary>A player who voted for a look.</summary>
/// <param name="Name">The voter's.</param>
/// <param name="Day">In universal time.</param>
public sealed record ContestVoter(string Name, DateTime Day);
