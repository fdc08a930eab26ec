using System.Globalization;
using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>Buys an outfit; buying it again costs nothing. Field: "id". Reply: OK†message†loyalty points left.</summary>
public sealed class QevPurchaseOutfit(Purse purse) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        int id = ask.Number("id", 0, int.MaxValue);
        var good = Outfits.All.FirstOrDefault(o => o.Id == id)?.Good ?? throw new Refusal("This can't be bought");
        return await purse.Buy(ask.Player, good)
            ? Reply.Ok(good.Message, ask.Player.Loyalty.ToString(CultureInfo.InvariantCulture))
            : throw new Refusal($"It costs {good.Price} loyalty points, you have {ask.Player.Loyalty}");
    }
}
