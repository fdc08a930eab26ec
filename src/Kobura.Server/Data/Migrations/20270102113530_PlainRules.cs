/*
 * Takes a table and several columns out of the database, deletes rows, recounts the figures of
 * creations, rewrites the text of reports and builds indexes without the dropped columns. The
 * order in Up counts: indexes go before the columns they contain, then the data is changed, and
 * new indexes come last, over the final values. Down restores the schema alone: the table returns
 * empty and the columns with defaults, while deleted rows, earlier counts and former texts don't
 * come back.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class PlainRules : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // SQLite drops a table's indexes along with it, so IX_FormerDevice_PlayerId, which Down
        // creates in a step of its own, needs none here.
        migrationBuilder.DropTable(
            name: "FormerDevice");

        // SQLite refuses to drop a column that an index still contains, so this index and the next
        // two must go before VerifiedLikes does.
        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Shown_Rating_VerifiedLikes_Likes_Id",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Shown_VerifiedLikes_Likes_Id",
            table: "Creations");

        // The name is used again below for an index without VerifiedLikes, which couldn't be
        // created while this one exists.
        migrationBuilder.DropIndex(
            name: "IX_Creations_Makers",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_CardAccount_StyledRead",
            table: "CardAccount");

        // In SQLite, EF's own DropColumn would copy the whole tables.
        migrationBuilder.Sql("""ALTER TABLE "Creations" DROP COLUMN "VerifiedLikes" """);
        migrationBuilder.Sql("""ALTER TABLE "CardAccount" DROP COLUMN "StyledRead" """);
        migrationBuilder.Sql("""ALTER TABLE "Acquaintances" DROP COLUMN "Called" """);
        migrationBuilder.Sql("""ALTER TABLE "Acquaintances" DROP COLUMN "HadAdded" """);
        migrationBuilder.Sql("""ALTER TABLE "ChatMessages" DROP COLUMN "Here" """);

        // Nothing reads these rows any more.
        migrationBuilder.Sql("""
            DELETE FROM "Clock" WHERE "Name" LIKE 'newcomer %' OR "Name" LIKE 'former password %' OR "Name" LIKE 'backup % before'
                OR "Name" IN ('deletion', 'in row before', 'badWords')
            """);
        migrationBuilder.Sql("""DELETE FROM "Counters" WHERE "Name" LIKE 'inbox %' OR "Name" IN ('partnersGone', 'badWords') """);
        migrationBuilder.Sql("""DELETE FROM "Letters" WHERE "Kind" = 'warning' """);
        migrationBuilder.Sql("""DELETE FROM "ChatMessages" WHERE "Room" IN ('shown', 'taken away') OR "Room" LIKE '†%' """);

        // A block ends the friendship for both.
        migrationBuilder.Sql("""
            DELETE FROM "Acquaintances" AS other WHERE NOT other."IsBlocked" AND EXISTS (SELECT 1 FROM "Acquaintances" AS b
                WHERE b."IsBlocked" AND b."PlayerId" = other."OtherId" AND b."OtherId" = other."PlayerId")
            """);

        // Forbidden names stay. They are the entries that end after 2100.
        migrationBuilder.Sql("""DELETE FROM "OldNames" WHERE "Name" = '' AND "Until" < '2100-01-01' """);

        // AccountsPart fills these in again after the migration.
        migrationBuilder.Sql("""UPDATE "Players" SET "NameRead" = '' """);

        // Counts afresh from CreationMarks, whatever the columns held: three 'like' rows and one
        // 'download' row give 3 and 1, and a creation without marks gets 0, not null. The indexes
        // on Likes are built afterwards, so this needn't update them.
        migrationBuilder.Sql("""
            UPDATE "Creations" SET
                "Likes" = (SELECT COUNT(*) FROM "CreationMarks" AS m WHERE m."CreationId" = "Creations"."Id" AND m."Kind" = 'like'),
                "Downloads" = (SELECT COUNT(*) FROM "CreationMarks" AS m WHERE m."CreationId" = "Creations"."Id" AND m."Kind" = 'download')
            """);

        // Complaints had signs in place of names, each at the beginning of a line.
        const string Line = "'\n'";
        // A line break goes before the text so that its first line matches like the others; substr
        // from 2 takes it off again. The doubled sign is removed first, or the next step would
        // take its first half for a name. If PlayerId is Ann and AboutId is Bob, '†Hi' becomes Ann
        // in bold with a colon, then 'Hi'; '‡No' becomes the same with Bob and 'No'. Signs within
        // a line stay.
        migrationBuilder.Sql($"""
            UPDATE "Reports" SET "Said" = substr(replace(replace(replace({Line} || "Said", {Line} || '††', {Line}),
                {Line} || '†', {Line} || '<b>' || (SELECT "Name" FROM "Players" WHERE "Id" = "Reports"."PlayerId") || ':</b> '),
                {Line} || '‡', {Line} || '<b>' || (SELECT "Name" FROM "Players" WHERE "Id" = "Reports"."AboutId") || ':</b> '), 2)
            """);

        // Fits a search for one Kind, Edition and Shown with the most likes first; among equal
        // counts the higher Id leads, so the order is unambiguous.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_Likes_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "Likes", "Id" },
            descending: new[] { false, false, false, true, true });

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_Rating_Likes_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "Rating", "Likes", "Id" },
            descending: new[] { false, false, false, true, true, true });

        // Ascending throughout, as no directions are given. A query over one player's creations
        // can take Likes and Downloads from the index without reading the table.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Makers",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "State", "PlayerId", "Likes", "Downloads" });
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Shown_Likes_Id",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Shown_Rating_Likes_Id",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Makers",
            table: "Creations");

        // The column isn't nullable, so existing rows need a value: they start at 0, and nothing
        // here counts them again.
        migrationBuilder.AddColumn<int>(
            name: "VerifiedLikes",
            table: "Creations",
            nullable: false,
            defaultValue: 0);

        migrationBuilder.AddColumn<string>(
            name: "StyledRead",
            table: "CardAccount",
            nullable: false,
            defaultValue: "");

        migrationBuilder.AddColumn<string>(
            name: "Called",
            table: "Acquaintances",
            nullable: false,
            defaultValue: "");

        migrationBuilder.AddColumn<DateTime>(
            name: "Here",
            table: "ChatMessages",
            nullable: true);

        migrationBuilder.AddColumn<bool>(
            name: "HadAdded",
            table: "Acquaintances",
            nullable: false,
            defaultValue: false);

        migrationBuilder.CreateTable(
            name: "FormerDevice",
            columns: table => new
            {
                KeyHash = table.Column<string>(nullable: false),
                PlayerId = table.Column<long>(nullable: false),
                IsHome = table.Column<bool>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_FormerDevice", x => new { x.KeyHash, x.PlayerId });
                table.ForeignKey(
                    name: "FK_FormerDevice_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // VerifiedLikes must have been added by now, as this index and the next two contain it.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_Rating_VerifiedLikes_Likes_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "Rating", "VerifiedLikes", "Likes", "Id" },
            descending: new[] { false, false, false, true, true, true, true });

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_VerifiedLikes_Likes_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "VerifiedLikes", "Likes", "Id" },
            descending: new[] { false, false, false, true, true, true });

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Makers",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "State", "PlayerId", "VerifiedLikes", "Likes", "Downloads" });

        // Must not be unique: existing rows have all just got the same default.
        migrationBuilder.CreateIndex(
            name: "IX_CardAccount_StyledRead",
            table: "CardAccount",
            column: "StyledRead");

        // The primary key begins with KeyHash, so it can't serve a search by PlayerId, such as the
        // one that the cascade makes when a player is deleted.
        migrationBuilder.CreateIndex(
            name: "IX_FormerDevice_PlayerId",
            table: "FormerDevice",
            column: "PlayerId");
    }
}
