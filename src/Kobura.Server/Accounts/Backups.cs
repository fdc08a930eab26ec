using Kobura.Protocol.Accounts;
using Kobura.Server.Data;
using Kobura.Server.SmallAvatars;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Accounts;

/// <summary>
/// Keeps the last copy of each player's save game, one for each edition, and one from before: whoever begins on a new machine may back up the
/// empty game there.
/// </summary>
public sealed class Backups(KoburaDb db)
{
    /// <summary>A copy that was the last one for so long takes the place of the one from before.</summary>
    private static readonly TimeSpan Settled = TimeSpan.FromDays(1);

    /// <summary>The same for one that has much less: who plays on a new machine may back up there for weeks before they miss something.</summary>
    private static readonly TimeSpan SettledWithLess = TimeSpan.FromDays(60);

    /// <summary>What is shorter than that part of the last copy may be an empty game: settings and looks are most of what many players keep.</summary>
    private const double Much = 0.9;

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
        if (await db.Backups.FindAsync(player.Id, edition).ConfigureAwait(false) is not { } last)
        {
            db.Backups.Add(new Backup { PlayerId = player.Id, Edition = edition, Payload = payload, Saved = now });
            return;
        }

        string key = KeyOf(edition, isBefore: true), name = $"backup {key}";
        var before = await db.Backups.FindAsync(player.Id, key).ConfigureAwait(false);
        var stays = await db.Set<Clock>().FindAsync(player.Id, name).ConfigureAwait(false);
        if (before is null || payload.Length < last.Payload.Length * Much
            || (now - last.Saved > Settled && (last.Payload.Length >= before.Payload.Length * Much || (stays?.Ends ?? before.Saved + SettledWithLess) < now)))
        {
            before ??= db.Backups.Add(new Backup { PlayerId = player.Id, Edition = key, Payload = "" }).Entity;
            (before.Payload, before.Saved) = (last.Payload, last.Saved);

            // From now on: many make one again only when they have a new machine, a year later.
            stays ??= db.Add(new Clock { PlayerId = player.Id, Name = name }).Entity;
            stays.Ends = now + SettledWithLess;
        }

        (last.Payload, last.Saved) = (payload, now);
    }

    private static string KeyOf(string edition, bool isBefore) => isBefore ? $"{edition} before" : edition;
}
