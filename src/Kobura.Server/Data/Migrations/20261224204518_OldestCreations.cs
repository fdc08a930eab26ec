/*
 * Adds an index on Creations that reads each Kind, Edition and Shown group from the lowest Id up,
 * and Down drops it.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class OldestCreations : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // It has the same columns as IX_Creations_Kind_Edition_Shown_Id, but Id ascends here.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Oldest",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "Id" });
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropIndex(
            name: "IX_Creations_Oldest",
            table: "Creations");
    }
}
