using Kobura.Protocol.Creations;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Creations;

/// <summary>Lists creations page by page; the database finds, sorts and counts them.</summary>
public sealed class CreationLists(KoburaDb db)
{
    public async Task<CreationPage> List(CreationQuery query)
    {
        var found = Find(query);
        var marks = db.Set<CreationMark>();
        int total = await found.CountAsync().ConfigureAwait(false);
        var rows = await Sort(found, query.Order).Skip(query.Page * query.PageSize).Take(query.PageSize)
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
                Likes = c.Likes,
                Rating = c.Rating,
                Downloads = c.Downloads,
                IsLiked = marks.Any(m => m.PlayerId == query.Viewer && m.Kind == CreationMark.Like && m.CreationId == c.Id),
                IsFavourite = marks.Any(m => m.PlayerId == query.Viewer && m.Kind == CreationMark.Favourite && m.CreationId == c.Id),
            })
            .ToListAsync().ConfigureAwait(false);
        await AddFacets(rows).ConfigureAwait(false);
        return new CreationPage { Total = total, Rows = rows };
    }

    private async Task AddFacets(List<ListedCreation> rows)
    {
        long[] ids = [.. rows.Select(static r => r.Id)];
        var facets = (await db.Set<CreationFacet>().AsNoTracking().Where(f => ids.Contains(f.CreationId)).ToListAsync().ConfigureAwait(false)).ToLookup(static f => f.CreationId);
        foreach (var row in rows)
        {
            row.Facets = [.. facets[row.Id].Select(static f => $"{f.Name}={f.Word}")];
        }
    }

    private IQueryable<Creation> Find(CreationQuery query)
    {
        var found = db.Set<Creation>().Where(c => c.Kind == query.Kind && c.Edition == query.Edition);
        found = query.Shelf switch
        {
            CreationShelf.Own => found.Where(c => c.PlayerId == query.Viewer),
            CreationShelf.HandedIn => found.Where(static c => c.State == CreationState.HandedIn),
            CreationShelf.Favourites => found.Where(c => c.State == CreationState.Public
                && db.Set<CreationMark>().Any(m => m.PlayerId == query.Viewer && m.Kind == CreationMark.Favourite && m.CreationId == c.Id)),
            _ => found.Where(static c => c.State == CreationState.Public && (c.Traits & CreationTraits.Unlisted) == 0),
        };
        if (query.Search.Length > 0)
        {
            string part = query.Search.ToLowerInvariant();
            found = query.Shelf == CreationShelf.Own
                ? found.Where(c => c.NameKey.Contains(part))
                : found.Where(c => c.NameKey.Contains(part) || db.Players.Any(p => p.Id == c.PlayerId && p.NameKey.Contains(part)));
        }

        if (query.Category.Length > 0)
        {
            found = found.Where(c => c.Category == query.Category);
        }

        foreach (var (name, word) in query.Facets)
        {
            found = found.Where(c => db.Set<CreationFacet>().Any(f => f.CreationId == c.Id && f.Name == name && f.Word == word));
        }

        return found;
    }

    private static IQueryable<Creation> Sort(IQueryable<Creation> found, CreationOrder order) => order switch
    {
        CreationOrder.Oldest => found.OrderBy(static c => c.Id),
        CreationOrder.Likes => found.OrderByDescending(static c => c.Likes).ThenByDescending(static c => c.Id),
        CreationOrder.Downloads => found.OrderByDescending(static c => c.Downloads).ThenByDescending(static c => c.Id),
        CreationOrder.Rating => found.OrderByDescending(static c => c.Rating).ThenByDescending(static c => c.Likes).ThenByDescending(static c => c.Id),
        CreationOrder.Name => found.OrderBy(static c => c.NameKey).ThenBy(static c => c.Id),
        _ => found.OrderByDescending(static c => c.Id),
    };
}
