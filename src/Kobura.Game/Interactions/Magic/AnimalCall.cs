using Kobura.Game.Multiplayer;

namespace Kobura.Game.Interactions;

/// <summary>A player who looks like an animal greets as one.</summary>
[Deed("call as animal", Every = 2f)]
public sealed record AnimalCall : RoomDeed
{
    public override void Happen(Doer by) => by.Avatar?.Object.Get<Disguise>()?.Call();
}
