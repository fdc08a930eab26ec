/*
 * Reads pages of creations and a ranking of makers from the database, and changes nothing there.
 * For a page, Find builds one query from the shelf and the filters of the CreationQuery, List may
 * narrow it to ids that MatchesOfFilters finds, and Sort puts the result in order. The rows then
 * get their facets, and on the viewer's own shelf a changed version and the one in use are merged
 * into one row. Makers works separately: it adds up the public creations of one kind and edition
 * for each player.
 */
using System.Globalization;
using Kobura.Protocol.Creations;
using Kobura.Server.Creations.Kinds;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Creations;

public sealed class CreationLists(KoburaDb db, ListedPlayers players)
{
    private const int MostMakers = 50;

    /// <summary>
    /// List stops counting here, so 5000 matches give a Total of 2000. Later pages can still be
    /// read, because the query for the rows has no such limit.
    /// </summary>
    private const int MostCountedCreations = 2000;

    /// <summary>If a filter has at most this many matches, only they are read and sorted. Reading the whole list in its order would take far longer.</summary>
    private const int MostMatches = 4000;

    public async Task<CreationPage> List(CreationQuery query)
    {
        var found = Find(query);
        if (query.Shelf is not (CreationShelf.Own or CreationShelf.HandedIn))
        {
            // The moderators' list skips this step, so blocking a maker doesn't hide a reported
            // creation from a moderator.
            var blocked = await db.Set<Acquaintance>().Where(a => a.PlayerId == query.Viewer && a.IsBlocked).Select(static a => a.OtherId).ToListAsync();
            found = blocked.Count == 0 ? found : found.Where(c => !EF.Parameter(blocked).Contains(c.PlayerId));
        }

        // The ids are a shortcut. The full conditions are in found already, so the first filter
        // with few enough matches will do, and the later ones aren't queried.
        foreach (var narrow in MatchesOfFilters(query))
        {
            // One id more than the limit is read, to tell 4000 matches from more. With 4001 the
            // list may be incomplete and would lose creations, so the next filter is tried. If
            // none is small enough, found stays as it is.
            var ids = await narrow.OrderBy(static id => id).Take(MostMatches + 1).ToListAsync();
            if (ids.Count <= MostMatches)
            {
                found = found.Where(c => EF.Parameter(ids).Contains(c.Id));
                break;
            }
        }

        var marks = db.Set<CreationMark>();
        int total = await found.OrderBy(static c => c.Shown).Take(MostCountedCreations).CountAsync();
        // Reports or Shown sort before the order asked for, which decides only between rows that
        // are equal there. In the moderators' list, 2 reports stand above 1 in whatever order.
        // Page 2 with 10 rows a page skips 20.
        var rows = await Sort(query.Shelf == CreationShelf.HandedIn ? found.OrderByDescending(static c => c.Reports) : found.OrderBy(static c => c.Shown), query.Order)
            .Skip(query.Page * query.PageSize).Take(query.PageSize)
            .Select(c => new ListedCreation
            {
                Id = c.Id,
                Number = c.Number,
                Name = c.Name,
                Owner = db.Players.First(p => p.Id == c.PlayerId).Name,
                IsOwn = c.PlayerId == query.Viewer,
                Category = c.Category,
                Text = c.Text,
                State = c.State,
                Weight = c.Weight,
                Traits = c.Traits,
                HasCode = c.Code != null && c.PlayerId == query.Viewer,
                Saved = c.Saved,
                Version = c.Version,
                Likes = c.Likes,
                Rating = c.Rating,
                Downloads = c.Downloads,
                Reports = query.Shelf == CreationShelf.HandedIn ? c.Reports : 0,
                IsLiked = marks.Any(m => m.PlayerId == query.Viewer && m.Kind == CreationMark.Like && m.CreationId == c.Id),
                IsFavourite = marks.Any(m => m.PlayerId == query.Viewer && m.Kind == CreationMark.Favourite && m.CreationId == c.Id),
            })
            .ToListAsync();
        // This has to come before JoinNewVersions, which swaps the row's Id for that of the
        // version in use. The maker thus sees the facets of the changed version.
        await AddFacets(rows);
        if (query.Shelf == CreationShelf.Own)
        {
            await JoinNewVersions(rows, query);
        }

        return new CreationPage { Total = total, Rows = rows };
    }

    public async Task<List<MakerRow>> Makers(long viewer, string kind, string edition, MakerOrder order)
    {
        var shown = db.Set<Creation>().Where(c => c.Kind == kind && c.Edition == edition && c.State == CreationState.Public);
        // Public creations of deleted accounts can belong to this account, which would otherwise
        // be ranked as a maker.
        long nobody = await db.Nobody.SingleAsync();
        var makers = shown.Where(c => c.PlayerId != nobody)
            .GroupBy(static c => c.PlayerId)
            .Select(static g => new
            {
                Player = g.Key,
                Likes = g.Sum(static c => c.Likes),
                Downloads = g.Sum(static c => c.Downloads),
                Made = g.Count(),
            });
        var all = await makers.ToListAsync();
        // Favourites need a query of their own, since joining the marks to the one above would
        // repeat a creation for each mark and inflate its sums. A maker without favourites is
        // missing here and counts as 0.
        var favourites = await db.Set<CreationMark>().Where(static m => m.Kind == CreationMark.Favourite).Join(shown, static m => m.CreationId, static c => c.Id, static (_, c) => c.PlayerId)
            .GroupBy(static p => p).Select(static g => new { Player = g.Key, Count = g.Count() }).ToDictionaryAsync(static f => f.Player, static f => f.Count);
        // Sorting happens in memory, once the sums of all makers are read. Makers with equal
        // values stand in the order of their ids, so their ranks stay the same from call to call.
        var best = all.OrderByDescending(m => order switch
        {
            MakerOrder.Favourites => favourites.GetValueOrDefault(m.Player),
            MakerOrder.Downloads => m.Downloads,
            MakerOrder.Made => m.Made,
            _ => m.Likes,
        }).ThenBy(static m => m.Player).Take(MostMakers).ToList();
        var listed = await players.Of(viewer, [.. best.Select(static m => m.Player)]);
        return
        [
            .. best.Select((m, i) => new MakerRow
            {
                Rank = i + 1, Name = listed[m.Player].Name, Likes = m.Likes, Favourites = favourites.GetValueOrDefault(m.Player), Downloads = m.Downloads,
                Made = m.Made,
            }),
        ];
    }

    /// <summary>
    /// Find returns the changed version, with its negative number, in place of the one in use. The
    /// row keeps that version's name, text and weight but gets the id, state and counts of the one
    /// in use. A row with number -7 that is handed in becomes number 7 with State Public and
    /// NewVersion HandedIn.
    /// </summary>
    private async Task JoinNewVersions(List<ListedCreation> rows, CreationQuery query)
    {
        int[] numbers = [.. rows.Where(static r => r.Number < 0).Select(static r => -r.Number)];
        var used = await db.Set<Creation>().AsNoTracking()
            .Where(c => c.PlayerId == query.Viewer && c.Kind == query.Kind && c.Edition == query.Edition && numbers.Contains(c.Number))
                .ToListAsync();
        foreach (var creation in used)
        {
            // A match exists, because the numbers were taken from these rows. The right side of
            // the tuple is read first, so NewVersion gets the row's old State before that is
            // overwritten.
            var row = rows.Find(r => r.Number == -creation.Number)!;
            (row.NewVersion, row.State, row.Id, row.Number) = (row.State, creation.State, creation.Id, creation.Number);
            (row.Likes, row.Rating, row.Downloads, row.HasCode) = (creation.Likes, creation.Rating, creation.Downloads, creation.Code is not null);
        }
    }

    private async Task AddFacets(List<ListedCreation> rows)
    {
        long[] ids = [.. rows.Select(static r => r.Id)];
        // One query serves the whole page. A lookup gives an empty sequence for an id it lacks, so
        // a row without facets gets an empty list.
        var facets = (await db.Set<CreationFacet>().AsNoTracking().Where(f => ids.Contains(f.CreationId)).ToListAsync()).ToLookup(static f => f.CreationId);
        foreach (var row in rows)
        {
            row.Facets = [.. facets[row.Id].Select(static f => $"{f.Name}={f.Word}")];
        }
    }

    /// <summary>
    /// Yields the ids that match one filter at a time. A query here may find more than Find allows,
    /// such as creations of another kind, but must not find less, since List drops what is missing
    /// from it.
    /// </summary>
    private IEnumerable<IQueryable<long>> MatchesOfFilters(CreationQuery query)
    {
        var all = Listed(query);
        string? mark = query.Shelf switch { CreationShelf.Favourites => CreationMark.Favourite, CreationShelf.Liked => CreationMark.Like, _ => null };
        if (query.Shelf == CreationShelf.Own)
        {
            yield return all.Where(c => c.PlayerId == query.Viewer).Select(static c => c.Id);
        }
        else if (mark is not null)
        {
            yield return db.Set<CreationMark>().Where(m => m.PlayerId == query.Viewer && m.Kind == mark).Select(static m => m.CreationId);
        }

        foreach (var (name, word) in query.Facets)
        {
            var words = db.Set<LinkedOutfit>().Where(l => name == TextureKind.Outfit && l.Outfit == word).Select(static l => l.Other);
            var facets = db.Set<CreationFacet>().Where(f => f.Name == name);
            // Concat keeps duplicates, so a creation with both the word and a linked one counts
            // twice towards MostMatches.
            yield return facets.Where(f => f.Word == word).Select(static f => f.CreationId).Concat(facets.Where(f => words.Contains(f.Word)).Select(static f => f.CreationId));
        }

        string part = query.Search.ToLowerInvariant();
        if (part.Length > 0 && part[0] != '#')
        {
            bool isWhole = part is ['"', .. { Length: > 0 }, '"'];
            part = isWhole ? part[1..^1] : part;
            var makers = db.Players.Where(p => isWhole ? p.NameKey == part : p.NameKey.Contains(part)).Select(static p => p.Id);
            yield return all.Where(c => isWhole ? c.NameKey == part : c.NameKey.Contains(part)).Select(static c => c.Id)
                .Concat(all.Where(c => makers.Contains(c.PlayerId)).Select(static c => c.Id));
        }
    }

    /// <summary>
    /// Moderators see the photos of all editions, since a code opens a photo in every edition, and an edition may have no moderator of its own.
    /// </summary>
    private IQueryable<Creation> Listed(CreationQuery query)
    {
        var all = db.Set<Creation>().Where(c => c.Kind == query.Kind);
        // If CreationKind.Find gives null, the pattern fails and the edition limits the list.
        return query.Shelf == CreationShelf.HandedIn && CreationKind.Find(query.Kind) is { HasCodes: true } ? all : all.Where(c => c.Edition == query.Edition);
    }

    private IQueryable<Creation> Find(CreationQuery query)
    {
        var found = Listed(query);
        var all = found;
        // On the own shelf a creation gives way to its changed version: of numbers 7 and -7, only
        // -7 is listed. Moderators get what is handed in, unpublished creations from 1 report and
        // public ones from 3. Liked and favourite creations drop out while they aren't public,
        // though their marks stay.
        found = query.Shelf switch
        {
            CreationShelf.Own => found.Where(c => c.PlayerId == query.Viewer
                && (c.Number < 0 || !all.Any(next => next.PlayerId == query.Viewer && next.Number == -c.Number))),
            CreationShelf.HandedIn => found.Where(static c => c.State == CreationState.HandedIn
                || (c.Reports > 0 && (c.State != CreationState.Public || c.Reports >= CreationStore.ReportsToHide))),
            CreationShelf.Favourites => Marked(CreationMark.Favourite),
            CreationShelf.Liked => Marked(CreationMark.Like),
            _ => found.Where(static c => c.Shown > 0),
        };
        string part = query.Search.ToLowerInvariant();
        // "#12" finds id 12. "#abc" holds no number and is searched for as part of a name.
        if (part.StartsWith('#') && long.TryParse(part[1..], CultureInfo.InvariantCulture, out long id))
        {
            found = found.Where(c => c.Id == id);
        }
        else if (part is ['"', .. { Length: > 0 } whole, '"'])
        {
            // The pattern needs a character between the quotation marks, so two bare marks go on
            // to the partial search below. The own shelf leaves out the maker's name, which is the
            // same for all its rows.
            found = found.Where(c => c.NameKey == whole || (query.Shelf != CreationShelf.Own && db.Players.Any(p => p.NameKey == whole && p.Id == c.PlayerId)));
        }
        else if (part.Length > 0)
        {
            found = query.Shelf == CreationShelf.Own
                ? found.Where(c => c.NameKey.Contains(part))
                : found.Where(c => c.NameKey.Contains(part) || db.Players.Where(p => p.NameKey.Contains(part)).Select(static p => p.Id).Contains(c.PlayerId));
        }

        if (query.Category.Length > 0)
        {
            found = found.Where(c => c.Category == query.Category);
        }

        if (query.LeastRating > 0)
        {
            found = found.Where(c => c.Rating >= query.LeastRating);
        }

        foreach (var (name, word) in query.Facets)
        {
            // The conditions add up, so a creation has to match every facet asked for. With a
            // linked outfit from a to b, a search for a also finds b.
            found = found.Where(c => db.Set<CreationFacet>().Any(f => f.CreationId == c.Id && f.Name == name
                && (f.Word == word || (name == TextureKind.Outfit && db.Set<LinkedOutfit>().Any(l => l.Outfit == word && l.Other == f.Word)))));
        }

        return found;

        IQueryable<Creation> Marked(string mark) =>
            found.Where(c => c.State == CreationState.Public && db.Set<CreationMark>().Any(m => m.PlayerId == query.Viewer && m.Kind == mark && m.CreationId == c.Id));
    }

    /// <summary>
    /// Each order ends with the id, which is unique. Without it, rows with equal likes or names
    /// could change places between two queries and appear on two pages or on none. The default goes
    /// by id, not by Saved.
    /// </summary>
    private static IQueryable<Creation> Sort(IOrderedQueryable<Creation> found, CreationOrder order) => order switch
    {
        CreationOrder.Oldest => found.ThenBy(static c => c.Id),
        CreationOrder.Likes => found.ThenByDescending(static c => c.Likes).ThenByDescending(static c => c.Id),
        CreationOrder.Downloads => found.ThenByDescending(static c => c.Downloads).ThenByDescending(static c => c.Id),
        CreationOrder.Rating => found.ThenByDescending(static c => c.Rating).ThenByDescending(static c => c.Id),
        CreationOrder.Name => found.ThenBy(static c => c.NameKey).ThenBy(static c => c.Id),
        _ => found.ThenByDescending(static c => c.Id),
    };
}
