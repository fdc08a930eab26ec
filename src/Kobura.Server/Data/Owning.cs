/*
 * Looks up and adds what players own, by player, kind and key.
 */
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Data;

internal static class Owning
{
    public static Task<HashSet<string>> Owned(this KoburaDb db, long playerId, string kind) =>
        db.Possessions.Where(p => p.PlayerId == playerId && p.Kind == kind).Select(static p => p.Key).ToHashSetAsync();

    public static Task<bool> Owns(this KoburaDb db, long playerId, string kind, string key) =>
        db.Possessions.AnyAsync(p => p.PlayerId == playerId && p.Kind == kind && p.Key == key);

    /// <summary>
    /// Only queues the row: Owned and Owns query the database and don't find it until the changes
    /// are saved. Saving fails if the player has it already.
    /// </summary>
    public static void Give(this KoburaDb db, long playerId, string kind, string key) =>
        db.Possessions.Add(new Possession { PlayerId = playerId, Kind = kind, Key = key });
}
