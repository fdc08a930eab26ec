/*
 * Replaces the Outfits table with the more general Creations and moves the stored rows across. Up
 * first builds the new tables and indexes, then copies each outfit in two steps: its descriptive
 * columns go into Creations, its preview and equipment into CreationContents. The order is fixed,
 * because the second copy looks up the ids that the first one produced, and Outfits can go only
 * after both have read it. Down removes the new tables and builds Outfits again without rows, so a
 * rollback does not bring the outfits back.
 */
using System;
using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class Creations : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // No column types are named, so the database provider picks them. The Id has one
        // annotation for SQLite and one for PostgreSQL, and a provider acts just on its own, which
        // lets the same migration number the rows on both.
        migrationBuilder.CreateTable(
            name: "Creations",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                PlayerId = table.Column<long>(nullable: false),
                Kind = table.Column<string>(nullable: false),
                Edition = table.Column<string>(nullable: false),
                Number = table.Column<int>(nullable: false),
                Name = table.Column<string>(nullable: false),
                NameKey = table.Column<string>(nullable: false),
                Category = table.Column<string>(nullable: false),
                Text = table.Column<string>(nullable: false),
                State = table.Column<int>(nullable: false),
                Saved = table.Column<DateTime>(nullable: false),
                Likes = table.Column<int>(nullable: false),
                Downloads = table.Column<int>(nullable: false),
                Reports = table.Column<int>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Creations", x => x.Id);
                table.ForeignKey(
                    name: "FK_Creations_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // CreationId is both the primary key and the foreign key and is not generated, so a
        // creation has at most one row here and must exist before it. With Picture and Data kept
        // apart, a query on Creations does not read them.
        migrationBuilder.CreateTable(
            name: "CreationContents",
            columns: table => new
            {
                CreationId = table.Column<long>(nullable: false),
                Picture = table.Column<string>(nullable: false),
                Data = table.Column<string>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_CreationContents", x => x.CreationId);
                table.ForeignKey(
                    name: "FK_CreationContents_Creations_CreationId",
                    column: x => x.CreationId,
                    principalTable: "Creations",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateTable(
            name: "CreationMarks",
            columns: table => new
            {
                PlayerId = table.Column<long>(nullable: false),
                Kind = table.Column<string>(nullable: false),
                CreationId = table.Column<long>(nullable: false)
            },
            constraints: table =>
            {
                // The key spans all three columns, so a player can put a mark of one kind on a
                // creation once. If player 7 has marked creation 12, the same kind again fails as
                // a duplicate, while another kind is a new row.
                table.PrimaryKey("PK_CreationMarks", x => new { x.PlayerId, x.Kind, x.CreationId });
                table.ForeignKey(
                    name: "FK_CreationMarks_Creations_CreationId",
                    column: x => x.CreationId,
                    principalTable: "Creations",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
                // Marks hang on two parents: deleting either the creation or the player who marked
                // it removes the row.
                table.ForeignKey(
                    name: "FK_CreationMarks_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        // The primary key begins with PlayerId and is no help in finding rows by creation alone,
        // which deleting a creation needs.
        migrationBuilder.CreateIndex(
            name: "IX_CreationMarks_CreationId",
            table: "CreationMarks",
            column: "CreationId");

        // Serves queries that fix kind, edition and state and then sort by downloads. The two
        // indexes after it do the same for Id, which follows the order of insertion, and for
        // likes.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_State_Downloads",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "State", "Downloads" });

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_State_Id",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "State", "Id" });

        migrationBuilder.CreateIndex(
            name: "IX_Creations_Kind_Edition_State_Likes",
            table: "Creations",
            columns: new[] { "Kind", "Edition", "State", "Likes" });

        // A number is taken once per player, kind and edition: player 7 can have number 1 as an
        // outfit and as some other kind, but not two outfits with number 1 in one edition. The
        // index already stands when the outfits are copied, so a repeated number among them would
        // stop the migration.
        migrationBuilder.CreateIndex(
            name: "IX_Creations_PlayerId_Kind_Edition_Number",
            table: "Creations",
            columns: new[] { "PlayerId", "Kind", "Edition", "Number" },
            unique: true);

        // What players have kept so far are the first creations.
        migrationBuilder.Sql("""
            INSERT INTO "Creations" ("PlayerId", "Kind", "Edition", "Number", "Name", "NameKey", "Category", "Text", "State", "Saved", "Likes", "Downloads", "Reports")
            SELECT "PlayerId", 'outfit', "Edition", "Number", "Name", lower("Name"), '', CAST("Idle" AS TEXT), 0, "Saved", 0, 0, 0 FROM "Outfits" ORDER BY "Id";
            """);
        // The first insert gave the rows new ids, so each outfit finds its creation by player,
        // edition and number instead of by its old Id. The join needs no test on Kind, because the
        // table was created above and holds nothing but outfits at this point.
        migrationBuilder.Sql("""
            INSERT INTO "CreationContents" ("CreationId", "Picture", "Data")
            SELECT c."Id", o."Preview", o."Equipment" FROM "Outfits" o
            JOIN "Creations" c ON c."PlayerId" = o."PlayerId" AND c."Edition" = o."Edition" AND c."Number" = o."Number";
            """);

        // Has to stay behind both copies, which select from this table.
        migrationBuilder.DropTable(
            name: "Outfits");
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
        // CreationContents and CreationMarks refer to Creations, so they are dropped before it.
        migrationBuilder.DropTable(
            name: "CreationContents");

        migrationBuilder.DropTable(
            name: "CreationMarks");

        migrationBuilder.DropTable(
            name: "Creations");

        // Idle is a whole number here, while Up stored it as text in the Text column.
        migrationBuilder.CreateTable(
            name: "Outfits",
            columns: table => new
            {
                Id = table.Column<long>(nullable: false)
                    .Annotation("Sqlite:Autoincrement", true)
                    .Annotation("Npgsql:ValueGenerationStrategy", Npgsql.EntityFrameworkCore.PostgreSQL.Metadata.NpgsqlValueGenerationStrategy.IdentityByDefaultColumn),
                Edition = table.Column<string>(nullable: false),
                Equipment = table.Column<string>(nullable: false),
                Idle = table.Column<int>(nullable: false),
                Name = table.Column<string>(nullable: false),
                Number = table.Column<int>(nullable: false),
                PlayerId = table.Column<long>(nullable: false),
                Preview = table.Column<string>(nullable: false),
                Saved = table.Column<DateTime>(nullable: false)
            },
            constraints: table =>
            {
                table.PrimaryKey("PK_Outfits", x => x.Id);
                table.ForeignKey(
                    name: "FK_Outfits_Players_PlayerId",
                    column: x => x.PlayerId,
                    principalTable: "Players",
                    principalColumn: "Id",
                    onDelete: ReferentialAction.Cascade);
            });

        migrationBuilder.CreateIndex(
            name: "IX_Outfits_PlayerId_Edition_Number",
            table: "Outfits",
            columns: new[] { "PlayerId", "Edition", "Number" });
    }
}
