using Kobura.Stage;

namespace Kobura.Game.Accounts;

/// <summary>
/// Marks what a player has earned and the server has yet to hear: "host@account:what". No other account gets it, and no other server. Where the account
/// isn't known yet, it is that of whoever plays on the server next.
/// </summary>
internal static class EarnedMark
{
    private static string Account => AllStaticMemberVariable.basicUser is { accountNumber: > 0 and var number } ? $"{number}" : "";

    public static string Of(string what) => $"{GameState.ServerMark}{Account}:{what}";

    public static string WhatOf(string mark) => mark[(mark.IndexOf(':', StringComparison.Ordinal) + 1)..];

    /// <summary>Whether it is for who plays now. Older ones have no mark at all.</summary>
    public static bool IsOurs(string mark) => WhatOf(mark) is var what && (mark == what || mark == Of(what) || mark == $"{GameState.ServerMark}:{what}");
}
