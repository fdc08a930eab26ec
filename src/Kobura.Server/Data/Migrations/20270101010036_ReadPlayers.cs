/*
 * Gives Players a required, indexed text column for looking players up by, and takes both away
 * again on rollback.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class ReadPlayers : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // Existing players receive the default, because the column refuses null.
        migrationBuilder.AddColumn<string>(
            name: "NameRead",
            table: "Players",
            nullable: false,
            defaultValue: "");

        migrationBuilder.CreateIndex(
            name: "IX_Players_NameRead",
            table: "Players",
            column: "NameRead");
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        // The index goes first, as PostgreSQL would remove it together with the column and leave
        // nothing to drop.
        migrationBuilder.DropIndex(
            name: "IX_Players_NameRead",
            table: "Players");

        migrationBuilder.DropColumn(
            name: "NameRead",
            table: "Players");
    }
}
