using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;

namespace Kobura.Game.Rides;

/// <param name="Guest">Number of the guest's avatar in the room.</param>
[Deed("offer seat", Stays = true, Custom = Customs.Rides)]
public sealed record OfferSeat(int Guest, int Seat) : RoomDeed
{
    // The last offer to each guest is kept for players who join later.
    public override int Thing => Guest;

    public override void Happen(Doer by)
    {
        if (by.Avatar is not { } host)
        {
            return;
        }

        foreach (Ride ride in by.World.Live<Ride>())
        {
            if (ride.Caller?.Number == host.PlayerNumber)
            {
                ride.InvitedAvatarIds.Add(Guest);
            }
        }

        if (!by.IsMe && Avatar.Own(by.World) is { } own && own.Object.Get<NetView>()?.Id == Guest)
        {
            own.Object.Get<SeatChoice>()?.TakeOfferedSeat(host, Seat);
        }
    }
}
