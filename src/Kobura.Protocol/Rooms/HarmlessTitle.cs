using System.Text.RegularExpressions;

namespace Kobura.Protocol.Rooms;

/// <summary>
/// Replaces the forbidden name of a room. Moderators can only choose these titles. A free text would appear to all players, and in complaints,
/// as the host's own words.
/// </summary>
public static partial class HarmlessTitle
{
    public static string Make(Random random) => $"Server ♥ {random.Next(1000, 100_000)}";

    public static string InPlaceOf(string name) => Make(new Random(name.Aggregate(0, static (sum, letter) => unchecked((sum * 31) + letter))));

    /// <summary>The name of a new player's room, without the signs x and 6. These signs could hide forbidden words from the filter.</summary>
    public static string OfNewcomer(string typed) => Alike().Replace(typed, static sign => sign.Value == "6" ? "4" : "♥");

    public static bool Is(string? title) => title is not null && Form().IsMatch(title);

    [GeneratedRegex(@"^Server ♥ [0-9]{4,5}\z")]
    private static partial Regex Form();

    [GeneratedRegex("[xX6]")]
    private static partial Regex Alike();
}
