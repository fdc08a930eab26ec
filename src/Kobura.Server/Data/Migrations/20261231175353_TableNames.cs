/*
 * Gives CardAccount a required, indexed text column for looking accounts up by, and takes both
 * away again on rollback.
 */
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class TableNames : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // The default fills rows that already exist, since the column refuses null.
        migrationBuilder.AddColumn<string>(
            name: "StyledRead",
            table: "CardAccount",
            nullable: false,
            defaultValue: "");

        migrationBuilder.CreateIndex(
            name: "IX_CardAccount_StyledRead",
            table: "CardAccount",
            column: "StyledRead");
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        // Dropping the column first would take the index with it on PostgreSQL, and this step
        // would then fail.
        migrationBuilder.DropIndex(
            name: "IX_CardAccount_StyledRead",
            table: "CardAccount");

        migrationBuilder.DropColumn(
            name: "StyledRead",
            table: "CardAccount");
    }
}
