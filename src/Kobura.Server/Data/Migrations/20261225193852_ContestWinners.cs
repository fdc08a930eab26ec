/*
 * Adds a required IsTold flag to ContestEntries, and Down drops the column, losing which entries
 * were marked.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class ContestWinners : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // Entries that exist when this runs all start as false, those of past contests included.
        migrationBuilder.AddColumn<bool>(
            name: "IsTold",
            table: "ContestEntries",
            nullable: false,
            defaultValue: false);
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropColumn(
            name: "IsTold",
            table: "ContestEntries");
    }
}
