namespace Kobura.Protocol.Economy;

/// <summary>Rules of game and server for the signs over players' heads.</summary>
public static class PresenceRules
{
    /// <summary>Name of the call after which all games in the room ask the server again for a player's sign.</summary>
    public const string Deed = "show presence";
}
