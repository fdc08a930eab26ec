/*
 * Judges a batch of building changes before it is accepted. Weigh collects the things that are new
 * to their entries, lets them pass when players are few, and otherwise checks water first and
 * weight second. The running weight is kept in the Member, so it spans several batches.
 */
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

/// <summary>Limits the weight of the things that a player can place in a period, and refuses water in rooms with many players.</summary>
internal sealed class ThingsGuard(RoomsOptions options) : IDeedGuard
{
    public string CheckedName => DocumentKind.Things.Name;

    public RoomRefusal Weigh(Member who, IReadOnlyList<(DocumentEntry? Old, DocumentEntry New)> changes, int players, long now)
    {
        var news = new List<CatalogueThing>();
        foreach (var (old, entry) in changes.Where(static c => !c.New.IsGone))
        {
            if (BuildingLimits.ThingOf(entry) is not { } thing)
            {
                return RoomRefusal.Malformed;
            }

            // An entry that keeps its thing adds no weight, whatever else changes in it.
            if (old is not { } before || BuildingLimits.ThingOf(before) != thing)
            {
                news.Add(thing);
            }
        }

        var settings = options.Settings;
        if (players < settings.B_R_A_FOR_ROOMS_WITH() || news.Count == 0)
        {
            return RoomRefusal.None;
        }

        if (players > BuildingLimits.MostPlayersForNewWater && news.Any(BuildingLimits.IsWater))
        {
            return RoomRefusal.NoWater;
        }

        // The setting is in seconds and the clock in milliseconds.
        if (now - who.PlacedSince >= settings.B_REFRESH_TIME() * 1000L)
        {
            (who.PlacedSince, who.PlacedWeight) = (now, 0);
        }

        // With a limit of 60 and 40 already placed, 30 more are refused. The total then stays 40,
        // so a later batch of 20 still passes.
        int placed = who.PlacedWeight + news.Sum(static t => t.Weight);
        if (settings.B_RESTRICTION_APPLIED() == 1 && placed > settings.B_LIMIT_P_PER_MINUTE())
        {
            return RoomRefusal.TooHeavy;
        }

        who.PlacedWeight = placed;
        return RoomRefusal.None;
    }
}
