using System.Security.Cryptography;
using Kobura.Protocol;
using Kobura.Protocol.Bag;
using Kobura.Server.Bag;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.SmallAvatars;
using Kobura.Server.Web;

namespace Kobura.Server.Monsters;

/// <summary>
/// Gives players what beaten monsters leave behind. The game says how strong a monster was; nobody gets more than they could have beaten in
/// the time. Call it inside a transaction.
/// </summary>
public sealed class Loot(KoburaDb db, Bags bags, Waves waves)
{
    private const string Clock = "loot";

    /// <summary>Rate limit for gold: one monster in the first time, and at once as many as fit into the second. A monster comes every seven seconds.</summary>
    private static readonly TimeSpan Each = TimeSpan.FromSeconds(5), Gathered = TimeSpan.FromMinutes(3);

    /// <summary>The same for chests. One monster in ten leaves one; with a potion each does for a minute.</summary>
    private static readonly TimeSpan Chest = TimeSpan.FromSeconds(15);

    /// <summary>Tells how much gold it was.</summary>
    public async Task<int> GiveGold(Player player, int level)
    {
        level = await Check(player, level, Each);
        int gold = RandomNumberGenerator.GetInt32(2 * (level + 1), 6 * (level + 1));
        Purse.Earn(player, Currency.Gold, gold);
        return gold;
    }

    /// <summary>Tells what was in the chest; it waits in the player's bag.</summary>
    public async Task<GearKind> GiveChest(Player player, int level)
    {
        await bags.MakeRoom(player);
        return await bags.Find(player, Math.Max(1, await Check(player, level, Chest)));
    }

    private async Task<int> Check(Player player, int level, TimeSpan takes)
    {
        var now = DateTime.UtcNow;
        if (await db.Set<Clock>().FindAsync(player.Id, Clock) is not { } clock)
        {
            db.Add(clock = new Clock { PlayerId = player.Id, Name = Clock, Ends = now });
        }

        clock.Ends = (clock.Ends > now ? clock.Ends : now) + takes;
        return clock.Ends - now > Gathered
            ? throw new Refusal(TryAgain.Soon)
            : Math.Min(level, await waves.Hardest(player));
    }
}
