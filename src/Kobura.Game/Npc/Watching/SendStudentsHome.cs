/*
 * Sends the students home, with 0 for the player's own deed and the doer's account for another's.
 */
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Npc;

[Deed("send students home", MasterOnly = true, Stays = true)]
public sealed record SendStudentsHome : RoomDeed
{
    public override void Happen(Doer by) => by.World.First<Residents>()?.SendHome(by.IsMe ? 0 : by.Player!.Account);
}
