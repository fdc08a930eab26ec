using System.Globalization;
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

/// <summary>
/// Keeps the data of a deleted account that others need: conversations, complaints and blocks. It moves to a placeholder account
/// with the old name in brackets. The next deletion of any account also removes placeholders to which nothing refers any more.
/// </summary>
internal static class Remains
{
    public static string OriginalName(string name) => name.Trim('(', ')');

    public static async Task<List<long>> FormerNumbers(this KoburaDb db, IReadOnlyCollection<long> heirs) =>
        [.. (await db.Players.Where(p => heirs.Contains(p.Id) && p.NameKey.StartsWith(Player.NobodyKey) && p.NameKey != Player.NobodyKey).Select(static p => p.NameKey)
            .ToListAsync()).Select(static key => long.Parse(key.AsSpan(Player.NobodyKey.Length), CultureInfo.InvariantCulture))];

    /// <summary>Call it inside a transaction, before the account is deleted.</summary>
    public static async Task KeepRemains(this KoburaDb db, Player gone)
    {
        await db.Players.Where(p => p.NameKey.StartsWith(Player.NobodyKey) && p.NameKey != Player.NobodyKey
            && !db.Set<SentLetter>().Any(l => l.FromId == p.Id) && !db.Set<Report>().Any(r => r.AboutId == p.Id || r.PlayerId == p.Id)
            && !db.Set<Acquaintance>().Any(a => a.OtherId == p.Id)).ExecuteDeleteAsync();

        var blocks = db.Set<Acquaintance>().Where(a => a.OtherId == gone.Id && a.IsBlocked && db.RealPlayers.Any(p => p.Id == a.PlayerId));

        var messages = db.Set<SentLetter>().Where(static l => l.Kind == Letter.Message);
        var letters = messages.Where(l => l.FromId == gone.Id && db.RealPlayers.Any(p => p.Id == l.PlayerId));
        var reports = db.Set<Report>().Where(r => r.AboutId == gone.Id || r.PlayerId == gone.Id);
        if (!await letters.AnyAsync() && !await reports.AnyAsync() && !await blocks.AnyAsync())
        {
            return;
        }

        var heir = new Player { Name = $"({gone.Name})", NameKey = $"{Player.NobodyKey}{gone.Id}", Created = gone.Created, Verified = gone.Verified };
        db.Add(heir);
        await db.SaveChangesAsync();
        await letters.ExecuteUpdateAsync(set => set.SetProperty(static l => l.FromId, heir.Id));
        await messages.Where(l => l.PlayerId == gone.Id && messages.Any(a => a.FromId == heir.Id && a.PlayerId == l.FromId))
            .ExecuteUpdateAsync(set => set.SetProperty(static l => l.PlayerId, heir.Id));
        await reports.ExecuteUpdateAsync(set => set.SetProperty(static r => r.AboutId, r => r.AboutId == gone.Id ? heir.Id : r.AboutId)
            .SetProperty(static r => r.PlayerId, r => r.PlayerId == gone.Id ? heir.Id : r.PlayerId));

        // A complaint can be about an earlier name of the player.
        await db.Set<OldName>().Where(n => n.PlayerId == gone.Id && db.Set<Report>().Any(r => r.AboutId == heir.Id))
            .ExecuteUpdateAsync(set => set.SetProperty(static n => n.PlayerId, heir.Id));

        await blocks.ExecuteUpdateAsync(set => set.SetProperty(static a => a.OtherId, heir.Id));
    }
}
