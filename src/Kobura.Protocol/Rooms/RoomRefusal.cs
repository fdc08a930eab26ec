namespace Kobura.Protocol.Rooms;

/// <summary>Why the server refused a request.</summary>
public enum RoomRefusal
{
    None,

    /// <summary>The client has no connection, so the server never got the request.</summary>
    NotConnected,

    ServerFull,

    /// <summary>The player has entered no lobby yet, or is in a room.</summary>
    NotInLobby,

    NotInRoom,
    NoSuchRoom,
    NameTaken,
    RoomFull,
    RoomClosed,
    WrongPassword,

    /// <summary>The player was removed from this room, or its host has blocked them.</summary>
    PutOut,

    NoSuchPlayer,
    NoSuchObject,

    /// <summary>The object, its number, the building or the room belongs to another player.</summary>
    NotYours,

    /// <summary>The request needs the rights of the room's host or master.</summary>
    NotMaster,

    TooMuch,

    /// <summary>The player has tried too many wrong passwords.</summary>
    TooFast,

    Malformed,

    /// <summary>The player is banned from writing to others, building with them or meeting them.</summary>
    Banned,

    BadWords,

    NotVerified,

    NoTorch,

    /// <summary>The player has placed too many or too heavy things in a short time.</summary>
    TooHeavy,

    /// <summary>The room has too many players for more water.</summary>
    NoWater,
}
