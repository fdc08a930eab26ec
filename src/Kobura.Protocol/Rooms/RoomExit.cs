namespace Kobura.Protocol.Rooms;

public enum RoomExit
{
    Left,

    Lost,

    /// <summary>The player was removed by the host or an administrator, is blocked by the host, or is banned.</summary>
    PutOut,

    /// <summary>The same account plays on another connection.</summary>
    Replaced,
}
