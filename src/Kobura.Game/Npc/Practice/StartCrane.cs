/*
 * Lets the first crane in the doer's world lift a dummy, and does nothing where there is none.
 */
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Npc;

[Deed("start crane", PauseSeconds = 1f)]
public sealed record StartCrane : RoomDeed
{
    public override void Happen(Doer by) => by.World.First<Crane>()?.LiftDummy();
}
