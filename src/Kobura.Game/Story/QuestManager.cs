using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;
using static Kobura.Stage.Saves.JSONStoryMode;

namespace Kobura.Game.Story;

/// <summary>Keeps the player's quests and variables in the save game. Their live values are those of <see cref="DialogueLua"/>.</summary>
public sealed class QuestManager : Manager<QuestManager>
{
    public const string PeopleMetVariable = "PeopleMet";

    private const string EndingShownVariable = "Story/Thanked";

    private Dictionary<Tale, IReadOnlyList<Quest>> _quests = [];
    private Quest? _nearest, _latest;

    private string _justFinished = "";

    // The scene in which the quests' distances were last compared; empty to compare them again.
    private string _checkedScene = "";

    // Some stories create their quests anew with each step, so a reference wouldn't last.
    private string _chosenName = "";
    private Dictionary<Quest, QuestHint> _lastHints = [];
    private QuestHint? _visit;
    private Func<bool> _isVisiting = static () => false;

    /// <summary>All registered quests, with their states in a new game.</summary>
    public List<JSONStoryModeQuest> allStorymodeQuests { get; private set; } = [];

    public List<JSONStoryModeVariable> allStorymodeVariables { get; private set; } = [];

    public List<JSONStoryModeVariableInt> allStorymodeVariablesInt { get; private set; } = [];

    public IReadOnlyList<Quest> Quests => Tale.Now is var tale && tale.Quests is { } told ? told() : _quests[tale];

    public IEnumerable<Quest> Active
    {
        get
        {
            var active = Quests.Where(q => getQuestState(q.questName) == QuestState.active);
            return Tale.Now.HasManyPlaces ? active.OrderBy(DoorsTo).ThenBy(static q => !q.IsUrgent) : active;
        }
    }

    public bool IsOver => Tale.Now.EndingPaper.Length > 0 && Quests.All(q => getQuestState(q.questName) == QuestState.success);

    public IEnumerable<QuestHint> Offers => Quests.Where(q => getQuestState(q.questName) == QuestState.unassigned).Select(static q => q.Offer(Lua.Scripts)).OfType<QuestHint>();

    public QuestHint? FirstOffer => Active.Any() ? null : Offers.FirstOrDefault();

    /// <summary>
    /// The quest whose way is shown: the one that the player has chosen, otherwise the one with the latest progress, otherwise the first.
    /// </summary>
    public Quest? Followed
    {
        get
        {
            if (_chosenName.Length > 0 && Active.FirstOrDefault(q => q.questName == _chosenName) is { } chosen)
            {
                return chosen;
            }

            if (_latest is not null && Active.Contains(_latest) && !IsBlocked(_latest))
            {
                return _nearest = _latest;
            }

            // After a door the quest stays the same, unless another one can go on here. A new choice could lead the player straight back.
            var first = Active.FirstOrDefault();
            string place = World.ActiveScene.Name;
            if (!Tale.Now.HasManyPlaces || _nearest is null || !Active.Contains(_nearest)
                || DoorsTo(_nearest) >= StoryAtlas.DoorCountIfUnreachable || (place != _checkedScene && DoorsTo(first!) < 1f && DoorsTo(_nearest) >= 1f))
            {
                _nearest = first;
            }

            _checkedScene = place;

            return _nearest;
        }

        set
        {
            (_chosenName, _visit) = (value?.questName ?? "", null);
            Changed?.Invoke();
        }
    }

    public bool IsIdle => !Active.Any() && !Offers.Any();

    public void Visit(QuestHint offer) => Visit(offer, () => Offers.Contains(offer));

    /// <summary>Shows the way to another target than the quests' while <paramref name="lasts"/> returns true.</summary>
    public void Visit(QuestHint goal, Func<bool> lasts)
    {
        (_visit, _isVisiting) = (goal, lasts);
        Changed?.Invoke();
    }

    public void EndVisit()
    {
        _visit = null;
        Changed?.Invoke();
    }

    /// <summary>The target that the player has chosen in place of the quests; null if there is none.</summary>
    public QuestHint? Visited => _visit is not null && _isVisiting() ? _visit : null;

    public string NewestName { get; private set; } = "";

    public QuestHint? NextStep
    {
        get
        {
            if (Visited is { } visited)
            {
                return visited;
            }

            var followed = Followed;
            var hint = followed?.Hint(Lua.Scripts) ?? FirstOffer;
            return Tale.Now.HasManyPlaces && followed is not null && followed.questName != _chosenName && IsBlocked(followed)
                ? Offers.FirstOrDefault(static o => StoryAtlas.Instance.DistanceTo(o.Target) < StoryAtlas.DoorCountIfUnreachable) ?? hint : hint;
        }
    }

    public bool IsBlocked(Quest quest) => Tale.Now.HasManyPlaces && DoorsTo(quest) >= StoryAtlas.DoorCountIfUnreachable;

    public Action? Changed { get; set; }

    /// <summary>Number of doors between the player and a quest's target; less than one if the target is here.</summary>
    private static float DoorsTo(Quest quest) => StoryAtlas.Instance.DistanceTo(quest.Hint(Lua.Scripts).Target);

    private static DialogueLua Lua => DialogueManager.Instance.Lua;

    private IEnumerable<Quest> All => _quests.Values.SelectMany(static q => q);

    private static JSONStoryMode Saved => SaveGame.Instance.newJSON.jsonStoryMode;

    public void initAllQuests()
    {
        (allStorymodeVariables, allStorymodeVariablesInt) = ([], []);
        allStorymodeQuests = [.. All.Select(static q => new JSONStoryModeQuest { questName = q.questName, questState = q.FirstState })];
        foreach (var quest in allStorymodeQuests)
        {
            Lua.SetQuestState(quest.questName, quest.questState);
        }

        foreach (var row in _quests.Keys.SelectMany(static t => t.SavedVariables))
        {
            Remember(row[0], row[1] == "no" ? false : (double)row.Number(1));
        }

        Remember(PeopleMetVariable, 0.0);
    }

    public void resetProgress()
    {
        ForgetVariables();
        initAllQuests();
        Changed?.Invoke();
    }

    public static void ReloadStories()
    {
        if (Exists)
        {
            Instance.ForgetVariables();
            Instance.ReadStories();
        }

        if (KeyItemManager.Exists)
        {
            KeyItemManager.Instance.ReadStories();
        }

        if (StoryAtlas.Exists)
        {
            StoryAtlas.Instance.ReadStories();
        }
    }

    public void loadQuestsFromSaveGameFile()
    {
        resetProgress();
        foreach (var quest in Saved.storymodeQuests)
        {
            quest.questName = All.FirstOrDefault(q => q.OldName == quest.questName)?.questName ?? quest.questName;
            Lua.SetQuestState(quest.questName, quest.questState);
        }

        foreach (var variable in Saved.storymodeVariables)
        {
            setVariableQuest(variable.variableName, variable.variableValue);
            Register(variable.variableName);
        }

        foreach (var variable in Saved.storymodeVariablesInt)
        {
            setVariableQuestInt(variable.variableName, variable.variableValue);
            Register(variable.variableName);
        }

        StoryDays.Instance.SetVariables();
    }

    /// <summary>Saves all registered quests and variables. First, quests that begin or end by themselves do so.</summary>
    public void saveStoryModeProgress()
    {
        while (Quests.FirstOrDefault(q => getQuestState(q.questName) == QuestState.active && q.IsDone(Lua.Scripts)) is { } done)
        {
            DialogueManager.Instance.Object.Get<MyLuaFunctions>()!.SuccessMyQuest(done.questName);
            if (done.DoneText.Length > 0)
            {
                World.Interface.Notice(done.DoneText, Roles.Success);
            }
        }

        Quest? sequel = null;
        foreach (var quest in Quests.Where(q => getQuestState(q.questName) == QuestState.unassigned && q.Begins(Lua.Scripts)))
        {
            Assign(quest.questName, QuestState.active);
            sequel = quest.PreviousQuests.Contains(_justFinished) ? quest : sequel;
        }

        FindLatestProgress();
        (_latest, _justFinished) = (sequel ?? _latest, "");
        if (IsOver && !Lua.IsTrue(EndingShownVariable))
        {
            Remember(EndingShownVariable, true);
            FoundFiles.Show(World, Tale.Now.EndingPaper);
        }

        // Editions with other stories write into the same save game.
        var saved = Saved;
        var told = allStorymodeQuests.Select(static q => q.questName).ToHashSet();
        saved.storymodeQuests =
        [
            .. allStorymodeQuests.Select(static q => new JSONStoryModeQuest { questName = q.questName, questState = Lua.QuestState(q.questName) }),
            .. saved.storymodeQuests.Where(q => !told.Contains(q.questName)),
        ];
        saved.storymodeVariables = [.. allStorymodeVariables.Select(
            static v => new JSONStoryModeVariable { variableName = v.variableName, variableValue = Lua.IsTrue(v.variableName) })];
        saved.storymodeVariablesInt = [.. allStorymodeVariablesInt.Select(
            static v => new JSONStoryModeVariableInt { variableName = v.variableName, variableValue = (int)(Lua[v.variableName] as double? ?? 0.0) })];
        SaveGame.Instance.autoSaveReturn();
    }

    private void FindLatestProgress()
    {
        if (!Tale.Now.HasManyPlaces)
        {
            return;
        }

        var steps = Active.ToDictionary(static q => q, static q => q.Hint(Lua.Scripts));

        // Hints without a target mostly ask the player to wait. When the time has come, they change without any progress in the quest.
        _latest = steps.Keys.FirstOrDefault(q => _lastHints.TryGetValue(q, out var before) && before.Target.Length > 0 && before.Text != steps[q].Text) ?? _latest;
        _lastHints = steps;
    }

    public string getQuestState(string quest) => Lua.QuestState(quest);

    /// <summary>The caller shows the message about the new state.</summary>
    public void setQuestSate(string quest, string state)
    {
        _justFinished = state == QuestState.success && Followed?.questName == quest ? quest : _justFinished;
        Lua.SetQuestState(quest, state);
        if (state == QuestState.success)
        {
            // Choose the nearest quest anew. When the player packs the school bag, for example, each thing is a quest of its own.
            _nearest = Tale.Now.HasManyPlaces && _nearest is not null && DoorsTo(_nearest) < 1f ? null : _nearest;
            SaveGame.Instance.getExperienc(quest);
        }

        Changed?.Invoke();
    }

    public void setVariableQuest(string variable, bool value) => Lua[variable] = value;

    public void setVariableQuestInt(string variable, int value) => Lua[variable] = (double)value;

    /// <summary>Sets a variable. From then on it belongs to the saved progress.</summary>
    public void Remember(string variable, object value)
    {
        Lua[variable] = value;
        Register(variable);
    }

    public string DisplayName(string quest)
    {
        string name = All.FirstOrDefault(q => q.questName == quest)?.questNameDisplay ?? quest[(quest.IndexOf('/') + 1)..];
        return World.Interface.Language?.Invoke(name) ?? name;
    }

    protected override void OnWake()
    {
        base.OnWake();
        Lua.VariableSet = Register;
        Lua.QuestSet = Assign;
        SaveGame.Instance.StoryReplaced += loadQuestsFromSaveGameFile;
        ReadStories();
    }

    private void ReadStories()
    {
        (_chosenName, _nearest, _latest, _lastHints, _visit, NewestName) = ("", null, null, [], null, "");
        _quests = Tale.AllInEdition.Where(static t => t.Quests is null).ToDictionary(static t => t, static t => t.ReadQuests(Lua.Scripts));
        initAllQuests();
    }

    private void ForgetVariables()
    {
        foreach (string variable in allStorymodeVariables.Select(static v => v.variableName).Concat(allStorymodeVariablesInt.Select(static v => v.variableName)))
        {
            Lua[variable] = null;
        }
    }

    private void Register(string variable)
    {
        if (Lua[variable] is double && allStorymodeVariablesInt.All(v => v.variableName != variable))
        {
            allStorymodeVariablesInt.Add(new() { variableName = variable });
        }
        else if (Lua[variable] is bool && allStorymodeVariables.All(v => v.variableName != variable))
        {
            allStorymodeVariables.Add(new() { variableName = variable });
        }
        else if (Lua[variable] is string)
        {
            World.Log.WarnOnce($"The variable \"{variable}\" holds a text, which no save game keeps");
        }

        Changed?.Invoke();
    }

    private void Assign(string quest, string state)
    {
        if (getQuestState(quest) == state)
        {
            return;
        }

        NewestName = state == QuestState.active ? quest : NewestName;
        _checkedScene = DialogueManager.Instance.IsConversationActive ? "" : _checkedScene;
        setQuestSate(quest, state);
        if (state == QuestState.active)
        {
            AudioManagerArchive.Instance.playAudioNewGCMessages();
            World.Interface.Notice($"Quest '{DisplayName(quest)}' has been added");
        }
    }
}
