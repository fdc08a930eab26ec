using Microsoft.EntityFrameworkCore.Migrations;

#nullable disable

namespace Kobura.Server.Data.Migrations;

/// <inheritdoc />
public partial class NamesWithRings : Migration
{
    /// <inheritdoc />
    protected override void Up(MigrationBuilder migrationBuilder)
    {
        // Kept as they were read before these syllables counted as the same.
        foreach (var (table, column) in new[] { ("OldNames", "Read"), ("CardAccount", "StyledRead") })
        {
            migrationBuilder.Sql($"""
                UPDATE "{table}" SET "{column}" = replace(replace(replace(replace(replace("{column}", 'パ', 'バ'), 'ピ', 'ビ'), 'プ', 'ブ'), 'ペ', 'ベ'), 'ポ', 'ボ')
                """);
        }
    }

    /// <inheritdoc />
    protected override void Down(MigrationBuilder migrationBuilder)
    {
    }
}
