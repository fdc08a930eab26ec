/*
 * Brings a teacher to a place of teaching that lacks one and acts out the lesson there until the
 * timetable moves on. The urge scores 3 while ClassWithoutTeacher finds a place and 0 otherwise,
 * and Follow then looks the place up again, claims its object, walks to the front and loops
 * through gestures and spoken lines. The claim is held for the whole visit, and the finally block
 * gives it back however the visit ends.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Npc;

internal static class Teaching
{
    /// <summary>
    /// "explain" stands here twice, so it is drawn two times in six.
    /// </summary>
    private static readonly string[] Gestures = ["explain", "talk", "point", "talk-lively", "nod", "explain"];

    private const int GesturesPerLine = 4;

    private const float LineSeconds = 16f;

    // The class that the player may join gets its teacher first.
    private const int PlayersClassBonus = 50;

    private const float BlockingMetres = 0.8f;

    [Listed]
    private static readonly Urge Teach = new(Nature.Teacher, static mind => ClassWithoutTeacher(mind) is null ? 0f : 3f, Follow) { CanInterrupt = true };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        // The place is looked up afresh, since it may have found a teacher after the urge was
        // scored. Leaving here happens before the try, so a claim that wasn't taken isn't given
        // back.
        if (ClassWithoutTeacher(mind) is not { } room || !Claims.TryTake(room.Object, mind.Object))
        {
            yield break;
        }

        try
        {
            var phase = mind.World.First<Timetable>()!.Now;
            bool isRoom = !Lessons.IsSport(room);

            // At sport only somebody whose spot is "Gym" speaks; other teachers just make
            // gestures.
            bool knowsIt = isRoom || SchoolPeople.Find(mind.Object.Name)?.SpotName == "Gym";
            var board = Lessons.FrontOf(room);
            yield return Wait.Run(mind.WalkTo(IsInTheWay(board) ?? board, Lessons.HurrySpeedFactor));
            // A missing timetable gives null, which never equals the phase, so the lesson ends
            // then too.
            for (int i = 0; mind.World.First<Timetable>()?.Now == phase; i++)
            {
                mind.LookAt(isRoom ? mind.Transform.Position + Vector3.UnitX : Pupils(mind.World, room, phase).FirstOrDefault()?.Transform.Position ?? board);
                mind.Object.Get<Animator>()?.Play(Gestures[mind.World.Random.Next(Gestures.Length)], blend: 0.4f);
                if (i % GesturesPerLine == 0 && knowsIt)
                {
                    mind.Chat((int)(mind.World.Time.Now / LineSeconds) % mind.Habits.Lines.Count);
                }

                yield return Wait.Seconds(4f);
                if (IsInTheWay(mind.Transform.Position) is { } aside)
                {
                    yield return Wait.Run(mind.WalkTo(aside));
                }
            }
        }
        finally
        {
            Claims.Leave(room.Object, mind.Object);
        }

        // At sport the teacher must not hide the player. Null if the teacher needn't or can't step aside.
        Vector3? IsInTheWay(Vector3 at) =>
            Lessons.IsSport(room) && Avatar.Own(mind.World)?.Object is { } player && Acts.IsNear(player.Transform.Position, at, BlockingMetres) ? Acts.FreeSideOf(player, mind) : null;
    }

    private static Place? ClassWithoutTeacher(Mind mind)
    {
        if (mind.World.First<Timetable>() is not { } table || !table.HasLesson(mind.Object.Name))
        {
            return null;
        }

        // A place that this teacher already has stays a candidate, or the urge would drop to 0
        // during the lesson. With the bonus, an offered class of 10 pupils counts as 60 and beats
        // one of 30.
        return mind.World.All<Mind>().Select(Lessons.CurrentPlace).OfType<Place>().Distinct()
            .Where(p => Lessons.TeacherOf(p) is var teacher && (teacher is null || teacher == mind.Object))
            .MaxBy(p => Pupils(mind.World, p, table.Now).Count() + (p == mind.World.First<JoiningLessons>()?.Offered ? PlayersClassBonus : 0));
    }

    /// <summary>
    /// Pupils are counted by the plan for their class in that phase, not by where they stand, so
    /// late ones count too.
    /// </summary>
    private static IEnumerable<Mind> Pupils(World world, Place room, DayPhase phase) =>
        world.All<Mind>().Where(m => m.Nature == Nature.Student && Lessons.PlaceFor(world, phase, m.Habits.Class) == room);
}
