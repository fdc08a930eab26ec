using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Protocol.SmallAvatars;

/// <param name="Gives">The content: "gold", "gems" or the name of a <see cref="StockKind"/>.</param>
public sealed record GiftKind(string Key, string Title, string Gives, int Amount, TimeSpan Wait, TimeSpan FirstWait, int Experience, string Icon, string Color)
{
    public static IReadOnlyList<GiftKind> All { get; } =
    [
        .. TextTable.Read("gifts", "server").Rows.Select(static row => new GiftKind(
            row[0], row[1], row[2], Number(row[3]), TimeSpan.FromMinutes(Number(row[4])), TimeSpan.FromMinutes(Number(row[5])), Number(row[6]), row[7], row[8])),
    ];

    /// <summary>The profile's field with the seconds until the next gift.</summary>
    public string Field => "reward_" + Key.ToLowerInvariant();

    private static int Number(string cell) => int.Parse(cell, CultureInfo.InvariantCulture);
}
