/*
 * Adds stored chat messages and reports about players, and replaces the yes-or-no chat ban on
 * Players with times at which bans end. The old flag is dropped with plain SQL before the new
 * columns are added, and its value is not carried over. Down removes the new tables and columns
 * and adds the flag again as false for all players, so it does not restore earlier bans either.
 */
using System;
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class Chat : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // Rebuilding the table for it could not be undone.
        migrationBuilder.Sql("ALTER TABLE \"Players\" DROP COLUMN \"BannedFromChat\"");

        // A ban is held as its end, and the column takes no null. Existing players get the first
        // moment of year 1, an end that is long past, so comparing it with the present time finds
        // no ban.
        migrationBuilder.AddColumn<DateTime>(
            name: "BanEnds",
            table: "Players",
            nullable: false,
            defaultValue: new DateTime(1, 1, 1, 0, 0, 0, 0, DateTimeKind.Utc));

        // Kept apart from BanEnds, so one can run out while the other still lasts.
        migrationBuilder.AddColumn<DateTime>(
            name: "ChatBanEnds",
            table: "Players",
            nullable: false,
            defaultValue: new DateTime(1, 1, 1, 0, 0, 0, 0, DateTimeKind.Utc));

        // PlayerId may be null, which allows a message that belongs to no player.
        migrationBuilder.CreateTable(
            name: "ChatMessages",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: true),
                Room = table.Column<string>(nullable: false),
                Text = table.Column<string>(nullable: false),
                Background = table.Column<string>(nullable: false),
                Sent = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_ChatMessages", x => x.Id);
                // Applies just to messages that have a player; those are deleted with the player,
                // while the ones with null stay.
                table.ForeignKey(
                    name: "FK_ChatMessages_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // PlayerId and AboutId both point at Players, and Said keeps a text in the report itself,
        // with no reference to a row in ChatMessages.
        migrationBuilder.CreateTable(
            name: "Reports",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                AboutId = table.Column<long>(nullable: false),
                Kind = table.Column<int>(nullable: false),
                Said = table.Column<string>(nullable: false),
                Sent = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Reports", x => x.Id);
                // A report goes when the player it is about is deleted, and the next key does the
                // same for the player who made it.
                table.ForeignKey(
                    name: "FK_Reports_Players_AboutId",
                    column: x => x.AboutId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
                table.ForeignKey(
                    name: "FK_Reports_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateIndex(
            name: "IX_ChatMessages_PlayerId",
            table: "ChatMessages",
            column: "PlayerId");

        // Within one room the entries are ordered by Id, so the latest messages of a room can be
        // read from the end of its range without sorting.
        migrationBuilder.CreateIndex(
            name: "IX_ChatMessages_Room_Id",
            table: "ChatMessages",
            columns: new[] { "Room", "Id" });

        // The unique index below starts with PlayerId, so looking up reports about a player needs
        // this one.
        migrationBuilder.CreateIndex(
            name: "IX_Reports_AboutId",
            table: "Reports",
            column: "AboutId");

        // Allows one report per reporter, reported player and kind. If player 7 has reported
        // player 12 with kind 1, the same again fails, but kind 2 is accepted. Code that adds a
        // report has to expect the duplicate.
        migrationBuilder.CreateIndex(
            name: "IX_Reports_PlayerId_AboutId_Kind",
            table: "Reports",
            columns: new[] { "PlayerId", "AboutId", "Kind" },
            unique: true);
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropTable(
            name: "ChatMessages");

        migrationBuilder.DropTable(
            name: "Reports");

        migrationBuilder.DropColumn(
            name: "BanEnds",
            table: "Players");

        migrationBuilder.DropColumn(
            name: "ChatBanEnds",
            table: "Players");

        migrationBuilder.AddColumn<bool>(
            name: "BannedFromChat",
            table: "Players",
            nullable: false,
            defaultValue: false);
    }
}
