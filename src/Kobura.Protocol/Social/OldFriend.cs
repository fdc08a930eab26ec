namespace Kobura.Protocol.Social;

/// <summary>A friend of a player.</summary>
/// <param name="Since">Beginning of the friendship, in universal time.</param>
public sealed record OldFriend(ListedPlayer Player, DateTime Since);
