using System;
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class Clans : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.CreateTable(
            name: "Clans",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Name = table.Column<string>(nullable: false),
                NameKey = table.Column<string>(nullable: false),
                ShortName = table.Column<string>(nullable: false),
                Flag = table.Column<int>(nullable: false),
                Founded = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Clans", x => x.Id);
            });

        migrationBuilder.CreateTable(
            name: "ClanMembers",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                ClanId = table.Column<long>(nullable: false),
                Rank = table.Column<int>(nullable: false),
                IsApproved = table.Column<bool>(nullable: false),
                Since = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_ClanMembers", x => x.PlayerId);
                table.ForeignKey(
                    name: "FK_ClanMembers_Clans_ClanId",
                    column: x => x.ClanId,
                    principalTable: "Clans",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
                table.ForeignKey(
                    name: "FK_ClanMembers_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateIndex(
            name: "IX_ClanMembers_ClanId",
            table: "ClanMembers",
            column: "ClanId");

        migrationBuilder.CreateIndex(
            name: "IX_Clans_NameKey",
            table: "Clans",
            column: "NameKey",
            unique: true);

        migrationBuilder.CreateIndex(
            name: "IX_Clans_ShortName",
            table: "Clans",
            column: "ShortName",
            unique: true);
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropTable(
            name: "ClanMembers");

        migrationBuilder.DropTable(
            name: "Clans");
    }
}
