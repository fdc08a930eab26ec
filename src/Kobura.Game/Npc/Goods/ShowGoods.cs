using Kobura.Game.Multiplayer;

namespace Kobura.Game.Npc;

/// <summary>The room's master tells what is left in each supply, and all that lies about.</summary>
/// <param name="Litter">As <see cref="DropLitter.ToText"/> writes it.</param>
[Deed("show goods", MasterOnly = true, Stays = true)]
public sealed record ShowGoods(int[] Stock, string[] Litter) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (!by.IsMe)
        {
            by.World.First<Goods>()?.Hear(Stock, Litter);
        }
    }
}
