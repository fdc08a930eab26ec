namespace Kobura.Game.Multiplayer.Rooms;

/// <param name="Sender">Identified by the server, so that no player can call in another's name.</param>
/// <param name="ObjectId">The networked object that the call is about, or 0.</param>
/// <param name="Arguments">Not validated yet: another game may send anything.</param>
public sealed record RemoteCall(RoomPlayer Sender, int ObjectId, string Name, IReadOnlyList<object?> Arguments);
