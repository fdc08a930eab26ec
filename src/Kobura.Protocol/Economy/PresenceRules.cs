namespace Kobura.Protocol.Economy;

/// <summary>Rules that game and server share for what stands over players' heads.</summary>
public static class PresenceRules
{
    /// <summary>Name of the call after which all games in the room ask the server again what a player shows.</summary>
    public const string Deed = "show presence";
}
