using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class PlayersInLists : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.AddColumn<string>(
            name: "System",
            table: "Records",
            nullable: false,
            defaultValue: "");

        migrationBuilder.AddColumn<string>(
            name: "Version",
            table: "Records",
            nullable: false,
            defaultValue: "");

        migrationBuilder.AddColumn<string>(
            name: "NameColors",
            table: "Players",
            nullable: false,
            defaultValue: "");

        migrationBuilder.AddColumn<bool>(
            name: "HadAdded",
            table: "Acquaintances",
            nullable: false,
            defaultValue: false);
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropColumn(
            name: "System",
            table: "Records");

        migrationBuilder.DropColumn(
            name: "Version",
            table: "Records");

        migrationBuilder.DropColumn(
            name: "NameColors",
            table: "Players");

        migrationBuilder.DropColumn(
            name: "HadAdded",
            table: "Acquaintances");
    }
}
