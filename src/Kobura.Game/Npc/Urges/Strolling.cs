using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Places;

namespace Kobura.Game.Npc;

/// <summary>Who wants nothing else goes somewhere and stands about there, with time for others.</summary>
internal static class Strolling
{
    private const float Yard = 11f;

    // Metres from its heart within which somebody is easy to find.
    private const float InSight = 3f;

    [Listed]
    private static readonly Urge Stroll = new(Nature.Student | Nature.Teacher, static _ => 0.1f, Follow);

    [Listed]
    private static readonly Urge Return = new(Nature.Student | Nature.Teacher,
        static mind => mind.IsSought() && !IsFound(mind) ? 0.9f : 0f,
        static mind => mind.WalkTo(Acts.FreeSpot(mind.World, mind.Habits.Heart, InSight), Lessons.Hurry)) { Insists = true, Rests = 10f };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        yield return Wait.Run(mind.WalkTo(SomePlace(mind)));
        yield return Wait.Run(mind.Linger(mind.World.Random.Next(2, 5)));
    }

    /// <summary>
    /// Mostly where its heart is; else one of the nearer places, as nobody crosses the town all day. Whom the player looks for
    /// waits there, and leaves everything to get back to it.
    /// </summary>
    private static Vector3 SomePlace(Mind mind)
    {
        if (mind.IsSought())
        {
            return IsFound(mind) ? mind.Transform.Position : Acts.FreeSpot(mind.World, mind.Habits.Heart, InSight);
        }

        if (mind.World.First<Timetable>() is { IsMeeting: true } table && !mind.Habits.Stays && mind.World.Random.Next(4) > 0)
        {
            return Acts.FreeSpot(mind.World, table.Yard, Yard);
        }

        var (world, places) = (mind.World, mind.World.All<Place>());
        var some = Enumerable.Range(0, 6).Select(_ => places[world.Random.Next(places.Count)].Transform.Position);
        var nearest = mind.Habits.Stays || world.Random.Next(5) > 0 ? mind.Habits.Heart : some.MinBy(p => Vector3.Distance(p, mind.Transform.Position));
        return Acts.FreeSpot(world, nearest, 5f);
    }

    /// <summary>It is where it belongs, or the player has nearly come.</summary>
    private static bool IsFound(Mind mind) => Acts.IsNear(mind.Transform.Position, mind.Habits.Heart, InSight) || mind.IsMet();
}
