using Kobura.Game.Multiplayer;

namespace Kobura.Game.Npc;

/// <param name="Litter">Pieces of litter in the format of <see cref="DropLitter.ToText"/>.</param>
[Deed("show goods", MasterOnly = true, Stays = true)]
public sealed record ShowGoods(int[] Stock, string[] Litter) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (!by.IsMe)
        {
            by.World.First<Goods>()?.Receive(Stock, Litter);
        }
    }
}
