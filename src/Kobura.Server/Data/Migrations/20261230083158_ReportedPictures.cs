/*
 * Ties each report to a Version and keeps a copy of the reported picture in its own table. Up
 * drops the old unique index, adds the column and the table, fills both from Avatars for reports
 * of Kind 2, and then builds a unique index that includes Version. Down deletes the copies and
 * returns to uniqueness without Version.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class ReportedPictures : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropIndex(
            name: "IX_Reports_PlayerId_AboutId_Kind",
            table: "Reports");

        migrationBuilder.AddColumn<int>(
            name: "Version",
            table: "Reports",
            nullable: false,
            defaultValue: 0);

        migrationBuilder.CreateTable(
            name: "ReportedPictures",
            columns: table => new
            {
                ReportId = table.Column<long>(nullable: false),
                Picture = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                // ReportId is both primary and foreign key, so a report has at most one picture,
                // which is deleted along with it.
                table.PrimaryKey("PK_ReportedPictures", x => x.ReportId);
                table.ForeignKey(
                    name: "FK_ReportedPictures_Reports_ReportId",
                    column: x => x.ReportId,
                    principalTable: "Reports",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Complaints that are open keep the pictures that are shown now.
        migrationBuilder.Sql("""
            UPDATE "Reports" SET "Version" = COALESCE((SELECT a."Version" FROM "Avatars" AS a WHERE a."PlayerId" = "Reports"."AboutId"), 0) WHERE "Kind" = 2
            """);
        // The picture is copied, so it stays with the report when the avatar changes later. The
        // inner join leaves out reports about players who have no avatar.
        migrationBuilder.Sql("""
            INSERT INTO "ReportedPictures" ("ReportId", "Picture")
                SELECT r."Id", a."Picture" FROM "Reports" AS r JOIN "Avatars" AS a ON a."PlayerId" = r."AboutId" WHERE r."Kind" = 2 AND a."Picture" <> ''
            """);

        // Version is part of the key, so a player can report the same avatar again once its
        // version changes: 7, 9, 2, 3 and 7, 9, 2, 4 may both exist, but neither twice.
        migrationBuilder.CreateIndex(
            name: "IX_Reports_PlayerId_AboutId_Kind_Version",
            table: "Reports",
            columns: new[] { "PlayerId", "AboutId", "Kind", "Version" },
            unique: true);
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropTable(
            name: "ReportedPictures");

        migrationBuilder.DropIndex(
            name: "IX_Reports_PlayerId_AboutId_Kind_Version",
            table: "Reports");

        migrationBuilder.DropColumn(
            name: "Version",
            table: "Reports");

        // Building this requires that PlayerId, AboutId and Kind together occur only once, since
        // Version no longer tells rows apart.
        migrationBuilder.CreateIndex(
            name: "IX_Reports_PlayerId_AboutId_Kind",
            table: "Reports",
            columns: new[] { "PlayerId", "AboutId", "Kind" },
            unique: true);
    }
}
