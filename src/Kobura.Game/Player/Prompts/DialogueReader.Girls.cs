/*
 * Covers what the "Use" key does with students and with things to investigate. AddressGirl picks
 * between a talk and the QuickCommand that other code may set, and LabelOfGirl makes the same
 * choice for the prompt, so both go through QuickCommandFor. A talk is either a written
 * conversation, begun by enabling the ConversationTrigger, or a mere greeting in a speech bubble.
 */
using Kobura.Engine;
using Kobura.Game.Minigames;
using Kobura.Game.Npc;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.Game.Player;

public sealed partial class DialogueReader
{
    private const double QuickCommandSeconds = 1.0;

    private double _nextQuickCommand;

    /// <summary>What the key "Use" asks of a student; null for a talk.</summary>
    public StudentCommand? QuickCommand { get; set; }

    /// <summary>
    /// A trigger that is already enabled rules a talk out, since Start has set it going. The player
    /// must also be upright and not in a round of a game.
    /// </summary>
    public bool conditionToStartDialogue(SceneObject hit) =>
        hit.Get<ConversationTrigger>() is { Enabled: false } && !FallingOver.IsDown(hit) && !FetchingHelp.IsHelping(hit) && Person.CanBeMet(hit)
        && hit.Tag is Tag.RESPAWN or Tag.CAT && World.First<GameField>() is not { OwnRound.Player: not null }
        && UIOptions.Instance.thirdPersonCharacter is { m_Crawling: false, m_SitPose1: false } && !DialogueSystemConversationStartEndHandler.Instance.HasJustTalked;

    public void TalkTo(SceneObject girl)
    {
        var trigger = girl.Get<ConversationTrigger>()!;
        if (DialogueManager.Instance.HasConversation(trigger.Conversation))
        {
            Start(girl, trigger);
        }
        else
        {
            girl.Get<Mind>()?.Greet(Avatar.Own(World)!.Object, girl.Get<Mind>()!.LineForPlayer());
            StartRoutine(MeetOnceRead(girl));
        }
    }

    /// <summary>
    /// Counts the greeting as a talk only after its bubble was visible for 1 s in total: 0.6 s, a
    /// glance away and another 0.4 s are enough. If the speech ends sooner, nothing is counted.
    /// </summary>
    private IEnumerable<Wait> MeetOnceRead(SceneObject girl)
    {
        float read = 0f;
        while (read < ReadingSeconds && SpeechBubbles.IsSpeaking(girl))
        {
            yield return Wait.Frame;
            read += SpeechBubbles.IsBubbleVisible(girl) ? World.Time.Delta : 0f;
        }

        if (read >= ReadingSeconds)
        {
            DialogueManager.Instance.CountTalk(girl);
        }
    }

    /// <summary>
    /// Quest targets are left to a talk, so that a command can't get in the way of the quest; so
    /// are students for whom the command is already done.
    /// </summary>
    private StudentCommand? QuickCommandFor(SceneObject girl) => _search.IsQuestTarget(girl) || QuickCommand?.IsAlreadyDone(girl) == true ? null : QuickCommand;

    internal string LabelOfGirl(SceneObject girl) => !conditionToStartDialogue(girl) ? "" : QuickCommandFor(girl)?.Text ?? "Talk";

    internal void AddressGirl(SceneObject girl)
    {
        if (QuickCommandFor(girl) is not { } quick)
        {
            TalkTo(girl);
        }
        else if (girl.Name == "Unknown Girl")
        {
            World.Interface.Notice("I can only talk to her");
        }
        else if (World.Time.Now >= _nextQuickCommand)
        {
            // Further presses within a second are dropped without a notice, so that repeated
            // presses don't repeat the command.
            _nextQuickCommand = World.Time.Now + QuickCommandSeconds;
            AudioManagerArchive.Instance.playAudioClick();
            quick.Act(girl);
        }
    }

    internal void Investigate(SceneObject item)
    {
        // The discovery is recorded only together with a conversation that starts now.
        if (item.Get<ConversationTrigger>() is { Enabled: false } trigger)
        {
            Start(item, trigger);
            if (Discovery.IsOfStory(item.Name))
            {
                SaveGame.Instance.addNewDiscoveryItem(item.Name);
            }
        }
    }

    private static void Start(SceneObject other, ConversationTrigger trigger)
    {
        trigger.Actor = Avatar.Own(GameState.World)?.Object;
        DialogueSystemConversationStartEndHandler.Instance.setCorectUISystem(other.Tag);
        // Comes last, so that the actor and the interface are in place when the trigger goes live.
        trigger.Enabled = true;
    }
}
