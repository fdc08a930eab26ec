/*
 * Adds an optional time to chat messages and a required name to acquaintances, then fills that
 * name for blocked rows.
 */
using System;
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class NamesThenAndWhoWasHere : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.AddColumn<DateTime>(
            name: "Here",
            table: "ChatMessages",
            nullable: true);

        migrationBuilder.AddColumn<string>(
            name: "Called",
            table: "Acquaintances",
            nullable: false,
            defaultValue: "");
        // Needs the column added just above. It copies the current name of the row's own PlayerId,
        // not of OtherId, and rows that aren't blocked keep the default.
        migrationBuilder.Sql("""
            UPDATE "Acquaintances" SET "Called" = (SELECT "Name" FROM "Players" WHERE "Players"."Id" = "Acquaintances"."PlayerId") WHERE "IsBlocked"
            """);
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropColumn(
            name: "Here",
            table: "ChatMessages");

        migrationBuilder.DropColumn(
            name: "Called",
            table: "Acquaintances");
    }
}
