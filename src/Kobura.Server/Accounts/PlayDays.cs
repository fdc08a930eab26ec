using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Accounts;

public static class PlayDays
{
    public const string StreakClock = "in row";

    private const int SpinsForSeventhDay = 3;

    /// <summary>
    /// A visit within this time after the last one continues the streak. The dates alone can't decide that: they are in universal time, so a player
    /// in Los Angeles who plays every afternoon can seem to skip a day.
    /// </summary>
    private static readonly TimeSpan LongestBreak = TimeSpan.FromDays(2);

    /// <summary>Returns the number of days since the player's last visit.</summary>
    public static async Task<int> RecordPlay(KoburaDb db, Player player, DateTime now)
    {
        var clock = await db.Set<Clock>().FindAsync(player.Id, StreakClock);
        bool isInRow = clock?.Ends > now;
        clock ??= db.Add(new Clock { PlayerId = player.Id, Name = StreakClock }).Entity;
        clock.Ends = now + LongestBreak;
        int today = DaysSince1970(now);
        int ago = player.LastDay == 0 ? 0 : Math.Max(0, today - player.LastDay);
        if (player.LastDay >= today)
        {
            return ago;
        }

        player.PlayStreak = ago == 1 || isInRow ? player.PlayStreak + 1 : 1;
        player.PlayStreakRecord = Math.Max(player.PlayStreakRecord, player.PlayStreak);
        player.DaysPlayed++;
        Purse.Earn(player, Currency.Spins, player.PlayStreak % 7 == 0 ? SpinsForSeventhDay : 1);
        player.LastDay = today;
        return ago;
    }

    public static int DaysSince1970(DateTime time) => (int)(time - DateTime.UnixEpoch).TotalDays;
}
