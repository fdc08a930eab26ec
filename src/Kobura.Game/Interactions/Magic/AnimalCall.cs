using Kobura.Game.Multiplayer;

namespace Kobura.Game.Interactions;

[Deed("call as animal", PauseSeconds = 2f)]
public sealed record AnimalCall : RoomDeed
{
    public override void Happen(Doer by) => by.Avatar?.Object.Get<Disguise>()?.Call();
}
