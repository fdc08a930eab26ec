/*
 * Measures how far a player has come with the rune tasks. AmountsOf runs its queries first and
 * returns a function that answers from the results, so a caller can check many tasks without more
 * queries.
 */
using Kobura.Server.Data;
using Kobura.Server.Rooms;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Economy;

public sealed class RuneProgress(KoburaDb db)
{
    /// <summary>
    /// One heartbeat stands for five minutes: 30 of them give 2 whole hours.
    /// </summary>
    private const int HeartbeatsPerHour = 12;

    /// <summary>Values that tasks can measure, in addition to the events in the table "counters".</summary>
    public static IReadOnlyList<string> Measures { get; } = ["days", "streak", "collected", "wheels", "owned", "partners", "quests", "hours", RoomBook.Opened, RoomBook.Joined];

    /// <summary>
    /// Counts from the database stay as they were at the call, but days, streak and collected are
    /// read from the player whenever the function runs.
    /// </summary>
    public async Task<Func<string, long>> AmountsOf(Player player)
    {
        var counters = await db.Counters.Where(c => c.PlayerId == player.Id).ToDictionaryAsync(static c => c.Name, static c => c.Value);
        var owned = await db.Possessions.Where(p => p.PlayerId == player.Id).GroupBy(static p => p.Kind)
            .Select(static kind => new { kind.Key, Count = kind.Count() }).ToDictionaryAsync(static k => k.Key, static k => k.Count);
        long partners = await db.PartnerActions.Where(a => a.PlayerId == player.Id).Select(static a => a.PartnerId).Distinct().CountAsync();
        // The cast to int? lets MaxAsync give null for a player without records, where it would
        // otherwise throw.
        int quests = await db.Records.Where(r => r.PlayerId == player.Id).MaxAsync(static r => (int?)r.Quests) ?? 0;
        return measure => measure switch
        {
            "days" => player.DaysPlayed,
            "streak" => player.PlayStreakRecord,
            "collected" => player.LoyaltyTotal,
            "wheels" => owned.GetValueOrDefault(Possession.Wheel),
            "owned" => owned.Values.Sum() - owned.GetValueOrDefault(Possession.FreeQzClothes),
            "partners" => partners,
            "quests" => quests,
            "hours" => counters.GetValueOrDefault("incrementHeartbeat") / HeartbeatsPerHour,
            _ => counters.GetValueOrDefault(measure),
        };
    }
}
