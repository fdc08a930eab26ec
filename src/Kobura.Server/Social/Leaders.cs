/*
 * Builds one page of an edition's leaderboard. It reads the page's records by score, makes a row
 * for each, and then fills in more columns from other tables, with one query per table for all
 * players of the page. The lookups by player id lead to the Values and Texts of those same rows,
 * so what the later loops write ends up in the result. Total and the viewer's own rank are counted
 * over the whole edition, whatever the page.
 */
using System.Globalization;
using Kobura.Protocol.Social;
using Kobura.Server.Cards;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.SmallAvatars;
using Kobura.Server.Social.Friendship;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

public sealed class Leaders(KoburaDb db, ListedPlayers players)
{
    public const string ContestVotesCounter = "fashionVotes";

    public const string BeatenMonstersCounter = "incrementKills";

    /// <summary>
    /// The keys also filter the query for counters, so a counter that is added here is loaded and
    /// shown without another change in this class.
    /// </summary>
    private static readonly Dictionary<string, string> ColumnsByCounter = new()
    {
        ["incrementKillsPvP"] = "pvp",
        [BeatenMonstersCounter] = "zombies",
        [GlobalChat.ChatLevelCounter] = "chat",
        [ContestVotesCounter] = "votes",
    };

    private static readonly Dictionary<string, string> ColumnsByStock = new()
    {
        [TimedGifts.ExperienceStock] = "experience",
        [Waves.HighestWaveStockPrefix + "2"] = "difficulty",
    };

    public async Task<LeaderPage> Of(long viewer, string edition, int page, int pageSize)
    {
        var all = db.Records.AsNoTracking().Where(r => r.Edition == edition);
        // Equal scores are ordered by player id. Without that, a player could appear on two pages
        // or on none, and OwnRank, which breaks ties the same way, would not match the rows.
        var records = await all.OrderByDescending(static r => r.Score).ThenBy(static r => r.PlayerId).Skip(page * pageSize).Take(pageSize)
            .Select(static r => new { r.PlayerId, r.Score, r.Quests, r.Photos, r.Files, r.Seen, r.System, r.Version })
            .ToListAsync();
        long[] ids = [.. records.Select(static r => r.PlayerId)];
        var listed = await players.Of(viewer, ids);
        // Pages count from 0: with 50 rows a page, the first row of page 2 has rank 2 * 50 + 0 + 1
        // = 101.
        var rows = records.Select((r, i) => new LeaderRow
        {
            Rank = (page * pageSize) + i + 1,
            Player = listed[r.PlayerId],
            Score = r.Score,
            Values = { ["quests"] = r.Quests, ["photos"] = r.Photos, ["files"] = r.Files, ["number"] = r.PlayerId },

            Texts =
            {
                ["seen"] = IsKnown(r.PlayerId) ? Day(r.Seen) : "",
                ["friend"] = "",
                ["clan"] = listed[r.PlayerId].Clan,
                ["system"] = r.System,
                ["version"] = r.Version,
            },
        }).ToList();
        // This needs the finished list from above. A lazy query would build new rows each time it
        // is read, and the columns added below would be lost.
        var values = rows.ToDictionary(static r => r.Player.Id, static r => r.Values);
        var texts = rows.ToDictionary(static r => r.Player.Id, static r => r.Texts);

        foreach (var player in await db.Players.Where(p => ids.Contains(p.Id))
            .Select(static p => new { p.Id, p.DaysPlayed, p.PlayStreak, p.PlayStreakRecord, p.LoyaltyTotal, p.Created }).ToListAsync())
        {
            var own = values[player.Id];
            (own["days"], own["streak"], own["record"], own["loyalty"]) = (player.DaysPlayed, player.PlayStreak, player.PlayStreakRecord, player.LoyaltyTotal);
            texts[player.Id]["since"] = Day(player.Created);
        }

        // A player who lacks the counter gets no such column at all, not a 0. The same goes for
        // the stocks, cards and possessions below.
        foreach (var counter in await db.Counters.Where(c => ids.Contains(c.PlayerId) && ColumnsByCounter.Keys.Contains(c.Name)).ToListAsync())
        {
            values[counter.PlayerId][ColumnsByCounter[counter.Name]] = counter.Value;
        }

        foreach (var stock in await db.Set<Stock>().Where(s => ids.Contains(s.PlayerId) && ColumnsByStock.Keys.Contains(s.Name)).ToListAsync())
        {
            values[stock.PlayerId][ColumnsByStock[stock.Name]] = stock.Amount;
        }

        foreach (var cards in await db.Set<CardAccount>().Where(a => ids.Contains(a.PlayerId)).Select(static a => new { a.PlayerId, a.Level }).ToListAsync())
        {
            values[cards.PlayerId]["cards"] = cards.Level;
        }

        string rune = RuneTask.PossessionKind(edition);
        var owned = await db.Possessions.Where(p => ids.Contains(p.PlayerId) && (p.Kind == rune || p.Kind == Possession.Wheel || p.Kind == Possession.Dragon))
            .GroupBy(static p => new { p.PlayerId, p.Kind }).Select(static g => new { g.Key.PlayerId, g.Key.Kind, Count = g.Count() }).ToListAsync();
        foreach (var kind in owned)
        {
            // The query lets through three kinds, so what is neither wheel nor dragon is the rune
            // of this edition.
            values[kind.PlayerId][kind.Kind == Possession.Wheel ? "wheels" : kind.Kind == Possession.Dragon ? "dragons" : "runes"] = kind.Count;
        }

        // The lookup keeps the order by Since for each player, so First() is the oldest bond, and
        // its partner is the one named as friend.
        var bonds = (await db.Set<BondYes>().Where(b => b.IsBond && ids.Contains(b.PlayerId)).OrderBy(static b => b.Since)
            .Select(static b => new { b.PlayerId, b.OtherId }).ToListAsync()).ToLookup(static b => b.PlayerId);
        var friends = await players.Of(viewer, [.. bonds.Select(static b => b.First().OtherId).Distinct()]);
        foreach (var own in bonds)
        {
            (values[own.Key]["bonds"], texts[own.Key]["friend"]) = (own.Count(), IsKnown(own.Key) ? friends[own.First().OtherId].Name : "");
        }

        // The own rank is one more than the number of players ahead. With scores 90, 70 and 70 for
        // players 5, 3 and 8, viewer 8 has two ahead and gets rank 3. Without a record, rank and
        // score are 0.
        var mine = await all.SingleOrDefaultAsync(r => r.PlayerId == viewer);
        return new LeaderPage
        {
            Total = await all.CountAsync(),
            OwnScore = mine?.Score ?? 0,
            OwnRank = mine is null ? 0
                : 1 + await all.CountAsync(r => r.Score > mine.Score || (r.Score == mine.Score && r.PlayerId < viewer)),
            Rows = rows,
        };

        // Decides who sees the last day of play and the name of the bond's partner: the player and
        // friends. Others get empty texts.
        bool IsKnown(long player) => player == viewer || listed[player].Ties == Ties.Friends;
    }

    private static string Day(DateTime time) => time.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
}
