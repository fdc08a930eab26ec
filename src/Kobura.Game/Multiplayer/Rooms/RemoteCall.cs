namespace Kobura.Game.Multiplayer.Rooms;

/// <param name="Sender">The player whose connection sent the call, as identified by the server.</param>
/// <param name="ObjectId">Number of the networked object that the call is about, or 0.</param>
/// <param name="Arguments">The arguments with their original types. Their content isn't validated yet.</param>
public sealed record RemoteCall(RoomPlayer Sender, int ObjectId, string Name, IReadOnlyList<object?> Arguments);
