namespace Kobura.Game.Multiplayer.Rooms;

public enum ConnectionState
{
    Offline,
    Connecting,
    Connected,

    /// <summary>The connection broke, and the client tries to restore it.</summary>
    Reconnecting,
}
