using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

/// <summary>The leaderboard of each edition, from the server's own counts.</summary>
public sealed class Leaders(KoburaDb db, ListedPlayers players)
{
    /// <summary>Counts the votes that a player has got in fashion contests.</summary>
    public const string ContestVotes = "fashionVotes";

    /// <summary>Counted events by the names of their columns.</summary>
    private static readonly Dictionary<string, string> Counted = new()
    {
        ["incrementKillsPvP"] = "pvp",
        ["incrementKills"] = "zombies",
        [GlobalChat.Level] = "chat",
        [ContestVotes] = "votes",
    };

    /// <param name="page">From 0.</param>
    public async Task<LeaderPage> Of(long viewer, string edition, int page, int pageSize)
    {
        var all = db.Records.AsNoTracking().Where(r => r.Edition == edition);
        var records = await all.OrderByDescending(static r => r.Score).ThenBy(static r => r.PlayerId).Skip(page * pageSize).Take(pageSize)
            .Select(static r => new { r.PlayerId, r.Score, r.Quests }).ToListAsync().ConfigureAwait(false);
        long[] ids = [.. records.Select(static r => r.PlayerId)];
        var listed = await players.Of(viewer, ids).ConfigureAwait(false);
        var rows = records.Select((r, i) => new LeaderRow { Rank = (page * pageSize) + i + 1, Player = listed[r.PlayerId], Score = r.Score, Values = { ["quests"] = r.Quests } }).ToList();
        var values = rows.ToDictionary(static r => r.Player.Id, static r => r.Values);

        foreach (var player in await db.Players.Where(p => ids.Contains(p.Id)).Select(static p => new { p.Id, p.DaysPlayed, p.PlayStreak, p.PlayStreakRecord, p.LoyaltyTotal }).ToListAsync().ConfigureAwait(false))
        {
            var own = values[player.Id];
            (own["days"], own["streak"], own["record"], own["loyalty"]) = (player.DaysPlayed, player.PlayStreak, player.PlayStreakRecord, player.LoyaltyTotal);
        }

        foreach (var counter in await db.Counters.Where(c => ids.Contains(c.PlayerId) && Counted.Keys.Contains(c.Name)).ToListAsync().ConfigureAwait(false))
        {
            values[counter.PlayerId][Counted[counter.Name]] = counter.Value;
        }

        string rune = RuneTask.Kind(edition);
        var owned = await db.Possessions.Where(p => ids.Contains(p.PlayerId) && (p.Kind == rune || p.Kind == Possession.Wheel || p.Kind == Possession.Dragon))
            .GroupBy(static p => new { p.PlayerId, p.Kind }).Select(static g => new { g.Key.PlayerId, g.Key.Kind, Count = g.Count() }).ToListAsync().ConfigureAwait(false);
        foreach (var kind in owned)
        {
            values[kind.PlayerId][kind.Kind == Possession.Wheel ? "wheels" : kind.Kind == Possession.Dragon ? "dragons" : "runes"] = kind.Count;
        }

        return new LeaderPage { Total = await all.CountAsync().ConfigureAwait(false), Rows = rows };
    }
}
