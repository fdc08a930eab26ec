namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>State of the connection to the rooms service.</summary>
public enum ConnectionState
{
    Offline,
    Connecting,
    Connected,

    /// <summary>The connection broke, and the client tries to restore it.</summary>
    Reconnecting,
}
