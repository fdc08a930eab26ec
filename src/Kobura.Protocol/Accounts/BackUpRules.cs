namespace Kobura.Protocol.Accounts;

/// <summary>What the server takes as a back-up.</summary>
public static class BackUpRules
{
    /// <summary>In characters; the game takes nothing shorter for a save game.</summary>
    public const int Shortest = 2000, Largest = 8 * 1024 * 1024;
}
