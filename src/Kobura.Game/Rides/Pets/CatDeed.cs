using Kobura.Game.Multiplayer;

namespace Kobura.Game.Rides;

[Deed("cat comes", Stays = true)]
public sealed record CatDeed(int Coat, bool Waits) : RoomDeed
{
    public override void Happen(Doer by) => by.Avatar?.Object.Get<WhistleCat>()?.Show(Coat, Waits);
}
