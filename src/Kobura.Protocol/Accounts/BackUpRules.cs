namespace Kobura.Protocol.Accounts;

public static class BackUpRules
{
    public const int Shortest = 2000, Largest = 8 * 1024 * 1024;
}
