using System;
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class Contests : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.CreateTable(
            name: "ContestEntries",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                ContestId = table.Column<int>(nullable: false),
                PlayerId = table.Column<long>(nullable: false),
                Look = table.Column<string>(nullable: false),
                Idle = table.Column<int>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_ContestEntries", x => x.Id);
                table.ForeignKey(
                    name: "FK_ContestEntries_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateTable(
            name: "ContestVotes",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Day = table.Column<DateTime>(nullable: false),
                ContestId = table.Column<int>(nullable: false),
                LookId = table.Column<long>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_ContestVotes", x => new { x.PlayerId, x.Day });
                table.ForeignKey(
                    name: "FK_ContestVotes_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateIndex(
            name: "IX_ContestEntries_ContestId_PlayerId",
            table: "ContestEntries",
            columns: new[] { "ContestId", "PlayerId" },
            unique: true);

        migrationBuilder.CreateIndex(
            name: "IX_ContestEntries_PlayerId",
            table: "ContestEntries",
            column: "PlayerId");

        migrationBuilder.CreateIndex(
            name: "IX_ContestVotes_ContestId_LookId",
            table: "ContestVotes",
            columns: new[] { "ContestId", "LookId" });
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropTable(
            name: "ContestEntries");

        migrationBuilder.DropTable(
            name: "ContestVotes");
    }
}
