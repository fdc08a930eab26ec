using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

/// <summary>Nobody slows down a large room by placing too much at once.</summary>
internal sealed class ThingsGuard(RoomsOptions options) : IDeedGuard
{
    public string Of => DocumentKind.Things.Name;

    public RoomRefusal Weigh(Member who, DocumentEntry entry, bool isNew, int players, long now)
    {
        if (BuildingLimits.ThingOf(entry) is not { } thing)
        {
            return RoomRefusal.Malformed;
        }

        var settings = options.Settings;
        if (!isNew || players < settings.B_R_A_FOR_ROOMS_WITH())
        {
            return RoomRefusal.None;
        }

        if (BuildingLimits.IsWater(thing) && players > BuildingLimits.PlayersWithWater)
        {
            return RoomRefusal.NoWater;
        }

        if (settings.B_RESTRICTION_APPLIED() != 1)
        {
            return RoomRefusal.None;
        }

        if (now - who.WeighedSince >= settings.B_REFRESH_TIME() * 1000L)
        {
            (who.WeighedSince, who.Placed) = (now, 0);
        }

        who.Placed += thing.Weight;
        return who.Placed <= settings.B_LIMIT_P_PER_MINUTE() ? RoomRefusal.None : RoomRefusal.TooHeavy;
    }
}
