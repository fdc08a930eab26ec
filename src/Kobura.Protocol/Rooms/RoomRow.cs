namespace Kobura.Protocol.Rooms;

/// <summary>A room as those in the lobby see it.</summary>
/// <param name="Host">User name of the host.</param>
/// <param name="HasGround">Whether the host has built something there.</param>
/// <param name="Properties">The lobby-visible ones, packed by <see cref="Values"/>.</param>
public sealed record RoomRow(
    string Name, int Players, int PlayerLimit, bool Open, bool HasPassword, string Host, bool HasGround, byte[] Properties);
