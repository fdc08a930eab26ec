/*
 * Adds a required Passed number to Avatars, and Down drops the column with its values.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class PassedPictures : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // Avatars already stored start at 0, as the column accepts no null.
        migrationBuilder.AddColumn<int>(
            name: "Passed",
            table: "Avatars",
            nullable: false,
            defaultValue: 0);
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropColumn(
            name: "Passed",
            table: "Avatars");
    }
}
