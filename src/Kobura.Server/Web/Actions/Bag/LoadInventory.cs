using Kobura.Server.Bag;
using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Web.Actions;

/// <summary>All that the player carries. Reply: <see cref="Protocol.Bag.BagState"/> as JSON.</summary>
public sealed class LoadInventory(Bags bags, Shop shop) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        bool hasGifts = TimedGifts.UnlocksByLevel(ask.Edition);
        var bag = await bags.Open(ask.Player, hasGifts);
        return Reply.Record(hasGifts ? await shop.WithShopPrices(ask.Player, bag) : bag);
    }
}
