/*
 * Takes one piece from the numbered supply, testing the stock again so that it cannot fall below
 * 0.
 */
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Npc;

[Deed("take goods")]
public sealed record TakeGoods(int Supply) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.World.All<Supply>().FirstOrDefault(s => s.Number == Supply) is { Stock: > 0 } supply)
        {
            supply.Stock--;
        }
    }
}
