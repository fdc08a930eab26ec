/*
 * Loads all conversations at wake and runs at most one at a time. StartConversation engages both
 * people, fills the Lua variables that scripts read, creates the Talk and opens
 * ConversationScreen, which drives it. StopConversation undoes this in a fixed order and may be
 * called at any time, as it returns at once without a talk. Finished talks are counted per person
 * and saved through QuestManager.
 */
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Story;

public sealed class DialogueManager : Manager<DialogueManager>
{
    private const string FarewellTitle = "Dialogue/Farewell";

    private readonly Dictionary<string, Conversation> _conversations = [];

    /// <summary>
    /// Shared by the talks that get it, so answers are remembered from one conversation to the next
    /// until the story is replaced.
    /// </summary>
    private readonly HashSet<DialogueStep> _givenAnswers = [];

    public event Action? ConversationStarted, ConversationEnded;

    public DialogueLua Lua { get; private set; } = null!;

    public Talk? Talk { get; private set; }

    public bool IsConversationActive => Talk is not null;

    /// <summary>
    /// Negative infinity makes the time since the last talk endless before the first one.
    /// </summary>
    public double LastEndTime { get; private set; } = double.NegativeInfinity;

    /// <summary>The speaker called "You".</summary>
    public SceneObject? Actor { get; private set; }

    /// <summary>The speaker called "She": a person or a thing, or the actor if there is neither.</summary>
    public SceneObject? Conversant { get; private set; }

    public bool IsTalking(SceneObject who) => who == Actor || who == Conversant;

    public string? PartnerAlias { get; set; }

    public bool HasChalkCloud { get; set; }

    public IReadOnlyList<string> Faults { get; private set; } = [];

    public IEnumerable<Conversation> Conversations => _conversations.Values;

    public bool HasConversation(string title) => _conversations.ContainsKey(title);

    /// <summary>
    /// A tale's own conversation goes first. With the prefix "Tale/" and the key "Aiko_Koe", this
    /// gives "Tale/Aiko_Koe" if that exists, otherwise "Dialogue/Aiko_Koe".
    /// </summary>
    public string TitleFor(string key) => Tale.Now.TitlePrefix is { Length: > 0 } own && HasConversation(own + key) ? own + key : "Dialogue/" + key;

    public bool StartConversation(string title, SceneObject actor, SceneObject conversant, string entry = "")
    {
        if (_conversations.TryGetValue(title, out var conversation))
        {
            return StartConversation(conversation, actor, conversant, entry);
        }

        World.Log.WarnOnce($"There is no conversation \"{title}\"");
        return false;
    }

    public bool StartConversation(Conversation conversation, SceneObject actor, SceneObject conversant, string entry = "")
    {
        // Engage stands last because it changes the two people; a refusal for another reason must
        // leave them untouched.
        if (IsConversationActive || World.Interface.WrittenField is not null || !Engage(actor, conversant))
        {
            return false;
        }

        (Actor, Conversant, PartnerAlias, HasChalkCloud) = (actor, conversant, null, false);
        // These have to be set before the Talk is created, so that its conditions and scripts find
        // the values of this conversation.
        Lua["Daytime/NIGHT"] = SchoolClock.Instance.IsNight;
        Lua["Daytime/MORNING"] = SchoolClock.Instance.Hour is > 4f and < 11f;
        Lua["Hour"] = (double)MathF.Floor(SchoolClock.Instance.Hour);
        Lua["Talks"] = Lua[TalksVariable(conversant)] ?? 0.0;
        Lua["IsCompanion"] = Engagements.Of(conversant).Does(Favours.Follows);
        Lua["IsTokaze"] = Tale.Now.HasManyPlaces;
        Lua["Temper"] = SchoolPeople.Find(conversant.Name)?.Temper?.Name ?? "";
        // Handlers find Actor and Conversant set, but Talk is still null.
        ConversationStarted?.Invoke();
        // A conversation without a Completed callback is open: it gets the farewell and, unless
        // the actor talks to itself, the remembered answers.
        bool isOpen = conversation.Completed is null;
        Talk = new Talk(
            conversation, Lua.Scripts, entry, _conversations.GetValueOrDefault, isOpen ? _conversations.GetValueOrDefault(FarewellTitle) : null,
            isOpen && conversant != actor ? _givenAnswers : null);
        World.Interface.Open<ConversationScreen>();
        return true;
    }

    public void AddOrReplace(Conversation conversation) => _conversations[conversation.Title] = conversation;

    public void StopConversation()
    {
        if (Talk is null)
        {
            return;
        }

        // Has to be read before Talk is cleared. It is invoked last, when everything is reset, so
        // that the callback can start another conversation.
        var heard = Talk.IsOver ? Talk.Conversation.Completed : null;
        // Cleared before the screen closes, so that a further call from the screen returns at
        // once.
        Talk = null;
        Actor!.Get<Engagements>()?.End(Engagements.Talking);
        Conversant!.Get<Engagements>()?.End(Engagements.Talking);
        if (World.Interface.Screen<ConversationScreen>() is { } screen)
        {
            screen.Close();
        }

        LastEndTime = World.Time.Now;
        // Comes before the two people are cleared, because handlers still read Conversant.
        ConversationEnded?.Invoke();
        CountTalk(Conversant!);
        (Actor, Conversant) = (null, null);
        heard?.Invoke();
    }

    protected override void OnWake()
    {
        base.OnWake();
        Object.Name = "Dialogue Manager";
        Lua = new DialogueLua(World.Log);
        Object.Add<MyLuaFunctions>();
        var reader = new ConversationReader(Lua.Scripts, World.Log);
        // The common folder comes before those of the tales. Of two conversations with the same
        // title the first read stays, and the other is reported as a fault.
        foreach (var conversation in Tale.All.Select(static t => "dialogues/" + t.Folder).Prepend("dialogues")
            .SelectMany(static folder => BuiltIn.Files(folder, "*.txt")).SelectMany(f => reader.Read(BuiltIn.ReadText(f)!, Path.GetFileName(f))))
        {
            if (!_conversations.TryAdd(conversation.Title, conversation))
            {
                reader.Faults.Add($"{conversation.Source}: there is already a conversation \"{conversation.Title}\"");
            }
        }

        // The reader checks only targets within a conversation. Those that lead to another can be
        // checked only now that all are loaded.
        reader.Faults.AddRange(Conversations.SelectMany(static c => c.Steps).Where(s => Conversation.IsOtherConversation(s.Target) && !IsThere(Conversation.SplitTarget(s.Target)))
            .Select(static s => $"{s.Source}: there is no conversation \"{s.Target}\""));
        Faults = reader.Faults;

        bool IsThere((string Title, string Entry) part) => _conversations.GetValueOrDefault(part.Title)?.Has(part.Entry) == true;
        SaveGame.Instance.StoryReplaced += _givenAnswers.Clear;
        _ = DialogueSystemConversationStartEndHandler.Instance;
        _ = QuestManager.Instance;
    }

    protected override void OnFrame(float seconds)
    {
        // The conversant also has to stay active, while the actor only has to exist.
        if (Talk is not null && (Actor is not { IsDestroyed: false } || Conversant is not { IsDestroyed: false, Active: true }))
        {
            StopConversation();
        }
    }

    protected override void OnDestroy() => Lua.Dispose();

    private static bool Engage(SceneObject actor, SceneObject conversant)
    {
        if (!Engagements.Of(actor).Begin(Engagements.Talking))
        {
            return false;
        }

        // Only a character other than the actor has to agree to listen; things and the actor
        // itself need no engagement.
        if (conversant.Get<ThirdPersonCharacter>() is null || conversant == actor || Engagements.Of(conversant).Begin(Engagements.Listening))
        {
            return true;
        }

        // Nothing else would end this engagement, since StopConversation does nothing without a
        // talk.
        Engagements.Of(actor).End(Engagements.Talking);
        Instance.World.Interface.Notice("They have no time now");
        return false;
    }

    private static string TalksVariable(SceneObject who) => "Talks/" + who.Name;

    /// <summary>
    /// The count is written when a talk ends, so somebody is still a stranger throughout the first
    /// one.
    /// </summary>
    public bool IsStranger(SceneObject who) => Lua[TalksVariable(who)] is not double;

    /// <summary>
    /// Counts only people tagged RESPAWN, but saves in either case. The first talk takes the count
    /// from 0 to 1 and also raises the number of people met, which must already hold a double; the
    /// second only makes it 2.
    /// </summary>
    public void CountTalk(SceneObject who)
    {
        if (who.Tag == AllStaticMemberVariable.Tag.RESPAWN)
        {
            double before = Lua[TalksVariable(who)] as double? ?? 0.0;
            QuestManager.Instance.Remember(TalksVariable(who), before + 1.0);
            if (before == 0.0)
            {
                QuestManager.Instance.Remember(QuestManager.PeopleMetVariable, (double)Lua[QuestManager.PeopleMetVariable]! + 1.0);
            }
        }

        QuestManager.Instance.saveStoryModeProgress();
    }
}
