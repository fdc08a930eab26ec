/*
 * Updates the player's record with place, outfit, score and client details. Two formulas give the
 * score: "inserHighscore" from an edition other than QZ and VW adds up the finds that the game
 * reports, and the rest goes by days played and possessions. The finds themselves are stored for
 * "inserHighscore" in each edition.
 */
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Stores where the player is and what the avatar wears, and calculates the score. Fields: "last_seen", "equipment", "version"; "system", one of
/// <see cref="Systems"/>; "inserHighscore" also takes "quests", "qphotos" and "qfiles". Reply: OK.
/// </summary>
[Answers("inserHighscoreQZ", "inserHighscore")]
public sealed class InserHighscoreQZ(KoburaDb db, Closet closet) : WebAction
{
    private const int MostFinds = 500;

    public override async Task<string> Run(Ask ask)
    {
        string place = ask.Text("last_seen");
        string equipment = await closet.ReadEquipment(ask);
        long score = ask.Func == "inserHighscore" && ask.Edition is not ("QZ" or "VW") ? StoryScore(ask) : await PlayScore(ask.Player);

        var record = await db.RecordOf(ask);
        (record.Score, record.Place, record.Equipment, record.Seen) = (score, place, equipment, DateTime.UtcNow);
        // A missing or unknown system is stored as empty text instead of being refused.
        record.System = Systems.All.FirstOrDefault(s => s == ask.Optional("system"), "");
        // Parsing needs at least two parts and drops leading zeros: "1.02" is stored as "1.2", and
        // "5" as empty text.
        record.Version = Version.TryParse(ask.Optional("version"), out var version) ? version.ToString() : "";
        if (ask.Func == "inserHighscore")
        {
            (record.Quests, record.Photos, record.Files) = (Found("quests"), Found("qphotos"), Found("qfiles"));
        }

        return Reply.Ok();

        int Found(string field) => ask.Number(field, 0, MostFinds);
    }

    /// <summary>
    /// With 1200 loyalty points, 12 quests, 30 photos and 5 files the score is 1200 + 120 + 30 + 5
    /// = 1355.
    /// </summary>
    private static long StoryScore(Ask ask) =>
        ask.Player.LoyaltyTotal + (ask.Number("quests", 0, MostFinds) * 10) + ask.Number("qphotos", 0, MostFinds) + ask.Number("qfiles", 0, MostFinds);

    private async Task<long> PlayScore(Player player)
    {
        // One query fetches the kinds, and both counts below run in memory. 57 from days and
        // streaks, 8 wheel slots and 2 runes give 57 + 8 + 200 = 265.
        var kinds = await db.Possessions.Where(p => p.PlayerId == player.Id).Select(static p => p.Kind).ToListAsync();
        return player.DaysPlayed + player.PlayStreak + player.PlayStreakRecord
            + kinds.Count(static k => k == Possession.Wheel) + (100L * kinds.Count(static k => k == Possession.Rune));
    }
}
