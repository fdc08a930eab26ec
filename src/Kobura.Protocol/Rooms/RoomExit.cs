namespace Kobura.Protocol.Rooms;

/// <summary>Why a player is no longer in a room.</summary>
public enum RoomExit
{
    /// <summary>Left by own wish.</summary>
    Left,

    /// <summary>The connection was away for too long.</summary>
    Lost,

    /// <summary>Put out by the room's creator or an administrator.</summary>
    PutOut,

    /// <summary>The same account joined from elsewhere.</summary>
    Replaced,
}
