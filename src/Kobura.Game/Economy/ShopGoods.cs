using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Economy;

/// <summary>Prices of what can be bought for good, as the server tells them.</summary>
public sealed class ShopGoods
{
    public List<Good> goods = [];

    /// <summary>Clothes that the player may wear now without having them.</summary>
    public HashSet<string> open = [];

    /// <summary>Unlock points and spins that the player has.</summary>
    public int points, spins;

    /// <summary>Tips that still bring a turn of the prize wheel today, or an unlock point.</summary>
    public int wheelTips, pointTips;

    public Good? Find(string item) => goods.Find(g => g.Item == item);

    /// <summary>What the player must buy or unlock before using it; null for what is open.</summary>
    public Good? Missing(string item) => Find(item) is { IsOwned: false, Price: > 0 } good && !open.Contains(item) ? good : null;

    /// <summary>Asks for them; gives null if they can't be had.</summary>
    /// <param name="kind">"clothes" for what the wardrobe sells; usually all else.</param>
    public static void Load(Component owner, Action<ShopGoods?> done, string kind = "") =>
        WebApi.Ask(owner, "getGoods", [new("kind", kind)], reply => done(Records.TryFromJson<ShopGoods>(reply.Text) is { goods.Count: > 0 } got ? got : null));
}
