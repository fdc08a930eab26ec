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
    public static Task KeepPartner(this KoburaDb db, long gone) => db.Database.ExecuteSqlAsync(
        $"""
        INSERT INTO "Counters" ("PlayerId", "Name", "Value") SELECT DISTINCT "PlayerId", {Gone}, 1 FROM "PartnerActions" WHERE "PartnerId" = {gone}
        ON CONFLICT ("PlayerId", "Name") DO UPDATE SET "Value" = "Counters"."Value" + 1
        """);
}
