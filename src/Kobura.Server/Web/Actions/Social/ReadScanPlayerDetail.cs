/*
 * Turns a player's stored counters into a scan. They are loaded once into a dictionary that feeds
 * the personality, the hostility and the single numbers, so these agree with each other within one
 * reply.
 */
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>Scans a player. Field: "player", an account's number, or 0 for the player's own scan. Reply: JSON of a <see cref="PlayerScan"/>.</summary>
[ReadsOnly]
public sealed class ReadScanPlayerDetail(KoburaDb db) : WebAction
{
    /// <summary>
    /// Converts the heartbeat counter into minutes of play: 12 heartbeats are reported as 60
    /// minutes.
    /// </summary>
    private const int HeartbeatMinutes = 5;

    public override async Task<string> Run(Ask ask)
    {
        long id = ask.Account() is > 0 and var other ? other : ask.Player.Id;
        var player = await db.Players.AsNoTracking().SingleOrDefaultAsync(p => p.Id == id) ?? throw new Refusal("There is no such player");
        // Needs at most one row per name for a player, since ToDictionaryAsync throws on a
        // duplicate key.
        var counts = await db.Counters.Where(c => c.PlayerId == id).ToDictionaryAsync(static c => c.Name, static c => c.Value);
        var personality = Personality.Of(counts);
        // Play stays null if the player doesn't show it, except in their own scan. Won and Lost
        // stand outside it and are sent either way.
        return Reply.Record(new PlayerScan
        {
            Name = player.Name,
            Gender = player.Gender,
            Since = player.Created,
            Personality = personality.Name,
            Hint = personality.Hint,
            Hostility = Personality.Hostility(counts),
            Won = Count("incrementKillsPvP"),
            Lost = Count("incrementDeathsPvP"),
            UniqueScans = await db.PartnerActions.CountAsync(a => a.PlayerId == ask.Player.Id && a.Action == "SCAN"),
            Play = !player.ShowsPlay && id != ask.Player.Id ? null : new PlayCounts
            {
                Joined = Count("incrementGamesJoined"),
                Hosted = Count("incrementGamesHosted"),
                Alone = Count("incrementGamesStorymode"),
                Scans = Count("incrementScans"),
                Minutes = Count("incrementHeartbeat") * HeartbeatMinutes,
            },
        });

        // A counter without a row reads as 0, so a new player gets zeros instead of an error.
        long Count(string name) => counts.GetValueOrDefault(name);
    }
}
