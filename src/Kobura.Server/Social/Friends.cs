/*
 * Finds friends as mutual acquaintances: both players need a row for the other, and neither row
 * may be blocked.
 */
using Kobura.Server.Data;

namespace Kobura.Server.Social;

internal static class Friends
{
    public static IQueryable<long> FriendsOf(this KoburaDb db, long player) => db.Set<Acquaintance>()
        .Where(a => a.PlayerId == player && !a.IsBlocked
            && db.Set<Acquaintance>().Any(b => b.PlayerId == a.OtherId && b.OtherId == player && !b.IsBlocked))
        .Select(static a => a.OtherId);
}
