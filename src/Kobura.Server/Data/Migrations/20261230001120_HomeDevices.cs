/*
 * Adds a required IsHome flag to FormerDevice, and Down drops the column with its marks.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class HomeDevices : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // The flag belongs to a pair of hash and player, so one hash can be home for one player
        // and not for another.
        migrationBuilder.AddColumn<bool>(
            name: "IsHome",
            table: "FormerDevice",
            nullable: false,
            defaultValue: false);
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropColumn(
            name: "IsHome",
            table: "FormerDevice");
    }
}
