/*
 * Adds a claim time and a point count to Players and takes both away again on rollback. Neither
 * column allows null, so each has a default that fills the rows already there.
 */
using System;
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class Economy : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // Existing players get the first moment of year 1, which lies before any present time it
        // is compared with.
        migrationBuilder.AddColumn<DateTime>(
            name: "NextClaim",
            table: "Players",
            nullable: false,
            defaultValue: new DateTime(1, 1, 1, 0, 0, 0, 0, DateTimeKind.Utc));

        migrationBuilder.AddColumn<int>(
            name: "Points",
            table: "Players",
            nullable: false,
            defaultValue: 0);
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropColumn(
            name: "NextClaim",
            table: "Players");

        migrationBuilder.DropColumn(
            name: "Points",
            table: "Players");
    }
}
