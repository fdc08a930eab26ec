/*
 * Adds an index on Creations that sorts the rows of each Kind and Edition by Reports, and Down
 * drops it.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class ReportedCreations : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // Reports ascends, so the most reported rows are found by reading a group from its end.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Reports",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Reports" });
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Reports",
            table: "Creations");
    }
}
