namespace Kobura.Protocol.Rooms;

/// <summary>A player in a room.</summary>
/// <param name="Number">Names the player in this room; never given twice.</param>
/// <param name="Account">Number of the account. Names can change hands, numbers can't.</param>
/// <param name="Name">The user name, as the server knows it.</param>
/// <param name="IsAdmin">An administrator of the server, as the server knows.</param>
/// <param name="IsHidden">Whether the reader has blocked or hidden the player, and so is told nothing of them but this row.</param>
public sealed record PlayerRow(int Number, long Account, string Name, bool IsAdmin, bool IsHidden = false);
