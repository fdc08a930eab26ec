/*
 * Adds a required OnlyFriendsWrite flag to Players, and Down drops the column, losing each
 * player's choice.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class OnlyFriendsWrite : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // Existing players start with false, so the flag is off until something sets it.
        migrationBuilder.AddColumn<bool>(
            name: "OnlyFriendsWrite",
            table: "Players",
            nullable: false,
            defaultValue: false);
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropColumn(
            name: "OnlyFriendsWrite",
            table: "Players");
    }
}
