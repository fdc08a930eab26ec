namespace Kobura.Protocol.Rooms;

/// <summary>What a room holds at most. The client keeps to it and the server insists.</summary>
public static class RoomLimits
{
    public const int Players = 64;

    /// <summary>Accounts that a player can hide at once.</summary>
    public const int HiddenPlayers = 500;

    /// <summary>Letters in the name of a room, a template, a call or a property, and in a version or a password.</summary>
    public const int Name = 128;

    /// <summary>Properties of a room, and of each player.</summary>
    public const int Properties = 64;

    /// <summary>Bytes of all properties of a room or of a player together.</summary>
    public const int PropertyBytes = 16 * 1024;

    /// <summary>Bytes of those of a room that its lobby sees.</summary>
    public const int ListedBytes = 1024;

    /// <summary>Bytes of the arguments of a call, and of what an object is made with.</summary>
    public const int CallBytes = 48 * 1024;

    /// <summary>Bytes of an object's state, its place included.</summary>
    public const int StateBytes = 220;

    /// <summary>Networked objects that one player can own.</summary>
    public const int ObjectsOfPlayer = 300;

    /// <summary>Of those, what is neither an avatar nor one of the map's own: a ride and a cart, and some for quick changes.</summary>
    public const int CalledOfPlayer = 6;

    /// <summary>The same of the room itself, which the master makes: a whole wave of monsters, and the animals of a map.</summary>
    public const int CalledOfRoom = 64;

    /// <summary>Bytes a room keeps for latecomers: buffered calls and what objects are made with.</summary>
    public const int KeptBytes = 4 * 1024 * 1024;

    /// <summary>Buffered calls that a room keeps for latecomers.</summary>
    public const int KeptCalls = 2000;

    /// <summary>The share of each player in <see cref="KeptCalls"/>.</summary>
    public const int KeptCallsOfPlayer = 500;

    /// <summary>The share of each player in <see cref="KeptBytes"/>.</summary>
    public const int KeptBytesOfPlayer = KeptBytes / 4;

    /// <summary>Bytes of one message to the server.</summary>
    public const int MessageBytes = 64 * 1024;
}
