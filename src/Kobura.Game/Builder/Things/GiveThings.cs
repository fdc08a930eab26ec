using Kobura.Game.Multiplayer;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Builder;

/// <summary>The master gives one piece of what stands in the room to who asked for it.</summary>
[Deed("give things", MasterOnly = true)]
public sealed record GiveThings(int Guest, int Piece, string Things) : RoomDeed
{
    public override CallTarget To => CallTarget.Player(Guest);

    public override void Happen(Doer by)
    {
        if (!by.IsMe && PlacedThings.Read(Things) is { } things)
        {
            by.World.First<BuildingGround>()?.Hear(Piece, things);
        }
    }
}
