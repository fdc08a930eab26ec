using Kobura.Server.Data;
using Kobura.Server.Economy;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>All that can be bought for good, with prices, and what the player has of points and spins. Reply: JSON.</summary>
[ReadsOnly]
public sealed class GetGoods(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var owned = await db.Possessions.Where(p => p.PlayerId == ask.Player.Id).Select(static p => p.Kind + " " + p.Key).ToHashSetAsync().ConfigureAwait(false);
        return Reply.Record(new
        {
            goods = Goods.All.Select(g => new { Item = g.Key, g.Value.Price, IsOwned = owned.Contains($"{g.Value.Kind} {g.Value.Key}") }),
            points = ask.Player.Points,
            spins = ask.Player.Spins,
        });
    }
}
