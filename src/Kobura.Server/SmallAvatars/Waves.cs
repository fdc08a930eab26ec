/*
 * Records beaten waves, ranks players by week and pays gems for weeks that are over. RecordWave
 * checks a report against a clock and the player's strength, then updates the week's result and
 * the best wave of the island. Board reads the current week's results, while PayForPastWeeks
 * settles the older ones, so a result isn't paid while its week still runs.
 */
using Kobura.Protocol.Bag;
using Kobura.Protocol.SmallAvatars;
using Kobura.Protocol.Social;
using Kobura.Server.Bag;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.SmallAvatars;

/// <summary>Counts the waves of monsters that players beat. Each wave brings gems at the end of the week.</summary>
public sealed class Waves(KoburaDb db, Stocks stocks, Bags bags, ListedPlayers players, Letters letters)
{
    public const string HighestWaveStockPrefix = "highest_difficulty_map_";

    private const int FirstSwordStrength = 6, FirstSwordHardestWave = 20;

    private const int StrengthPerBoughtLevel = 100;

    private const int GemsForWave = 1;

    private const string ClockName = "waves";

    /// <summary>A wave's 31 monsters come seven seconds apart. Ten seconds less allow for differences between clocks.</summary>
    private static readonly TimeSpan LeastWaveTime = TimeSpan.FromSeconds((30 * 7) - 10);

    /// <summary>After a lost connection a game reports several waves at once.</summary>
    private static readonly TimeSpan MostUnreportedTime = LeastWaveTime * 10;

    private static int ThisWeek => WeekOf(DateTime.UtcNow);

    /// <summary>
    /// Returns false and records nothing if the report comes too early or the wave is too hard for
    /// the player.
    /// </summary>
    public async Task<bool> RecordWave(Player player, int island, int difficulty)
    {
        var (now, clock) = (DateTime.UtcNow, await db.Set<Clock>().FindAsync(player.Id, ClockName));
        if (clock?.Ends > now || difficulty > await HardestBeatableWave(player))
        {
            return false;
        }

        if (clock is null)
        {
            db.Add(clock = new Clock { PlayerId = player.Id, Name = ClockName, Ends = now });
        }

        // Each wave moves the clock on by 200 seconds, but from no earlier than 2000 seconds ago.
        // After a long pause it lands 1800 seconds in the past, so several more waves can follow
        // at once until it passes the present. A player's first wave puts it 200 seconds ahead.
        clock.Ends = (clock.Ends > now - MostUnreportedTime ? clock.Ends : now - MostUnreportedTime) + LeastWaveTime;
        if (await db.Set<WeekResult>().FindAsync(player.Id, ThisWeek) is not { } result)
        {
            db.Add(result = new WeekResult { PlayerId = player.Id, Week = ThisWeek });
        }

        result.Waves++;
        (result.Hardest, result.Last) = (Math.Max(result.Hardest, difficulty), now);
        string best = HighestWaveStockPrefix + island;
        // Stocks can only add, so the best wave is raised by the difference: from 12, a wave of 15
        // adds 3 and a wave of 9 adds 0.
        await stocks.Add(player, best, Math.Max(0, difficulty - await stocks.Count(player, best)));
        return true;
    }

    /// <summary>
    /// Pages count from 0: with ten rows per page, page 2 starts at rank 21. The viewer's own rank
    /// is found separately, so it is there even if their row is on another page; it is 0 without a
    /// result this week.
    /// </summary>
    public async Task<WeekBoard> Board(Player viewer, int page, int pageSize)
    {
        var all = ResultsOf(ThisWeek);
        var results = await Ranked(all).Skip(page * pageSize).Take(pageSize).AsNoTracking().ToListAsync();
        var listed = await players.Of(viewer.Id, [.. results.Select(static r => r.PlayerId)]);
        var own = await all.AsNoTracking().SingleOrDefaultAsync(r => r.PlayerId == viewer.Id);
        return new WeekBoard
        {
            Rows =
            [
                .. results.Select((r, i) => new WeekBoard.WeekRow
                {
                    Rank = (page * pageSize) + i + 1,
                    Player = listed[r.PlayerId],
                    Waves = r.Waves,
                    Hardest = r.Hardest,
                    Gems = r.Waves * GemsForWave,
                }),
            ],
            Total = await all.CountAsync(),
            OwnRank = own is null ? 0 : await Rank(own),
            OwnWaves = own?.Waves ?? 0,
            Ends = DateTime.SpecifyKind(DateTime.MinValue.AddDays((ThisWeek + 1) * 7), DateTimeKind.Utc),
        };
    }

    public async Task PayForPastWeeks(Player player)
    {
        foreach (var result in await db.Set<WeekResult>().Where(r => r.PlayerId == player.Id && r.Week < ThisWeek && !r.IsSettled).ToListAsync())
        {
            // Marks the result in the same unit of work as the gems. If only the gems were stored,
            // the next call would pay them again.
            result.IsSettled = true;
            int gems = result.Waves * GemsForWave;
            Purse.Earn(player, Currency.Gems, gems);
            await letters.Send(player.Id, null, Letter.Notice, $"Gems for your waves of the week on the mushroom island: {gems}");
        }
    }

    public async Task<int> HardestBeatableWave(Player player)
    {
        var worn = await bags.Worn(player);
        int strength = GearTotals.Of(worn.Select(static g => (GearKind.Find(g.Kind)!, g.Roll))).Most;
        long bought = await stocks.Count(player, "base_damage") * StrengthPerBoughtLevel;
        // Strength scales in proportion, with 6 as the least: 6 allows wave 20, and 15 allows 15 *
        // 20 / 6 = 50. The sum is a long, so it is capped before the cast to int.
        return (int)Math.Min(int.MaxValue, Math.Max(FirstSwordStrength, strength + bought) * FirstSwordHardestWave / FirstSwordStrength);
    }

    private IQueryable<WeekResult> ResultsOf(int week) => db.Set<WeekResult>().Where(r => r.Week == week);

    /// <summary>
    /// The player's number comes last to leave no ties; otherwise rows could repeat or go missing
    /// between pages.
    /// </summary>
    private IOrderedQueryable<WeekResult> Ranked(IQueryable<WeekResult> all) => all
        .OrderByDescending(static r => r.Waves).ThenByDescending(static r => r.Hardest).ThenBy(static r => r.Last).ThenBy(static r => r.PlayerId);

    /// <summary>
    /// Counts the results ahead of this one. The comparison must match the order in Ranked, or a
    /// player's own rank would differ from the one in the list.
    /// </summary>
    private async Task<int> Rank(WeekResult own) => 1 + await ResultsOf(own.Week).CountAsync(r => r.Waves > own.Waves
        || (r.Waves == own.Waves && (r.Hardest > own.Hardest || (r.Hardest == own.Hardest && (r.Last < own.Last || (r.Last == own.Last && r.PlayerId < own.PlayerId))))));

    /// <summary>
    /// The cast drops the part of the day before the division, so days 7 to 13 all give week 1.
    /// Board turns the number back into a date the same way.
    /// </summary>
    private static int WeekOf(DateTime time) => (int)(time - DateTime.MinValue).TotalDays / 7;
}
