namespace Kobura.Protocol.Rooms;

public enum RoomRefusal
{
    None,

    NotConnected,

    ServerFull,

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

    NotYours,

    NotMaster,

    TooMuch,

    /// <summary>The player has tried too many wrong passwords.</summary>
    TooFast,

    Malformed,

    Banned,

    BadWords,

    NotVerified,

    NoTorch,

    /// <summary>The player has placed too many or too heavy things in a short time.</summary>
    TooHeavy,

    /// <summary>Nobody can place more water while so many players are in the room.</summary>
    NoWater,
}
