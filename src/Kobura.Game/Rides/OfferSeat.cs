using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Rides;

/// <summary>Who has a ride says where a friend sits who has agreed to come along.</summary>
/// <param name="Guest">Number of the friend.</param>
/// <param name="Seat">Number of the <see cref="Saddle"/>.</param>
[Deed("offer seat", Custom = Customs.Rides)]
public sealed record OfferSeat(int Guest, int Seat) : RoomDeed
{
    public override CallTarget To => CallTarget.Player(Guest);

    public override void Happen(Doer by)
    {
        if (!by.IsMe && by.Avatar is { } host && Avatar.Own(by.World) is { } own && own.Player == Guest)
        {
            own.Object.Get<SeatChoice>()?.Take(host, Seat);
        }
    }
}
