/*
 * Adds VerifiedLikes to Creations, a stored count of likes given by verified players, and makes
 * the like-based indexes sort by it before Likes. Up drops three old indexes, adds the column,
 * counts from CreationMarks and Players, and only then builds the new indexes. Down drops the
 * count and restores the old indexes, while the marks it was counted from stay untouched.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class VerifiedLikes : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Shown_Likes_Id",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Shown_Rating_Likes_Id",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_State_PlayerId_Likes_Downloads",
            table: "Creations");

        migrationBuilder.AddColumn<int>(
            name: "VerifiedLikes",
            table: "Creations",
            nullable: false,
            defaultValue: 0);

        // The subquery runs once for each creation: with three likes, one of them from an
        // unverified player, the result is 2. COUNT gives 0 when nothing matches, so the required
        // column never receives null. Marks of another Kind are left out.
        migrationBuilder.Sql("""
            UPDATE "Creations" SET "VerifiedLikes" = (
                SELECT COUNT(*) FROM "CreationMarks" AS m JOIN "Players" AS p ON p."Id" = m."PlayerId"
                WHERE m."CreationId" = "Creations"."Id" AND m."Kind" = 'like' AND p."Verified")
            """);

        // Creating the indexes after the UPDATE means they are built once from final counts, not
        // changed row by row.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_Rating_VerifiedLikes_Likes_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "Rating", "VerifiedLikes", "Likes", "Id" },
            descending: new[] { false, false, false, true, true, true, true });

        // Likes decides only between equal VerifiedLikes, and Id after that: 2 verified of 3 likes
        // comes before 1 verified of 50.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_VerifiedLikes_Likes_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "VerifiedLikes", "Likes", "Id" },
            descending: new[] { false, false, false, true, true, true });

        // This one filters on State, not Shown, and groups by PlayerId. It takes the place of the
        // dropped index that ended in Likes and Downloads.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Makers",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "State", "PlayerId", "VerifiedLikes", "Likes", "Downloads" });
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        // The new indexes go first because all three contain the column that is dropped next.
        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Shown_Rating_VerifiedLikes_Likes_Id",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Shown_VerifiedLikes_Likes_Id",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Makers",
            table: "Creations");

        migrationBuilder.DropColumn(
            name: "VerifiedLikes",
            table: "Creations");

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

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_State_PlayerId_Likes_Downloads",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "State", "PlayerId", "Likes", "Downloads" });
    }
}
