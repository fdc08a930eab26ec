using System.Text.RegularExpressions;

namespace Kobura.Protocol.Rooms;

/// <summary>
/// What moderators call a room in place of a bad name. They choose nothing else: all would read it, also in complaints, as what the room's host has called it.
/// </summary>
public static partial class HarmlessTitle
{
    public static string Make(Random random) => $"Server ♥ {random.Next(1000, 100_000)}";

    public static bool Is(string? title) => title is not null && Form().IsMatch(title);

    [GeneratedRegex(@"^Server ♥ [0-9]{4,5}\z")]
    private static partial Regex Form();
}
