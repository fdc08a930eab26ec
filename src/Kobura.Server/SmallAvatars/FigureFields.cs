/*
 * Writes a player's stocks, level, money, gift waits and needs into a dictionary under the field
 * names that the game reads. AddTo does so for a profile, only in editions that unlock by level,
 * and calls Add, which can also be used alone. Stocks go in first, so a field that is set later
 * replaces a stock of the same name.
 */
using System.Globalization;
using Kobura.Protocol.SmallAvatars;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.SmallAvatars;

/// <summary>The numbers of a small avatar, by their names in the profile.</summary>
public sealed class FigureFields(KoburaDb db, Stocks stocks, TimedGifts gifts, Needs needs, Waves waves) : IProfilePart
{
    /// <summary>
    /// These names include the "vw_" prefix, so a stock's name needs it before the lookup.
    /// </summary>
    private static readonly HashSet<string> UpgradeFields = [.. Upgrade.All.Select(static u => u.LevelField)];

    public async Task AddTo(Dictionary<string, object> profile, Player player, string edition)
    {
        if (TimedGifts.UnlocksByLevel(edition))
        {
            // Comes before Add reads the stocks and the money, so that the fields show the player
            // after this payment.
            await waves.PayForPastWeeks(player);
            await Add(profile, player);
        }
    }

    public async Task Add(Dictionary<string, object> fields, Player player)
    {
        var all = await stocks.All(player);
        // Experience is left out because it goes out below as vw_exp, with the level that follows
        // from it.
        foreach (var (name, amount) in all.Where(static a => a.Key != TimedGifts.ExperienceStock))
        {
            // The game reads upgrades and the hardest beaten waves as numbers, and all other fields as texts.
            fields["vw_" + name] = UpgradeFields.Contains("vw_" + name) || name.StartsWith(Waves.HighestWaveStockPrefix, StringComparison.Ordinal) ? amount : Text(amount);
        }

        // A player without this stock counts as having 0 experience.
        long experience = all.GetValueOrDefault(TimedGifts.ExperienceStock);
        int level = Levels.Of(experience);
        fields["vw_surprise"] = Text(await db.Set<Voucher>().CountAsync(v => v.PlayerId == player.Id));
        (fields["vw_exp"], fields["vw_level"]) = (Text(experience), Text(level));
        (fields["vw_expBefore"], fields["vw_expNext"]) = (Text(Levels.Start(level)), Text(Levels.Start(level + 1)));
        (fields["vw_gold"], fields["vw_gem"]) = (Text(player.Gold), Text(player.Gems));
        foreach (var (gift, left) in await gifts.SecondsUntilReady(player))
        {
            fields[gift.Field] = Text(left);
        }

        foreach (string need in (string[])[Needs.Friendship, Needs.Fun])
        {
            // The second field is what is missing until full: a value of 250 gives "250" and
            // "750".
            int value = await needs.Value(player, need);
            (fields["vw_c_" + need], fields["vw_s_" + need]) = (Text(value), Text(Needs.Full - value));
        }

        fields["vw_c_multiplikator"] = Text(await needs.ExperienceBonusPercent(player));
    }

    /// <summary>
    /// The invariant culture keeps the texts the same whatever the server's language.
    /// </summary>
    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);
}
