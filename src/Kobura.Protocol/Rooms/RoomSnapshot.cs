namespace Kobura.Protocol.Rooms;

/// <summary>All that a player needs to be part of a room; the first notice after joining or coming back.</summary>
/// <param name="Seat">Names this stay in the room, for coming back to it. Only its player knows it.</param>
/// <param name="You">The receiver's number in the room.</param>
/// <param name="Time">The server's clock in milliseconds.</param>
/// <param name="Date">The server's date and time at that moment, in milliseconds since 1970.</param>
/// <param name="Creator">Account of the player the host.</param>
/// <param name="Password">Told to players of the room only, who may have to open it again; null for others.</param>
/// <param name="Calls">Buffered calls in their order; after coming back, only those not heard before.</param>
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
