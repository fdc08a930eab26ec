/*
 * Adds an index on Creations that keeps each player's rows together within one Kind, Edition and
 * State, and Down drops it.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class MakersInLists : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // Likes and Downloads come last so that totals per player can be read from the index
        // without visiting the table.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_State_PlayerId_Likes_Downloads",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "State", "PlayerId", "Likes", "Downloads" });
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_State_PlayerId_Likes_Downloads",
            table: "Creations");
    }
}
