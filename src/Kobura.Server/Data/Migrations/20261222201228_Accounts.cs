/*
 * Creates the first tables for accounts and what hangs on them, and drops them again in Down.
 * Players is the root: the other nine tables refer to its Id, and deleting a player takes the
 * dependent rows along, except that a device only forgets a home account. Migrate, called by
 * DatabaseSetup.PrepareDatabase, runs Up on a database whose history lacks this migration. A
 * database that has it recorded doesn't run it again, so a later change of the schema needs a
 * migration of its own.
 */
using System;
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class Accounts : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // Comes first because the foreign keys below refer to it. The columns name no database
        // type, so that SQLite and PostgreSQL each choose their own, and each reads only its own
        // annotation for generating Id. With Autoincrement SQLite keeps the highest number given
        // in sqlite_sequence and doesn't give out the number of a deleted player again;
        // DailyCopy.Restore raises that entry. Columns have no default, so raw SQL that inserts a
        // player must fill each one that can't be null. Role is "" rather than null for players
        // who aren't staff, as KoburaDb.Staff expects.
        migrationBuilder.CreateTable(
            name: "Players",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Name = table.Column<string>(nullable: false),
                NameKey = table.Column<string>(nullable: false),
                Gender = table.Column<string>(nullable: false),
                Email = table.Column<string>(nullable: false),
                EmailConfirmed = table.Column<bool>(nullable: false),
                EmailCode = table.Column<string>(nullable: true),
                PasswordHash = table.Column<string>(nullable: true),
                Role = table.Column<string>(nullable: false),
                Verified = table.Column<bool>(nullable: false),
                Loyalty = table.Column<int>(nullable: false),
                LoyaltyTotal = table.Column<int>(nullable: false),
                Spins = table.Column<int>(nullable: false),
                DrawnSlot = table.Column<int>(nullable: false),
                SelectedRune = table.Column<int>(nullable: false),
                BannedFromChat = table.Column<bool>(nullable: false),
                BannedFromBuilding = table.Column<bool>(nullable: false),
                Created = table.Column<DateTime>(nullable: false),
                LastDay = table.Column<int>(nullable: false),
                DaysPlayed = table.Column<int>(nullable: false),
                PlayStreak = table.Column<int>(nullable: false),
                PlayStreakRecord = table.Column<int>(nullable: false)
            },
            constraints: table =>
            {
                // The number never comes from a name, so a player can be renamed without touching
                // the rows that refer to this key.
                table.PrimaryKey("PK_Players", x => x.Id);
            });

        // PlayerId has no annotation for generated numbers: it must be given, and must be the Id
        // of an existing player.
        migrationBuilder.CreateTable(
            name: "Avatars",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Picture = table.Column<string>(nullable: false),
                Idle = table.Column<int>(nullable: false),
                Frame = table.Column<int>(nullable: false)
            },
            constraints: table =>
            {
                // The key is the player alone, so a player has one avatar at most, and a new one
                // has to replace the row.
                table.PrimaryKey("PK_Avatars", x => x.PlayerId);
                // SQLite carries out the cascade only on connections that have foreign keys turned
                // on, as DatabaseSetup.SqliteFile does. DamagedDatabase.Mend turns them off while
                // it copies, and removes rows without a player afterwards.
                table.ForeignKey(
                    name: "FK_Avatars_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateTable(
            name: "Backups",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Edition = table.Column<string>(nullable: false),
                Payload = table.Column<string>(nullable: false),
                Saved = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                // One backup for each player and edition. As PlayerId stands first, the key's
                // index also finds the rows of one player, and no separate index is needed for the
                // cascade.
                table.PrimaryKey("PK_Backups", x => new { x.PlayerId, x.Edition });
                table.ForeignKey(
                    name: "FK_Backups_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateTable(
            name: "Counters",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Value = table.Column<long>(nullable: false)
            },
            constraints: table =>
            {
                // The ON CONFLICT clause in Counting.Count names these two columns and needs a
                // unique key on exactly them; without it the database rejects the statement. The
                // first count of a name inserts 1, the second finds the row and makes it 2.
                table.PrimaryKey("PK_Counters", x => new { x.PlayerId, x.Name });
                table.ForeignKey(
                    name: "FK_Counters_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Refers to Players twice: PlayerId must be set, while HomePlayerId may be null.
        migrationBuilder.CreateTable(
            name: "Devices",
            columns: table => new
            {
                KeyHash = table.Column<string>(nullable: false),
                PlayerId = table.Column<long>(nullable: false),
                HomePlayerId = table.Column<long>(nullable: true)
            },
            constraints: table =>
            {
                // The digest alone is the key, so a device belongs to one player at a time, while
                // a player can have several devices.
                table.PrimaryKey("PK_Devices", x => x.KeyHash);
                // SetNull needs the column to be nullable. For a device with PlayerId 7 and
                // HomePlayerId 3, deleting player 3 keeps the row with no home, and deleting
                // player 7 removes the row.
                table.ForeignKey(
                    name: "FK_Devices_Players_HomePlayerId",
                    column: x => x.HomePlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.SetNull);
                table.ForeignKey(
                    name: "FK_Devices_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Has a generated Id of its own, unlike the other tables that belong to a player.
        migrationBuilder.CreateTable(
            name: "Outfits",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                Edition = table.Column<string>(nullable: false),
                Number = table.Column<int>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Idle = table.Column<int>(nullable: false),
                Saved = table.Column<DateTime>(nullable: false),
                Preview = table.Column<string>(nullable: false),
                Equipment = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                // Since only Id is unique, the database accepts two outfits with the same player,
                // edition and number.
                table.PrimaryKey("PK_Outfits", x => x.Id);
                table.ForeignKey(
                    name: "FK_Outfits_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateTable(
            name: "PartnerActions",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                PartnerId = table.Column<long>(nullable: false),
                Action = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                // The order of the two players matters: a row for players 1 and 2 is another than
                // one for 2 and 1. A pair can have several actions, but each only once in the same
                // direction.
                table.PrimaryKey("PK_PartnerActions", x => new { x.PlayerId, x.PartnerId, x.Action });
                // With the cascade below, a row goes as soon as either of the two players is
                // deleted.
                table.ForeignKey(
                    name: "FK_PartnerActions_Players_PartnerId",
                    column: x => x.PartnerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
                table.ForeignKey(
                    name: "FK_PartnerActions_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateTable(
            name: "Possessions",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Kind = table.Column<string>(nullable: false),
                Key = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                // The key covers the whole row, so a possession is either there or not and has no
                // amount. Inserting the same one twice fails.
                table.PrimaryKey("PK_Possessions", x => new { x.PlayerId, x.Kind, x.Key });
                table.ForeignKey(
                    name: "FK_Possessions_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateTable(
            name: "Records",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Edition = table.Column<string>(nullable: false),
                Score = table.Column<long>(nullable: false),
                Place = table.Column<string>(nullable: false),
                Seen = table.Column<DateTime>(nullable: false),
                Equipment = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                // Holds one record for each player and edition; a newer one must update the row,
                // as a second insert would break the key.
                table.PrimaryKey("PK_Records", x => new { x.PlayerId, x.Edition });
                table.ForeignKey(
                    name: "FK_Records_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Given decides how long a row stays: DatabaseSetup.PrepareDatabase deletes those older
        // than 30 days when it runs.
        migrationBuilder.CreateTable(
            name: "RoomNames",
            columns: table => new
            {
                Name = table.Column<string>(nullable: false),
                PlayerId = table.Column<long>(nullable: false),
                Given = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                // Several players can have had the same name, and one player several names; only
                // the same pair can't occur twice. Name stands first, so the key's index serves
                // searches by name.
                table.PrimaryKey("PK_RoomNames", x => new { x.Name, x.PlayerId });
                table.ForeignKey(
                    name: "FK_RoomNames_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // Neither database makes an index for a foreign key by itself. Without this one, deleting
        // a player would search the whole table for devices to set to null.
        migrationBuilder.CreateIndex(
            name: "IX_Devices_HomePlayerId",
            table: "Devices",
            column: "HomePlayerId");

        migrationBuilder.CreateIndex(
            name: "IX_Devices_PlayerId",
            table: "Devices",
            column: "PlayerId");

        // Not unique. Because it begins with PlayerId, it also serves the cascade from Players, so
        // that Outfits needs no index on that column alone.
        migrationBuilder.CreateIndex(
            name: "IX_Outfits_PlayerId_Edition_Number",
            table: "Outfits",
            columns: new[] { "PlayerId", "Edition", "Number" });

        // The primary key begins with PlayerId and is no help in finding rows by partner, which
        // the cascade from the partner's side has to do.
        migrationBuilder.CreateIndex(
            name: "IX_PartnerActions_PartnerId",
            table: "PartnerActions",
            column: "PartnerId");

        // Uniqueness applies to the key made from the name, not to Name itself.
        // KoburaDb.PlayerCalled relies on it: its SingleOrDefaultAsync throws if two players
        // match. Two simultaneous registrations with the same key can't both succeed either.
        migrationBuilder.CreateIndex(
            name: "IX_Players_NameKey",
            table: "Players",
            column: "NameKey",
            unique: true);

        // Needed beside the primary key, which begins with Name, to find the rows of one player.
        migrationBuilder.CreateIndex(
            name: "IX_RoomNames_PlayerId",
            table: "RoomNames",
            column: "PlayerId");
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        // Tables that refer to Players go first; among themselves they can go in any order, since
        // none refers to another. Their indexes go with them, and so do their rows: running Up
        // again brings back empty tables only.
        migrationBuilder.DropTable(
            name: "Avatars");

        migrationBuilder.DropTable(
            name: "Backups");

        migrationBuilder.DropTable(
            name: "Counters");

        migrationBuilder.DropTable(
            name: "Devices");

        migrationBuilder.DropTable(
            name: "Outfits");

        migrationBuilder.DropTable(
            name: "PartnerActions");

        migrationBuilder.DropTable(
            name: "Possessions");

        migrationBuilder.DropTable(
            name: "Records");

        migrationBuilder.DropTable(
            name: "RoomNames");

        // Must stay last, because PostgreSQL refuses to drop a table while foreign keys of others
        // still refer to it.
        migrationBuilder.DropTable(
            name: "Players");
    }
}
