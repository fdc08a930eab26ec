using System;
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class Bonds : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.CreateTable(
            name: "Bonds",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                OtherId = table.Column<long>(nullable: false),
                Since = table.Column<DateTime>(nullable: false),
                IsBond = table.Column<bool>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Bonds", x => new { x.PlayerId, x.OtherId });
                table.ForeignKey(
                    name: "FK_Bonds_Players_OtherId",
                    column: x => x.OtherId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
                table.ForeignKey(
                    name: "FK_Bonds_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateIndex(
            name: "IX_Bonds_OtherId",
            table: "Bonds",
            column: "OtherId");
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropTable(
            name: "Bonds");
    }
}
