using Kobura.Game.Multiplayer;

namespace Kobura.Game.Interactions;

/// <summary>A player in the shape of an animal greets with its voice.</summary>
[Deed("call as animal", Every = 2f)]
public sealed record AnimalCall : RoomDeed
{
    public override void Happen(Doer by) => by.Avatar?.Object.Get<Disguise>()?.Call();
}
