using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class PhotoCodes : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.AddColumn<string>(
            name: "Code",
            table: "Creations",
            nullable: true);

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Code",
            table: "Creations",
            column: "Code",
            unique: true);
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropIndex(
            name: "IX_Creations_Code",
            table: "Creations");

        migrationBuilder.DropColumn(
            name: "Code",
            table: "Creations");
    }
}
