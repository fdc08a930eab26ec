using System.Globalization;
using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>Buys one of the special extras for points. Field: "exclusive", 1 to 6. Reply: OK†message†number, or FAIL†message.</summary>
public sealed class UnlockExclusive(Purse purse) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string number = ask.Number("exclusive", 1, 6).ToString(CultureInfo.InvariantCulture);
        var good = PriceList.Find(number);
        return await purse.Buy(ask.Player, good)
            ? Reply.Ok(good.Message, number)
            : throw new Refusal($"You need {good.Price} points, you have {ask.Player.Points}");
    }
}
