using Kobura.Game.Multiplayer;

namespace Kobura.Game.Rides;

/// <summary>A cat with a balloon accompanies a player. Each player's game moves the cat itself.</summary>
/// <param name="Waits">Whether the cat stays in its place until the player calls it.</param>
[Deed("cat comes", Stays = true)]
public sealed record CatDeed(int Coat, bool Waits) : RoomDeed
{
    public override void Happen(Doer by) => by.Avatar?.Object.Get<WhistleCat>()?.Show(Coat, Waits);
}
