using System;
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class Mysteries : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.CreateTable(
            name: "ShowcasePerson",
            columns: table => new
            {
                Id = table.Column<int>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Set = table.Column<int>(nullable: false),
                Person = table.Column<int>(nullable: false),
                Outfit = table.Column<int>(nullable: false),
                Idle = table.Column<int>(nullable: false),
                X = table.Column<float>(nullable: false),
                Y = table.Column<float>(nullable: false),
                Z = table.Column<float>(nullable: false),
                TurnX = table.Column<float>(nullable: false),
                TurnY = table.Column<float>(nullable: false),
                TurnZ = table.Column<float>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_ShowcasePerson", x => x.Id);
            });

        migrationBuilder.CreateTable(
            name: "ShowcaseSet",
            columns: table => new
            {
                Id = table.Column<int>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Name = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_ShowcaseSet", x => x.Id);
            });

        migrationBuilder.CreateTable(
            name: "StoryObjective",
            columns: table => new
            {
                Id = table.Column<int>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Key = table.Column<string>(nullable: false),
                Day = table.Column<int>(nullable: false),
                Kind = table.Column<string>(nullable: false),
                Record = table.Column<string>(nullable: true),
                IsGone = table.Column<bool>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_StoryObjective", x => x.Id);
            });

        migrationBuilder.CreateTable(
            name: "StoryOutfit",
            columns: table => new
            {
                Id = table.Column<int>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Person = table.Column<int>(nullable: false),
                Position = table.Column<int>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Pose = table.Column<int>(nullable: false),
                Look = table.Column<string>(nullable: false),
                Picture = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_StoryOutfit", x => x.Id);
            });

        migrationBuilder.CreateTable(
            name: "StoryPlace",
            columns: table => new
            {
                Person = table.Column<int>(nullable: false),
                Position = table.Column<int>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_StoryPlace", x => x.Person);
            });

        migrationBuilder.CreateTable(
            name: "StoryWardrobe",
            columns: table => new
            {
                Id = table.Column<int>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Person = table.Column<string>(nullable: false),
                IsActive = table.Column<bool>(nullable: false),
                Outfit = table.Column<int>(nullable: false),
                Made = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_StoryWardrobe", x => x.Id);
            });

        migrationBuilder.CreateIndex(
            name: "IX_ShowcasePerson_Set",
            table: "ShowcasePerson",
            column: "Set");

        migrationBuilder.CreateIndex(
            name: "IX_StoryObjective_Key",
            table: "StoryObjective",
            column: "Key",
            unique: true);

        migrationBuilder.CreateIndex(
            name: "IX_StoryOutfit_Person_Position",
            table: "StoryOutfit",
            columns: new[] { "Person", "Position" });
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        migrationBuilder.DropTable(
            name: "ShowcasePerson");

        migrationBuilder.DropTable(
            name: "ShowcaseSet");

        migrationBuilder.DropTable(
            name: "StoryObjective");

        migrationBuilder.DropTable(
            name: "StoryOutfit");

        migrationBuilder.DropTable(
            name: "StoryPlace");

        migrationBuilder.DropTable(
            name: "StoryWardrobe");
    }
}
