/*
 * Adds a Shown number to Creations and builds indexes that put it ahead of the sort columns, so a
 * list can filter on Shown and read its rows already in order. Up replaces two indexes based on
 * State, adds the column, creates the new indexes and then computes Shown for existing rows from
 * State and Traits. Down removes all of this and restores the two State indexes.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class CreationOrders : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_State_Downloads",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_State_Likes",
            table: "Creations");

        // Existing rows start at 0, and those that neither UPDATE below matches keep it.
        migrationBuilder.AddColumn<int>(
            name: "Shown",
            table: "Creations",
            nullable: false,
            defaultValue: 0);

        // The descending flags pair up with the columns by position, so only Id runs backwards:
        // within one Kind, Edition, Category and Shown, the highest Id comes first.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Category_Shown_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Category", "Shown", "Id" },
            descending: new[] { false, false, false, false, true });

        // Id breaks ties and so makes the order definite: with downloads 9, 3 and 9 on Ids 8, 10
        // and 12, the order is 12, 8, 10.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_Downloads_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "Downloads", "Id" },
            descending: new[] { false, false, false, true, true });

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "Id" },
            descending: new[] { false, false, false, true });

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_Likes_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "Likes", "Id" },
            descending: new[] { false, false, false, true, true });

        // With no descending flags, every column ascends, so NameKey runs forwards and equal keys
        // follow the lowest Id first.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_NameKey_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "NameKey", "Id" });

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_Rating_Likes_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "Rating", "Likes", "Id" },
            descending: new[] { false, false, false, true, true, true });

        migrationBuilder.CreateIndex(
            name: "IX_CreationFacets_Name_Word_CreationId",
            table: "CreationFacets",
            columns: new[] { "Name", "Word", "CreationId" });

        // The mask 5 looks at the bits worth 1 and 4 only. Rows in State 2 with neither bit get 1:
        // Traits 2 gives 2 & 5 = 0.
        migrationBuilder.Sql("UPDATE \"Creations\" SET \"Shown\" = 1 WHERE \"State\" = 2 AND (\"Traits\" & 5) = 0");
        // Here the bit worth 4 must be set and the bit worth 1 clear: Traits 6 gives 4 and so
        // Shown 2, while Traits 5 gives 5 and stays 0. No row can match both updates, so their
        // order does not matter.
        migrationBuilder.Sql("UPDATE \"Creations\" SET \"Shown\" = 2 WHERE \"State\" = 2 AND (\"Traits\" & 5) = 4");
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        // Indexes that contain Shown go before the column does, because SQLite refuses to drop a
        // column that an index still uses.
        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Category_Shown_Id",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Shown_Downloads_Id",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Shown_Id",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Shown_Likes_Id",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Shown_NameKey_Id",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Shown_Rating_Likes_Id",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_CreationFacets_Name_Word_CreationId",
            table: "CreationFacets");

        migrationBuilder.DropColumn(
            name: "Shown",
            table: "Creations");

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_State_Downloads",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "State", "Downloads" });

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_State_Likes",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "State", "Likes" });
    }
}
