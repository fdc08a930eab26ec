/*
 * Adds a required NewEmail text to Players, and Down drops the column with whatever it holds.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class NewEmail : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // The column refuses null, so players already in the table need the default for it to be
        // added.
        migrationBuilder.AddColumn<string>(
            name: "NewEmail",
            table: "Players",
            nullable: false,
            defaultValue: "");
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropColumn(
            name: "NewEmail",
            table: "Players");
    }
}
