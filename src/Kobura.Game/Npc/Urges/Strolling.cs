using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>People with nothing else to do walk about. Those to whom the player's quest leads stay where the player can find them.</summary>
internal static class Strolling
{
    private const float Yard = 11f;

    private const float InSight = 3f;

    private const float AtHand = 12f;

    private const float FarAway = 60f;

    private const float ReturnStrength = 4.2f;

    private static readonly Vector3 Eyes = Vector3.UnitY * 1.4f;

    [Listed]
    private static readonly Urge Stroll = new(Nature.Student | Nature.Teacher, static _ => 0.1f, Follow);

    [Listed]
    private static readonly Urge Return = new(Nature.Student | Nature.Teacher,
        static mind => mind.IsSought() && !IsFound(mind) ? ReturnStrength : 0f,
        GoBack)
    {
        Insists = true, Rests = 10f,
    };

    [Listed]
    private static readonly Urge Stay = new(Nature.Student | Nature.Teacher | Nature.Passer,
        static mind => !mind.IsSought() || !(mind.IsMet() || mind.World.First<Timetable>()!.IsAnybodySought) ? 0f
            : mind.Object.Get<NavAgent>()?.Destination is null ? 0.9f
            : ReturnStrength + 0.1f,
        static mind => mind.Linger(turns: 1))
    {
        Insists = true,
    };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        yield return Wait.Run(mind.WalkTo(SomePlace(mind)));
        yield return Wait.Run(mind.Linger(mind.World.Random.Next(2, 5)));
    }

    private static IEnumerable<Wait> GoBack(Mind mind) => BeAt(mind, Acts.FreeSpot(mind.World, Post(mind), InSight));

    internal static IEnumerable<Wait> BeAt(Mind mind, Vector3 place)
    {
        if (mind.Object.Get<Sitter>() is { IsSeated: true })
        {
            yield return Wait.Run(mind.Rest(0f));
        }

        if (!IsSeen(mind.World, mind.Transform.Position) && !IsSeen(mind.World, place))
        {
            mind.Object.Get<NavAgent>()!.Warp(place);
            yield break;
        }

        yield return Wait.Run(mind.WalkTo(place, Lessons.Hurry));
    }

    private static bool IsSeen(World world, Vector3 place) => world.All<Avatar>().Any(a => Vector3.Distance(a.Transform.Position, place) is var metres
        && (metres < AtHand
            || (metres < FarAway
                && world.IsInSight(a.Transform.Position + Eyes, place + Eyes))));

    private static Vector3 SomePlace(Mind mind)
    {
        if (mind.IsSought())
        {
            return IsFound(mind) ? mind.Transform.Position : Acts.FreeSpot(mind.World, Post(mind), InSight);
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

    private static bool IsFound(Mind mind) => mind.World.First<Timetable>()?.IsAnybodySought == true || Acts.IsNear(mind.Transform.Position, Post(mind), InSight) || mind.IsMet();

    private static Vector3 Post(Mind mind) => Appointment.Of(mind.World, mind.Object.Name) is { } now && mind.World.Find(now.Place) is { } place
        && !mind.HasPostAt(place) ? place.Transform.Position : mind.Habits.Heart;
}
