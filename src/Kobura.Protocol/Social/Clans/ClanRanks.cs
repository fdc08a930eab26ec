namespace Kobura.Protocol.Social;

/// <summary>What members of a clan are called, the highest first. All but the first are honours, without rights.</summary>
public static class ClanRanks
{
    public const int President = 0;

    public static IReadOnlyList<string> Names { get; } = ["President", "Vice president", "Captain", "Pathfinder", "Herald", "Member"];

    /// <summary>The rank of a newcomer.</summary>
    public static int Lowest => Names.Count - 1;
}
