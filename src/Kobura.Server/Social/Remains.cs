using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

/// <summary>
/// What stays of a deleted account: letters for those who have them, and complaints for those who decide. They belong to an account that has nothing but the
/// name, in brackets, and goes when nothing refers to it any more.
/// </summary>
internal static class Remains
{
    /// <summary>What a player was called before the account was deleted. Other names stay as they are.</summary>
    public static string WithoutBrackets(string name) => name.Trim('(', ')');

    /// <summary>Call it inside a transaction, before the account is deleted.</summary>
    public static async Task KeepRemains(this KoburaDb db, Player gone)
    {
        await db.Players.Where(p => p.NameKey.StartsWith(Player.Nobody) && p.NameKey != Player.Nobody
            && !db.Set<SentLetter>().Any(l => l.FromId == p.Id) && !db.Set<Report>().Any(r => r.AboutId == p.Id || r.PlayerId == p.Id)).ExecuteDeleteAsync();

        var messages = db.Set<SentLetter>().Where(static l => l.Kind == Letter.Message);
        var written = messages.Where(l => l.FromId == gone.Id && db.Playing.Any(p => p.Id == l.PlayerId));
        var reports = db.Set<Report>().Where(r => r.AboutId == gone.Id || r.PlayerId == gone.Id);
        if (!await written.AnyAsync() && !await reports.AnyAsync())
        {
            return;
        }

        // As old and as trusted as before, so that a complaint weighs as much.
        var heir = new Player { Name = $"({gone.Name})", NameKey = $"{Player.Nobody}{gone.Id}", Created = gone.Created, Verified = gone.Verified };
        db.Add(heir);
        await db.SaveChangesAsync();
        await written.ExecuteUpdateAsync(set => set.SetProperty(static l => l.FromId, heir.Id));
        await messages.Where(l => l.PlayerId == gone.Id && messages.Any(a => a.FromId == heir.Id && a.PlayerId == l.FromId))
            .ExecuteUpdateAsync(set => set.SetProperty(static l => l.PlayerId, heir.Id));
        await reports.ExecuteUpdateAsync(set => set.SetProperty(static r => r.AboutId, r => r.AboutId == gone.Id ? heir.Id : r.AboutId)
            .SetProperty(static r => r.PlayerId, r => r.PlayerId == gone.Id ? heir.Id : r.PlayerId));
    }
}
