namespace Kobura.Protocol.Accounts;

/// <summary>Which save games the server accepts as a back-up.</summary>
public static class BackUpRules
{
    /// <summary>Least and largest length of a save game in characters. The game refuses shorter ones too.</summary>
    public const int Shortest = 2000, Largest = 8 * 1024 * 1024;
}
