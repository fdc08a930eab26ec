using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class PlainRules : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropTable(
            name: "FormerDevice");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Shown_Rating_VerifiedLikes_Likes_Id",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Shown_VerifiedLikes_Likes_Id",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Makers",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_CardAccount_StyledRead",
            table: "CardAccount");

        migrationBuilder.DropColumn(
            name: "VerifiedLikes",
            table: "Creations");

        migrationBuilder.DropColumn(
            name: "StyledRead",
            table: "CardAccount");

        migrationBuilder.DropColumn(
            name: "Called",
            table: "Acquaintances");

        migrationBuilder.DropColumn(
            name: "HadAdded",
            table: "Acquaintances");

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_Likes_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "Likes", "Id" },
            descending: new[] { false, false, false, true, true });

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_Rating_Likes_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "Rating", "Likes", "Id" },
            descending: new[] { false, false, false, true, true, true });

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Makers",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "State", "PlayerId", "Likes", "Downloads" });
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Shown_Likes_Id",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Kind_Edition_Shown_Rating_Likes_Id",
            table: "Creations");

        migrationBuilder.DropIndex(
            name: "IX_Creations_Makers",
            table: "Creations");

        migrationBuilder.AddColumn<int>(
            name: "VerifiedLikes",
            table: "Creations",
            nullable: false,
            defaultValue: 0);

        migrationBuilder.AddColumn<string>(
            name: "StyledRead",
            table: "CardAccount",
            nullable: false,
            defaultValue: "");

        migrationBuilder.AddColumn<string>(
            name: "Called",
            table: "Acquaintances",
            nullable: false,
            defaultValue: "");

        migrationBuilder.AddColumn<bool>(
            name: "HadAdded",
            table: "Acquaintances",
            nullable: false,
            defaultValue: false);

        migrationBuilder.CreateTable(
            name: "FormerDevice",
            columns: table => new
            {
                KeyHash = table.Column<string>(nullable: false),
                PlayerId = table.Column<long>(nullable: false),
                IsHome = table.Column<bool>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_FormerDevice", x => new { x.KeyHash, x.PlayerId });
                table.ForeignKey(
                    name: "FK_FormerDevice_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_Rating_VerifiedLikes_Likes_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "Rating", "VerifiedLikes", "Likes", "Id" },
            descending: new[] { false, false, false, true, true, true, true });

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_Shown_VerifiedLikes_Likes_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "Shown", "VerifiedLikes", "Likes", "Id" },
            descending: new[] { false, false, false, true, true, true });

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Makers",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "State", "PlayerId", "VerifiedLikes", "Likes", "Downloads" });

        migrationBuilder.CreateIndex(
            name: "IX_CardAccount_StyledRead",
            table: "CardAccount",
            column: "StyledRead");

        migrationBuilder.CreateIndex(
            name: "IX_FormerDevice_PlayerId",
            table: "FormerDevice",
            column: "PlayerId");
    }
}
