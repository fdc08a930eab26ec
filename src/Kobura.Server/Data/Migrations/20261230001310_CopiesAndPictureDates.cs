/*
 * Adds an IsCopy flag to Land and a Since time to Avatars, two changes that do not depend on each
 * other, and Down drops both.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class CopiesAndPictureDates : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.AddColumn<bool>(
            name: "IsCopy",
            table: "Land",
            nullable: false,
            defaultValue: false);

        // Avatars already stored get the first moment of year 1, so they count as older than any
        // avatar with a real time.
        migrationBuilder.AddColumn<DateTime>(
            name: "Since",
            table: "Avatars",
            nullable: false,
            defaultValue: new DateTime(1, 1, 1, 0, 0, 0, 0, DateTimeKind.Utc));
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropColumn(
            name: "IsCopy",
            table: "Land");

        migrationBuilder.DropColumn(
            name: "Since",
            table: "Avatars");
    }
}
