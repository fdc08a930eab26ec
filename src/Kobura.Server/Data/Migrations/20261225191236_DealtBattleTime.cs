/*
 * Adds a required Dealt time to DealtBattle, and Down drops the column with its times.
 */
using System;
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class DealtBattleTime : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // Existing rows get the first moment of year 1, which sorts before any real time.
        // PostgreSQL's provider wants UTC values for timestamps with a time zone.
        migrationBuilder.AddColumn<DateTime>(
            name: "Dealt",
            table: "DealtBattle",
            nullable: false,
            defaultValue: new DateTime(1, 1, 1, 0, 0, 0, 0, DateTimeKind.Utc));
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropColumn(
            name: "Dealt",
            table: "DealtBattle");
    }
}
