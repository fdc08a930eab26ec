/*
 * Works out how far a player is on the way to verification. Check compares the account's age, the
 * longest streak and the number of runes with their least values, and IsDone holds once all three
 * are reached. It changes nothing and passes the stored Verified flag along as it is.
 */
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Accounts;

public sealed class Verification(KoburaDb db, ServerOptions options)
{
    private const int LeastRunes = 1;

    public async Task<Progress> Check(Player player)
    {
        int runes = await db.Possessions.CountAsync(p => p.PlayerId == player.Id && (p.Kind == Possession.Rune || p.Kind == Possession.KxRune));
        // The streak's record counts, not the current streak, so a later break takes nothing away.
        // With DaysToVerify at 0 only the rune remains to be earned.
        return new Progress(
            player.Verified,
            xDaysOld: (DateTime.UtcNow - player.Created).TotalDays >= options.DaysToVerify,
            xPlayStreak: player.PlayStreakRecord >= options.DaysToVerify,
            xRunes: runes >= LeastRunes,
            verifyEmail: options.Mail is not null)
        {
            textVerifyPlaytime = options.DaysToVerify == 0 ? "Earn a rune" : $"Play for {options.DaysToVerify} days, {options.DaysToVerify} of them in a row, and earn a rune",
        };
    }

    public sealed record Progress(bool amIVerified, bool xDaysOld, bool xPlayStreak, bool xRunes, bool verifyEmail)
    {
        public string textVerifyEmail => "Or confirm your e-mail address";

        public bool verifyPlaytime => true;

        public string textVerifyPlaytime { get; init; } = "";

        /// <summary>
        /// Doesn't look at amIVerified, so it can hold before the flag is set.
        /// </summary>
        internal bool IsDone => xDaysOld && xPlayStreak && xRunes;
    }
}
