namespace Kobura.Protocol.Accounts;

public static class BackUpRules
{
    /// <summary>Least and largest length of a save game in characters.</summary>
    public const int Shortest = 2000, Largest = 8 * 1024 * 1024;
}
