/*
 * Bounds a save's length in characters; the most is 8,388,608.
 */
namespace Kobura.Protocol.Accounts;

public static class BackUpRules
{
    public const int LeastSaveCharacters = 2000, MostSaveCharacters = 8 * 1024 * 1024;
}
