using Kobura.Protocol.Accounts;
using Kobura.Server.Data;

namespace Kobura.Server.Accounts;

/// <summary>Keeps the last copy of each player's save game, one for each edition.</summary>
public sealed class Backups(KoburaDb db)
{
    public static bool IsWhole(string payload) => payload.Length is >= BackUpRules.Shortest and <= BackUpRules.Largest;

    public async Task Save(Player player, string edition, string payload)
    {
        if (await db.Backups.FindAsync(player.Id, edition).ConfigureAwait(false) is { } backup)
        {
            (backup.Payload, backup.Saved) = (payload, DateTime.UtcNow);
            return;
        }

        db.Backups.Add(new Backup { PlayerId = player.Id, Edition = edition, Payload = payload, Saved = DateTime.UtcNow });
    }
}
