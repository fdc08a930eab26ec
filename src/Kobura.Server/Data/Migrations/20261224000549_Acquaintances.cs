/*
 * Stores relations between players and the letters they receive, and adds two switches to Players
 * and a version number to Avatars. Both new tables refer to Players twice, once for the owner of
 * the row and once for the other player, and deleting either one removes the row. Down drops the
 * tables and then the added columns.
 */
using System;
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class Acquaintances : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // False keeps the room of existing players visible as far as this switch goes.
        migrationBuilder.AddColumn<bool>(
            name: "HidesRoom",
            table: "Players",
            nullable: false,
            defaultValue: false);

        // This switch is worded the other way round from HidesRoom, so the same default of false
        // means that existing players do not show it until it is turned on.
        migrationBuilder.AddColumn<bool>(
            name: "ShowsPlay",
            table: "Players",
            nullable: false,
            defaultValue: false);

        migrationBuilder.AddColumn<int>(
            name: "Version",
            table: "Avatars",
            nullable: false,
            defaultValue: 0);

        migrationBuilder.CreateTable(
            name: "Acquaintances",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                OtherId = table.Column<long>(nullable: false),
                IsBlocked = table.Column<bool>(nullable: false),
                Since = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                // The pair is ordered, so (7, 12) and (12, 7) are two rows. Each side can have its
                // own IsBlocked and Since, and a player has at most one row about the same other
                // player, whether blocked or not.
                table.PrimaryKey("PK_Acquaintances", x => new { x.PlayerId, x.OtherId });
                table.ForeignKey(
                    name: "FK_Acquaintances_Players_OtherId",
                    column: x => x.OtherId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
                table.ForeignKey(
                    name: "FK_Acquaintances_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // PlayerId is the player whose letter it is and is required, while FromId can be null for
        // a letter that no player sent.
        migrationBuilder.CreateTable(
            name: "Letters",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                FromId = table.Column<long>(nullable: true),
                Kind = table.Column<string>(nullable: false),
                Text = table.Column<string>(nullable: false),
                Sent = table.Column<DateTime>(nullable: false),
                IsSeen = table.Column<bool>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Letters", x => x.Id);
                // A letter with a null FromId is not bound by this key. One with a sender is
                // deleted along with that sender, even though it belongs to somebody else.
                table.ForeignKey(
                    name: "FK_Letters_Players_FromId",
                    column: x => x.FromId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
                table.ForeignKey(
                    name: "FK_Letters_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // The primary key starts with PlayerId, so finding the rows in which a player is the other
        // side needs an index of its own.
        migrationBuilder.CreateIndex(
            name: "IX_Acquaintances_OtherId",
            table: "Acquaintances",
            column: "OtherId");

        // Lets the database find the letters a player sent when that player is deleted.
        migrationBuilder.CreateIndex(
            name: "IX_Letters_FromId",
            table: "Letters",
            column: "FromId");

        // With Id as the second column, the letters of one player can be read in the order they
        // were inserted without a separate sort.
        migrationBuilder.CreateIndex(
            name: "IX_Letters_PlayerId_Id",
            table: "Letters",
            columns: new[] { "PlayerId", "Id" });
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropTable(
            name: "Acquaintances");

        migrationBuilder.DropTable(
            name: "Letters");

        migrationBuilder.DropColumn(
            name: "HidesRoom",
            table: "Players");

        migrationBuilder.DropColumn(
            name: "ShowsPlay",
            table: "Players");

        migrationBuilder.DropColumn(
            name: "Version",
            table: "Avatars");
    }
}
