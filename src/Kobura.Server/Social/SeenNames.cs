using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

/// <summary>A player's name as one viewer reads it.</summary>
public sealed class SeenName
{
    public long Id { get; init; }

    public required string Name { get; init; }
}

internal static class SeenNames
{
    /// <summary>The names of all players as that one reads them: who has blocked them is called as they were then.</summary>
    public static IQueryable<SeenName> NamesFor(this KoburaDb db, long viewer) => db.Players.Select(p => new SeenName
    {
        Id = p.Id,
        Name = db.Set<Acquaintance>().Where(a => a.PlayerId == p.Id && a.OtherId == viewer && a.IsBlocked && a.Called != "")
            .Select(static a => a.Called).FirstOrDefault() ?? p.Name,
    });

    /// <summary>
    /// Those of players who have blocked the viewer and are called otherwise since. By these alone they are found: who tries names would learn the new one.
    /// </summary>
    public static Task<List<SeenName>> FormerNamesFor(this KoburaDb db, long viewer) => db.Set<Acquaintance>().Where(a => a.OtherId == viewer && a.IsBlocked)
        .Join(db.Playing, static a => a.PlayerId, static p => p.Id, static (a, p) => new { p.Id, a.Called, p.Name }).Where(static p => p.Called != p.Name)
        .Select(static p => new SeenName { Id = p.Id, Name = p.Called }).ToListAsync();
}
