using Kobura.Protocol.Texts;
using Kobura.Server.Economy;

namespace Kobura.Server.Bag;

/// <param name="MostPurchases">0 for no limit.</param>
public sealed record BagOffer(string Name, int FirstPrice, Currency Currency, int MostPurchases)
{
    /// <summary>A surprise with better gear than usual.</summary>
    public static readonly BagOffer Box = Find("LOOT_BOX_GEM");

    public static readonly BagOffer Rows = Find("INVENTORY_CAPACITY");

    /// <summary>Price of the next one; 0 if no more can be bought.</summary>
    public int PriceAfter(int owned) => MostPurchases == 0 ? FirstPrice : owned < MostPurchases ? FirstPrice * (owned + 1) : 0;

    private static BagOffer Find(string name) => TextTable.Read("bag-offers", "server").Rows.Where(row => row[0] == name)
        .Select(static row => new BagOffer(row[0], row.Number(1), Enum.Parse<Currency>(row[2], ignoreCase: true), row.Number(3))).Single();
}
