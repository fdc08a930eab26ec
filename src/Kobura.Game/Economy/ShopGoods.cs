using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Economy;

/// <summary>Prices of permanent purchases, as the server sends them.</summary>
public sealed class ShopGoods
{
    public List<Good> goods = [];

    /// <summary>Clothes that the player may wear now without owning them.</summary>
    public HashSet<string> open = [];

    public int points, spins;

    /// <summary>How many more tips the player can read today for a turn of the prize wheel, and how many for an unlock point.</summary>
    public int wheelTips, pointTips;

    public Good? Find(string item) => goods.Find(g => g.Item == item);

    public Good? MissingPurchase(string item) => Find(item) is { IsOwned: false, Price: > 0 } good && !open.Contains(item) ? good : null;

    /// <param name="kind">"clothes" for the wardrobe; empty for everything else.</param>
    public static void Load(Component owner, Action<ShopGoods?> done, string kind = "") =>
        WebApi.Ask(owner, "getGoods", [new("kind", kind)], reply => done(Records.TryFromJson<ShopGoods>(reply.Text) is { goods.Count: > 0 } got ? got : null));
}
