using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Data;

internal static class Counting
{
    /// <summary>Adds one to a player's counter in a single statement, so that no count is lost between two servers.</summary>
    public static Task Count(this KoburaDb db, long playerId, string name) => db.Database.ExecuteSqlAsync(
        $"""
        INSERT INTO "Counters" ("PlayerId", "Name", "Value") VALUES ({playerId}, {name}, 1)
        ON CONFLICT ("PlayerId", "Name") DO UPDATE SET "Value" = "Counters"."Value" + 1
        """);

    public static Task<long> Counted(this KoburaDb db, long playerId, string name) =>
        db.Counters.Where(c => c.PlayerId == playerId && c.Name == name).Select(static c => c.Value).FirstOrDefaultAsync();
}
