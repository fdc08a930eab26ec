namespace Kobura.Protocol.Rooms;

public static class RoomLimits
{
    public const int MostPlayers = 64;

    public const int MostAccountsHiddenByPlayer = 500;

    /// <summary>Also for versions and passwords.</summary>
    public const int MostNameCharacters = 128;

    public const int MostProperties = 64;

    /// <summary>For all properties of a room together.</summary>
    public const int MostPropertyBytes = 16 * 1024;

    /// <summary>For those properties of a room that the lobby shows, together.</summary>
    public const int MostListedPropertyBytes = 1024;

    /// <summary>For a call's arguments, and for an object's data.</summary>
    public const int MostPayloadBytes = 48 * 1024;

    public const int MostStateBytes = 220;

    public const int MostObjectsOfPlayer = 300;

    /// <summary>Avatars and things of the map don't count.</summary>
    public const int MostSummonedObjectsOfPlayer = 6;

    /// <summary>Things of the map don't count.</summary>
    public const int MostSummonedObjectsOfRoom = 64;

    /// <summary>For the buffered calls and object data that a room keeps for latecomers.</summary>
    public const int MostKeptBytes = 4 * 1024 * 1024;

    public const int MostKeptCalls = 2000;

    public const int MostKeptCallsOfPlayer = 500;

    public const int MostKeptBytesOfPlayer = MostKeptBytes / 4;

    public const int MostMessageBytes = 64 * 1024;
}
