namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>How a client stands to the rooms service.</summary>
public enum ConnectionState
{
    Offline,
    Connecting,
    Connected,

    /// <summary>The connection broke and the client tries to get it back.</summary>
    Reconnecting,
}
