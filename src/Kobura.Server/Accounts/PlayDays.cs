using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Accounts;

/// <summary>Counts the days on which a player plays, and gives spins of the wheel for them.</summary>
public static class PlayDays
{
    /// <summary>Name of the clock that runs until the streak of days is broken.</summary>
    public const string InRow = "in row";

    /// <summary>Spins of the wheel for each seventh day in a row.</summary>
    private const int SpinsForWeek = 3;

    /// <summary>
    /// The longest time between play on two days in a row, in any time zone. The server's own days don't fit: for players in Los Angeles a whole
    /// one can lie between two afternoons.
    /// </summary>
    private static readonly TimeSpan TwoDays = TimeSpan.FromDays(2);

    /// <summary>Notes that the player plays now. Returns how many days ago the last time was.</summary>
    public static async Task<int> Note(KoburaDb db, Player player, DateTime now)
    {
        var clock = await db.Set<Clock>().FindAsync(player.Id, InRow);
        bool isInRow = clock?.Ends > now;
        clock ??= db.Add(new Clock { PlayerId = player.Id, Name = InRow }).Entity;
        clock.Ends = now + TwoDays;
        int today = Day(now);
        int ago = player.LastDay == 0 ? 0 : Math.Max(0, today - player.LastDay);
        if (player.LastDay >= today)
        {
            return ago;
        }

        player.PlayStreak = ago == 1 || isInRow ? player.PlayStreak + 1 : 1;
        player.PlayStreakRecord = Math.Max(player.PlayStreakRecord, player.PlayStreak);
        player.DaysPlayed++;
        Purse.Earn(player, Currency.Spins, player.PlayStreak % 7 == 0 ? SpinsForWeek : 1);
        player.LastDay = today;
        return ago;
    }

    /// <summary>The day as a number.</summary>
    public static int Day(DateTime time) => (int)(time - DateTime.UnixEpoch).TotalDays;
}
