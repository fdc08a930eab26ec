/*
 * Creates the three tables Egg, HatchedPet and Nest, which all hang on Players through PlayerId.
 * Up builds each table with its keys, then indexes PlayerId on the two tables where it is not
 * already the primary key. Down drops the tables, and their rows go with them. None of the three
 * refers to another, so only Players has to exist beforehand.
 */
using System;
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class Pets : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // Both annotations sit on Id because each database provider reads only its own: SQLite
        // takes the autoincrement one and PostgreSQL the identity one. Either way the database
        // numbers new eggs when the insert gives no Id.
        migrationBuilder.CreateTable(
            name: "Egg",
            columns: table => new
            {
                Id = table.Column<int>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                Type = table.Column<int>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Love = table.Column<int>(nullable: false),
                Heat = table.Column<int>(nullable: false),
                Luck = table.Column<int>(nullable: false),
                Nutrition = table.Column<int>(nullable: false),
                IsFirst = table.Column<bool>(nullable: false),
                Came = table.Column<DateTime>(nullable: false),
                Ready = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Egg", x => x.Id);
                // Deleting a player deletes that player's eggs in the database itself, and an egg
                // whose PlayerId matches no player is rejected.
                table.ForeignKey(
                    name: "FK_Egg_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // LetGo is the only column here that accepts null, so a row can exist without that time.
        // Number and Slot have no unique constraint, so the database itself accepts two pets of
        // one player with the same Slot.
        migrationBuilder.CreateTable(
            name: "HatchedPet",
            columns: table => new
            {
                Id = table.Column<int>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                Number = table.Column<int>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Size = table.Column<int>(nullable: false),
                Slot = table.Column<int>(nullable: false),
                Hatched = table.Column<DateTime>(nullable: false),
                LetGo = table.Column<DateTime>(nullable: true)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_HatchedPet", x => x.Id);
                table.ForeignKey(
                    name: "FK_HatchedPet_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // PlayerId is both primary key and foreign key, which limits a player to one nest. It has
        // no autoincrement annotation, since its value has to be the Id of an existing player.
        migrationBuilder.CreateTable(
            name: "Nest",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                NextEgg = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Nest", x => x.PlayerId);
                table.ForeignKey(
                    name: "FK_Nest_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Finding one player's eggs, also when a deleted player cascades, would scan the whole
        // table without this index. Nest needs none, as its primary key already covers PlayerId.
        migrationBuilder.CreateIndex(
            name: "IX_Egg_PlayerId",
            table: "Egg",
            column: "PlayerId");

        migrationBuilder.CreateIndex(
            name: "IX_HatchedPet_PlayerId",
            table: "HatchedPet",
            column: "PlayerId");
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        // The order of these drops is free, and the indexes on PlayerId vanish with their tables.
        migrationBuilder.DropTable(
            name: "Egg");

        migrationBuilder.DropTable(
            name: "HatchedPet");

        migrationBuilder.DropTable(
            name: "Nest");
    }
}
