/*
 * Turns player ids into what a viewer may see of those players. Of loads names with avatars, ties,
 * hidden pictures and clans in separate queries and puts them together by id. A player whom the
 * viewer has blocked shrinks to an id and a placeholder name, and a picture that is hidden from
 * the viewer becomes 0. The flag isJudge lifts both limits, namesBlocked only the first. The
 * result can have fewer entries than ids, so look up with care where a player may be deleted.
 */
using Kobura.Protocol.Social;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Social.Clans;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

public sealed class ListedPlayers(KoburaDb db)
{
    /// <summary>Deleted players are missing.</summary>
    public async Task<Dictionary<long, ListedPlayer>> Of(long viewer, IReadOnlyCollection<long> ids, bool isJudge = false, bool namesBlocked = false)
    {
        var found = await (from p in db.Players
                           where ids.Contains(p.Id)
                           join a in db.Avatars on p.Id equals a.PlayerId into pictures
                           from a in pictures.DefaultIfEmpty()
                           select new
                           {
                               // The left join keeps players without an avatar. Picture is 0 for
                               // none and otherwise the version plus 1, so that version 0 can be
                               // told from no picture.
                               p.Id, p.Name, p.SelectedRune, p.NameColors, p.Status, p.Verified,
                               Frame = a == null ? 0 : a.Frame,
                               Picture = a == null || a.Picture == "" ? 0 : a.Version + 1,
                           })
            .ToListAsync();
        var ties = await TiesOf(viewer, ids);
        var hidden = isJudge ? [] : await WithHiddenPicture(viewer, ids);
        // Relies on a player having at most one approved membership; a second one would make
        // ToDictionaryAsync throw.
        var clans = await db.Set<ClanMember>().Where(m => m.IsApproved && ids.Contains(m.PlayerId)).Select(static m => new { m.PlayerId, m.Clan.ShortName, m.Clan.Name, m.Rank })
            .ToDictionaryAsync(static m => m.PlayerId);
        return found.ToDictionary(static p => p.Id, p => !isJudge && !namesBlocked && ties.GetValueOrDefault(p.Id) == Ties.Blocked
            ? new ListedPlayer { Id = p.Id, Name = ListedPlayer.Nameless, Ties = Ties.Blocked }
            : new ListedPlayer
            {
                Id = p.Id,
                Name = p.Name,
                Sign = Sign.IconOf(p.SelectedRune),
                Colors = p.NameColors,
                Clan = clans.GetValueOrDefault(p.Id)?.ShortName ?? "",
                ClanName = clans.GetValueOrDefault(p.Id)?.Name ?? "",
                ClanRank = clans.GetValueOrDefault(p.Id)?.Rank ?? 0,
                IsVerified = p.Verified,
                Status = p.Status,
                Frame = p.Frame,
                Picture = hidden.Contains(p.Id) ? 0 : p.Picture,
                Ties = ties.GetValueOrDefault(p.Id),
            });
    }

    /// <summary>Until a moderator has approved a picture, only friends see it. Pictures of moderators need no approval.</summary>
    public async Task<List<long>> WithHiddenPicture(long viewer, IReadOnlyCollection<long> ids)
    {
        // Stays a query, so it runs as part of the next statement instead of loading all friends
        // first.
        var friends = db.FriendsOf(viewer);
        // Approval counts for one version: if version 3 has passed and the player uploads version
        // 4, the picture is hidden again. Players without an avatar are listed too, which changes
        // nothing as their Picture is 0.
        return await db.Players.Where(p => ids.Contains(p.Id) && p.Id != viewer && p.Role == "" && !friends.Contains(p.Id)
            && !db.Avatars.Any(a => a.PlayerId == p.Id && a.Passed == a.Version)).Select(static p => p.Id).ToListAsync();
    }

    private async Task<Dictionary<long, Ties>> TiesOf(long viewer, IReadOnlyCollection<long> ids)
    {
        var ties = new Dictionary<long, Ties>();
        // Blocks by the other side are left out, so to the viewer they look the same as not having
        // been added back.
        var all = await db.Set<Acquaintance>().AsNoTracking()
            .Where(a => (a.PlayerId == viewer && ids.Contains(a.OtherId)) || (a.OtherId == viewer && ids.Contains(a.PlayerId) && !a.IsBlocked))
            .ToListAsync();

        // Has to run before the loop for the viewer's own rows, which builds on these values.
        foreach (var theirs in all.Where(a => a.PlayerId != viewer))
        {
            ties[theirs.PlayerId] = Ties.AddedBack;
        }

        foreach (var own in all.Where(a => a.PlayerId == viewer))
        {
            // An own block replaces whatever the other side did. Otherwise Added joins what is
            // there, so if both have added each other, the result is AddedBack and Added together.
            ties[own.OtherId] = own.IsBlocked ? Ties.Blocked : ties.GetValueOrDefault(own.OtherId) | Ties.Added;
        }

        return ties;
    }
}
