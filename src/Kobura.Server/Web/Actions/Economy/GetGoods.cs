using Kobura.Server.Data;
using Kobura.Server.Economy;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Goods with their prices. Field: "kind", "clothes" for clothes only; if it is missing, all other goods. Reply: JSON. "open" lists clothes that the
/// player may wear now without owning them; "wheelTips" and "pointTips" are the numbers of tips that still bring a reward today.
/// </summary>
[ReadsOnly]
public sealed class GetGoods(KoburaDb db, DailyLimits limits, Closet closet) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var owned = await db.Possessions.Where(p => p.PlayerId == ask.Player.Id).Select(static p => p.Kind + " " + p.Key).ToHashSetAsync();
        bool isClothes = ask.Optional("kind") == Possession.Clothes;
        return Reply.Record(new
        {
            goods = PriceList.All.Where(g => (g.Value.Kind == Possession.Clothes) == isClothes).Select(g => new { Item = g.Key, g.Value.Price, IsOwned = Owns(g.Value) }),
            open = isClothes ? await closet.DrawOpenClothes(ask.Player.Id, ask.Edition) : [],
            points = ask.Player.Points,
            spins = ask.Player.Spins,
            wheelTips = await limits.UsesLeft(ask.Player, DailyLimits.Wheel),
            pointTips = await limits.UsesLeft(ask.Player, DailyLimits.UnlockPoint),
        });

        bool Owns(Good good) => owned.Contains($"{good.Kind} {good.Key}")
            || (good.Kind == Possession.Clothes && ask.Edition == "QZ" && owned.Contains($"{Possession.FreeQzClothes} {good.Key}"));
    }
}
