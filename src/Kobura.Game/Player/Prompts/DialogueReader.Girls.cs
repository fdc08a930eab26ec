using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Npc;
using Kobura.Game.Resources.Saves;
using Kobura.Game.Story;
using static Kobura.Game.Foundation.AllStaticMemberVariable;

namespace Kobura.Game.Player;

// Girls and things to investigate.
public sealed partial class DialogueReader
{
    /// <summary>What the quick buttons let the player do with a girl, the most important first.</summary>
    private static readonly (Func<bool> IsOn, string Label, float Pause, Action<DialogueReader, SceneObject> Act)[] Quick =
    [
        (static () => QUICK_BUTTON_POSE_NPC, "Pose for a picture", 1f, static (r, girl) => r.Pose(girl)),
        (static () => QUICK_BUTTON_SIT_DOWN, "Sit down", 1f, static (r, girl) => r.LetSit(girl)),
        (static () => QUICK_BUTTON_RFID_SCAN, "Scan", 1.5f, static (_, _) => MotionTextManager.Instance.instentiateTextWithMotion2D("Students can't be scanned yet")),
        (static () => QUICK_BUTTON_FOLLOW, "Come with me", 1f, static (_, girl) => Functions.AIShouldFollowPlayerLogic(girl)),
        (static () => QUICK_BUTTON_STOP_FOLLOW, "Stay here", 1f, static (_, girl) => Functions.AIShouldStopFollowPlayerLogic(girl)),
    ];

    private static MyLuaFunctions Functions => DialogueManager.Instance.Object.Get<MyLuaFunctions>()!;

    /// <summary>Whether the player can talk to somebody now.</summary>
    public bool conditionToStartDialogue(SceneObject hit) =>
        hit.Get<ConversationTrigger>() is { Enabled: false }
        && hit.Tag is Tag.RESPAWN or Tag.CAT
        && UIOptions.Instance.thirdPersonCharacter is { m_Crawling: false, m_SitPose1: false } && !DialogueSystemConversationStartEndHandler.Instance.HasJustTalked;

    public bool conditionToInvestigate(SceneObject hit) => hit.Tag == Tag.INFORMATION_ITEM;

    /// <summary>Girls whose conversation is written.</summary>
    public bool allowedDialogues(string conversation) => DialogueManager.Instance.HasConversation(conversation);

    internal string LabelOfGirl(SceneObject girl) =>
        !conditionToStartDialogue(girl) ? "" : QUICK_BUTTONS_ARE_FALSE() ? "Talk" : blockNewActionFor1Seconds ? "" : Chosen().Label;

    internal void AddressGirl(SceneObject girl)
    {
        if (QUICK_BUTTONS_ARE_FALSE())
        {
            StartDialogue(girl);
        }
        else if (girl.Name == "Unknown Girl")
        {
            showWarningMessage("I can only talk to her");
        }
        else if (!blockNewActionFor1Seconds)
        {
            var chosen = Chosen();
            AudioManagerArchive.Instance.playAudioClick();
            blockNewActionFor1Seconds = true;
            StartRoutine(AllowActions(chosen.Pause));
            chosen.Act(this, girl);
        }
    }

    internal void Investigate(SceneObject item)
    {
        if (item.Get<ConversationTrigger>() is { Enabled: false } trigger)
        {
            Start(item, trigger);
            SaveGame.Instance.addNewDiscoveryItem(item.Name);
        }
    }

    private static (Func<bool> IsOn, string Label, float Pause, Action<DialogueReader, SceneObject> Act) Chosen() => Quick.First(static q => q.IsOn());

    private static IEnumerable<Wait> AllowActions(float after)
    {
        yield return Wait.Seconds(after);
        blockNewActionFor1Seconds = false;
    }

    private void StartDialogue(SceneObject girl)
    {
        var trigger = girl.Get<ConversationTrigger>()!;
        if (allowedDialogues(trigger.Conversation))
        {
            Start(girl, trigger);
        }
        else
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D("There is nothing to talk about yet");
        }
    }

    private void Start(SceneObject other, ConversationTrigger trigger)
    {
        trigger.Actor = UIOptions.Instance.targetPlayer;
        DialogueSystemConversationStartEndHandler.Instance.setCorectUISystem(other.Tag);
        trigger.Enabled = true;
    }

    private void LetSit(SceneObject girl)
    {
        if (Functions.IsNextChairCloseEnoughLogic(girl))
        {
            Functions.AIShouldSitDownLogic(girl);
        }
        else
        {
            showWarningMessage("No chair is close enough");
        }
    }

    /// <summary>She stays and strikes a pose, each time another one.</summary>
    private void Pose(SceneObject girl)
    {
        Functions.AIShouldStopFollowPlayerLogic(girl);
        girl.GetOrAdd<Poser>().Next();
    }
}
