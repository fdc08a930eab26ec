using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class CreationFacets : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.AddColumn<int>(
            name: "Strikes",
            table: "Players",
            nullable: false,
            defaultValue: 0);

        migrationBuilder.AddColumn<int>(
            name: "Traits",
            table: "Creations",
            nullable: false,
            defaultValue: 0);

        migrationBuilder.AddColumn<int>(
            name: "Weight",
            table: "Creations",
            nullable: false,
            defaultValue: 0);

        migrationBuilder.CreateTable(
            name: "CreationFacets",
            columns: table => new
            {
                CreationId = table.Column<long>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Word = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_CreationFacets", x => new { x.CreationId, x.Name, x.Word });
                table.ForeignKey(
                    name: "FK_CreationFacets_Creations_CreationId",
                    column: x => x.CreationId,
                    principalTable: "Creations",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropTable(
            name: "CreationFacets");

        migrationBuilder.DropColumn(
            name: "Strikes",
            table: "Players");

        migrationBuilder.DropColumn(
            name: "Traits",
            table: "Creations");

        migrationBuilder.DropColumn(
            name: "Weight",
            table: "Creations");
    }
}
