using Kobura.Game.Multiplayer;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Places;

/// <summary>A player asks for another speed of time for all in the room. The room's master applies it.</summary>
/// <param name="Pace">The speed of time; 1 is usual.</param>
[Deed("run-time", PauseSeconds = 3f)]
public sealed record RunTime(float Pace) : RoomDeed
{
    public override CallTarget To => CallTarget.Master;

    public override void Happen(Doer by)
    {
        if (by.World.Room is { IsMaster: true })
        {
            by.World.First<RoomSky>()?.SetPace(Pace);
        }
    }
}
