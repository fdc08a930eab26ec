using Kobura.Game.Multiplayer;

namespace Kobura.Game.Builder;

/// <summary>Somebody takes away a placed thing.</summary>
[Deed("take thing away")]
public sealed record TakeThingAway(string Id) : RoomDeed
{
    public override void Happen(Doer by) => by.World.First<BuildingGround>()?.Hear(Id, by);
}
