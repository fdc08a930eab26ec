using Kobura.Game.Multiplayer;

namespace Kobura.Game.Rides;

/// <summary>A player has the cat with the balloon along. Each game walks it itself.</summary>
/// <param name="Coat">Which of all coats it has.</param>
/// <param name="Waits">It stays where it is until it is called.</param>
[Deed("cat comes", Stays = true)]
public sealed record CatDeed(int Coat, bool Waits) : RoomDeed
{
    public override void Happen(Doer by) => by.Avatar?.Object.Get<WhistleCat>()?.Show(Coat, Waits);
}
