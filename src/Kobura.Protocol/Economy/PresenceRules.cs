namespace Kobura.Protocol.Economy;

public static class PresenceRules
{
    /// <summary>Name of the call after which all games in the room ask the server again for a player's sign, status and clan.</summary>
    public const string Deed = "show presence";
}
