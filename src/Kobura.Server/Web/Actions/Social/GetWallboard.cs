/*
 * Gathers a player's page from the account, its listed form, old names, milestones, looks and
 * friends. Run first settles whose page it is and how the viewer relates to that player, because
 * old names and friends are filled only for the owner and friends; others get empty lists.
 */
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>A player's page. Field: "player", an account's number, or 0 for the own page. Reply: JSON of a <see cref="PlayerProfile"/>.</summary>
[ReadsOnly]
public sealed class GetWallboard(KoburaDb db, ListedPlayers players, Milestones milestones) : WebAction
{
    private const int MostEntriesPerList = 60;

    public override async Task<string> Run(Ask ask)
    {
        long viewer = ask.Player.Id, id = ask.Account() is > 0 and var other ? other : viewer;
        var player = await db.Players.AsNoTracking().SingleOrDefaultAsync(p => p.Id == id) ?? throw new Refusal("There is no such player");
        var listed = (await players.Of(viewer, [id], namesBlocked: true))[id];
        // Uses the ties as the viewer sees them, so an open request isn't enough to see old names
        // and friends.
        bool isKnown = id == viewer || listed.Ties == Ties.Friends;
        return Reply.Record(new PlayerProfile
        {
            Player = listed,
            Since = player.Created,
            AboutMe = player.AboutMe,
            Pedestal = player.Pedestal,

            OldNames = !isKnown ? [] : await db.Set<OldName>().Where(n => n.PlayerId == id && n.Name != "")
                .OrderByDescending(static n => n.Id).Take(MostEntriesPerList).Select(static n => new DatedText(n.Name, n.Until)).ToListAsync(),
            News = await milestones.Of(player, namesClan: listed.Clan.Length > 0),
            Looks = [.. (await db.Slots(ask, id).OrderBy(static c => c.Category).Select(static c => new { c.Id, c.Version }).ToListAsync())
                .Select(static c => new KeptLook(c.Id, c.Version))],
            Friends = isKnown ? await FriendsOf(id, viewer) : [],
        });
    }

    /// <summary>
    /// A friendship is two rows, one in each direction, neither of them blocked. The join keeps a
    /// row from this player only if the other account has one back, so one-sided requests drop out.
    /// </summary>
    private async Task<List<OldFriend>> FriendsOf(long id, long viewer)
    {
        var all = db.Set<Acquaintance>().Where(static a => !a.IsBlocked);
        // The later of the two dates is when both sides had agreed: rows from 3 May and 5 May give
        // 5 May. Sorting by it before Take keeps the 60 oldest friendships.
        var friends = await all.Where(a => a.PlayerId == id).Join(all.Where(b => b.OtherId == id), static a => a.OtherId, static b => b.PlayerId,
                static (a, b) => new { a.OtherId, Since = b.Since > a.Since ? b.Since : a.Since })
            .OrderBy(static f => f.Since).Take(MostEntriesPerList).ToDictionaryAsync(static f => f.OtherId, static f => f.Since);
        // The dictionary supplies each date again after the lookup. Ordinal order puts capitals
        // before small letters, so "Zoe" comes before "adam".
        return [.. (await players.Of(viewer, friends.Keys)).Values
            .OrderBy(static p => p.Name, StringComparer.Ordinal).Select(p => new OldFriend(p, friends[p.Id]))];
    }
}
