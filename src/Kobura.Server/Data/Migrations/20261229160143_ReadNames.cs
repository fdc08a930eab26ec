/*
 * Adds a required Read text to OldNames with an index for searching by it, and Down removes both.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class ReadNames : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.AddColumn<string>(
            name: "Read",
            table: "OldNames",
            nullable: false,
            defaultValue: "");

        // The index is not unique, and could not be: the names already stored all share the same
        // default.
        migrationBuilder.CreateIndex(
            name: "IX_OldNames_Read",
            table: "OldNames",
            column: "Read");
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        // The index goes before the column it is built on.
        migrationBuilder.DropIndex(
            name: "IX_OldNames_Read",
            table: "OldNames");

        migrationBuilder.DropColumn(
            name: "Read",
            table: "OldNames");
    }
}
