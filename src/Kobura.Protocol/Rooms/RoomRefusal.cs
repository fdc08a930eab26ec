namespace Kobura.Protocol.Rooms;

/// <summary>Why the server didn't do what a player asked. A refused request has changed nothing.</summary>
public enum RoomRefusal
{
    /// <summary>Not refused: it is done.</summary>
    None,

    /// <summary>The client has no connection; the server never heard the request.</summary>
    NotConnected,

    /// <summary>As many players are connected as the server takes.</summary>
    ServerFull,

    /// <summary>Needs a lobby: no version was told yet, or the player is in a room.</summary>
    NotInLobby,

    NotInRoom,
    NoSuchRoom,
    NameTaken,
    RoomFull,
    RoomClosed,
    WrongPassword,

    /// <summary>The player was put out of this room.</summary>
    PutOut,

    NoSuchPlayer,
    NoSuchObject,

    /// <summary>The object, or the identifier it was to get, is another player's.</summary>
    NotYours,

    /// <summary>Only the room's master may do it.</summary>
    NotMaster,

    /// <summary>A text, a table, a call or a count is over its limit in <see cref="RoomLimits"/>.</summary>
    TooMuch,

    /// <summary>The player asks faster than a game would.</summary>
    TooFast,

    /// <summary>The request can't be read.</summary>
    Malformed,

    /// <summary>The player may not write to others now, or not meet them.</summary>
    Banned,

    /// <summary>Nobody may write that.</summary>
    BadWords,

    /// <summary>The room is for verified players.</summary>
    NotVerified,

    /// <summary>It is night in the room, and the player has no torch.</summary>
    NoTorch,

    /// <summary>The player has placed much for others in a short time.</summary>
    TooHeavy,

    /// <summary>Too many play here for more water.</summary>
    NoWater,
}
