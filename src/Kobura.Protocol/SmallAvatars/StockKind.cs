using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Protocol.SmallAvatars;

/// <summary>A kind of thing that small avatars collect, such as hearts and potions, from the table "stock".</summary>
/// <param name="Name">Name in the profile, after "vw_".</param>
/// <param name="RecoveryWord">Word for this thing in the action "healthRecover"; empty if that action doesn't use it.</param>
/// <param name="PotionEffect">"life", "strength", "critical", "chests" or "safety"; empty if it is no potion.</param>
public sealed record StockKind(string Name, string Description, string RecoveryWord, string PotionEffect, int StartCount, string Icon)
{
    public static IReadOnlyList<StockKind> All { get; } =
    [
        .. TextTable.Read("stock", "server").Rows.Select(static row => new StockKind(
            row[0], row[1], Word(row[2]), Word(row[3]), int.Parse(row[4], CultureInfo.InvariantCulture), row[5])),
    ];

    /// <summary>Surprises wait in the player's bag to be opened. Other kinds are only counted.</summary>
    public const string Surprise = "surprise";

    public static StockKind? FindByRecoveryWord(string word) => word.Length == 0 ? null : All.FirstOrDefault(k => k.RecoveryWord == word);

    private static string Word(string cell) => cell == "-" ? "" : cell;
}
