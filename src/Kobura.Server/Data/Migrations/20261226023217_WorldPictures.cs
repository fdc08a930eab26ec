/*
 * Adds a Version number to Creations and a MorePictures text to CreationContents, and Down drops
 * both columns with their values.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class WorldPictures : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // Existing creations start at version 1, not 0.
        migrationBuilder.AddColumn<int>(
            name: "Version",
            table: "Creations",
            nullable: false,
            defaultValue: 1);

        // Neither new column accepts null, so the default fills the rows already there.
        migrationBuilder.AddColumn<string>(
            name: "MorePictures",
            table: "CreationContents",
            nullable: false,
            defaultValue: "");
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropColumn(
            name: "Version",
            table: "Creations");

        migrationBuilder.DropColumn(
            name: "MorePictures",
            table: "CreationContents");
    }
}
