/*
 * Creates FormerDevice, which records which key hashes belong with which players. Down drops the
 * table, and its index and rows go with it.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class FormerDevices : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.CreateTable(
            name: "FormerDevice",
            columns: table => new
            {
                KeyHash = table.Column<string>(nullable: false),
                PlayerId = table.Column<long>(nullable: false)
            },
            constraints: table =>
            {
                // One hash may stand beside several players and one player beside several hashes,
                // but the same pair is stored once.
                table.PrimaryKey("PK_FormerDevice", x => new { x.KeyHash, x.PlayerId });
                table.ForeignKey(
                    name: "FK_FormerDevice_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // The primary key starts with KeyHash and so does not help a search by PlayerId alone,
        // which deleting a player needs for its cascade.
        migrationBuilder.CreateIndex(
            name: "IX_FormerDevice_PlayerId",
            table: "FormerDevice",
            column: "PlayerId");
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropTable(
            name: "FormerDevice");
    }
}
