namespace Kobura.Protocol.Social;

/// <summary>A player who voted for a look.</summary>
/// <param name="Name">Name of the voter.</param>
/// <param name="Day">Day of the vote, in universal time.</param>
public sealed record ContestVoter(string Name, DateTime Day);
