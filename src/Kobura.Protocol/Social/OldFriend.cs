namespace Kobura.Protocol.Social;

/// <summary>Somebody's friend.</summary>
/// <param name="Since">When the two became friends, in universal time.</param>
public sealed record OldFriend(ListedPlayer Player, DateTime Since);
