using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Accounts;

/// <summary>Counts the days on which a player plays, and gives spins of the wheel for them.</summary>
public static class PlayDays
{
    /// <summary>The clock that runs until the next day of play is no longer the one after the last.</summary>
    public const string InRow = "in row";

    private const int SpinsForWeek = 3;

    /// <summary>
    /// Two days in a row lie within this time, in all time zones. The server's days are others: between an afternoon in Los Angeles and the next one can
    /// lie a whole one.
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
