using System.Text.RegularExpressions;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Texts;
using Kobura.Stage.Saves;

namespace Kobura.Game.Multiplayer.Lobby;

/// <summary>Names of rooms in the list. A generated name is a word for the room's purpose and a number, translated for each player.</summary>
internal static partial class RoomNames
{
    private const int LeastRunesToName = 6;

    public static IReadOnlyList<string> Words { get; } = [.. TextTable.Read("room-names").Rows.Select(static r => r.Text)];

    public static string Make(string word, Random random) => $"{word} #{random.Next(10_000, 99_999)}";

    public static string Typed(string name)
    {
        string typed = WithSingleSpaces(name);
        return Runes.Total >= LeastRunesToName ? typed : HarmlessTitle.OfNewcomer(typed);
    }

    public static string WithSingleSpaces(string name) => string.Join(' ', name.Split(' ', StringSplitOptions.RemoveEmptyEntries));

    public static bool IsGenerated(string name) => Form().Match(name) is { Success: true } it && Words.Contains(it.Groups[1].Value);

    [GeneratedRegex(@"^(.+) #\d{1,6}$")]
    private static partial Regex Form();
}
