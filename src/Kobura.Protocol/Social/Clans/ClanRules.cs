namespace Kobura.Protocol.Social;

public static class ClanRules
{
    /// <summary>Prices in loyalty points.</summary>
    public const int FoundingPrice = 12, JoiningPrice = 2;

    public const int MostMembers = 50;

    public const int LongestName = 30, LongestShortName = 4;

    public const string Request = "clan";
}
