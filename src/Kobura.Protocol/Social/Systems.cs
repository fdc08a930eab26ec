namespace Kobura.Protocol.Social;

/// <summary>Operating systems of players' computers, by their names on the leaderboard.</summary>
public static class Systems
{
    public static IReadOnlyList<string> All { get; } = ["Windows", "Linux", "macOS"];

    public static string Own => OperatingSystem.IsWindows() ? All[0] : OperatingSystem.IsMacOS() ? All[2] : All[1];
}
