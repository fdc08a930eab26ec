/*
 * Walks Upgrade.All in its own order, asks the shop for the player's level of each upgrade in
 * turn, and sends the collected list as one JSON record.
 */
using Kobura.Protocol.SmallAvatars;
using Kobura.Server.Economy;
using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Web.Actions;

/// <summary>The shop of small avatars, with the player's level of each upgrade. Reply: JSON of <see cref="ShopItems"/>.</summary>
[ReadsOnly]
public sealed class GetShopItemsV2(Shop shop) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var all = new ShopItems();
        foreach (var upgrade in Upgrade.All)
        {
            // The price is FirstPrice whatever levelCurrent says, so the two fields are
            // independent. Any currency other than Gems gets the icon "goldCoin".
            all.jsonShopItems.Add(new ShopItem
            {
                optionItem = upgrade.Item,
                textTitle = upgrade.Title,
                textDescribtion = upgrade.Text,
                price = upgrade.FirstPrice,
                gemPurchaseTypeIcon = upgrade.Currency == Currency.Gems ? "gem" : "goldCoin",
                icon = upgrade.Icon,
                levelMax = upgrade.MostLevels,
                levelCurrent = await shop.LevelOf(ask.Player, upgrade),
            });
        }

        return Reply.Record(all);
    }
}
