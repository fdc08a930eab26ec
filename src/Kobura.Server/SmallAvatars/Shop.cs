/*
 * Sells upgrades: finds out how many levels of an article a player has, charges for the next one
 * and hands it over. The level comes from counted possessions for uniforms and bag rows, and from
 * the stocks for articles with a level field. It decides both the limit and the price, so Buy
 * reads it before it charges or grants anything. WithShopPrices uses the same levels to put prices
 * into a bag state.
 */
using System.Globalization;
using Kobura.Protocol.Bag;
using Kobura.Protocol.SmallAvatars;
using Kobura.Server.Bag;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.SmallAvatars;

/// <summary>Call <see cref="Buy"/> inside a transaction.</summary>
public sealed class Shop(KoburaDb db, Stocks stocks, Bags bags)
{
    private const int SimpleSurpriseLevel = 1, UsualSurpriseLevel = 4;

    /// <summary>
    /// An article without a level field stays at level 0 however often it is bought.
    /// </summary>
    public async Task<int> LevelOf(Player player, Upgrade upgrade) => upgrade.Item switch
    {
        Upgrade.Uniform =>
            await db.Possessions.CountAsync(p => p.PlayerId == player.Id && p.Kind == Possession.Exclusive && p.Key.StartsWith(SmallUniforms.UnlockFieldPrefix)),
        Upgrade.BagRows => await db.Possessions.CountAsync(p => p.PlayerId == player.Id && p.Kind == Possession.BagRows),
        _ => upgrade.LevelField.Length == 0 ? 0 : (int)await stocks.Count(player, upgrade.StockName),
    };

    public async Task<BagState> WithShopPrices(Player player, BagState bag)
    {
        var (box, rows) = (Upgrade.All.Single(static u => u.Item == Upgrade.Box), Upgrade.All.Single(static u => u.Item == Upgrade.BagRows));
        int grown = await LevelOf(player, rows);
        // RowsPrice turns 0 once the limit is reached. Before that it rises with each level: at a
        // first price of 50 and two levels bought, the next costs 150.
        return bag with { BoxPrice = box.FirstPrice, RowsPrice = grown < rows.MostLevels ? rows.PriceAfter(grown) : 0 };
    }

    public async Task<bool> Buy(Player player, Upgrade upgrade)
    {
        int level = await LevelOf(player, upgrade);
        if (upgrade.MostLevels > 0 && level >= upgrade.MostLevels)
        {
            throw new Refusal("You have all of it");
        }

        // Nothing has been granted yet, so a failed payment can simply end the purchase.
        if (!Purse.Pay(player, upgrade.Currency, upgrade.PriceAfter(level)))
        {
            return false;
        }

        string next = (level + 1).ToString(CultureInfo.InvariantCulture);
        switch (upgrade.Item)
        {
            case Upgrade.Uniform:
                db.Give(player.Id, Possession.Exclusive, SmallUniforms.UnlockFieldInShop(level + 1));
                break;
            case Upgrade.BagRows:
                // The level serves as key, so each purchase adds a possession of its own and
                // LevelOf counts one more.
                db.Give(player.Id, Possession.BagRows, next);
                break;
            case "LOOT_BOX_LVL_1":
                bags.AddSurprise(player, Voucher.Surprise, SimpleSurpriseLevel);
                break;
            case "LOOT_BOX":
                bags.AddSurprise(player, Voucher.Surprise, UsualSurpriseLevel);
                break;
            case Upgrade.Box:
                bags.AddSurprise(player, Voucher.SuperiorSurprise, Bags.SuperiorSurpriseLevel);
                break;
            default:
                await stocks.Add(player, upgrade.StockName, 1);
                break;
        }

        return true;
    }
}
