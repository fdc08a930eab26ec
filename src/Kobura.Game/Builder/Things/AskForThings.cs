using Kobura.Game.Multiplayer;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Builder;

/// <summary>Who came late asks the master for one piece of what stands in the room.</summary>
[Deed("ask for things")]
public sealed record AskForThings(int Piece) : RoomDeed
{
    public override CallTarget To => CallTarget.Master;

    public override void Happen(Doer by)
    {
        if (!by.IsMe && by.Player is { } guest && by.World.First<BuildingGround>() is { } ground)
        {
            by.World.Do(new GiveThings(guest.Number, Piece, ground.Things.ToText(Piece)));
        }
    }
}
