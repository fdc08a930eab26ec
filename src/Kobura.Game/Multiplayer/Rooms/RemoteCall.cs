namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>A remote call that reached this client.</summary>
/// <param name="Sender">Whose connection it came from, as the server saw it.</param>
/// <param name="ObjectId">The networked object it is about, or 0.</param>
/// <param name="Arguments">Of the types they were sent as; what they hold is the sender's claim.</param>
public sealed record RemoteCall(RoomPlayer Sender, int ObjectId, string Name, IReadOnlyList<object?> Arguments);
