/*
 * Shows a dragon's act to a room: Happen passes What to the dragon that the doer steers, but only
 * if it is one of four known words.
 */
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Rides;

/// <param name="Ride">The dragon's number in the room; 0 outside rooms.</param>
[Deed("dragon does", PauseSeconds = 1.5f, OwnThing = true, Custom = Customs.Rides)]
public sealed record DragonDeed(int Ride, string What) : RoomDeed
{
    public override int Thing => Ride;

    public override void Happen(Doer by)
    {
        if (What is "eat" or "fire" or "whip" or "roar" && by.Avatar?.Object.Get<Rider>()?.SteeredRide is Dragon dragon)
        {
            dragon.Show(What, by.Avatar);
        }
    }
}
