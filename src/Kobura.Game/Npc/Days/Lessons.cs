/*
 * Answers where a class has its lesson, who teaches there and which seats are free. PlaceFor turns
 * a phase and a class into a place, and LessonPlaces does so for the students and sorts the
 * result. The other methods work from such a place: sports places are a circle around their
 * centre, classrooms a box measured from the door. Nothing is stored, so a change of weather or
 * seats shows at the next call.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Places.School;
using Kobura.Stage.Models;

namespace Kobura.Game.Npc;

internal static class Lessons
{
    private static readonly Vector3 DoorToTeacher = new(-0.75f, 0f, -4.6f);

    private const float DoorToBackMetres = 6.6f;

    private const float DoorToBoardWallMetres = 1f;
    private static readonly Vector3 DoorToSecondRow = new(2.8f, 0f, -1f);

    private const string SportPlaceKind = "GYM";

    public const float SportRadiusMetres = 7f;

    public const float TeacherArrivalMetres = 2.5f;

    public const float HurrySpeedFactor = 1.7f;

    public static Place? CurrentPlace(Mind mind) =>
        mind.World.First<Timetable>() is { } table && table.HasLesson(mind.Object.Name) ? PlaceFor(mind.World, table.Now, mind.Habits.Class) : null;

    /// <summary>
    /// The first matching line wins: a missing class comes before the kind of lesson, and that
    /// before the class's own room. A regular lesson of 3-A gives "Place_Classroom_3A", while 1-C
    /// and 2-C have special rooms. The weather can change the answer for CLASS_GYM during the
    /// lesson.
    /// </summary>
    public static Place? PlaceFor(World world, DayPhase phase, string schoolClass)
    {
        string name = (phase, schoolClass) switch
        {
            (_, "" or "?") => "",

            (DayPhase.CLASS_GYM, _) => Weather.Instance.Kind == WeatherKind.Clear ? "SportsField" : "Gym",
            (DayPhase.CLASS_SPORT, _) => "SportsField",
            (DayPhase.CLASS_MUSIC, _) => "MusicRoom",

            (_, "1-C") => "ScienceRoom",
            (_, "2-C") => "ArtRoom",
            _ => "Classroom_" + schoolClass.Replace("-", "", StringComparison.Ordinal),
        };
        return world.Find("Place_" + name)?.Get<Place>();
    }

    /// <summary>
    /// Each student counts once for the place of their class, so the fullest place comes first.
    /// Students whom a quest needs are left out, and without a timetable the result is empty.
    /// </summary>
    public static IEnumerable<Place> LessonPlaces(World world, DayPhase lesson) =>
        world.All<Mind>().Where(m => m.Nature == Nature.Student && world.First<Timetable>()?.IsNeededByQuest(m.Object.Name) == false)
            .Select(m => PlaceFor(world, lesson, m.Habits.Class)).OfType<Place>().GroupBy(static p => p).OrderByDescending(static g => g.Count()).Select(static g => g.Key);

    public static bool IsSport(Place place) => place.Kind == SportPlaceKind;

    public static bool IsAt(Place place, Vector3 at) => IsSport(place) ? Vector3.Distance(place.Transform.Position, at) < SportRadiusMetres : IsIn(place, at);

    public static bool IsInSun(Place place) => place.Object.Name == "Place_SportsField" && Weather.Instance.Kind == WeatherKind.Clear;

    public static Vector3 FrontOf(Place place) => IsSport(place) ? place.Transform.Position : place.Transform.Position + DoorToTeacher;

    /// <summary>Includes a teacher on the way to the lesson, unless another player's game moves that teacher.</summary>
    public static SceneObject? TeacherOf(Place place) => Claims.HolderOf(place.Object)
        ?? place.World.All<Mind>()
            .FirstOrDefault(m => m.Nature == Nature.Teacher && m.Object.Get<Animator>() is { IsLed: true }
                && Acts.IsNear(m.Transform.Position, FrontOf(place), TeacherArrivalMetres))?.Object;

    /// <summary>Preferably a seat in front.</summary>
    public static Seat? FreeSeat(World world, Place room) =>
        IsSport(room) ? null : FreeSeats(world, room).MinBy(s => s.Transform.Position.X + (world.Random.NextSingle() * 1.5f));

    /// <summary>
    /// Gives the free seat nearest to a point in the second row, or null for sport and for a full
    /// room.
    /// </summary>
    public static Seat? SeatForPlayer(World world, Place room)
    {
        var at = room.Transform.Position + DoorToSecondRow;
        return IsSport(room) ? null : FreeSeats(world, room).MinBy(s => Vector3.Distance(s.Transform.Position, at));
    }

    private static IEnumerable<Seat> FreeSeats(World world, Place room) =>
        world.All<Seat>().Where(s => s is { IsFree: true, IsSaddle: false } && IsIn(room, s.Transform.Position));

    /// <summary>
    /// The height keeps rooms on other floors out. Only X and Y are measured from the door: with a
    /// door at X = 10, the room reaches from 9 to 16.6. Z is a fixed strip of the school plan, so
    /// this fits only rooms between those two lines.
    /// </summary>
    public static bool IsIn(Place room, Vector3 at)
    {
        var door = room.Transform.Position;
        return MathF.Abs(at.Y - door.Y) < 1.5f && at.X > door.X - DoorToBoardWallMetres && at.X < door.X + DoorToBackMetres && at.Z is > SchoolPlan.South and < SchoolPlan.CorridorSouth;
    }
}
