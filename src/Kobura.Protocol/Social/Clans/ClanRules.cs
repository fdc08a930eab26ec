namespace Kobura.Protocol.Social;

/// <summary>Prices and limits of clans.</summary>
public static class ClanRules
{
    /// <summary>Prices in loyalty points, most members of a clan, and lengths of names in letters.</summary>
    public const int FoundingPrice = 12, JoiningPrice = 2, MostMembers = 50, LongestName = 30, LongestShortName = 4;

    /// <summary>Kind of the letter that tells a president about a request to join.</summary>
    public const string Request = "clan";
}
