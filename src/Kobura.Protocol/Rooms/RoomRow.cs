namespace Kobura.Protocol.Rooms;

/// <param name="HasGround">Whether the host has built things in the room.</param>
/// <param name="Properties">The properties that the lobby shows, packed by <see cref="Values"/>.</param>
public sealed record RoomRow(
    string Name, int Players, int PlayerLimit, bool Open, bool HasPassword, string Host, bool HasGround, byte[] Properties);
