/*
 * Adds a quest count to Records and a text to Players, and sets Verified for players whose email
 * is confirmed. Down drops the two columns but leaves Verified as Up made it, because the earlier
 * values are not kept.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class Progress : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.AddColumn<int>(
            name: "Quests",
            table: "Records",
            nullable: false,
            defaultValue: 0);

        // Existing players start with an empty text, as null is not allowed.
        migrationBuilder.AddColumn<string>(
            name: "Untold",
            table: "Players",
            nullable: false,
            defaultValue: "");

        // Who confirmed an address before this counted has earned it too.
        migrationBuilder.Sql("UPDATE \"Players\" SET \"Verified\" = (\"Verified\" OR \"EmailConfirmed\");");
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropColumn(
            name: "Quests",
            table: "Records");

        migrationBuilder.DropColumn(
            name: "Untold",
            table: "Players");
    }
}
