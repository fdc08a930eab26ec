using System.Text.RegularExpressions;

namespace Kobura.Protocol.Rooms;

/// <summary>
/// What a room is called in place of a bad name, or of what somebody else had called it. Moderators choose nothing else: all would read it, also in
/// complaints, as what the room's host has called it.
/// </summary>
public static partial class HarmlessTitle
{
    public static string Make(Random random) => $"Server ♥ {random.Next(1000, 100_000)}";

    /// <summary>The same for all rooms of one bad name.</summary>
    public static string InPlaceOf(string name) => Make(new Random(name.Aggregate(0, static (sum, letter) => unchecked((sum * 31) + letter))));

    /// <summary>What newcomers get of a title that they type: nothing past the list of bad words with signs that look alike.</summary>
    public static string OfNewcomer(string typed) => Alike().Replace(typed, static sign => sign.Value == "6" ? "4" : "♥");

    public static bool Is(string? title) => title is not null && Form().IsMatch(title);

    [GeneratedRegex(@"^Server ♥ [0-9]{4,5}\z")]
    private static partial Regex Form();

    [GeneratedRegex("[xX6]")]
    private static partial Regex Alike();
}
