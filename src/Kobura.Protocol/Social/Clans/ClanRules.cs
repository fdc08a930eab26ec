/*
 * Holds the fixed numbers for clans, namely prices and upper limits, and the word for join
 * requests.
 */
namespace Kobura.Protocol.Social;

public static class ClanRules
{
    /// <summary>Prices in loyalty points.</summary>
    public const int FoundingPrice = 12, JoiningPrice = 2;

    public const int MostMembers = 50;

    public const int MostNameLetters = 30, MostShortNameLetters = 4;

    public const string JoinRequestLetter = "clan";
}
