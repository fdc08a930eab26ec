namespace Kobura.Protocol.Social;

/// <summary>The systems of players' computers, as the leaderboard names them.</summary>
public static class Systems
{
    public static IReadOnlyList<string> All { get; } = ["Windows", "Linux", "macOS"];

    /// <summary>That of this computer.</summary>
    public static string Own => OperatingSystem.IsWindows() ? All[0] : OperatingSystem.IsMacOS() ? All[2] : All[1];
}
