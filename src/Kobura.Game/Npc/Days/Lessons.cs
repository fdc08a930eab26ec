using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Places.School;
using Kobura.Stage.Models;

namespace Kobura.Game.Npc;

/// <summary>The places of lessons, with their seats and standing places.</summary>
internal static class Lessons
{
    // Offset from the place at a classroom's door to the spot beside the teacher's desk.
    private static readonly Vector3 ToBoard = new(-0.75f, 0f, -4.6f);

    /// <summary>Metres from a classroom's door to its back wall.</summary>
    private const float ToBack = 6.6f;

    /// <summary>Metres from a classroom's door to the wall behind the board.</summary>
    private const float ToWall = 1f;
    private static readonly Vector3 SecondRow = new(2.8f, 0f, -1f);

    // The kind of place where lessons have no seats.
    private const string Sport = "GYM";

    /// <summary>Metres around the place where a class exercises.</summary>
    public const float Field = 7f;

    /// <summary>Metres from the front of a class within which a teacher has arrived.</summary>
    public const float AtFront = 2.5f;

    /// <summary>Factor of the usual walking speed for people in a hurry, such as after the bell.</summary>
    public const float Hurry = 1.7f;

    /// <summary>The place of a person's present lesson; null if there is none.</summary>
    public static Place? Of(Mind mind) =>
        mind.World.First<Timetable>() is { } table && table.HasLesson(mind.Object.Name) ? PlaceFor(mind.World, table.Now, mind.Habits.Class) : null;

    /// <summary>The place where a class has a lesson of a kind; null if it has none.</summary>
    public static Place? PlaceFor(World world, DayPhase phase, string schoolClass)
    {
        string name = (phase, schoolClass) switch
        {
            (_, "" or "?") => "",

            // The class stays inside only if it rains or snows.
            (DayPhase.CLASS_GYM, _) => Weather.Instance.Kind == WeatherKind.Clear ? "SportsField" : "Gym",
            (DayPhase.CLASS_SPORT, _) => "SportsField",
            (DayPhase.CLASS_MUSIC, _) => "MusicRoom",

            // These two classes have no room of their own.
            (_, "1-C") => "ScienceRoom",
            (_, "2-C") => "ArtRoom",
            _ => "Classroom_" + schoolClass.Replace("-", "", StringComparison.Ordinal),
        };
        return world.Find("Place_" + name)?.Get<Place>();
    }

    /// <summary>The places of all lessons of a kind, the one with most students first.</summary>
    public static IEnumerable<Place> Held(World world, DayPhase lesson) =>
        world.All<Mind>().Where(m => m.Nature == Nature.Student && world.First<Timetable>()?.IsExpected(m.Object.Name) == false)
            .Select(m => PlaceFor(world, lesson, m.Habits.Class)).OfType<Place>().GroupBy(static p => p).OrderByDescending(static g => g.Count()).Select(static g => g.Key);

    public static bool IsSport(Place place) => place.Kind == Sport;

    public static bool IsAt(Place place, Vector3 at) => IsSport(place) ? Vector3.Distance(place.Transform.Position, at) < Field : IsIn(place, at);

    /// <summary>Whether a lesson's place is in the sun, which makes students thirsty sooner.</summary>
    public static bool IsInSun(Place place) => place.Object.Name == "Place_SportsField" && Weather.Instance.Kind == WeatherKind.Clear;

    /// <summary>The position in which the whole class sees a person: beside the board or, for sport, in the middle.</summary>
    public static Vector3 FrontOf(Place place) => IsSport(place) ? place.Transform.Position : place.Transform.Position + ToBoard;

    /// <summary>The teacher of a lesson, also on the way there; null for none. A teacher moved by another game counts only in front of the class.</summary>
    public static SceneObject? TeacherOf(Place place) => Claims.HolderOf(place.Object)
        ?? place.World.All<Mind>()
            .FirstOrDefault(m => m.Nature == Nature.Teacher && m.Object.Get<Animator>() is { IsLed: true }
                && Acts.IsNear(m.Transform.Position, FrontOf(place), AtFront))?.Object;

    /// <summary>A free seat in a room, preferably in front; null if there is none.</summary>
    public static Seat? FreeSeat(World world, Place room) =>
        IsSport(room) ? null : FreeSeats(world, room).MinBy(s => s.Transform.Position.X + (world.Random.NextSingle() * 1.5f));

    /// <summary>The free seat for the player, near the door in the second row; null if there is none.</summary>
    public static Seat? GuestSeat(World world, Place room)
    {
        var at = room.Transform.Position + SecondRow;
        return IsSport(room) ? null : FreeSeats(world, room).MinBy(s => Vector3.Distance(s.Transform.Position, at));
    }

    /// <summary>Free seats of a room. Saddles, for example of a forgotten cart, don't count.</summary>
    private static IEnumerable<Seat> FreeSeats(World world, Place room) =>
        world.All<Seat>().Where(s => s is { IsFree: true, IsSaddle: false } && IsIn(room, s.Transform.Position));

    /// <summary>Whether a position is inside the room whose door is at a place.</summary>
    public static bool IsIn(Place room, Vector3 at)
    {
        var door = room.Transform.Position;
        return MathF.Abs(at.Y - door.Y) < 1.5f && at.X > door.X - ToWall && at.X < door.X + ToBack && at.Z is > SchoolPlan.South and < SchoolPlan.CorridorSouth;
    }
}
