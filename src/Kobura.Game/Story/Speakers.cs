/*
 * Turns the lines of a conversation into sound and movement of the people who speak them. Say
 * resolves the speaker, plays gestures, chirps and dubbed voice, and may put a needed thing into
 * the speaker's hand; EndGestures calms the speaker afterwards. The thing in the hand is the one
 * state kept between calls, and the next Say or the end of the conversation removes it. People
 * come from the running conversation in DialogueManager or, by name, from the world.
 */
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;

namespace Kobura.Game.Story;

/// <summary>Controls the voices, faces and hands of speakers.</summary>
internal sealed class Speakers
{
    /// <summary>
    /// She and You are roles, resolved to the conversation's Conversant and Actor. Other speaker
    /// strings are names to find in the world.
    /// </summary>
    public const string She = "She";
    public const string You = "You";

    private const float MostExpressionSeconds = 8f;

    /// <summary>
    /// Holds the chirps back at the start of a line that also has a dubbed voice.
    /// </summary>
    private const float ChirpDelaySeconds = 0.45f;

    private SceneObject? _heldThing;

    private static DialogueManager Manager => DialogueManager.Instance;

    /// <summary>The text on the name plate; empty for a narrator.</summary>
    public static string NameOf(string speaker) => speaker switch
    {
        You => PlayersName,
        She => TranslationManager.Instance.Translate(Manager.PartnerAlias ?? Manager.Conversant?.Name ?? ""),
        _ => TranslationManager.Instance.Translate(speaker),
    };

    /// <summary>
    /// Translates first and fills in the name afterwards, so a translation must keep the
    /// placeholder: with the name Mia, "Hi %player%" becomes "Hi Mia".
    /// </summary>
    public static string Text(string line) =>
        TranslationManager.Instance.Translate(line).Replace("%player%", PlayersName, StringComparison.Ordinal);

    public void Say(DialogueStep line)
    {
        PutAway();
        if (ObjectOf(line.Speaker) is { } who)
        {
            DialogueSystemConversationStartEndHandler.Instance.TurnToPlayer(who);
            // Expressions move just the face, so "talk" is added if there is nothing else:
            // ["smile"] becomes ["smile", "talk"], an empty list becomes ["talk"], and ["wave"]
            // stays as it is.
            Play(who, line.Gestures.All(Face.Expressions.Contains) ? [.. line.Gestures, "talk"] : line.Gestures);
            HoldNeededThing(who, line);
            who.GetOrAdd<Chirps>().Say(line.Text, line.Voice.Length > 0 ? ChirpDelaySeconds : 0f);
            if (line.Voice.Length > 0)
            {
                VoiceDLManager.Instance.playDubbedVoice(line.Voice);
            }

            // A speaker given by name can be the player's avatar too; without the second check,
            // "listen" would follow its own talking gesture.
            if (line.Speaker != You && Manager.Actor != who)
            {
                Play(Manager.Actor, ["listen"]);
            }
        }
    }

    public void EndGestures(DialogueStep line)
    {
        if (line.Gestures.Contains("happy"))
        {
            ObjectOf(line.Speaker)?.Get<Face>()?.Express("smile", MostExpressionSeconds);
        }

        if (ObjectOf(line.Speaker) is { } who && who.Get<Animator>() is { } animator)
        {
            int layer = LayerOf(who);
            // Other gestures are left to run; just a talking state is replaced, on the layer where
            // Play would start it.
            if (animator.StateName(layer).StartsWith("talk", StringComparison.Ordinal))
            {
                animator.Play(layer == PersonController.Body ? PersonController.MovingState : PersonController.FreeArmsState, layer, 0.4f);
            }
        }
    }

    public void SayAnswer(DialogueStep choice) => Manager.Actor?.GetOrAdd<Chirps>().Say(choice.Text);

    /// <summary>
    /// False without a conversant too, since a null tag matches neither pattern.
    /// </summary>
    public static bool HasLivingPartner => Manager.Conversant?.Tag is AllStaticMemberVariable.Tag.RESPAWN or AllStaticMemberVariable.Tag.CAT;

    public void TakeLeave()
    {
        if (!HasLivingPartner)
        {
            return;
        }

        Play(Manager.Actor, ["wave"]);
        Play(Manager.Conversant, ["smile", "wave"]);
    }

    public static bool CanPlay(string name) => Movements.Names.Contains(name) || Face.Expressions.Contains(name);

    private static string PlayersName => AllStaticMemberVariable.MP_PLAYERS_USER_NAME is { Length: > 0 } name ? name : You;

    /// <summary>Null for a narrator, or if the speaker isn't there.</summary>
    public static SceneObject? ObjectOf(string speaker) => speaker switch
    {
        You => Manager.Actor,
        She => Manager.Conversant,
        "" => null,
        _ => GameState.World.Find(speaker),
    };

    /// <summary>The player's avatar takes up needed things by itself.</summary>
    private void HoldNeededThing(SceneObject who, DialogueStep line)
    {
        // Takes the first gesture that has a template, and leaves a hand that is already in use
        // alone.
        if (who != Manager.Actor && line.Gestures.Select(Handling.TemplateFor).FirstOrDefault(static t => t is not null) is { } needed && Handling.IsRightHandFree(who))
        {
            _heldThing = Handling.Hold(who, needed);
            Manager.ConversationEnded += PutAway;
        }
    }

    /// <summary>
    /// Can be called with nothing in hand: removing a handler that isn't attached does nothing. Say
    /// relies on this at each line.
    /// </summary>
    private void PutAway()
    {
        Manager.ConversationEnded -= PutAway;
        _heldThing?.Destroy();
        _heldThing = null;
    }

    /// <summary>
    /// Gestures of a seated person go to the arms layer, so the state on the body layer isn't
    /// replaced.
    /// </summary>
    private static int LayerOf(SceneObject who) => who.Get<Sitter>()?.IsSeated == true ? PersonController.ArmsLayer : PersonController.Body;

    private static void Play(SceneObject? who, IReadOnlyList<string> names)
    {
        foreach (string name in names)
        {
            if (Face.Expressions.Contains(name))
            {
                who?.Get<Face>()?.Express(name, MostExpressionSeconds);
            }
            else
            {
                who?.Get<Animator>()?.Play(name, LayerOf(who));
            }
        }
    }
}
