using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Places.School;
using Kobura.Stage.Models;

namespace Kobura.Game.Npc;

/// <summary>Where lessons are held, and where one sits and stands in them.</summary>
internal static class Lessons
{
    // From the place by a class room's door to the spot beside the teacher's desk, and to the last desk.
    private static readonly Vector3 ToBoard = new(-0.75f, 0f, -4.6f);

    /// <summary>Metres from a class room's door to its back wall, and to the wall behind the board.</summary>
    private const float ToBack = 6.6f, ToWall = 1f;
    private static readonly Vector3 SecondRow = new(2.8f, 0f, -1f);

    // The kind of lesson without seats.
    private const string Sport = "GYM";

    /// <summary>Metres around the place where a class exercises.</summary>
    public const float Field = 7f;

    /// <summary>Metres from the board within which a teacher has arrived.</summary>
    public const float AtFront = 2.5f;

    /// <summary>How much faster than usual everybody walks when the bell has rung.</summary>
    public const float Hurry = 1.7f;

    /// <summary>The place of somebody's lesson; null if they have none now.</summary>
    public static Place? Of(Mind mind) =>
        mind.World.First<Timetable>() is { } table && table.HasLesson(mind.Object.Name) ? PlaceFor(mind.World, table.Now, mind.Habits.Class) : null;

    /// <summary>The place where a class has a lesson of that kind; null if it has none.</summary>
    public static Place? PlaceFor(World world, DayPhase phase, string schoolClass)
    {
        string name = (phase, schoolClass) switch
        {
            (_, "" or "?") => "",

            // They only stay inside if it rains or snows.
            (DayPhase.CLASS_GYM, _) => Weather.Instance.Kind == WeatherKind.Clear ? "SportsField" : "Gym",
            (DayPhase.CLASS_SPORT, _) => "SportsField",
            (DayPhase.CLASS_MUSIC, _) => "MusicRoom",

            // They have no room of their own.
            (_, "1-C") => "ScienceRoom",
            (_, "2-C") => "ArtRoom",
            _ => "Classroom_" + schoolClass.Replace("-", "", StringComparison.Ordinal),
        };
        return world.Find("Place_" + name)?.Get<Place>();
    }

    /// <summary>Where students have a lesson of that kind, the fullest class first.</summary>
    public static IEnumerable<Place> Held(World world, DayPhase lesson) =>
        world.All<Mind>().Where(m => m.Nature == Nature.Student && world.First<Timetable>()?.IsExpected(m.Object.Name) == false)
            .Select(m => PlaceFor(world, lesson, m.Habits.Class)).OfType<Place>().GroupBy(static p => p).OrderByDescending(static g => g.Count()).Select(static g => g.Key);

    public static bool IsSport(Place place) => place.Kind == Sport;

    /// <summary>The player is in the midst of the class.</summary>
    public static bool IsAt(Place place, Vector3 at) => IsSport(place) ? Vector3.Distance(place.Transform.Position, at) < Field : IsIn(place, at);

    /// <summary>Exercise there makes hot.</summary>
    public static bool IsInSun(Place place) => place.Object.Name == "Place_SportsField" && Weather.Instance.Kind == WeatherKind.Clear;

    /// <summary>Where the whole class sees one: beside the board, or in their midst.</summary>
    public static Vector3 FrontOf(Place place) => IsSport(place) ? place.Transform.Position : place.Transform.Position + ToBoard;

    /// <summary>The teacher who is there or on the way; null for none. A teacher moved by another game counts only in front of the class.</summary>
    public static SceneObject? TeacherOf(Place place) => Claims.HolderOf(place.Object)
        ?? place.World.All<Mind>()
            .FirstOrDefault(m => m.Nature == Nature.Teacher && m.Object.Get<Animator>() is { IsLed: true }
                && Acts.IsNear(m.Transform.Position, FrontOf(place), AtFront))?.Object;

    /// <summary>A free seat in that room, rather in front; null if there is none.</summary>
    public static Seat? FreeSeat(World world, Place room) =>
        IsSport(room) ? null : FreeSeats(world, room).MinBy(s => s.Transform.Position.X + (world.Random.NextSingle() * 1.5f));

    /// <summary>The newcomer's seat: in the second row, by the door. Null if there is none.</summary>
    public static Seat? GuestSeat(World world, Place room)
    {
        var at = room.Transform.Position + SecondRow;
        return IsSport(room) ? null : FreeSeats(world, room).MinBy(s => Vector3.Distance(s.Transform.Position, at));
    }

    /// <summary>Seats of a room that are free, without saddles such as that of a forgotten cart.</summary>
    private static IEnumerable<Seat> FreeSeats(World world, Place room) =>
        world.All<Seat>().Where(s => s is { IsFree: true, IsSaddle: false } && IsIn(room, s.Transform.Position));

    /// <summary>Within the walls of the room whose door that place is at.</summary>
    public static bool IsIn(Place room, Vector3 at)
    {
        var door = room.Transform.Position;
        return MathF.Abs(at.Y - door.Y) < 1.5f && at.X > door.X - ToWall && at.X < door.X + ToBack && at.Z is > SchoolPlan.South and < SchoolPlan.CorridorSouth;
    }
}
