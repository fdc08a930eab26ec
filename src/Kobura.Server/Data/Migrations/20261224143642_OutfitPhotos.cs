/*
 * Creates OutfitPhoto, which ties a Picture to an Outfit under a number, and Down drops it with
 * its rows.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class OutfitPhotos : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // Id has no identity annotation, so on PostgreSQL an insert must supply it. Outfit is not
        // unique, so one outfit may have several photos.
        migrationBuilder.CreateTable(
            name: "OutfitPhoto",
            columns: table => new
            {
                Id = table.Column<int>(nullable: false),
                Outfit = table.Column<string>(nullable: false),
                Picture = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_OutfitPhoto", x => x.Id);
            });
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropTable(
            name: "OutfitPhoto");
    }
}
