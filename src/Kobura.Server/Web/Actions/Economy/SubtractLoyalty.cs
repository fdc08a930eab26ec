using System.Globalization;
using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Buys something for loyalty points. Field: "item", its name in the <see cref="PriceList"/>. Reply: OK†message†balance, or NOT_ENOUGH_LOYALTY†message.
/// </summary>
public sealed class SubtractLoyalty(Purse purse) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var good = PriceList.Find(ask.Text("item"));
        return good.Currency != Currency.Loyalty ? throw new Refusal("This costs something else")
            : await purse.Buy(ask.Player, good) ? Reply.Ok(good.Message, ask.Player.Loyalty.ToString(CultureInfo.InvariantCulture))
            : UnlockSkill.TooPoor;
    }
}
