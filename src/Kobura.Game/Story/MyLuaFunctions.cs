/*
 * Lends C# operations to the conversation scripts. Enabling the component enters delegates under
 * their script names in the Lua table of the DialogueManager; disabling it sets the names that it
 * entered itself back to null. The delegates take the raw argument array: Text and Number convert
 * single arguments, Do adapts actions without a result, and OnNpc looks up the conversation
 * partner first and does nothing if there is none. That lookup runs anew at each call, so scripts
 * needn't pass the partner.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;

namespace Kobura.Game.Story;

/// <summary>The operations that conversations can use. Where no person is named, they act on the one to whom the player talks.</summary>
public sealed partial class MyLuaFunctions : Component
{
    /// <summary>
    /// Names that this instance entered itself. A function that was already known under its name
    /// isn't listed, and so survives the disabling of this component.
    /// </summary>
    private readonly List<string> _registered = [];

    public List<string> charactersChitChat { get; } = [];

    private static DialogueManager Manager => DialogueManager.Instance;

    private SceneObject? Player => Avatar.Own(World)?.Object;

    /// <summary>
    /// An enabled ConversationTrigger on an object tagged RESPAWN wins. The Conversant counts only
    /// if there is no such object, and only if it bears the same tag. If several triggers are
    /// enabled, the first one found is taken. Null is a normal result, which callers have to
    /// handle.
    /// </summary>
    public SceneObject? getCurrentNPCTalkingToPlayer()
    {
        var npc = World.FindAllTagged(AllStaticMemberVariable.Tag.RESPAWN).FirstOrDefault(static o => o.Get<ConversationTrigger>() is { Enabled: true })
            ?? (Manager.Conversant?.Tag == AllStaticMemberVariable.Tag.RESPAWN ? Manager.Conversant : null);
        if (npc is null)
        {
            World.Log.WarnOnce("NO NPC FOUND ");
        }

        return npc;
    }

    public void MyLuaUnRegister()
    {
        foreach (string name in _registered)
        {
            Manager.Lua.Scripts[name] = null;
        }

        // With the list empty, a second call does nothing, so a direct call may precede the one
        // from OnDisable.
        _registered.Clear();
    }

    /// <summary>
    /// Asking changes the answer: the first question about a name returns false and records it, and
    /// later ones return true as long as the name is in charactersChitChat.
    /// </summary>
    public bool PlayerHasAlreadyChitChattedWith(string name)
    {
        bool knows = charactersChitChat.Contains(name);
        if (!knows)
        {
            charactersChitChat.Add(name);
        }

        return knows;
    }

    /// <summary>
    /// The cast cuts off the fraction of the limit: 10.9 asks for 10 points.
    /// </summary>
    public bool HasCollectedEnoughLoyaltyPoints(double neededLoyalty) =>
        AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED >= (int)neededLoyalty;

    public void SuccessMyQuest(string QUESTNAME)
    {
        QuestManager.Instance.setQuestSate(QUESTNAME, QuestState.success);
        // Quest names with two or more slashes change their state without a notice: "A/B" is
        // announced, "A/B/C" isn't. The sound plays for both.
        if (QUESTNAME.Count(static c => c == '/') < 2)
        {
            World.Interface.Notice($"Quest '{QuestManager.Instance.DisplayName(QUESTNAME)}' accomplished", Roles.Success);
        }

        AudioManagerArchive.Instance.playAudioSucess();
    }

    public void DisplayMessageFromDialogue(string MESSAGE)
    {
        AudioManagerArchive.Instance.playAudioSucess();
        World.Interface.Notice(MESSAGE);
    }

    public void DisplayMessageFromDialogueFail(string MESSAGE) => World.Interface.Notice(MESSAGE);

    /// <summary>
    /// Does nothing if there is no object of this name or if it has no Animator. For somebody
    /// seated, the movement goes to the arms layer instead of the body.
    /// </summary>
    public void PlayNPC_Animation(string NPC_NAME, string ANIMATION_NAME)
    {
        if (World.Find(NPC_NAME) is { } npc)
        {
            npc.Get<Animator>()?.Play(GestureNames.Movement(World, ANIMATION_NAME), npc.Get<Sitter>()?.IsSeated == true ? PersonController.ArmsLayer : PersonController.Body);
        }
    }

    public void AdvancedLookAt()
    {
        if (getCurrentNPCTalkingToPlayer() is { } npc && Player is { } player)
        {
            Turn(player, npc);
            Turn(npc, player);
        }
    }

    public void RenameAIPortraitWithName(string RENAMED_NAME) => Manager.PartnerAlias = RENAMED_NAME;

    protected override void OnEnable()
    {
        Register("PlayerHasAlreadyChitChattedWith", a => PlayerHasAlreadyChitChattedWith(Text(a)));
        Register("HasCollectedEnoughLoyaltyPoints", a => HasCollectedEnoughLoyaltyPoints(Number(a)));
        // LookAtOwn and AdvancedLookAt are two script names for the same method.
        Register("LookAtOwn", Do(_ => AdvancedLookAt()));
        Register("HeartBeatSound", Do(static _ => AudioManagerArchive.Instance.playHeartBeat()));
        Register("StopHeartBeatSound", Do(static _ => AudioManagerArchive.Instance.stopBackgroundMusic()));
        Register("SuccessMyQuest", Do(a => SuccessMyQuest(Text(a))));
        Register("DisplayMessageFromDialogue", Do(a => DisplayMessageFromDialogue(Text(a))));
        Register("DisplayMessageFromDialogueFail", Do(a => DisplayMessageFromDialogueFail(Text(a))));
        Register("PlayNPC_Animation", Do(a => PlayNPC_Animation(Text(a), Text(a, 1))));
        Register("IsCurrentPlayerInState", a => IsCurrentPlayerInState(Text(a), Text(a, 1)));
        Register("AIShouldFollowPlayer", OnNpc(AIShouldFollowPlayerLogic));
        Register("AIShouldStopFollowPlayer", Do(a => AIShouldStopFollowPlayer(Text(a))));
        Register("AIShouldStopFollowPlayerDynamic", OnNpc(AIShouldStopFollowPlayerLogic));
        Register("IsNextChairCloseEnough", _ => getCurrentNPCTalkingToPlayer() is { } npc && IsNextChairCloseEnoughLogic(npc));
        Register("AIShouldSitDown", OnNpc(AIShouldSitDownLogic));
        Register("IsAISitting", _ => getCurrentNPCTalkingToPlayer()?.Get<Sitter>()?.IsSeated == true);
        Register("AdvancedLookAt", Do(_ => AdvancedLookAt()));
        Register("RenameAIPortrait", OnNpc(npc => RenameAIPortraitWithName(npc.Name)));
        Register("PlaySound", Do(static a => AudioManagerArchive.Instance.Play(Text(a))));
        // The confetti starts 0.2 above the head, or above the object's own position if there is
        // no skeleton or no head in it.
        Register("Celebrate", OnNpc(static npc => npc.World.Spawn(
            "Splatter Items/CONFETTI", (npc.Get<Skeleton>()?["Head"]?.Position ?? npc.Transform.Position) + (Vector3.UnitY * 0.2f))));
        Register("HoldUp", Do(a => HoldUp(Text(a))));
        Register("RenameAIPortraitWithName", Do(a => RenameAIPortraitWithName(Text(a))));
        Register("PraiseInClass", Do(_ => World.First<JoiningLessons>()?.Praise()));
        Register("ProposeInClass", Do(a => World.First<JoiningLessons>()?.Propose(Text(a))));
        RegisterStory();
    }

    protected override void OnDisable() => MyLuaUnRegister();

    /// <summary>
    /// A missing or null argument becomes an empty string, so a script that passes too few
    /// arguments doesn't fail here.
    /// </summary>
    private static string Text(object?[] arguments, int index = 0) => arguments.ElementAtOrDefault(index)?.ToString() ?? "";

    private static Func<object?[], object?> Do(Action<object?[]> act) => arguments =>
    {
        act(arguments);
        return null;
    };

    /// <summary>
    /// Somebody seated keeps their direction. The other one still turns, as AdvancedLookAt calls
    /// this once for each side.
    /// </summary>
    private static void Turn(SceneObject who, SceneObject to)
    {
        if (who.Get<Sitter>()?.IsSeated != true)
        {
            AllStaticMemberVariable.NPC_LOOK_AT_OBJECT(who, to);
        }
    }

    /// <summary>
    /// The thing stays in the hand until the conversation ends. PutAway is a local function because
    /// it has to remember this one thing; if a script calls HoldUp twice, each call has its own
    /// handler.
    /// </summary>
    private void HoldUp(string template)
    {
        if (getCurrentNPCTalkingToPlayer() is { } npc && Handling.Hold(npc, template) is { } thing)
        {
            DialogueManager.Instance.ConversationEnded += PutAway;

            void PutAway()
            {
                // Without this, the handler would run again at the end of each later conversation,
                // for a thing that is already destroyed.
                DialogueManager.Instance.ConversationEnded -= PutAway;
                thing.Destroy();
            }
        }
    }

    private Func<object?[], object?> OnNpc(Action<SceneObject> act) => Do(_ =>
    {
        if (getCurrentNPCTalkingToPlayer() is { } npc)
        {
            act(npc);
        }
    });

    /// <summary>
    /// The first function under a name stays. A later one is neither entered nor noted in
    /// _registered, so MyLuaUnRegister doesn't remove what somebody else entered.
    /// </summary>
    private void Register(string name, Func<object?[], object?> function)
    {
        if (!Manager.Lua.Scripts.Knows(name))
        {
            Manager.Lua.Scripts.Register(name, function);
            _registered.Add(name);
        }
    }
}
