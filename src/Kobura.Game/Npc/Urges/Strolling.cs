/*
 * Holds the urges for idle walks, for going back to where the player expects somebody, and for
 * staying there. ExpectedPlace and CanBeFound decide between the last two, and SomePlace follows
 * them too, so that a stroll does not lead a sought person away. WarpOrWalkTo is shared with
 * KeepingAppointments.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>People with nothing else to do walk about. Those to whom the player's quest leads stay where the player can find them.</summary>
internal static class Strolling
{
    private const float YardRadiusMetres = 11f;

    private const float ArrivalMetres = 3f;

    private const float NoticeMetres = 12f;

    private const float SightMetres = 60f;

    private const float ReturnStrength = 4.2f;

    /// <summary>
    /// Lifts both ends of the sight line off the floor, where low things would block it.
    /// </summary>
    private static readonly Vector3 FeetToEyes = Vector3.UnitY * 1.4f;

    [Listed]
    private static readonly Urge Stroll = new(Nature.Student | Nature.Teacher, static _ => 0.1f, Follow);

    [Listed]
    private static readonly Urge Return = new(Nature.Student | Nature.Teacher,
        static mind => mind.IsSought() && !CanBeFound(mind) ? ReturnStrength : 0f,
        GoBack)
    {
        CanInterrupt = true, LeastRepeatSeconds = 10f,
    };

    /// <summary>
    /// Standing still, 0.9 outranks strolling and resting but leaves room for critical needs at 4.
    /// While a destination is set, 4.3 beats Return, so a person who has been found stops walking.
    /// </summary>
    [Listed]
    private static readonly Urge Stay = new(Nature.Student | Nature.Teacher | Nature.Passer,
        static mind => !mind.IsSought() || !(mind.IsFoundByPlayer() || mind.World.First<Timetable>()!.IsAnybodySought) ? 0f
            : mind.Object.Get<NavAgent>()?.Destination is null ? 0.9f
            : ReturnStrength + 0.1f,
        static mind => mind.Linger(turns: 1))
    {
        CanInterrupt = true,
    };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        yield return Wait.Run(mind.WalkTo(SomePlace(mind)));
        yield return Wait.Run(mind.Linger(mind.World.Random.Next(2, 5)));
    }

    private static IEnumerable<Wait> GoBack(Mind mind) => WarpOrWalkTo(mind, Acts.FreeSpot(mind.World, ExpectedPlace(mind), ArrivalMetres));

    internal static IEnumerable<Wait> WarpOrWalkTo(Mind mind, Vector3 place)
    {
        if (mind.Object.Get<Sitter>() is { IsSeated: true })
        {
            yield return Wait.Run(mind.StandUpAfter(0f));
        }

        // Warping is allowed only if no avatar sees the start or the target; otherwise somebody
        // would vanish or appear before the player's eyes.
        if (!IsSeen(mind.World, mind.Transform.Position) && !IsSeen(mind.World, place))
        {
            mind.Object.Get<NavAgent>()!.Warp(place);
            yield break;
        }

        yield return Wait.Run(mind.WalkTo(place, Lessons.HurrySpeedFactor));
    }

    /// <summary>
    /// Below 12 metres a place counts as seen even through a wall, from there to 60 only with a
    /// clear line of sight, and beyond that not at all.
    /// </summary>
    private static bool IsSeen(World world, Vector3 place) => world.All<Avatar>().Any(a => Vector3.Distance(a.Transform.Position, place) is var metres
        && (metres < NoticeMetres
            || (metres < SightMetres
                && world.IsInSight(a.Transform.Position + FeetToEyes, place + FeetToEyes))));

    private static Vector3 SomePlace(Mind mind)
    {
        if (mind.IsSought())
        {
            return CanBeFound(mind) ? mind.Transform.Position : Acts.FreeSpot(mind.World, ExpectedPlace(mind), ArrivalMetres);
        }

        // During a meeting three in four of those not bound to a place go to the meeting place;
        // the rest choose as usual.
        if (mind.World.First<Timetable>() is { IsMeeting: true } table && !mind.Habits.IsBoundToPlace && mind.World.Random.Next(4) > 0)
        {
            return Acts.FreeSpot(mind.World, table.MeetingPlace, YardRadiusMetres);
        }

        var (world, places) = (mind.World, mind.World.All<Place>());
        // The query is lazy: the six random places, which may repeat, are drawn only if MinBy
        // below runs.
        var some = Enumerable.Range(0, 6).Select(_ => places[world.Random.Next(places.Count)].Transform.Position);
        // One time in five an unbound person takes the nearest of the six, which makes long walks
        // rarer.
        var nearest = mind.Habits.IsBoundToPlace || world.Random.Next(5) > 0 ? mind.Habits.FavouritePlace : some.MinBy(p => Vector3.Distance(p, mind.Transform.Position));
        return Acts.FreeSpot(world, nearest, 5f);
    }

    /// <summary>
    /// While anybody at all will do for the quest, a person counts as found wherever they are.
    /// </summary>
    private static bool CanBeFound(Mind mind) => mind.World.First<Timetable>()?.IsAnybodySought == true || Acts.IsNear(mind.Transform.Position, ExpectedPlace(mind), ArrivalMetres) || mind.IsFoundByPlayer();

    /// <summary>
    /// An appointment's place comes first, but somebody with a post there is expected at their
    /// favourite place, as is anyone whose place cannot be found.
    /// </summary>
    private static Vector3 ExpectedPlace(Mind mind) => Appointment.Of(mind.World, mind.Object.Name) is { } now && mind.World.Find(now.Place) is { } place
        && !mind.HasPostAt(place) ? place.Transform.Position : mind.Habits.FavouritePlace;
}
