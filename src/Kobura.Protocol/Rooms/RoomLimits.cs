namespace Kobura.Protocol.Rooms;

public static class RoomLimits
{
    public const int Players = 64;

    public const int HiddenPlayers = 500;

    /// <summary>Most characters in a name, a version or a password.</summary>
    public const int Name = 128;

    public const int Properties = 64;

    /// <summary>For all properties of a room together.</summary>
    public const int PropertyBytes = 16 * 1024;

    public const int ListedBytes = 1024;

    /// <summary>For a call's arguments, and for an object's data.</summary>
    public const int CallBytes = 48 * 1024;

    public const int StateBytes = 220;

    public const int ObjectsOfPlayer = 300;

    /// <summary>Enough for a ride and a cart, with spare ones for quick changes. Avatars and things of the map don't count.</summary>
    public const int CalledOfPlayer = 6;

    /// <summary>Enough for a whole wave of monsters. Things of the map don't count.</summary>
    public const int CalledOfRoom = 64;

    /// <summary>For the buffered calls and object data that a room keeps for latecomers.</summary>
    public const int KeptBytes = 4 * 1024 * 1024;

    public const int KeptCalls = 2000;

    public const int KeptCallsOfPlayer = 500;

    public const int KeptBytesOfPlayer = KeptBytes / 4;

    public const int MessageBytes = 64 * 1024;
}
