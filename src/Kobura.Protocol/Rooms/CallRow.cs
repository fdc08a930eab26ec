namespace Kobura.Protocol.Rooms;

/// <param name="Count">Number among the room's buffered calls, so that no client handles a call twice; 0 for a call that isn't kept.</param>
/// <param name="ObjectId">The object of the call, or 0.</param>
/// <param name="Arguments">Packed by <see cref="Values"/>.</param>
public sealed record CallRow(long Count, int Sender, int ObjectId, string Name, byte[] Arguments);
