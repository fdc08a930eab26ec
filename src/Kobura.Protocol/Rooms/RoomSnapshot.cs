namespace Kobura.Protocol.Rooms;

/// <param name="Seat">Identifies the player's place, for a return after a lost connection. Only this player gets it.</param>
/// <param name="You">The receiver's number in the room.</param>
/// <param name="Time">The room's clock in milliseconds.</param>
/// <param name="Date">The server's date and time when it sends the snapshot, in milliseconds since 1970.</param>
/// <param name="Creator">Account of the host.</param>
/// <param name="Password">The password, with which the host's game can reopen the room; null for other players.</param>
/// <param name="Calls">The buffered calls in their order. After <see cref="IRoomsHub.Rejoin"/>, only those that the player hasn't received.</param>
public sealed record RoomSnapshot(
    string Name,
    long Seat,
    int You,
    int Master,
    long Time,
    long Date,
    long Creator,
    string? Password,
    int PlayerLimit,
    bool Open,
    bool Visible,
    byte[] Properties,
    PlayerRow[] Players,
    ObjectRow[] Objects,
    CallRow[] Calls);
