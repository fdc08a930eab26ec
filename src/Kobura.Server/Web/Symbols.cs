using System.Globalization;

namespace Kobura.Server.Web;

/// <summary>Symbols that players can wear beside their name, from "runes.txt".</summary>
public static class Symbols
{
    public static IReadOnlyList<RuneSymbol> All { get; } =
        [.. ServerContent.Table("runes.txt").Select(static (row, i) => new RuneSymbol(i + 1, int.Parse(row[0], CultureInfo.InvariantCulture), row[1]))];

    /// <summary>A symbol as the game reads it; "Stars" is the number of runes that it needs.</summary>
    public sealed record RuneSymbol(int ID, int Stars, string Symbol);
}
