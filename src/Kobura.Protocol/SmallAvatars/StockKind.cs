using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Protocol.SmallAvatars;

/// <summary>Something that small avatars have in numbers, such as hearts and potions: a line of the table "stock".</summary>
/// <param name="Name">Its name in the profile, behind "vw_".</param>
/// <param name="Use">What players read about what it is good for.</param>
/// <param name="Recovers">The word by which the action "healthRecover" books one; empty for what isn't used like that.</param>
/// <param name="Potion">What drinking it does in a fight: "life", "strength", "critical", "chests" or "safety"; empty for no potion.</param>
/// <param name="First">How many everybody begins with.</param>
public sealed record StockKind(string Name, string Use, string Recovers, string Potion, int First, string Icon)
{
    public static IReadOnlyList<StockKind> All { get; } =
    [
        .. TextTable.Read("stock", "server").Rows.Select(static row => new StockKind(
            row[0], row[1], Word(row[2]), Word(row[3]), int.Parse(row[4], CultureInfo.InvariantCulture), row[5])),
    ];

    /// <summary>Surprises lie in the bag.</summary>
    public const string Surprise = "surprise";

    /// <summary>What is used up by that word of "healthRecover"; null if it is none.</summary>
    public static StockKind? ThatRecovers(string word) => word.Length == 0 ? null : All.FirstOrDefault(k => k.Recovers == word);

    private static string Word(string cell) => cell == "-" ? "" : cell;
}
