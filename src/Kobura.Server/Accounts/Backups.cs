using Kobura.Protocol.Accounts;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Accounts;

/// <summary>
/// Keeps the last copy of each player's save game, one for each edition, and one from before, in case that somebody backs
/// up an empty game on a new machine.
/// </summary>
public sealed class Backups(KoburaDb db)
{
    /// <summary>The older copy is replaced only if the last one has at least this share of its size. A new machine may have sent an empty game.</summary>
    private const double Whole = 0.9;

    public static bool IsWhole(string payload) => payload.Length is >= BackUpRules.Shortest and <= BackUpRules.Largest;

    /// <summary>The last copy, or the one from before; nothing if there is none.</summary>
    public IQueryable<Backup> Of(Player player, string edition, bool isBefore)
    {
        string key = KeyOf(edition, isBefore);
        return db.Backups.Where(b => b.PlayerId == player.Id && b.Edition == key);
    }

    public async Task Save(Player player, string edition, string payload)
    {
        var now = DateTime.UtcNow;
        if (await db.Backups.FindAsync(player.Id, edition) is not { } last)
        {
            db.Backups.Add(new Backup { PlayerId = player.Id, Edition = edition, Payload = payload, Saved = now });
            return;
        }

        string key = KeyOf(edition, isBefore: true);
        if (await db.Backups.FindAsync(player.Id, key) is not { } before)
        {
            db.Backups.Add(new Backup { PlayerId = player.Id, Edition = key, Payload = last.Payload, Saved = last.Saved });
        }
        else if (last.Payload.Length >= before.Payload.Length * Whole)
        {
            (before.Payload, before.Saved) = (last.Payload, last.Saved);
        }

        (last.Payload, last.Saved) = (payload, now);
    }

    private static string KeyOf(string edition, bool isBefore) => isBefore ? $"{edition} before" : edition;
}
