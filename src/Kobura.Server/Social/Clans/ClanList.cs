/*
 * Builds one page of the clan ranking, best score first, for a particular viewer and edition. Of
 * reads the clans of the page, then finds their presidents by the order that ClanBook defines, and
 * finally joins both with the viewer's ties to these players.
 */
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social.Clans;

public sealed class ClanList(KoburaDb db, ListedPlayers players)
{
    public async Task<ClanPage> Of(long viewer, string edition, int page, int pageSize)
    {
        // Clans that have only applicants left are passed over, here and in Total.
        var all = db.Set<Clan>().AsNoTracking().Where(static c => c.Members.Any(static m => m.IsApproved));
        // The score adds up the approved members' records in this edition. Equal scores are
        // ordered by Id, so that a clan doesn't turn up on two pages.
        var found = await all.Select(c => new
        {
            Clan = c,
            Members = c.Members.Count(static m => m.IsApproved),
            Score = db.Set<ClanMember>().Where(m => m.ClanId == c.Id && m.IsApproved)
                .Join(db.Records.Where(r => r.Edition == edition), static m => m.PlayerId, static r => r.PlayerId, static (_, r) => r.Score).Sum(),
        }).OrderByDescending(static c => c.Score).ThenBy(static c => c.Clan.Id).Skip(page * pageSize).Take(pageSize).ToListAsync();

        long[] ids = [.. found.Select(static c => c.Clan.Id)];
        // Rows of several clans are mixed here, but sorted by rank, and DistinctBy keeps the first
        // of each clan: its president.
        var presidents = (await ClanBook.ApprovedByRank(db.Set<ClanMember>().AsNoTracking().Where(m => ids.Contains(m.ClanId))).ToListAsync())
            .DistinctBy(static m => m.ClanId).ToDictionary(static m => m.ClanId, static m => m.PlayerId);
        var listed = await players.Of(viewer, presidents.Values);
        return new ClanPage
        {
            Total = await all.CountAsync(),
            Clans =
            [
                .. found.Select((c, i) =>
                {
                    // The clan of a blocked president has no name here, since the name may insult the viewer.
                    var president = listed[presidents[c.Clan.Id]];
                    bool isNameless = president.Ties == Ties.Blocked;
                    // Pages count from 0: with 10 clans to a page, page 2 starts at place 2 * 10 +
                    // 0 + 1 = 21.
                    return new ListedClan
                    {
                        Place = (page * pageSize) + i + 1,
                        Name = isNameless ? ListedPlayer.Nameless : c.Clan.Name,
                        ShortName = isNameless ? ListedPlayer.Nameless : c.Clan.ShortName,
                        Flag = c.Clan.Flag,
                        Score = c.Score,
                        Members = c.Members,
                        President = president,
                        Founded = c.Clan.Founded,
                    };
                }),
            ],
        };
    }
}
