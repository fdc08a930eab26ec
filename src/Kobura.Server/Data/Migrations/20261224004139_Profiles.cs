/*
 * Adds a text about themselves to Players, a table of names that players had before, and an index
 * for ranking Records by score. Down undoes all three, and the stored names and texts are lost
 * with it.
 */
using System;
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class Profiles : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.AddColumn<string>(
            name: "AboutMe",
            table: "Players",
            nullable: false,
            defaultValue: "");

        // A player can have many rows, each with a name and the time in Until. Name has no unique
        // rule, so the same name can appear again for the same player or for another.
        migrationBuilder.CreateTable(
            name: "OldNames",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Until = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_OldNames", x => x.Id);
                table.ForeignKey(
                    name: "FK_OldNames_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Records is already there and just gains an index. Edition comes first, so the scores of
        // one edition lie together in order and its best ones can be read without sorting the
        // table.
        migrationBuilder.CreateIndex(
            name: "IX_Records_Edition_Score",
            table: "Records",
            columns: new[] { "Edition", "Score" });

        migrationBuilder.CreateIndex(
            name: "IX_OldNames_PlayerId",
            table: "OldNames",
            column: "PlayerId");
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropTable(
            name: "OldNames");

        // Needs its own step because Records stays, whereas the index on OldNames went with its
        // table.
        migrationBuilder.DropIndex(
            name: "IX_Records_Edition_Score",
            table: "Records");

        migrationBuilder.DropColumn(
            name: "AboutMe",
            table: "Players");
    }
}
