using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

/// <summary>Nobody slows down a large room by placing too much at once.</summary>
internal sealed class ThingsGuard : IDeedGuard
{
    public string Of => DocumentKind.Things.Name;

    public RoomRefusal Weigh(Member who, DocumentEntry entry, bool isNew, int players, long now)
    {
        if (BuildingLimits.ThingOf(entry) is not { } thing)
        {
            return RoomRefusal.Malformed;
        }

        if (!isNew || players < BuildingLimits.Players)
        {
            return RoomRefusal.None;
        }

        if (BuildingLimits.IsWater(thing) && players > BuildingLimits.PlayersWithWater)
        {
            return RoomRefusal.NoWater;
        }

        if (now - who.WeighedSince >= BuildingLimits.Seconds * 1000L)
        {
            (who.WeighedSince, who.Placed) = (now, 0);
        }

        who.Placed += thing.Weight;
        return who.Placed <= BuildingLimits.Weight ? RoomRefusal.None : RoomRefusal.TooHeavy;
    }
}
