namespace Kobura.Protocol.Accounts;

/// <summary>What the server takes as a back-up.</summary>
public static class BackUpRules
{
    /// <summary>Length of a save game in characters. The game refuses shorter ones too.</summary>
    public const int Shortest = 2000, Largest = 8 * 1024 * 1024;
}
