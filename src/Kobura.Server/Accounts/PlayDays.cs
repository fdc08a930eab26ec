using Kobura.Server.Data;
using Kobura.Server.Economy;

namespace Kobura.Server.Accounts;

/// <summary>Counts the days on which a player plays, and gives spins of the wheel for them.</summary>
public static class PlayDays
{
    private const int SpinsForWeek = 3;

    /// <summary>Notes that the player plays now. Returns how many days ago the last time was.</summary>
    public static int Note(Player player, DateTime now)
    {
        int today = Day(now);
        int ago = player.LastDay == 0 ? 0 : Math.Max(0, today - player.LastDay);
        if (player.LastDay >= today)
        {
            return ago;
        }

        player.PlayStreak = ago == 1 ? player.PlayStreak + 1 : 1;
        player.PlayStreakRecord = Math.Max(player.PlayStreakRecord, player.PlayStreak);
        player.DaysPlayed++;
        Purse.Earn(player, Currency.Spins, player.PlayStreak % 7 == 0 ? SpinsForWeek : 1);
        player.LastDay = today;
        return ago;
    }

    /// <summary>The day as a number.</summary>
    public static int Day(DateTime time) => (int)(time - DateTime.UnixEpoch).TotalDays;
}
