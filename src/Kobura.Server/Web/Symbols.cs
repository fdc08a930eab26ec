using Kobura.Protocol.Texts;

namespace Kobura.Server.Web;

/// <summary>Symbols that players can wear beside their name, from "runes.txt".</summary>
public static class Symbols
{
    public static IReadOnlyList<RuneSymbol> All { get; } =
        [.. TextTable.Read("runes", "server").Rows.Select(static (row, i) => new RuneSymbol(i + 1, row.Number(0), row[1]))];

    /// <summary>A symbol as the game reads it; "Stars" is the number of runes that it needs.</summary>
    public sealed record RuneSymbol(int ID, int Stars, string Symbol);
}
