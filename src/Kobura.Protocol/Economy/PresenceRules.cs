namespace Kobura.Protocol.Economy;

public static class PresenceRules
{
    /// <summary>Name of the call after which all games in the room ask the server again about a player, for example for the status and the clan.</summary>
    public const string Deed = "show presence";
}
