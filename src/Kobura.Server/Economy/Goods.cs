using Kobura.Protocol.Texts;
using Kobura.Server.Web;

namespace Kobura.Server.Economy;

/// <summary>What can be bought for good and at which price, from the table "goods".</summary>
public static class Goods
{
    /// <summary>By the names that the game sends.</summary>
    public static IReadOnlyDictionary<string, Good> All { get; } = TextTable.Read("goods", "server").Rows.ToDictionary(
        static row => row[0],
        static row => new Good(row[1], row[2], row.Number(3), Enum.Parse<Currency>(row[4], ignoreCase: true), row[5]));

    /// <summary>Refuses a name that stands for nothing.</summary>
    public static Good Find(string name) => All.GetValueOrDefault(name) ?? throw new Refusal("This can't be bought");
}
