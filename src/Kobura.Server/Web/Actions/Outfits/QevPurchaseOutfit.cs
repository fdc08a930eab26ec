using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>Buys an outfit for good; buying it again costs nothing. Field: id. Reply: OK†message, or FAIL†message.</summary>
public sealed class QevPurchaseOutfit(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        int id = ask.Number("id", 0, int.MaxValue);
        var outfit = Outfits.All.FirstOrDefault(o => o.Id == id) ?? throw new Refusal("This can't be bought");
        if (!await db.Owns(ask.Player.Id, Possession.Outfit, Outfits.Key(id)).ConfigureAwait(false))
        {
            if (!ask.Player.Pay(outfit.Price))
            {
                throw new Refusal($"It costs {outfit.Price} loyalty points, you have {ask.Player.Loyalty}");
            }

            db.Give(ask.Player.Id, Possession.Outfit, Outfits.Key(id));
        }

        return Reply.Ok($"\"{outfit.Name}\" is yours");
    }
}
