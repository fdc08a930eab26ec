/*
 * Works out a player's next loyalty reward: 1 for the first claim, later 5, with four hours
 * between. Take pays without looking at TimeLeft, so its caller must.
 */
using Kobura.Server.Data;

namespace Kobura.Server.Economy;

public readonly record struct LoyaltyClaim(int Amount, TimeSpan TimeLeft)
{
    private const int FirstAmount = 1, UsualAmount = 5;

    private static readonly TimeSpan ClaimInterval = TimeSpan.FromHours(4);

    public bool IsFirst => Amount == FirstAmount;

    /// <summary>
    /// A default NextClaim means that the player hasn't claimed yet.
    /// </summary>
    public static LoyaltyClaim NextOf(Player player) => new(player.NextClaim == default ? FirstAmount : UsualAmount, player.NextClaim - DateTime.UtcNow);

    public void Take(Player player)
    {
        Purse.Earn(player, Currency.Loyalty, Amount);
        player.NextClaim = DateTime.UtcNow + ClaimInterval;
    }
}
