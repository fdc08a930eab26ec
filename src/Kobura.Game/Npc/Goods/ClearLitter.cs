/*
 * Destroys the litter with this id, if it is found.
 */
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Npc;

[Deed("clear litter")]
public sealed record ClearLitter(int Id) : RoomDeed
{
    public override void Happen(Doer by) => Litter.Find(by.World, Id)?.Object.Destroy();
}
