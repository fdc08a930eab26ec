using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

/// <summary>Sends students to their lessons.</summary>
internal static class AttendingLessons
{
    private const float Beat = 4f;

    private const int Tries = 10;

    private const float AtBoard = 2.5f;

    private const int Parched = 85;

    private static readonly string[] AtDesk = ["write", "write", "listen", "think", "read", PersonController.Free, PersonController.Free];

    private static readonly string[] AtMusic = ["sing", "clap", "sing", "drum"];

    private static readonly string[] Exercises = ["jump", "clap", "wave-both", "bow-deep", "cheer", "dance"];

    [Listed]
    private static readonly Urge Attend = new(Nature.Student, static mind => Lessons.Of(mind) is null ? 0f : 3f, Follow) { Insists = true };

    internal static void Work(SceneObject pupil)
    {
        string[] ways = pupil.World.First<Timetable>()?.Now == DayPhase.CLASS_MUSIC ? AtMusic : AtDesk;
        pupil.Get<Animator>()?.Play(ways[pupil.World.Random.Next(ways.Length)], PersonController.Arms, blend: 0.5f);
    }

    /// <summary>Joins the class's movement if it began at most <paramref name="within"/> seconds ago. Returns false if it is too late.</summary>
    internal static bool MoveInTime(SceneObject pupil, float within)
    {
        bool isDue = pupil.World.Time.Now % Beat < within;
        if (isDue)
        {
            pupil.Get<Animator>()?.Play(ExerciseOf(pupil.World), blend: 0.3f);
        }

        return isDue;
    }

    private static string ExerciseOf(World world) => world.First<JoiningLessons>()?.Proposed ?? Exercises[(int)(world.Time.Now / Beat) % Exercises.Length];

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        if (Lessons.Of(mind) is not { } place)
        {
            yield break;
        }

        var sitter = mind.Object.Get<Sitter>()!;
        if (sitter.Seat is { } other && !Lessons.IsIn(place, other.Transform.Position))
        {
            yield return Wait.Run(mind.Rest(0f));
        }

        for (int i = 0; i < Tries && !sitter.IsSeated && Lessons.FreeSeat(mind.World, place) is { } seat; i++)
        {
            yield return Wait.Run(mind.SitDownOn(seat, Lessons.Hurry));
        }

        if (sitter.IsSeated)
        {
            while (Lessons.Of(mind) == place)
            {
                Work(mind.Object);
                if (mind.Object.Get<Needs>() is { } needs)
                {
                    // The student drinks from a bottle in the bag, so that nobody faints at a desk.
                    needs[Need.THIRST] = Math.Min(needs[Need.THIRST], Parched);
                }

                yield return Wait.Seconds(5f + (mind.World.Random.NextSingle() * 5f));
            }

            mind.Object.Get<Needs>()?.Serve(Need.WISDOM);
            mind.Object.Get<Needs>()?.Serve(Need.TIRED);
            mind.Object.Get<Animator>()?.Play(PersonController.Free, PersonController.Arms, blend: 0.5f);
            yield return Wait.Run(mind.Rest(0f));
        }
        else
        {
            yield return Wait.Run(Exercise(mind, place));
            mind.Object.Get<Needs>()?.Serve(Need.BORED);
        }
    }

    private static IEnumerable<Wait> Exercise(Mind mind, Place place)
    {
        bool isSport = Lessons.IsSport(place);
        var front = Lessons.FrontOf(place);
        yield return Wait.Run(mind.WalkTo(Acts.FreeSpot(mind.World, front, isSport ? Lessons.Field : AtBoard), Lessons.Hurry));
        mind.LookAt(front);
        while (Lessons.Of(mind) == place)
        {
            if (isSport)
            {
                mind.Object.Get<Animator>()?.Play(ExerciseOf(mind.World), blend: 0.3f);
            }
            else
            {
                Work(mind.Object);
            }

            yield return Wait.Seconds(Beat - (float)(mind.World.Time.Now % Beat));
            if (Lessons.IsInSun(place) && mind.Object.Get<Needs>() is { } needs)
            {
                needs.Sweat();
                if (needs[Need.THIRST] > Parched && needs.Manners != Manners.Careless)
                {
                    // The student leaves the lesson to drink. Careless students stay too long.
                    yield break;
                }
            }
        }
    }
}
