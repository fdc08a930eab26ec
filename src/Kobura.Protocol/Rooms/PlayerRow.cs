namespace Kobura.Protocol.Rooms;

/// <param name="Number">Number of the player in this room.</param>
/// <param name="Account">Number of the account. A name can pass to another account, the number can't.</param>
/// <param name="IsHidden">Whether the receiver has blocked or hidden the player.</param>
public sealed record PlayerRow(int Number, long Account, string Name, bool IsAdmin, bool IsHidden = false);
