using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Data;

/// <summary>Counts with how many others players did something. Runes need that, so those go on counting who delete their accounts.</summary>
internal static class Partners
{
    private const string Gone = "partnersGone";

    public static async Task<long> PartnersOf(this KoburaDb db, long player) =>
        await db.PartnerActions.Where(a => a.PlayerId == player).Select(static a => a.PartnerId).Distinct().CountAsync().ConfigureAwait(false)
            + await db.Counted(player, Gone).ConfigureAwait(false);

    /// <summary>Call it before that account is deleted.</summary>
    public static async Task KeepPartner(this KoburaDb db, long gone)
    {
        foreach (long player in await db.PartnerActions.Where(a => a.PartnerId == gone).Select(static a => a.PlayerId).Distinct().ToListAsync().ConfigureAwait(false))
        {
            await db.Count(player, Gone).ConfigureAwait(false);
        }
    }
}
