using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Poses;
using Kobura.Game.Story;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Students with too many needs swing a foam sword at the nearest one, and feel better. Lessons are no time for it.</summary>
internal static class GoingWild
{
    /// <summary>Needs go from 0 to 100. The attacker's full needs fall to the first value, and nobody else's stay above the second one.</summary>
    private const int Better = 40, Sobered = 60;

    /// <summary>Metres that the sword reaches.</summary>
    private const float Reach = 1.6f;

    // Metres that the sword reaches if the other one has walked on meanwhile.
    private const float Lunge = 3.4f;

    /// <summary>Attempts to get close to somebody.</summary>
    private const int Ways = 20;

    // Factor for the usual walking speed. The attacker is faster than students on the way to a lesson.
    private const float Pace = Lessons.Hurry * 1.35f;

    [Listed]
    private static readonly Urge Rage =
        new(Nature.Student, static mind => mind.Object.Get<Needs>() is { IsMad: true } && Lessons.Of(mind) is null ? 8f : 0f, Follow) { Insists = true };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        var needs = mind.Object.Get<Needs>()!;
        var victim = Nearest(mind);
        CalmOthers(mind);
        SpeechBubbles.Say(mind.Object, "That does it! Foam sword!");
        SchoolLog.Note(mind.Object, "can't take it any more and runs wild");
        var sword = Handling.Hold(mind.Object, "ai_weapons/WEAPON_SWORD_ICE");
        try
        {
            // One who walks on is followed for a while, unless another one comes nearer.
            for (int way = 0; way < Ways && victim is not null && !IsClose(mind, victim, Reach); way++)
            {
                yield return Wait.Run(mind.WalkTo(victim.Transform.Position, Pace));
                victim = Nearest(mind);
            }

            if (victim is not null)
            {
                mind.LookAt(victim.Transform.Position);
            }

            mind.Object.Get<Animator>()?.Play("swing");
            yield return Wait.Seconds(0.6f);
            if (victim is { IsDestroyed: false } && IsClose(mind, victim, Lunge) && IsFair(victim))
            {
                Life.Of(victim.Object)!.Take(new Hit(Life.Full, mind.Object) { Tickles = true });
            }

            yield return Wait.Seconds(1f);
        }
        finally
        {
            sword?.Destroy();
            foreach (var need in Enum.GetValues<Need>().Where(n => needs[n] == 100))
            {
                needs[need] = Better;
            }
        }
    }

    /// <summary>The attack is a warning that lowers everybody else's needs. Without it half a class would lie on the floor when the bell rings.</summary>
    private static void CalmOthers(Mind mind)
    {
        foreach (var needs in mind.World.All<Needs>().Where(n => n.Object != mind.Object))
        {
            foreach (var need in Enum.GetValues<Need>())
            {
                needs[need] = Math.Min(needs[need], Sobered);
            }
        }
    }

    private static Mind? Nearest(Mind mind) => mind.World.All<Mind>()
        .Where(m => m != mind && m.Nature == Nature.Student && !FallingOver.IsDown(m.Object) && IsFair(m))
        .MinBy(m => Vector3.DistanceSquared(m.Transform.Position, mind.Transform.Position));

    /// <summary>Posing, talking and waiting students are left alone.</summary>
    private static bool IsFair(Mind victim) =>
        !DialogueManager.Instance.IsTalking(victim.Object) && victim.Object.Get<PhotoModel>() is not { IsOn: true }
        && victim.World.First<Timetable>()?.IsExpected(victim.Object.Name) != true;

    private static bool IsClose(Mind mind, Mind victim, float reach) => Acts.IsNear(victim.Transform.Position, mind.Transform.Position, reach);
}
