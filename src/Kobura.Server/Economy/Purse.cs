/*
 * Changes balances on the Player object and leaves saving them to the caller. Earn, Pay and Refund
 * all end in Add, and Buy joins the check for ownership, the payment and the gift.
 */
using Kobura.Server.Data;

namespace Kobura.Server.Economy;

/// <summary>Call it inside a transaction. Prices and prizes must come from the server, never from the game.</summary>
public sealed class Purse(KoburaDb db)
{
    /// <summary>
    /// LoyaltyTotal counts what was ever earned and doesn't fall when the player pays. RuneProgress
    /// measures it as "collected".
    /// </summary>
    public static void Earn(Player player, Currency currency, int amount)
    {
        if (currency == Currency.Loyalty)
        {
            player.LoyaltyTotal += amount;
        }

        Add(player, currency, amount);
    }

    /// <summary>
    /// A price equal to the balance can be paid. False leaves the balance as it was.
    /// </summary>
    public static bool Pay(Player player, Currency currency, int price)
    {
        if (Balance(player, currency) < price)
        {
            return false;
        }

        Add(player, currency, -price);
        return true;
    }

    /// <summary>
    /// Doesn't go through Earn, or paying 5 and getting them back would raise LoyaltyTotal by 5.
    /// </summary>
    public static void Refund(Player player, Currency currency, int price) => Add(player, currency, price);

    /// <summary>
    /// True means that the player has the good; one already owned costs nothing again.
    /// </summary>
    public async Task<bool> Buy(Player player, Good good)
    {
        if (await db.Owns(player.Id, good.Kind, good.Key))
        {
            return true;
        }

        if (!Pay(player, good.Currency, good.Price))
        {
            return false;
        }

        db.Give(player.Id, good.Kind, good.Key);
        return true;
    }

    /// <summary>
    /// Gems are the default here and in Add, so a new currency needs a case in both.
    /// </summary>
    private static int Balance(Player player, Currency currency) => currency switch
    {
        Currency.Loyalty => player.Loyalty,
        Currency.Points => player.Points,
        Currency.Spins => player.Spins,
        Currency.Gold => player.Gold,
        _ => player.Gems,
    };

    private static void Add(Player player, Currency currency, int amount)
    {
        switch (currency)
        {
            case Currency.Loyalty:
                player.Loyalty += amount;
                break;
            case Currency.Points:
                player.Points += amount;
                break;
            case Currency.Spins:
                player.Spins += amount;
                break;
            case Currency.Gold:
                player.Gold += amount;
                break;
            default:
                player.Gems += amount;
                break;
        }
    }
}
