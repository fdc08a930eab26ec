using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;

namespace Kobura.Game.Rides;

/// <summary>A ride's host offers a seat to a friend. All hear it: only invited players get on.</summary>
/// <param name="Guest">Number of the friend's networked avatar. The last offer to each friend is kept, so that latecomers see everybody who sits.</param>
/// <param name="Seat">Number of the <see cref="Saddle"/>.</param>
[Deed("offer seat", Stays = true, Custom = Customs.Rides)]
public sealed record OfferSeat(int Guest, int Seat) : RoomDeed
{
    public override int Thing => Guest;

    public override void Happen(Doer by)
    {
        if (by.Avatar is not { } host)
        {
            return;
        }

        // Latecomers don't know yet which one the host rides.
        foreach (Ride ride in by.World.Live<Ride>())
        {
            if (ride.Caller?.Number == host.Player)
            {
                ride.Guests.Add(Guest);
            }
        }

        if (!by.IsMe && Avatar.Own(by.World) is { } own && own.Object.Get<NetView>()?.Id == Guest)
        {
            own.Object.Get<SeatChoice>()?.Take(host, Seat);
        }
    }
}
