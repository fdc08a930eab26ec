namespace Kobura.Protocol.Social;

/// <param name="Since">Beginning of the friendship, in universal time.</param>
public sealed record OldFriend(ListedPlayer Player, DateTime Since);
