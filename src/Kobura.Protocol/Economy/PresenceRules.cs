namespace Kobura.Protocol.Economy;

public static class PresenceRules
{
    /// <summary>Name of the call after which all games in the room ask the server again for a player's data, such as the clan.</summary>
    public const string Deed = "show presence";
}
