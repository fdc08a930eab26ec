using System;
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class SmallAvatars : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.AddColumn<int>(
            name: "Gems",
            table: "Players",
            nullable: false,
            defaultValue: 0);

        migrationBuilder.AddColumn<int>(
            name: "Gold",
            table: "Players",
            nullable: false,
            defaultValue: 0);

        migrationBuilder.CreateTable(
            name: "Clock",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Ends = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Clock", x => new { x.PlayerId, x.Name });
                table.ForeignKey(
                    name: "FK_Clock_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateTable(
            name: "Stock",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Amount = table.Column<long>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Stock", x => new { x.PlayerId, x.Name });
                table.ForeignKey(
                    name: "FK_Stock_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateTable(
            name: "WeekResult",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Week = table.Column<int>(nullable: false),
                Waves = table.Column<int>(nullable: false),
                Hardest = table.Column<int>(nullable: false),
                Last = table.Column<DateTime>(nullable: false),
                IsSettled = table.Column<bool>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_WeekResult", x => new { x.PlayerId, x.Week });
                table.ForeignKey(
                    name: "FK_WeekResult_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateIndex(
            name: "IX_WeekResult_Week_Waves",
            table: "WeekResult",
            columns: new[] { "Week", "Waves" });
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropTable(
            name: "Clock");

        migrationBuilder.DropTable(
            name: "Stock");

        migrationBuilder.DropTable(
            name: "WeekResult");

        migrationBuilder.DropColumn(
            name: "Gems",
            table: "Players");

        migrationBuilder.DropColumn(
            name: "Gold",
            table: "Players");
    }
}
