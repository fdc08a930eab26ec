using Kobura.Protocol.Texts;

namespace Kobura.Server.Web;

/// <summary>What can be bought for good and at which price, from "goods.txt".</summary>
public static class Goods
{
    private static readonly Dictionary<string, Good> All = TextTable.Read("goods", "server").Rows.ToDictionary(
        static row => row[0],
        static row => new Good(row[1], row[2], row.Number(3), row[4]));

    /// <summary>Refuses a name that stands for nothing.</summary>
    public static Good Find(string name) => All.GetValueOrDefault(name) ?? throw new Refusal("This can't be bought");

    /// <summary>Kind and key of the possession, its price, and what the buyer reads.</summary>
    public sealed record Good(string Kind, string Key, int Price, string Message);
}
