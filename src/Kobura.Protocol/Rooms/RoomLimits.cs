namespace Kobura.Protocol.Rooms;

public static class RoomLimits
{
    public const int Players = 64;

    /// <summary>Most accounts that a player can hide at once.</summary>
    public const int HiddenPlayers = 500;

    /// <summary>Most characters in the name of a room, template, call or property, and in a version or password.</summary>
    public const int Name = 128;

    public const int Properties = 64;

    /// <summary>Most bytes of all properties of a room together.</summary>
    public const int PropertyBytes = 16 * 1024;

    /// <summary>Most bytes of a room's properties that the lobby shows.</summary>
    public const int ListedBytes = 1024;

    /// <summary>Most bytes of a call's arguments, and of an object's data.</summary>
    public const int CallBytes = 48 * 1024;

    /// <summary>Most bytes of an object's state, including its position.</summary>
    public const int StateBytes = 220;

    public const int ObjectsOfPlayer = 300;

    /// <summary>Most objects of one player that are neither an avatar nor from the map: a ride and a cart, with spare ones for quick changes.</summary>
    public const int CalledOfPlayer = 6;

    /// <summary>Most objects of the room itself that aren't from the map, such as a whole wave of monsters.</summary>
    public const int CalledOfRoom = 64;

    /// <summary>Most bytes of buffered calls and object data that a room keeps for latecomers.</summary>
    public const int KeptBytes = 4 * 1024 * 1024;

    /// <summary>Most buffered calls that a room keeps for latecomers.</summary>
    public const int KeptCalls = 2000;

    /// <summary>Most calls of one player among <see cref="KeptCalls"/>.</summary>
    public const int KeptCallsOfPlayer = 500;

    /// <summary>Most bytes of one player among <see cref="KeptBytes"/>.</summary>
    public const int KeptBytesOfPlayer = KeptBytes / 4;

    /// <summary>Most bytes of one message to the server.</summary>
    public const int MessageBytes = 64 * 1024;
}
