using System.Globalization;
using Kobura.Protocol.Bag;
using Kobura.Protocol.SmallAvatars;
using Kobura.Server.Bag;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.SmallAvatars;

/// <summary>The shop with the goods of the table "small-shop". Call <see cref="Buy"/> inside a transaction.</summary>
public sealed class Shop(KoburaDb db, Stocks stocks, Bags bags)
{
    private const int SimpleLevel = 1, UsualLevel = 4;

    public async Task<int> Level(Player player, Upgrade upgrade) => upgrade.Item switch
    {
        Upgrade.Uniform =>
            await db.Possessions.CountAsync(p => p.PlayerId == player.Id && p.Kind == Possession.Exclusive && p.Key.StartsWith(SmallUniforms.LockName)),
        Upgrade.Rows => await db.Possessions.CountAsync(p => p.PlayerId == player.Id && p.Kind == Possession.BagRows),
        _ => upgrade.Field.Length == 0 ? 0 : (int)await stocks.Count(player, upgrade.Stock),
    };

    public async Task<BagState> Price(Player player, BagState bag)
    {
        var (box, rows) = (Upgrade.All.Single(static u => u.Item == Upgrade.Box), Upgrade.All.Single(static u => u.Item == Upgrade.Rows));
        int grown = await Level(player, rows);
        return bag with { BoxPrice = box.Price, RowsPrice = grown < rows.Levels ? rows.PriceAfter(grown) : 0 };
    }

    /// <summary>False if the player can't pay.</summary>
    public async Task<bool> Buy(Player player, Upgrade upgrade)
    {
        int level = await Level(player, upgrade);
        if (upgrade.Levels > 0 && level >= upgrade.Levels)
        {
            throw new Refusal("You have all of it");
        }

        if (!Purse.Pay(player, upgrade.Currency, upgrade.PriceAfter(level)))
        {
            return false;
        }

        string next = (level + 1).ToString(CultureInfo.InvariantCulture);
        switch (upgrade.Item)
        {
            case Upgrade.Uniform:
                db.Give(player.Id, Possession.Exclusive, SmallUniforms.LockOf(level + 1));
                break;
            case Upgrade.Rows:
                db.Give(player.Id, Possession.BagRows, next);
                break;
            case "LOOT_BOX_LVL_1":
                bags.Promise(player, Voucher.Surprise, SimpleLevel);
                break;
            case "LOOT_BOX":
                bags.Promise(player, Voucher.Surprise, UsualLevel);
                break;
            case Upgrade.Box:
                bags.Promise(player, Voucher.Superior, Bags.SuperiorLevel);
                break;
            default:
                await stocks.Add(player, upgrade.Stock, 1);
                break;
        }

        return true;
    }
}
