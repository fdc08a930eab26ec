using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Story;

/// <summary>Runs conversations, one at a time. A conversation ends if one of the two speakers disappears.</summary>
public sealed class DialogueManager : Manager<DialogueManager>
{
    /// <summary>Title of the conversation that follows at the end of most others.</summary>
    private const string Farewell = "Dialogue/Farewell";

    private readonly Dictionary<string, Conversation> _conversations = [];

    // Answers that the player has already given. Those that lead to nothing new aren't offered again.
    private readonly HashSet<DialogueStep> _said = [];

    public event Action? ConversationStarted, ConversationEnded;

    public DialogueLua Lua { get; private set; } = null!;

    public Talk? Talk { get; private set; }

    public bool IsConversationActive => Talk is not null;

    /// <summary>When the last conversation ended, in seconds of the world's time.</summary>
    public double LastEnded { get; private set; } = double.NegativeInfinity;

    /// <summary>The speaker called "You".</summary>
    public SceneObject? Actor { get; private set; }

    /// <summary>The speaker called "She": a person or a thing, or the actor if there is neither.</summary>
    public SceneObject? Conversant { get; private set; }

    public bool IsTalking(SceneObject who) => who == Actor || who == Conversant;

    /// <summary>Another name for the player's partner during this conversation; null for the usual name.</summary>
    public string? Portrait { get; set; }

    /// <summary>Whether a cloud of chalk hides the view during this conversation.</summary>
    public bool IsDusty { get; set; }

    public IReadOnlyList<string> Faults { get; private set; } = [];

    public IEnumerable<Conversation> Conversations => _conversations.Values;

    public bool HasConversation(string title) => _conversations.ContainsKey(title);

    /// <summary>Title of a person's conversation, by their key: their part in the story, or small talk outside of it.</summary>
    public string TitleFor(string key) => Tale.Now.Titles is { Length: > 0 } own && HasConversation(own + key) ? own + key : "Dialogue/" + key;

    /// <summary>Begins the conversation with a title. Returns false if there is none, or if it can't begin now.</summary>
    public bool StartConversation(string title, SceneObject actor, SceneObject conversant, string entry = "")
    {
        if (_conversations.TryGetValue(title, out var conversation))
        {
            return StartConversation(conversation, actor, conversant, entry);
        }

        World.Log.WarnOnce($"There is no conversation \"{title}\"");
        return false;
    }

    /// <summary>Begins a conversation at an entry. Returns false if another one is running, one of the two can't talk now, or the player is writing.</summary>
    public bool StartConversation(Conversation conversation, SceneObject actor, SceneObject conversant, string entry = "")
    {
        if (IsConversationActive || World.Interface.Written is not null || !Engage(actor, conversant))
        {
            return false;
        }

        (Actor, Conversant, Portrait, IsDusty) = (actor, conversant, null, false);
        Lua["Daytime/NIGHT"] = SchoolClock.Instance.IsNight;
        Lua["Daytime/MORNING"] = SchoolClock.Instance.Hour is > 4f and < 11f;
        Lua["Hour"] = (double)MathF.Floor(SchoolClock.Instance.Hour);
        Lua["Talks"] = Lua[TalksWith(conversant)] ?? 0.0;
        Lua["IsCompanion"] = Engagements.Of(conversant).Does(Favours.Follows);
        Lua["IsTokaze"] = Tale.Now.IsWide;
        Lua["Temper"] = SchoolPeople.Find(conversant.Name)?.Temper?.Name ?? "";
        ConversationStarted?.Invoke();
        bool isOpen = conversation.Heard is null;
        Talk = new Talk(
            conversation, Lua.Scripts, entry, _conversations.GetValueOrDefault, isOpen ? _conversations.GetValueOrDefault(Farewell) : null,
            isOpen && conversant != actor ? _said : null);
        World.Interface.Open<ConversationScreen>();
        return true;
    }

    /// <summary>Adds a conversation that isn't in the game's texts. It replaces any other with its title.</summary>
    public void Learn(Conversation conversation) => _conversations[conversation.Title] = conversation;

    public void StopConversation()
    {
        if (Talk is null)
        {
            return;
        }

        var heard = Talk.IsOver ? Talk.Conversation.Heard : null;
        Talk = null;
        Actor!.Get<Engagements>()?.End(Engagements.Talking);
        Conversant!.Get<Engagements>()?.End(Engagements.Talking);
        if (World.Interface.Screen<ConversationScreen>() is { } screen)
        {
            screen.Close();
        }

        LastEnded = World.Time.Now;
        ConversationEnded?.Invoke();
        Meet(Conversant!);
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
        foreach (var conversation in Tale.All.Select(static t => "dialogues/" + t.Folder).Prepend("dialogues")
            .SelectMany(static folder => BuiltIn.Files(folder, "*.txt")).SelectMany(f => reader.Read(BuiltIn.ReadText(f)!, Path.GetFileName(f))))
        {
            if (!_conversations.TryAdd(conversation.Title, conversation))
            {
                reader.Faults.Add($"{conversation.From}: there is already a conversation \"{conversation.Title}\"");
            }
        }

        reader.Faults.AddRange(Conversations.SelectMany(static c => c.Steps).Where(s => Conversation.IsOther(s.Target) && !IsThere(Conversation.Part(s.Target)))
            .Select(static s => $"{s.From}: there is no conversation \"{s.Target}\""));
        Faults = reader.Faults;

        bool IsThere((string Title, string Entry) part) => _conversations.GetValueOrDefault(part.Title)?.Has(part.Entry) == true;
        SaveGame.Instance.StoryReplaced += _said.Clear;
        _ = DialogueSystemConversationStartEndHandler.Instance;
        _ = QuestManager.Instance;
    }

    protected override void OnFrame(float seconds)
    {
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

        if (conversant.Get<ThirdPersonCharacter>() is null || conversant == actor || Engagements.Of(conversant).Begin(Engagements.Listening))
        {
            return true;
        }

        Engagements.Of(actor).End(Engagements.Talking);
        Instance.World.Interface.Notice("They have no time now");
        return false;
    }

    private static string TalksWith(SceneObject who) => "Talks/" + who.Name;

    /// <summary>Whether the player has never talked with a person.</summary>
    public bool IsStranger(SceneObject who) => Lua[TalksWith(who)] is not double;

    /// <summary>Counts a talk with a person, even if it was a single word, and the number of people met. Conversations can use both numbers.</summary>
    public void Meet(SceneObject who)
    {
        if (who.Tag == AllStaticMemberVariable.Tag.RESPAWN)
        {
            double before = Lua[TalksWith(who)] as double? ?? 0.0;
            QuestManager.Instance.Remember(TalksWith(who), before + 1.0);
            if (before == 0.0)
            {
                QuestManager.Instance.Remember(QuestManager.PeopleMet, (double)Lua[QuestManager.PeopleMet]! + 1.0);
            }
        }

        QuestManager.Instance.saveStoryModeProgress();
    }
}
