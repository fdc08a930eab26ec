/*
 * Gathers the dated events of a player, newest first: contests won, the clan and the bond of
 * friendship. Each comes from its own query and is left out if there is nothing to tell.
 */
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Social.Clans;
using Kobura.Server.Social.Contests;
using Kobura.Server.Social.Friendship;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

public sealed class Milestones(KoburaDb db, ContestBook contests)
{
    public async Task<List<DatedText>> Of(Player player, bool namesClan)
    {
        var all = (await contests.WonBy(player.Id)).ConvertAll(static c => new DatedText("Won a fashion contest", c.Ends));
        // Looks for the clan only if the caller allows it to be named, and expects at most one
        // approved membership.
        if (namesClan && await db.Set<ClanMember>().Where(m => m.PlayerId == player.Id && m.IsApproved)
            .Select(static m => new { m.Clan.Name, m.Since }).SingleOrDefaultAsync() is { } clan)
        {
            all.Add(new DatedText($"Belongs to \"{clan.Name}\"", clan.Since));
        }

        // The cast to a nullable date makes the minimum null without bonds, where a plain date
        // would throw. With several bonds the oldest counts.
        if (await db.Set<BondYes>().Where(b => b.PlayerId == player.Id && b.IsBond).MinAsync(static b => (DateTime?)b.Since) is { } bond)
        {
            all.Add(new DatedText("Has a bond of friendship", bond));
        }

        return [.. all.OrderByDescending(static m => m.Day)];
    }
}
