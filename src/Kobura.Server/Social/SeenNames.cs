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
    /// Whoever was called like that when they blocked somebody is shown to them under the present name from now on: the player who takes it would be blamed for
    /// what they say. Call it inside a transaction.
    /// </summary>
    public static async Task GiveWay(this KoburaDb db, string name, long to)
    {
        var alike = new Likeness(name);
        string[] reads = alike.Reads;
        long[] former = await db.Set<OldName>().Where(n => reads.Contains(n.Read) && n.PlayerId != to).Select(static n => n.PlayerId).ToArrayAsync().ConfigureAwait(false);
        foreach (var shown in await db.Set<Acquaintance>().Where(a => a.Called != "" && former.Contains(a.PlayerId)).ToListAsync().ConfigureAwait(false))
        {
            if (alike.Has(Names.Read(shown.Called), shown.Called))
            {
                shown.Called = await db.Players.Where(p => p.Id == shown.PlayerId).Select(static p => p.Name).SingleAsync().ConfigureAwait(false);
            }
        }
    }
}
