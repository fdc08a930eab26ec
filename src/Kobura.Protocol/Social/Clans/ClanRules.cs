namespace Kobura.Protocol.Social;

public static class ClanRules
{
    /// <summary>Prices in loyalty points.</summary>
    public const int FoundingPrice = 12, JoiningPrice = 2;

    public const int MostMembers = 50;

    /// <summary>Most letters of a clan's names.</summary>
    public const int LongestName = 30, LongestShortName = 4;

    /// <summary>Kind of the letter that tells a president about a request to join.</summary>
    public const string Request = "clan";
}
