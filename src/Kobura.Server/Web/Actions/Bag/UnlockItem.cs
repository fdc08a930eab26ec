using System.Globalization;
using Kobura.Server.Bag;
using Kobura.Server.Economy;
using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Opens one of the player's surprises and puts its content among the new things. Reply: OK†message, or FAIL†message. With the field
/// optionItem, sells an article of the table "bag-offers" instead. Reply: OK†message†loyalty points, or NOT_ENOUGH_LOYALTY†message.
/// In editions with small avatars, it sells the articles of the table "small-shop". Reply: OK†message, or NOT_ENOUGH†message.
/// </summary>
[Once]
public sealed class UnlockItem(Bags bags, Shop shop) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string item = ask.Optional("optionItem");
        if (item.Length == 0)
        {
            var (found, level) = await bags.Redeem(ask.Player) ?? throw new Refusal("You have no surprise left");
            ask.Player.Untold = level > 1 ? $"You found \"{found.Name}\", level {level}" : $"You found \"{found.Name}\"";
            return Reply.Ok(ask.Player.Untold);
        }

        if (TimedGifts.UnlocksByLevel(ask.Edition) && Upgrade.All.FirstOrDefault(u => u.Item == item) is { } upgrade)
        {
            return await shop.Buy(ask.Player, upgrade)
                ? Reply.Ok("It is yours now")
                : Reply.Fields("NOT_ENOUGH", upgrade.Currency == Currency.Gems ? "You have too few gems" : "You have too little gold");
        }

        var (isPaid, message) = item == BagOffer.Box.Name ? (bags.BuyBox(ask.Player), "There is a great surprise for you")
            : item == BagOffer.Rows.Name ? (await bags.BuyRows(ask.Player), "Your bag is larger now")
            : throw new Refusal("This can't be bought");
        return isPaid ? Reply.Ok(message, ask.Player.Loyalty.ToString(CultureInfo.InvariantCulture)) : UnlockSkill.TooPoor;
    }
}
