namespace Kobura.Protocol.Rooms;

/// <summary>Why a player is no longer in a room.</summary>
public enum RoomExit
{
    /// <summary>The player has left.</summary>
    Left,

    /// <summary>The connection was lost for too long.</summary>
    Lost,

    /// <summary>The host or an administrator has removed the player.</summary>
    PutOut,

    /// <summary>The same account has joined from another place.</summary>
    Replaced,
}
