/*
 * Lets a student react to litter that somebody else dropped. Follow marks the litter as blamed,
 * goes to the culprit or, if they are far away, to the litter, and lets Accuse speak and add a
 * strike. The culprit may be asked to wait meanwhile and is released once the accusation is over.
 * If nobody in the world bears the owner's name, the student only tidies up.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Npc;

/// <summary>Students blame the owner of litter, face to face if the owner is near, and then pick it up.</summary>
internal static class Blaming
{
    private const float WitnessMetres = 24f;

    private const float OldLitterMetres = 8f;

    private const float TalkMetres = 1.3f;

    private const float FreshLitterSeconds = 20f;

    private const float AnswerSeconds = 2.6f;

    private const float OwnerWaitSeconds = 14f;

    private static readonly Engagement Called = new("was called", Bars.Walking, Bars.Walking);

    [Listed]
    private static readonly Urge Blame = new(Nature.Student, static mind => mind.IsNeededByQuest() || FindUnblamedLitter(mind) is null ? 0f : 2f, Follow) { CanInterrupt = true, LeastRepeatSeconds = 30f };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        if (FindUnblamedLitter(mind) is not { } litter)
        {
            yield break;
        }

        // Set before the first wait, so that no second student picks the same litter while this
        // one is still on the way.
        litter.IsOwnerBlamed = true;
        string who = litter.DroppedBy;
        if (mind.World.Find(who) is { } culprit)
        {
            yield return Wait.Run(Acts.IsNear(culprit.Transform.Position, mind.Transform.Position, WitnessMetres) ? StepBefore(mind, culprit) : mind.WalkTo(litter.At));
            yield return Wait.Run(Accuse(mind, culprit));
            // Frees the culprit as soon as the talk is done instead of after the full fourteen
            // seconds.
            Engagements.Of(culprit).End(Called);
        }

        yield return Wait.Run(ServingNeeds.TidyUp(mind, litter));
    }

    private static IEnumerable<Wait> StepBefore(Mind mind, SceneObject culprit)
    {
        // Only culprits who are free to be stopped turn round, and only those with a mind and no
        // lesson are asked to wait. The others are approached all the same.
        if (Engagements.Of(culprit).Can(Bars.Walking))
        {
            (culprit.Get<Mind>() is { } theirs && Lessons.CurrentPlace(theirs) is null ? theirs : null)?.Ask(Called, [Wait.Seconds(OwnerWaitSeconds)]);
            culprit.Get<ThirdPersonCharacter>()?.TurnTo(mind.Transform.Position);
        }

        // The goal lies 1.3 m from the culprit on the accuser's side. The tiny offset keeps
        // Normalize from dividing by zero when both stand on the same spot.
        var way = (mind.Transform.Position - culprit.Transform.Position) with { Y = 0f };
        yield return Wait.Run(mind.WalkTo(culprit.Transform.Position + (Vector3.Normalize(way + new Vector3(0.001f, 0f, 0f)) * TalkMetres), Lessons.HurrySpeedFactor));
    }

    public static IEnumerable<Wait> Accuse(Mind mind, SceneObject culprit)
    {
        mind.LookAt(culprit.Transform.Position);
        mind.Object.Get<Animator>()?.Play("point", blend: 0.3f);
        SpeechBubbles.Say(mind.Object, Temper.Of(mind.Object).LineFor("blames", mind.World, culprit.Name));
        AddStrike(culprit);
        yield return Wait.Seconds(AnswerSeconds);
        // The culprit may have left or been destroyed during the wait, and then gives no excuse.
        if (!culprit.IsDestroyed && Acts.IsNear(culprit.Transform.Position, mind.Transform.Position, WitnessMetres))
        {
            SpeechBubbles.Say(culprit, Temper.Of(culprit).LineFor("excuses", mind.World));
        }
    }

    public static void AddStrike(SceneObject culprit)
    {
        SchoolLog.Note(culprit, "was caught littering");
        // Somebody without needs still gets the log entry, but has no strikes to count.
        if (culprit.Get<Needs>() is not { } theirs)
        {
            return;
        }

        theirs.Strikes++;
        if (SpeechBubbles.Listener(culprit.World) is { } listener && Acts.IsNear(listener.Transform.Position, culprit.Transform.Position, WitnessMetres) && IsInPicture(culprit))
        {
            MotionTextManager.Instance.instentiateTextWithMotion3d($"+Strike for {culprit.Name}", culprit.Transform, 30, MotionTextManager.DoColor.Orange, doRandom: false);
        }
    }

    private static bool IsInPicture(SceneObject culprit)
    {
        var size = culprit.World.Interface.Size;
        // Without a main camera the value is null, which counts as in the picture. Otherwise the
        // culprit must be more than 2 in front of it and away from the left and right edges.
        return UIOptions.Instance.mainCamera1?.ToView(culprit.Transform.Position, size.X / size.Y) is null or { Z: > 2f, X: > 0.15f and < 0.85f };
    }

    private static Litter? FindUnblamedLitter(Mind mind)
    {
        foreach (var component in mind.World.Live<Litter>())
        {
            var litter = (Litter)component;
            // Fresh litter is noticed from farther away: dropped 10 s ago it counts within 24 m,
            // dropped 30 s ago only within 8 m. Careless students and those without needs blame
            // nobody.
            if (litter is { IsOwnerBlamed: false, DroppedBy.Length: > 0 } && litter.DroppedBy != mind.Object.Name
                && Acts.IsNear(litter.At, mind.Transform.Position, mind.World.Time.Now - litter.DroppedTime < FreshLitterSeconds ? WitnessMetres : OldLitterMetres)
                && mind.Object.Get<Needs>() is { Manners: not Manners.Careless })
            {
                return litter;
            }
        }

        return null;
    }
}
