/*
 * Sets the pace of the sky of a room; the check in Happen makes sure that only the room's master
 * applies it.
 */
using Kobura.Game.Multiplayer;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Places;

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
