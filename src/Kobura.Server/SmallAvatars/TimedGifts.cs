/*
 * Hands out gifts that become ready again after a wait. A clock per player and gift holds the time
 * of the next claim; without a clock, the first wait runs from the creation of the account. Claim
 * moves the clock, gives the gift through Give, then adds experience to a stock from which Level
 * is worked out.
 */
using Kobura.Protocol.SmallAvatars;
using Kobura.Server.Bag;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.SmallAvatars;

public sealed class TimedGifts(KoburaDb db, Stocks stocks, Needs needs, Bags bags)
{
    public const string ExperienceStock = "exp";

    /// <summary>
    /// The prefix keeps these clocks apart from others in the same table, such as the one for
    /// waves.
    /// </summary>
    private const string ClockPrefix = "gift ", SharingPhotosSkill = "share_photo";

    public static bool UnlocksByLevel(string edition) => edition is "VW" or "YH";

    public async Task<int> Level(Player player) => Levels.Of(await stocks.Count(player, ExperienceStock));

    public async Task<IReadOnlyList<(GiftKind Gift, int Left)>> SecondsUntilReady(Player player)
    {
        var clocks = await db.Set<Clock>().Where(c => c.PlayerId == player.Id && c.Name.StartsWith(ClockPrefix))
            .ToDictionaryAsync(static c => c.Name, static c => c.Ends);
        var now = DateTime.UtcNow;
        // Rounding up keeps the number above 0 until the gift is ready: 0.2 seconds left count as
        // 1.
        return [.. GiftKind.All.Select(g => (g, (int)Math.Ceiling(Math.Max(0, (clocks.GetValueOrDefault(ClockPrefix + g.Key, player.Created + g.FirstWait) - now).TotalSeconds))))];
    }

    /// <summary>Returns the experience that came with the gift; null if the gift isn't ready.</summary>
    public async Task<int?> Claim(Player player, GiftKind gift)
    {
        string name = ClockPrefix + gift.Key;
        var clock = await db.Set<Clock>().FindAsync(player.Id, name);
        if ((clock?.Ends ?? player.Created + gift.FirstWait) > DateTime.UtcNow)
        {
            return null;
        }

        if (clock is null)
        {
            db.Add(clock = new Clock { PlayerId = player.Id, Name = name });
        }

        // The next wait starts at the claim, so waits missed in the meantime don't add up.
        clock.Ends = DateTime.UtcNow + gift.Wait;
        await Give(player, gift.Gives, gift.Amount);
        // The division drops fractions: 15 experience with a bonus of 10 percent give 1650 / 100 =
        // 16.
        int gained = gift.Experience * (100 + await needs.ExperienceBonusPercent(player)) / 100;
        await stocks.Add(player, ExperienceStock, gained);
        // Comes after the experience is added, so a level reached by this very gift counts. Stocks
        // finds the changed row in the context even before it is saved.
        if (await Level(player) >= Levels.FullAccessLevel && !await db.Owns(player.Id, Possession.Skill, SharingPhotosSkill))
        {
            db.Give(player.Id, Possession.Skill, SharingPhotosSkill);
        }

        return gained;
    }

    public async Task Give(Player player, string what, int amount)
    {
        switch (what)
        {
            case "gold":
                Purse.Earn(player, Currency.Gold, amount);
                break;
            case "gems":
                Purse.Earn(player, Currency.Gems, amount);
                break;
            case StockKind.Surprise:
                for (int i = 0; i < amount; i++)
                {
                    bags.AddSurprise(player, Voucher.Surprise, level: 1);
                }

                break;
            default:
                await stocks.Add(player, what, amount);
                break;
        }
    }
}
