using System.Text.RegularExpressions;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Texts;
using Kobura.Stage.Saves;

namespace Kobura.Game.Multiplayer.Lobby;

/// <summary>
/// What rooms in the list are called: a word that says what they are for, and a number, which everybody reads in their own
/// language; or what their creator typed.
/// </summary>
internal static partial class RoomNames
{
    /// <summary>Runes from which a player counts as known.</summary>
    private const int Known = 6;

    public static IReadOnlyList<string> Words { get; } = [.. TextTable.Read("room-names").Rows.Select(static r => r.Text)];

    public static string Make(string word, Random random) => $"{word} #{random.Next(10_000, 99_999)}";

    /// <summary>What a player typed.</summary>
    public static string Typed(string name)
    {
        string typed = WithoutBlanks(name);
        return Runes.Total >= Known ? typed : HarmlessTitle.OfNewcomer(typed);
    }

    /// <summary>Without those at its ends, and with one between two words.</summary>
    public static string WithoutBlanks(string name) => string.Join(' ', name.Split(' ', StringSplitOptions.RemoveEmptyEntries));

    /// <summary>Whether it was made from one of the words, so that it can be translated.</summary>
    public static bool IsMade(string name) => Form().Match(name) is { Success: true } it && Words.Contains(it.Groups[1].Value);

    [GeneratedRegex(@"^(.+) #\d{1,6}$")]
    private static partial Regex Form();
}
