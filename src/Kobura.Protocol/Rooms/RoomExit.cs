namespace Kobura.Protocol.Rooms;

/// <summary>Why a player is no longer in a room.</summary>
public enum RoomExit
{
    Left,

    /// <summary>The connection was lost for too long.</summary>
    Lost,

    /// <summary>The player was removed by the host or an administrator, is blocked by the host, or is banned.</summary>
    PutOut,

    /// <summary>The same account has joined a room on another connection.</summary>
    Replaced,
}
