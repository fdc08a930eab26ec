/*
 * Adds tables for the gear and the vouchers a player owns, along with a number and a text on
 * Players. Both tables refer to Players with a cascading foreign key, so their rows disappear with
 * the player. Down drops the tables and the columns together with what they hold.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class Bag : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // Players who already exist start at version 0.
        migrationBuilder.AddColumn<int>(
            name: "BagVersion",
            table: "Players",
            nullable: false,
            defaultValue: 0);

        migrationBuilder.AddColumn<string>(
            name: "Status",
            table: "Players",
            nullable: false,
            defaultValue: "");

        // Each piece of gear is a row with its own Id and its own numbers, so a player can own
        // several of the same Kind that differ in Damage or Chance. The table has no unique rule
        // on Place and Cell and accepts two rows of one player with the same pair.
        migrationBuilder.CreateTable(
            name: "OwnedGear",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                Kind = table.Column<string>(nullable: false),
                Place = table.Column<int>(nullable: false),
                Cell = table.Column<int>(nullable: false),
                Damage = table.Column<int>(nullable: false),
                Critical = table.Column<int>(nullable: false),
                Chance = table.Column<int>(nullable: false),
                Fire = table.Column<int>(nullable: false),
                Electro = table.Column<int>(nullable: false),
                Light = table.Column<int>(nullable: false),
                Ice = table.Column<int>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_OwnedGear", x => x.Id);
                table.ForeignKey(
                    name: "FK_OwnedGear_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Vouchers are not counted in a column: a player with three of the same Kind and Level has
        // three rows, and using one up means deleting one row by its Id.
        migrationBuilder.CreateTable(
            name: "Voucher",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                Kind = table.Column<string>(nullable: false),
                Level = table.Column<int>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Voucher", x => x.Id);
                table.ForeignKey(
                    name: "FK_Voucher_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // The primary key is the Id alone, so this index is what finds the gear of one player,
        // both for loading it and for the cascade when the player is deleted. It is not unique, as
        // a player can have many pieces.
        migrationBuilder.CreateIndex(
            name: "IX_OwnedGear_PlayerId",
            table: "OwnedGear",
            column: "PlayerId");

        migrationBuilder.CreateIndex(
            name: "IX_Voucher_PlayerId",
            table: "Voucher",
            column: "PlayerId");
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        // The two tables refer to Players and not to each other, so either can be dropped first.
        migrationBuilder.DropTable(
            name: "OwnedGear");

        migrationBuilder.DropTable(
            name: "Voucher");

        migrationBuilder.DropColumn(
            name: "BagVersion",
            table: "Players");

        migrationBuilder.DropColumn(
            name: "Status",
            table: "Players");
    }
}
