namespace Kobura.Protocol.Economy;

/// <summary>What game and server agree on about what stands over players' heads.</summary>
public static class PresenceRules
{
    /// <summary>The deed that has everybody in the room ask the server what a player shows now.</summary>
    public const string Deed = "show presence";
}
