using System.Globalization;
using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>Buys one of the special extras for points. Field: exclusive, 1 to 6. Reply: OK†message†number, or FAIL†message.</summary>
public sealed class UnlockExclusive(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string number = ask.Number("exclusive", 1, 6).ToString(CultureInfo.InvariantCulture);
        var good = Goods.Find(number);
        if (!await db.Owns(ask.Player.Id, good.Kind, good.Key).ConfigureAwait(false))
        {
            if (ask.Player.Points < good.Price)
            {
                throw new Refusal($"You need {good.Price} points, you have {ask.Player.Points}");
            }

            ask.Player.Points -= good.Price;
            db.Give(ask.Player.Id, good.Kind, good.Key);
        }

        return Reply.Ok(good.Message, number);
    }
}
