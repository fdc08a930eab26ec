using Kobura.Server.Data;

namespace Kobura.Server.Economy;

/// <summary>The loyalty points that a player can collect again after each pause.</summary>
/// <param name="Left">Zero or less if the player can claim the points now.</param>
public readonly record struct LoyaltyClaim(int Amount, TimeSpan Left)
{
    private const int First = 1, Usual = 5;

    private static readonly TimeSpan Pause = TimeSpan.FromHours(4);

    public bool IsFirst => Amount == First;

    public static LoyaltyClaim NextOf(Player player) => new(player.NextClaim == default ? First : Usual, player.NextClaim - DateTime.UtcNow);

    public void Take(Player player)
    {
        Purse.Earn(player, Currency.Loyalty, Amount);
        player.NextClaim = DateTime.UtcNow + Pause;
    }
}
