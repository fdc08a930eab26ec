using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Protocol.SmallAvatars;

/// <param name="Gives">The prize: "gold", "gems" or the name of a <see cref="StockKind"/>.</param>
public sealed record RoulettePrize(string Text, string Gives, int Amount, string Icon)
{
    /// <summary>The prizes clockwise. The last one is at the top.</summary>
    public static IReadOnlyList<RoulettePrize> All { get; } =
        [.. TextTable.Read("roulette", "server").Rows.Select(static row => new RoulettePrize(row[0], row[1], int.Parse(row[2], CultureInfo.InvariantCulture), row[3]))];
}
