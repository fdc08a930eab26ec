namespace Kobura.Server.Data;

/// <summary>Earning and paying with loyalty points.</summary>
internal static class Purse
{
    public static void Earn(this Player player, int loyalty)
    {
        player.Loyalty += loyalty;
        player.LoyaltyTotal += loyalty;
    }

    /// <summary>Takes the price; false, with nothing taken, if the player has less.</summary>
    public static bool Pay(this Player player, int loyalty)
    {
        if (player.Loyalty < loyalty)
        {
            return false;
        }

        player.Loyalty -= loyalty;
        return true;
    }
}
