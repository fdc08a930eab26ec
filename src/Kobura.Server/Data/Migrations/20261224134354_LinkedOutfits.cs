/*
 * Creates LinkedOutfit, a table of pairs of outfit names, and Down drops it with its rows.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class LinkedOutfits : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.CreateTable(
            name: "LinkedOutfit",
            columns: table => new
            {
                Outfit = table.Column<string>(maxLength: 100, nullable: false),
                Other = table.Column<string>(maxLength: 100, nullable: false)
            },
            constraints: table =>
            {
                // The key spans both columns, so an outfit can have many partners but each ordered
                // pair occurs once. A, B and B, A count as two different rows.
                table.PrimaryKey("PK_LinkedOutfit", x => new { x.Outfit, x.Other });
            });
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropTable(
            name: "LinkedOutfit");
    }
}
