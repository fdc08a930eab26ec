using System.Text.RegularExpressions;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Multiplayer.Lobby;

/// <summary>
/// What rooms in the list are called: a word that says what they are for, and a number. Nobody types these names, so they are fit
/// for all and in everybody's own language.
/// </summary>
internal static partial class RoomNames
{
    public static IReadOnlyList<string> Words { get; } = [.. TextTable.Read("room-names").Rows.Select(static r => r.Text)];

    public static string Make(string word, Random random) => $"{word} #{random.Next(10_000, 100_000)}";

    /// <summary>The name as players read it; a plain one in place of whatever somebody made up.</summary>
    public static string Shown(string name) =>
        Form().Match(name) is { Success: true } it && Words.Contains(it.Groups[1].Value) ? name : "Room";

    [GeneratedRegex(@"^(.+) #\d{1,6}$")]
    private static partial Regex Form();
}
