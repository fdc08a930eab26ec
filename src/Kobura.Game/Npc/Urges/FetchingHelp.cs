/*
 * Sends people to a fallen student nearby. Follow claims the fallen student and acts frightened; a
 * teacher then helps in person, while a student first tries to fetch somebody who has not seen the
 * fall. Whoever helps runs LookAfter, which either lifts the student on the spot or carries them
 * to the infirmary through CarryTo. People may get up, vanish or be picked up during any walk or
 * wait, so NeedsHelp is asked again after them.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Npc;

/// <summary>Students and teachers help a fallen student up or carry them to the infirmary.</summary>
public static class FetchingHelp
{
    private const float NoticeMetres = 6.5f;

    private const float StopMetres = 1f;

    private const float FrightSeconds = 2.5f;

    private const float HelperSearchMetres = 45f;

    private const float WitnessMetres = 7f;

    private const float TeacherPreferenceMetres = 15f;

    private const int HelpsPerCarry = 3;
    private static readonly Engagement Called = new("helps", Bars.Walking, Bars.Walking);

    /// <summary>
    /// Lessons hold back only students; a teacher helps even during a lesson.
    /// </summary>
    [Listed]
    private static readonly Urge Help = new(
        Nature.Student | Nature.Teacher,
        static mind => (mind.Nature == Nature.Student && Lessons.CurrentPlace(mind) is not null) || mind.IsNeededByQuest() || FindFallen(mind) is null ? 0f : 4.5f, Follow)
    {
        CanInterrupt = true,
    };

    /// <summary>
    /// Covers helpers who were fetched and whoever is carrying somebody, but not a student who is
    /// still on the way to fetch help.
    /// </summary>
    internal static bool IsHelping(SceneObject who) =>
        Engagements.Of(who).Does(Called) || who.World.Live<Carried>().Any(c => ((Carried)c).By == who);

    public static IEnumerable<Wait> CarryTo(Mind mind, Mind fallen, SceneObject place)
    {
        var body = mind.Object.Get<ThirdPersonCharacter>()!;
        FallingOver.TakeOver(fallen.Object);
        // While this component is there, the fallen student's time on the ground stays at 0, so
        // they do not get up halfway.
        var carried = fallen.Object.Add(new Carried { By = mind.Object });
        body.setAnimationBool("action/CradleA", true);
        try
        {
            // If the walk is broken off, the finally block still lowers the arms and puts the
            // student down. The code after it then does not run, so the student stays on the
            // ground.
            yield return Wait.Run(mind.WalkTo(place.Transform.Position));
        }
        finally
        {
            body.setAnimationBool("action/CradleA", false);
            carried.Destroy();
        }

        // The student may have been removed or helped up on the way, and then gets neither thanks
        // nor a log entry.
        if (!fallen.IsDestroyed && FallingOver.IsDown(fallen.Object))
        {
            FallingOver.Lift(fallen.Object);
            SchoolLog.Note(fallen.Object, "was carried to the infirmary");
        }
    }

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        if (FindFallen(mind) is not { } fallen)
        {
            yield break;
        }

        // FindFallen passes over students claimed by somebody else, so the claim keeps a crowd
        // from gathering. It is given back in the finally block, however the steps end.
        Claims.TryTake(fallen.Object, mind.Object);
        try
        {
            mind.LookAt(fallen.Transform.Position);
            mind.Object.Get<Animator>()?.Play("surprised", blend: 0.3f);
            SpeechBubbles.Say(mind.Object, BarkTexts.Pick(mind.World, "Fallen"));
            yield return Wait.Seconds(FrightSeconds);
            if (mind.Nature != Nature.Teacher && FindHelper(mind, fallen) is { } helper)
            {
                yield return Wait.Run(mind.WalkTo(helper.Transform.Position + (helper.Transform.Forward * StopMetres), Lessons.HurrySpeedFactor));
                // If the helper refuses, the code goes on to LookAfter below and the student helps
                // alone. If the fallen student is already up, LookAfter ends after its walk.
                if (NeedsHelp(fallen) && helper.Ask(Called, LookAfter(helper, fallen)))
                {
                    SpeechBubbles.Say(mind.Object, BarkTexts.Pick(mind.World, "Fetching"));
                    // The fetched helper walks to the right side of the fallen student, so this
                    // one takes the left.
                    yield return Wait.Run(mind.WalkTo(fallen.Transform.Position - (fallen.Transform.Right * StopMetres), Lessons.HurrySpeedFactor));
                    // Also ends once the helper picks the student up, since somebody who is
                    // carried needs no help.
                    yield return Wait.Until(() => !NeedsHelp(fallen));
                    yield break;
                }
            }

            yield return Wait.Run(LookAfter(mind, fallen));
        }
        finally
        {
            Claims.Leave(fallen.Object, mind.Object);
        }
    }

    private static IEnumerable<Wait> LookAfter(Mind mind, Mind fallen)
    {
        yield return Wait.Run(mind.WalkTo(fallen.Transform.Position + (fallen.Transform.Right * StopMetres), Lessons.HurrySpeedFactor));
        if (!NeedsHelp(fallen))
        {
            yield break;
        }

        mind.LookAt(fallen.Transform.Position);
        // One in three helpers carries the student, provided that the scene has an infirmary.
        // Otherwise the student is helped up here.
        if (mind.World.Random.Next(HelpsPerCarry) == 0 && mind.World.Find("Place_Infirmary") is { } infirmary)
        {
            yield return Wait.Run(CarryTo(mind, fallen, infirmary));
            yield break;
        }

        mind.Object.Get<Animator>()?.Play("give");
        yield return Wait.Seconds(1.5f);
        // Another person may have lifted the student during the 1.5 s.
        if (NeedsHelp(fallen))
        {
            FallingOver.Lift(fallen.Object);
        }
    }

    /// <summary>
    /// The nearest candidate wins, but teachers count as 15 m closer: a teacher 20 m away counts as
    /// 5 and beats a student at 6 m. People within 7 m of the fallen student are left out, as they
    /// can notice the fall themselves.
    /// </summary>
    private static Mind? FindHelper(Mind mind, Mind fallen) =>
        mind.World.All<Mind>()
            .Where(m => m != mind && m != fallen && (m.Nature & (Nature.Student | Nature.Teacher)) != 0 && !FallingOver.IsDown(m.Object) && !m.IsNeededByQuest()
                && Acts.IsNear(m.Transform.Position, mind.Transform.Position, HelperSearchMetres) && !Acts.IsNear(m.Transform.Position, fallen.Transform.Position, WitnessMetres))
            .MinBy(m => Vector3.Distance(m.Transform.Position, mind.Transform.Position) - (m.Nature == Nature.Teacher ? TeacherPreferenceMetres : 0f));

    private static bool NeedsHelp(Mind fallen) => !fallen.IsDestroyed && FallingOver.IsDown(fallen.Object) && fallen.Object.Get<Carried>() is null;

    private static Mind? FindFallen(Mind mind)
    {
        foreach (var component in mind.World.Live<Mind>())
        {
            var other = (Mind)component;
            // A claim held by this same person does not count against them, so the search still
            // finds the student they are already helping.
            if (other != mind && Acts.IsNear(other.Transform.Position, mind.Transform.Position, NoticeMetres) && NeedsHelp(other)
                && (Claims.HolderOf(other.Object) is not { } helper || helper == mind.Object) && !HasPlayer(other))
            {
                return other;
            }
        }

        return null;
    }

    /// <summary>
    /// A player within 2 m of the fallen student keeps others from starting to help, which leaves
    /// the student to the player.
    /// </summary>
    private static bool HasPlayer(Mind fallen)
    {
        foreach (var avatar in fallen.World.Live<Avatar>())
        {
            if (Acts.IsNear(avatar.Transform.Position, fallen.Transform.Position, StopMetres * 2f))
            {
                return true;
            }
        }

        return false;
    }
}
