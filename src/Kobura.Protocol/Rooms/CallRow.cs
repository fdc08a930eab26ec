namespace Kobura.Protocol.Rooms;

/// <summary>A remote call as it reaches a client.</summary>
/// <param name="Count">Counts the room's buffered calls, so that none is told twice; 0 for a call that isn't kept.</param>
/// <param name="Sender">Number of the player whose connection it came from.</param>
/// <param name="ObjectId">The object it is about, or 0.</param>
/// <param name="Arguments">Packed by <see cref="Values"/>.</param>
public sealed record CallRow(long Count, int Sender, int ObjectId, string Name, byte[] Arguments);
