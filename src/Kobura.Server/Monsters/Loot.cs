/*
 * Pays out gold and chests for reported monsters while limiting how fast and how high a player can
 * report. Both public methods go through CheckReport, which charges time to one clock per player
 * and caps the level; neither calls SaveChanges itself.
 */
using System.Security.Cryptography;
using Kobura.Protocol;
using Kobura.Protocol.Bag;
using Kobura.Server.Bag;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.SmallAvatars;
using Kobura.Server.Web;

namespace Kobura.Server.Monsters;

/// <summary>Call it inside a transaction.</summary>
public sealed class Loot(KoburaDb db, Bags bags, Waves waves)
{
    private const string ClockName = "loot";

    private static readonly TimeSpan LeastTimePerMonster = TimeSpan.FromSeconds(5), MostTimeAhead = TimeSpan.FromMinutes(3);

    private static readonly TimeSpan LeastTimePerChest = TimeSpan.FromSeconds(15);

    public async Task<int> GiveGold(Player player, int level)
    {
        level = await CheckReport(player, level, LeastTimePerMonster);
        // The upper bound is exclusive: level 0 gives 2 to 5 gold, level 1 gives 4 to 11.
        int gold = RandomNumberGenerator.GetInt32(2 * (level + 1), 6 * (level + 1));
        Purse.Earn(player, Currency.Gold, gold);
        return gold;
    }

    public async Task<GearKind> GiveChest(Player player, int level)
    {
        await bags.MakeRoom(player);
        return await bags.GiveRandom(player, Math.Max(1, await CheckReport(player, level, LeastTimePerChest)));
    }

    private async Task<int> CheckReport(Player player, int level, TimeSpan takes)
    {
        var now = DateTime.UtcNow;
        if (await db.Set<Clock>().FindAsync(player.Id, ClockName) is not { } clock)
        {
            db.Add(clock = new Clock { PlayerId = player.Id, Name = ClockName, Ends = now });
        }

        // Time adds up from the later of now and the old end, so idle time earns no credit. From
        // idle, 36 monsters at one instant reach exactly three minutes and pass; the 37th is
        // refused.
        clock.Ends = (clock.Ends > now ? clock.Ends : now) + takes;
        return clock.Ends - now > MostTimeAhead
            ? throw new Refusal(TryAgain.TooMuchLoot)
            : Math.Min(level, await waves.HardestBeatableWave(player));
    }
}
