using Kobura.Server.Data;
using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>Gives clothes for free, in edition QZ only. Field: "key", the name of the clothes in the table "wardrobe". Reply: OK†message.</summary>
public sealed class SimpleEcho(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var good = PriceList.Find(ask.Text("key"));
        if (ask.Edition != "QZ" || good.Kind != Possession.Clothes)
        {
            throw new Refusal("This has its price");
        }

        if (!await db.Owns(ask.Player.Id, Possession.FreeQzClothes, good.Key))
        {
            db.Give(ask.Player.Id, Possession.FreeQzClothes, good.Key);
        }

        return Reply.Ok(good.Message);
    }
}
