using Kobura.Game.Multiplayer;

namespace Kobura.Game.Npc;

/// <summary>All people of the map go, and no others come as long as the sender is there and master.</summary>
[Deed("send students home", MasterOnly = true, Stays = true)]
public sealed record SendStudentsHome : RoomDeed
{
    public override void Happen(Doer by) => by.World.First<Residents>()?.SendHome(by.IsMe ? 0 : by.Player!.Account);
}
