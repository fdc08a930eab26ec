/*
 * Lets a student whose thirst has reached 100 faint, lie on the ground for a while and get up
 * again. The urge Faint only announces the fall; the lying itself runs in Lie as the engagement
 * Down, started through Fall. It ends when the time is up or when Lift ends Down early, and Lie
 * then puts the body back in order. Other code asks IsDown, which also covers people being
 * carried.
 */
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Interactions;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Students who forget to drink get dizzy and fall over.</summary>
public static class FallingOver
{
    private const float LyingSeconds = 17f;

    private const float CheckSeconds = 0.5f;

    private const int RefreshedThirst = 15;

    private const float FirstWordsSeconds = 2f;

    private const float ReassuranceSeconds = 8f;

    private static readonly Engagement Down = new("lies there", Bars.Posture, Bars.Choices | Bars.Posture | Bars.Hands) { Yields = static () => false, Refusal = "" };

    /// <summary>
    /// The words, the log entry and the drinking happen as soon as the steps are requested, before
    /// the first wait. The student's own thirst drops here too, so the urge falls back to 0 even if
    /// the fall does not follow.
    /// </summary>
    [Listed]
    private static readonly Urge Faint = new(Nature.Student, static mind => mind.Object.Get<Needs>()?[Need.THIRST] == 100 ? 9f : 0f, static mind =>
    {
        SpeechBubbles.Say(mind.Object, "Oh, I feel dizzy...");
        SchoolLog.Note(mind.Object, "has fainted");
        LetEverybodyDrink(mind);
        return FallAtOnce(mind);
    })
    {
        CanInterrupt = true,
    };

    [Listed]
    private static readonly Prompt HelpUp =
        new(AllStaticMemberVariable.Tag.RESPAWN, static (_, who) => IsDown(who) && who.Get<Carried>() is null ? "Help up" : "", static (_, who) => Lift(who))
        {
            RangeMetres = 3f,

            // At this height the line from the player's eyes to the student passes over desks and chairs.
            MiddleHeightMetres = 0.9f,
            CostBonus = 4f,
            NeedsSameRoom = true,
            SecondLine = static who => $"{TranslationManager.Instance.Translate(IdentityCard.KnownName(who.Name))} · {TranslationManager.Instance.Translate("is dizzy")}",
        };

    /// <summary>Keeps many students from falling over one after the other on a warm day.</summary>
    private static void LetEverybodyDrink(Mind mind)
    {
        foreach (var needs in mind.World.All<Needs>())
        {
            needs[Need.THIRST] = Math.Min(needs[Need.THIRST], RefreshedThirst);
        }
    }

    public static void Fall(Mind mind) => mind.Ask(Down, Lie(mind));

    /// <summary>Whether a person lies on the ground or is being carried; always false for players.</summary>
    public static bool IsDown(SceneObject who) =>
        who.Tag == AllStaticMemberVariable.Tag.RESPAWN && (who.Get<ThirdPersonCharacter>() is { m_Die: true } || who.Get<Carried>() is not null);

    private static IEnumerable<Wait> FallAtOnce(Mind mind)
    {
        yield return Wait.Seconds(1f);
        // Somebody in the middle of a dialogue stays on their feet, and the fall is dropped rather
        // than put off.
        if (!DialogueManager.Instance.IsTalking(mind.Object))
        {
            Fall(mind);
        }
    }

    /// <summary>Lets this game decide when a student who fell in another player's game gets up.</summary>
    public static void TakeOver(SceneObject who)
    {
        // Does nothing if Down already runs here, so that a second call does not start the time on
        // the ground again.
        if (!Engagements.Of(who).Does(Down) && who.Get<Mind>() is { } mind)
        {
            Fall(mind);
        }
    }

    public static void Lift(SceneObject who)
    {
        // Comes first so that Down is there to be ended, even for somebody who fell in another
        // game.
        TakeOver(who);

        SpeechBubbles.Say(who, Temper.Of(who).LineFor("thanks", who.World));
        Engagements.Of(who).End(Down);
    }

    private static IEnumerable<Wait> Lie(Mind mind)
    {
        var body = mind.Object.Get<ThirdPersonCharacter>()!;
        body.m_Die = true;
        DizzyStars.Show(mind.Object, true);
        try
        {
            // Time only adds up while nobody carries the student. Being carried sets it back to 0,
            // so the full 17 s start again once the student is put down.
            for (float lain = 0f; lain < LyingSeconds; lain = mind.Object.Get<Carried>() is null ? lain + CheckSeconds : 0f)
            {
                // True at 2 s and 10 s. The exact comparison works because steps of 0.5 have no
                // rounding error in a float; a step such as 0.1 could miss it.
                if (lain % ReassuranceSeconds == FirstWordsSeconds)
                {
                    SpeechBubbles.Say(mind.Object, "I'm fine! Everything is only turning a little.");
                }

                yield return Wait.Seconds(CheckSeconds);
            }
        }
        finally
        {
            // Runs after the full time and also when the steps are disposed early, so no carrying,
            // stars or m_Die are left behind.
            mind.Object.Get<Carried>()?.Destroy();
            body.m_Die = false;
            DizzyStars.Show(mind.Object, false);
            if (mind.Object.Get<Needs>() is { } needs)
            {
                // Thirst must be below 100 by now, or the student would faint again at once.
                needs[Need.THIRST] = Math.Min(needs[Need.THIRST], RefreshedThirst);
            }

            body.Laugh();
        }
    }
}
