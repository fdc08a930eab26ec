/*
 * Tells the stages of a room connection apart; Offline is the default.
 */
namespace Kobura.Game.Multiplayer.Rooms;

public enum ConnectionState
{
    Offline,
    Connecting,
    Connected,

    Reconnecting,
}
