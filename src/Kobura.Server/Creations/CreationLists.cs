using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Creations;

/// <summary>Lists creations page by page; the database finds, sorts and counts them.</summary>
public sealed class CreationLists(KoburaDb db)
{
    public async Task<CreationPage> List(CreationQuery query)
    {
        var found = Find(query);
        int total = await found.CountAsync().ConfigureAwait(false);
        var rows = await Sort(found, query.Order).Skip(query.Page * query.PageSize).Take(query.PageSize)
            .Select(c => new CreationRow(
                c,
                db.Players.First(p => p.Id == c.PlayerId).Name,
                db.Set<CreationContent>().First(content => content.CreationId == c.Id).Picture))
            .AsNoTracking().ToListAsync().ConfigureAwait(false);
        return new CreationPage(total, rows);
    }

    private IQueryable<Creation> Find(CreationQuery query)
    {
        var found = db.Set<Creation>().Where(c => c.Kind == query.Kind && c.Edition == query.Edition);
        found = query.Owner is { } owner ? found.Where(c => c.PlayerId == owner) : found.Where(c => c.State == query.State);
        if (query.Search.Length > 0)
        {
            string part = query.Search.ToLowerInvariant();
            found = found.Where(c => c.NameKey.Contains(part));
        }

        if (query.Maker.Length > 0)
        {
            string part = query.Maker.ToLowerInvariant();
            found = found.Where(c => db.Players.Any(p => p.Id == c.PlayerId && p.NameKey.Contains(part)));
        }

        if (query.Category.Length > 0)
        {
            found = found.Where(c => c.Category == query.Category);
        }

        if (query.FavouriteOf is { } player)
        {
            found = found.Where(c => db.Set<CreationMark>().Any(m => m.PlayerId == player && m.Kind == CreationMark.Favourite && m.CreationId == c.Id));
        }

        return found;
    }

    private static IQueryable<Creation> Sort(IQueryable<Creation> found, CreationOrder order) => order switch
    {
        CreationOrder.Oldest => found.OrderBy(static c => c.Id),
        CreationOrder.Likes => found.OrderByDescending(static c => c.Likes).ThenByDescending(static c => c.Id),
        CreationOrder.Downloads => found.OrderByDescending(static c => c.Downloads).ThenByDescending(static c => c.Id),
        CreationOrder.Name => found.OrderBy(static c => c.NameKey).ThenBy(static c => c.Id),
        _ => found.OrderByDescending(static c => c.Id),
    };
}
