namespace Kobura.Protocol.Social;

/// <summary>Titles for members of a clan, the highest first. Only the first one gives any rights.</summary>
public static class ClanRanks
{
    public const int President = 0;

    public static IReadOnlyList<string> Names { get; } = ["President", "Vice president", "Captain", "Pathfinder", "Herald", "Member"];

    public static int Lowest => Names.Count - 1;
}
