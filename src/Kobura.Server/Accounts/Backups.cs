using Kobura.Protocol.Accounts;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Accounts;

/// <summary>
/// Keeps two copies of each player's save game for each edition: the last one and an older one. The older one helps if a new machine
/// has sent an empty game.
/// </summary>
public sealed class Backups(KoburaDb db)
{
    /// <summary>A much shorter save game may be an empty one, which must not replace the older copy.</summary>
    private const double LeastLengthShare = 0.9;

    public static bool HasValidLength(string payload) => payload.Length is >= BackUpRules.LeastSaveCharacters and <= BackUpRules.MostSaveCharacters;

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
        else if (last.Payload.Length >= before.Payload.Length * LeastLengthShare)
        {
            (before.Payload, before.Saved) = (last.Payload, last.Saved);
        }

        (last.Payload, last.Saved) = (payload, now);
    }

    private static string KeyOf(string edition, bool isBefore) => isBefore ? $"{edition} before" : edition;
}
