using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class OldRequests : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // Who had asked somebody to be friends and blocked them later still had an open request, and perhaps a yes since. Friends have added each other before a block.
        migrationBuilder.Sql("""
            UPDATE "Acquaintances" SET "HadAdded" = false
            WHERE "IsBlocked" AND "HadAdded" AND NOT EXISTS (SELECT 1 FROM "Acquaintances" AS other
                WHERE other."PlayerId" = "Acquaintances"."OtherId" AND other."OtherId" = "Acquaintances"."PlayerId"
                    AND (other."HadAdded" OR (NOT other."IsBlocked" AND other."Since" <= "Acquaintances"."Since")))
            """);
        migrationBuilder.Sql("""
            DELETE FROM "Letters" WHERE "Kind" = 'friend' AND EXISTS (SELECT 1 FROM "Acquaintances" AS sender
                WHERE sender."PlayerId" = "Letters"."FromId" AND sender."OtherId" = "Letters"."PlayerId" AND sender."IsBlocked")
            """);
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
    }
}
