/*
 * Keeps students busy for as long as their timetable gives them a place to be. Follow first tries
 * to get the student onto a free seat there, and a seated student plays random desk or music
 * movements until the place changes. Without a seat, Exercise takes over and the student stands or
 * does sport in front of the place. Sport movements are worked out from the world's time rather
 * than from each student's own, so that the class moves together.
 */
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

internal static class AttendingLessons
{
    private const float ExerciseSeconds = 4f;

    private const int MostSeatTries = 10;

    private const float StandingRadiusMetres = 2.5f;

    private const int DrinkingThirst = 85;

    /// <summary>
    /// Each entry is equally likely, so a repeated one comes up more often: "write" has two chances
    /// in seven.
    /// </summary>
    private static readonly string[] DeskMovements = ["write", "write", "listen", "think", "read", PersonController.FreeArmsState, PersonController.FreeArmsState];

    private static readonly string[] MusicMovements = ["sing", "clap", "sing", "drum"];

    private static readonly string[] Exercises = ["jump", "clap", "wave-both", "bow-deep", "cheer", "dance"];

    [Listed]
    private static readonly Urge Attend = new(Nature.Student, static mind => Lessons.CurrentPlace(mind) is null ? 0f : 3f, Follow) { CanInterrupt = true };

    internal static void PlayLessonMovement(SceneObject pupil)
    {
        string[] ways = pupil.World.First<Timetable>()?.Now == DayPhase.CLASS_MUSIC ? MusicMovements : DeskMovements;
        pupil.Get<Animator>()?.Play(ways[pupil.World.Random.Next(ways.Length)], PersonController.ArmsLayer, blend: 0.5f);
    }

    /// <summary>Joins the class's movement if it began at most <paramref name="within"/> seconds ago. Returns false if it is too late.</summary>
    internal static bool MoveInTime(SceneObject pupil, float within)
    {
        // A new movement begins at each multiple of four seconds. At 9.5 s the current one is 1.5
        // s old, so a pupil still joins with within at 2 but not with 1.
        bool isDue = pupil.World.Time.Now % ExerciseSeconds < within;
        if (isDue)
        {
            pupil.Get<Animator>()?.Play(ExerciseOf(pupil.World), blend: 0.3f);
        }

        return isDue;
    }

    /// <summary>
    /// A movement proposed through JoiningLessons goes first. Otherwise time picks it: at 9.5 s,
    /// 9.5 / 4 is cut to 2, which gives "wave-both", and after the sixth the list starts again.
    /// </summary>
    private static string ExerciseOf(World world) => world.First<JoiningLessons>()?.ProposedMovement ?? Exercises[(int)(world.Time.Now / ExerciseSeconds) % Exercises.Length];

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        if (Lessons.CurrentPlace(mind) is not { } place)
        {
            yield break;
        }

        var sitter = mind.Object.Get<Sitter>()!;
        // A seat outside the place would count as seated further down, so the student has to leave
        // it first.
        if (sitter.Seat is { } other && !Lessons.IsIn(place, other.Transform.Position))
        {
            yield return Wait.Run(mind.StandUpAfter(0f));
        }

        // The free seat is looked up anew for each try, because somebody else may sit down on it
        // while the student walks. The limit lets the student go on to Exercise in the end.
        for (int i = 0; i < MostSeatTries && !sitter.IsSeated && Lessons.FreeSeat(mind.World, place) is { } seat; i++)
        {
            yield return Wait.Run(mind.SitDownOn(seat, Lessons.HurrySpeedFactor));
        }

        if (sitter.IsSeated)
        {
            while (Lessons.CurrentPlace(mind) == place)
            {
                PlayLessonMovement(mind.Object);
                if (mind.Object.Get<Needs>() is { } needs)
                {
                    // The student drinks from a bottle in the bag, so that nobody faints at a desk.
                    needs[Need.THIRST] = Math.Min(needs[Need.THIRST], DrinkingThirst);
                }

                // The place is checked again only after this wait, so a student may stay seated up
                // to ten seconds after the lesson ends.
                yield return Wait.Seconds(5f + (mind.World.Random.NextSingle() * 5f));
            }

            mind.Object.Get<Needs>()?.Satisfy(Need.WISDOM);
            mind.Object.Get<Needs>()?.Satisfy(Need.TIRED);
            mind.Object.Get<Animator>()?.Play(PersonController.FreeArmsState, PersonController.ArmsLayer, blend: 0.5f);
            yield return Wait.Run(mind.StandUpAfter(0f));
        }
        else
        {
            yield return Wait.Run(Exercise(mind, place));
            mind.Object.Get<Needs>()?.Satisfy(Need.BORED);
        }
    }

    private static IEnumerable<Wait> Exercise(Mind mind, Place place)
    {
        bool isSport = Lessons.IsSport(place);
        var front = Lessons.FrontOf(place);
        yield return Wait.Run(mind.WalkTo(Acts.FreeSpot(mind.World, front, isSport ? Lessons.SportRadiusMetres : StandingRadiusMetres), Lessons.HurrySpeedFactor));
        mind.LookAt(front);
        while (Lessons.CurrentPlace(mind) == place)
        {
            if (isSport)
            {
                mind.Object.Get<Animator>()?.Play(ExerciseOf(mind.World), blend: 0.3f);
            }
            else
            {
                PlayLessonMovement(mind.Object);
            }

            // Waits for the rest of the current movement, not a full four seconds: at 9.5 s that
            // is 2.5 s. Late students fall into step this way.
            yield return Wait.Seconds(ExerciseSeconds - (float)(mind.World.Time.Now % ExerciseSeconds));
            if (Lessons.IsInSun(place) && mind.Object.Get<Needs>() is { } needs)
            {
                needs.Sweat();
                if (needs[Need.THIRST] > DrinkingThirst && needs.Manners != Manners.Careless)
                {
                    // The student leaves the lesson to drink. Careless students stay too long.
                    yield break;
                }
            }
        }
    }
}
