/*
 * Makes a student whose needs are out of control run after the nearest student who may be attacked
 * and strike once with a sword. Follow holds the sword only for the length of its steps and puts
 * it away in the finally block. Before the chase it lowers everybody else's needs, and afterwards
 * its own, so that one outburst does not lead straight to the next. The victim is chosen anew
 * after each walk and checked again just before the hit.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Poses;
using Kobura.Game.Story;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Students with far too great needs attack the nearest student with a foam sword.</summary>
internal static class GoingWild
{
    private const int NeedAfterAttack = 40;

    private const int MostNeedOfOthers = 60;

    private const float AttackMetres = 1.6f;

    // Greater than AttackMetres, since the victim may walk on.
    private const float HitMetres = 3.4f;

    private const int MostAttempts = 20;

    private const float SpeedFactor = Lessons.HurrySpeedFactor * 1.35f;

    [Listed]
    private static readonly Urge Rage =
        new(Nature.Student, static mind => mind.Object.Get<Needs>() is { IsOutOfControl: true } && Lessons.CurrentPlace(mind) is null ? 8f : 0f, Follow) { CanInterrupt = true };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        var needs = mind.Object.Get<Needs>()!;
        var victim = Nearest(mind);
        // Every need of the others is cut to at most 60: one at 80 becomes 60, one at 30 stays.
        CalmOthers(mind);
        SpeechBubbles.Say(mind.Object, "That does it! Foam sword!");
        SchoolLog.Note(mind.Object, "can't take it any more and runs wild");
        var sword = Handling.Hold(mind.Object, "ai_weapons/WEAPON_SWORD_ICE");
        try
        {
            // Each walk goes to where the victim stood when it began, so several may be needed.
            // After 20 walks the student swings anyway, and the distance check below decides
            // whether it hits.
            for (int way = 0; way < MostAttempts && victim is not null && !IsClose(mind, victim, AttackMetres); way++)
            {
                yield return Wait.Run(mind.WalkTo(victim.Transform.Position, SpeedFactor));
                victim = Nearest(mind);
            }

            if (victim is not null)
            {
                mind.LookAt(victim.Transform.Position);
            }

            mind.Object.Get<Animator>()?.Play("swing");
            yield return Wait.Seconds(0.6f);
            // The victim may have walked off, been destroyed or begun a dialogue during the 0.6 s
            // of the swing.
            if (victim is { IsDestroyed: false } && IsClose(mind, victim, HitMetres) && CanBeAttacked(victim))
            {
                Life.Of(victim.Object)!.Take(new Hit(Life.PersonPoints, mind.Object) { Tickles = true });
            }

            yield return Wait.Seconds(1f);
        }
        finally
        {
            sword?.Destroy();
            // Only needs at exactly 100 drop to 40; one at 95 stays. This also happens when the
            // attack is broken off or finds no victim.
            foreach (var need in Enum.GetValues<Need>().Where(n => needs[n] == 100))
            {
                needs[need] = NeedAfterAttack;
            }
        }
    }

    private static void CalmOthers(Mind mind)
    {
        foreach (var needs in mind.World.All<Needs>().Where(n => n.Object != mind.Object))
        {
            foreach (var need in Enum.GetValues<Need>())
            {
                needs[need] = Math.Min(needs[need], MostNeedOfOthers);
            }
        }
    }

    /// <summary>
    /// Squared distances give the same order as real ones and save the square root. The result is
    /// null if nobody qualifies.
    /// </summary>
    private static Mind? Nearest(Mind mind) => mind.World.All<Mind>()
        .Where(m => m != mind && m.Nature == Nature.Student && !FallingOver.IsDown(m.Object) && CanBeAttacked(m))
        .MinBy(m => Vector3.DistanceSquared(m.Transform.Position, mind.Transform.Position));

    /// <summary>
    /// Spares people in a dialogue, posing for a photo or needed by a quest. Without a timetable
    /// nobody counts as needed, since null is not true.
    /// </summary>
    private static bool CanBeAttacked(Mind victim) =>
        !DialogueManager.Instance.IsTalking(victim.Object) && victim.Object.Get<PhotoModel>() is not { IsOn: true }
        && victim.World.First<Timetable>()?.IsNeededByQuest(victim.Object.Name) != true;

    private static bool IsClose(Mind mind, Mind victim, float reach) => Acts.IsNear(victim.Transform.Position, mind.Transform.Position, reach);
}
