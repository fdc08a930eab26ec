namespace Kobura.Protocol.Social;

/// <param name="Day">Day of the vote, in universal time.</param>
public sealed record ContestVoter(string Name, DateTime Day);
