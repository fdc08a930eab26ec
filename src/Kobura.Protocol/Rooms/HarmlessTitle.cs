using System.Text.RegularExpressions;

namespace Kobura.Protocol.Rooms;

/// <summary>
/// Replaces the bad name of a room. Moderators can choose only these titles: a free text would be shown to all players, and in complaints,
/// as if the host had written it.
/// </summary>
public static partial class HarmlessTitle
{
    public static string Make(Random random) => $"Server ♥ {random.Next(1000, 100_000)}";

    /// <summary>The same for all rooms of one bad name.</summary>
    public static string InPlaceOf(string name) => Make(new Random(name.Aggregate(0, static (sum, letter) => unchecked((sum * 31) + letter))));

    /// <summary>A new player's title without the signs x and 6, with which bad words could get past the filter.</summary>
    public static string OfNewcomer(string typed) => Alike().Replace(typed, static sign => sign.Value == "6" ? "4" : "♥");

    public static bool Is(string? title) => title is not null && Form().IsMatch(title);

    [GeneratedRegex(@"^Server ♥ [0-9]{4,5}\z")]
    private static partial Regex Form();

    [GeneratedRegex("[xX6]")]
    private static partial Regex Alike();
}
