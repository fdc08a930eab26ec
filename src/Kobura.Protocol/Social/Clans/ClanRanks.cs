namespace Kobura.Protocol.Social;

/// <summary>Titles for members of a clan, the highest first. Only the first one gives any rights.</summary>
public static class ClanRanks
{
    /// <summary>Index of the president's title.</summary>
    public const int President = 0;

    public static IReadOnlyList<string> Names { get; } = ["President", "Vice president", "Captain", "Pathfinder", "Herald", "Member"];

    /// <summary>The rank of a newcomer.</summary>
    public static int Lowest => Names.Count - 1;
}
