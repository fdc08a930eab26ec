using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Protocol.SmallAvatars;

/// <summary>A thing that small avatars own in numbers, such as hearts and potions, from the table "stock".</summary>
/// <param name="Name">Name in the profile, after "vw_".</param>
/// <param name="Use">The thing's use, explained for players.</param>
/// <param name="Recovers">Word for this thing in the action "healthRecover"; empty for things that this action doesn't use.</param>
/// <param name="Potion">Effect of drinking it in a fight: "life", "strength", "critical", "chests" or "safety"; empty if it is no potion.</param>
/// <param name="First">Number that each player begins with.</param>
public sealed record StockKind(string Name, string Use, string Recovers, string Potion, int First, string Icon)
{
    public static IReadOnlyList<StockKind> All { get; } =
    [
        .. TextTable.Read("stock", "server").Rows.Select(static row => new StockKind(
            row[0], row[1], Word(row[2]), Word(row[3]), int.Parse(row[4], CultureInfo.InvariantCulture), row[5])),
    ];

    /// <summary>Name of the surprises, which lie in the bag.</summary>
    public const string Surprise = "surprise";

    /// <summary>The thing for a word of "healthRecover"; null if the word is unknown.</summary>
    public static StockKind? ThatRecovers(string word) => word.Length == 0 ? null : All.FirstOrDefault(k => k.Recovers == word);

    private static string Word(string cell) => cell == "-" ? "" : cell;
}
