using Kobura.Game.Multiplayer;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Places;

/// <summary>Somebody wants time to run faster for all in the room, or as usual again. Its master sees to it.</summary>
/// <param name="Pace">How many times as fast as usual.</param>
[Deed("run-time", Every = 3f)]
public sealed record RunTime(float Pace) : RoomDeed
{
    public override CallTarget To => CallTarget.Master;

    public override void Happen(Doer by)
    {
        if (by.World.Room is { IsMaster: true })
        {
            by.World.First<RoomSky>()?.Run(Pace);
        }
    }
}
