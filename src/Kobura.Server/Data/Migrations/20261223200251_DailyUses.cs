/*
 * Creates a table that keeps a day number and a count for each pair of player and name, and drops
 * it on rollback.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class DailyUses : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.CreateTable(
            name: "DailyUse",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Day = table.Column<int>(nullable: false),
                Count = table.Column<int>(nullable: false)
            },
            constraints: table =>
            {
                // Day is not part of the key, so a player has one row per name, not one per day.
                // Counting on another day means updating Day and Count in that row, since a second
                // insert for the same name fails.
                table.PrimaryKey("PK_DailyUse", x => new { x.PlayerId, x.Name });
                table.ForeignKey(
                    name: "FK_DailyUse_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropTable(
            name: "DailyUse");
    }
}
