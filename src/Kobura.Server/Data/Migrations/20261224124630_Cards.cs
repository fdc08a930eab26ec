using System;
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class Cards : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.CreateTable(
            name: "CardAccount",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                StyledName = table.Column<string>(nullable: false),
                Theme = table.Column<string>(nullable: false),
                Level = table.Column<int>(nullable: false),
                Experience = table.Column<int>(nullable: false),
                Bars = table.Column<string>(nullable: false),
                Created = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_CardAccount", x => x.PlayerId);
                table.ForeignKey(
                    name: "FK_CardAccount_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateTable(
            name: "CardMatch",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Key = table.Column<string>(nullable: false),
                FirstId = table.Column<long>(nullable: true),
                SecondId = table.Column<long>(nullable: true),
                Reward = table.Column<int>(nullable: false),
                Experience = table.Column<int>(nullable: false),
                IsCovered = table.Column<bool>(nullable: false),
                Created = table.Column<DateTime>(nullable: false),
                Begun = table.Column<DateTime>(nullable: true),
                FirstBegins = table.Column<bool>(nullable: false),
                FirstHand = table.Column<string>(nullable: false),
                SecondHand = table.Column<string>(nullable: false),
                Surprises = table.Column<string>(nullable: false),
                Moves = table.Column<string>(nullable: false),
                Until = table.Column<DateTime>(nullable: false),
                Ended = table.Column<DateTime>(nullable: true),
                FirstWon = table.Column<bool>(nullable: true),
                Gift = table.Column<string>(nullable: false),
                FirstKnows = table.Column<bool>(nullable: false),
                SecondKnows = table.Column<bool>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_CardMatch", x => x.Id);
                table.ForeignKey(
                    name: "FK_CardMatch_Players_FirstId",
                    column: x => x.FirstId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.SetNull);
                table.ForeignKey(
                    name: "FK_CardMatch_Players_SecondId",
                    column: x => x.SecondId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.SetNull);
            });

        migrationBuilder.CreateTable(
            name: "CardRival",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Opponent = table.Column<string>(nullable: false),
                Wins = table.Column<int>(nullable: false),
                Draws = table.Column<int>(nullable: false),
                Losses = table.Column<int>(nullable: false),
                Tries = table.Column<int>(nullable: false),
                Ready = table.Column<DateTime>(nullable: true)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_CardRival", x => new { x.PlayerId, x.Opponent });
                table.ForeignKey(
                    name: "FK_CardRival_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateTable(
            name: "CardTrade",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Name = table.Column<string>(nullable: false),
                OpenerId = table.Column<long>(nullable: true),
                PartnerId = table.Column<long>(nullable: true),
                OpenerCard = table.Column<string>(nullable: false),
                PartnerCard = table.Column<string>(nullable: false),
                Status = table.Column<int>(nullable: false),
                IsArchived = table.Column<bool>(nullable: false),
                Created = table.Column<DateTime>(nullable: false),
                Updated = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_CardTrade", x => x.Id);
                table.ForeignKey(
                    name: "FK_CardTrade_Players_OpenerId",
                    column: x => x.OpenerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.SetNull);
                table.ForeignKey(
                    name: "FK_CardTrade_Players_PartnerId",
                    column: x => x.PartnerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.SetNull);
            });

        migrationBuilder.CreateTable(
            name: "DealtBattle",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Opponent = table.Column<string>(nullable: false),
                Deal = table.Column<string>(nullable: false),
                Secret = table.Column<string>(nullable: false),
                Reward = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_DealtBattle", x => x.PlayerId);
                table.ForeignKey(
                    name: "FK_DealtBattle_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateTable(
            name: "OwnedCard",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                Card = table.Column<string>(nullable: false),
                Count = table.Column<int>(nullable: false),
                IsInDeck = table.Column<bool>(nullable: false),
                IsForTrade = table.Column<bool>(nullable: false),
                Used = table.Column<int>(nullable: false),
                Since = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_OwnedCard", x => x.Id);
                table.ForeignKey(
                    name: "FK_OwnedCard_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateIndex(
            name: "IX_CardMatch_FirstId",
            table: "CardMatch",
            column: "FirstId");

        migrationBuilder.CreateIndex(
            name: "IX_CardMatch_Key",
            table: "CardMatch",
            column: "Key",
            unique: true);

        migrationBuilder.CreateIndex(
            name: "IX_CardMatch_SecondId",
            table: "CardMatch",
            column: "SecondId");

        migrationBuilder.CreateIndex(
            name: "IX_CardTrade_OpenerId",
            table: "CardTrade",
            column: "OpenerId");

        migrationBuilder.CreateIndex(
            name: "IX_CardTrade_PartnerId",
            table: "CardTrade",
            column: "PartnerId");

        migrationBuilder.CreateIndex(
            name: "IX_OwnedCard_PlayerId_Card",
            table: "OwnedCard",
            columns: new[] { "PlayerId", "Card" },
            unique: true);
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropTable(
            name: "CardAccount");

        migrationBuilder.DropTable(
            name: "CardMatch");

        migrationBuilder.DropTable(
            name: "CardRival");

        migrationBuilder.DropTable(
            name: "CardTrade");

        migrationBuilder.DropTable(
            name: "DealtBattle");

        migrationBuilder.DropTable(
            name: "OwnedCard");
    }
}
