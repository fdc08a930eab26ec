using Kobura.Server.Data;

namespace Kobura.Server.Accounts;

/// <summary>Keeps the last copy of each player's save game, one for each edition.</summary>
public sealed class Backups(KoburaDb db)
{
    public const int Largest = 8 * 1024 * 1024;

    /// <summary>The game takes nothing shorter for a save game.</summary>
    private const int Shortest = 2000;

    public static bool IsWhole(string payload) => payload.Length is >= Shortest and <= Largest;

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
