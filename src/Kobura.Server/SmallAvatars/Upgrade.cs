using Kobura.Protocol.SmallAvatars;
using Kobura.Protocol.Texts;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Web;

namespace Kobura.Server.SmallAvatars;

/// <summary>An article in the shop of small avatars: a row of the table "small-shop".</summary>
/// <param name="MostLevels">0 for no limit.</param>
/// <param name="LevelField">Empty if no field of the profile counts the levels.</param>
public sealed record Upgrade(string Item, string Title, string Text, int FirstPrice, Currency Currency, string Icon, int MostLevels, string LevelField)
{
    public const string Uniform = "UNLOCK_OUTFIT", BagRows = "INVENTORY_CAPACITY", Box = "LOOT_BOX_GEM";

    public static IReadOnlyList<Upgrade> All { get; } =
    [
        .. TextTable.Read("small-shop", "server").Rows.Select(static row => new Upgrade(
            row[0], row[1], row[2], row.Number(3), Enum.Parse<Currency>(row[4], ignoreCase: true), row[5], row.Number(6), row[7] == "-" ? "" : row[7])),
    ];

    public string StockName => LevelField.StartsWith("vw_", StringComparison.Ordinal) ? LevelField[3..] : LevelField;

    public int PriceAfter(int level) => MostLevels == 0 ? FirstPrice : FirstPrice * (level + 1);
}
