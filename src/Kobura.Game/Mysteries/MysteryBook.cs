/*
 * Keeps the player's progress through the story's days and decides which quests are listed, solved
 * or still hidden. Known holds the stored notes, which are replaced as a whole through _notes on
 * each change. Day, the keys and the set for a repeated day live only in memory. Every change of
 * quests ends in Refresh, which rebuilds the quest list and raises Changed. Solved quests are
 * noted locally first and sent through the Outbox, so LoadProgress merges the server's answer with
 * messages still waiting there.
 */
using System.Globalization;
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Protocol.Bag;
using Kobura.Protocol.Mysteries;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Mysteries;

/// <summary>
/// The player's progress in the mysteries: the day, the solved quests and the keys in the bag. The server
/// stores it. Without a connection the game continues with the last known progress and sends changes later.
/// </summary>
public sealed class MysteryBook : Manager<MysteryBook>
{
    [Listed]
    private static readonly KeptFiles[] Files = [new(Folder, Place: ServerFiles.Own), new(ProgressFile, Place: ServerFiles.Own)];

    private const string Folder = "mysteries", ProgressFile = Folder + "/progress.json";
    private const string Solved = "solveStoryQuests";

    private const string NextDayQuest = "next-day", NextDayHint = "Choose \"To the next day\" in the menu.";

    /// <summary>The first reading of a day takes longer than a frame, so a worker thread reads one in advance.</summary>
    private static readonly Lazy<Task> WarmUp = new(static () => Task.Run(static () =>
    {
        var day = StoryText.Days[0];
        Records.FromJson<QVRJSONStoryModeItems>(StoryJson.Write(day.With(day.Objectives.Values)));
        Records.FromJson<JSONSolvedQuests>(StoryJson.Write(StoryProgress.BuiltIn()));
    }));

    /// <summary>
    /// Key numbers as text, in the form that itsLockedForMe compares with a lock's ID. They aren't
    /// stored, but come from the inventory and from TakeKey.
    /// </summary>
    private readonly HashSet<string> _keys = [];
    private readonly Draft<Notes> _notes = new(static () => ServerFiles.Own(ProgressFile));
    /// <summary>
    /// Stands in for missing notes, so that readers of Known needn't handle null.
    /// </summary>
    private readonly Notes _none = new();
    private IReadOnlyList<Quest> _quests = [];

    private int _dayRequests;

    // Null unless a solved day is repeated.
    private HashSet<string>? _solvedAgain;

    public int Day { get; private set; } = 1;

    /// <summary>ID of the set of extra people that an administrator arranges; 0 for the set without a name.</summary>
    public int Showcase { get; set; }

    public JSONSolvedQuests Progress => Known.Told;

    /// <summary>The last day if all mandatory quests are solved.</summary>
    public int FirstUnsolvedDay => StoryProgress.Reached(Progress);

    /// <summary>
    /// Every day must be done, and on the last day no follow-up quest may be left with bid 0, which
    /// means unsolved. Open follow-ups of earlier days don't count.
    /// </summary>
    public bool IsOver => StoryText.Days.All(d => StoryProgress.IsDone(Progress, d.Number))
        && Progress.jsonSolvedQuests.All(static q => q.bid != 0 || q.quest_type != QVRJSONStoryQuest.Followup || q.day_number != StoryText.Days[^1].Number);

    /// <summary>Also true once a quest is solved, since the player may have seen the prologue on another machine.</summary>
    public bool KnowsHowItBegan
    {
        get => Known.KnowsHowItBegan || Known.Solved.Count > 0;
        set => _notes.Value = Known with { KnowsHowItBegan = value };
    }

    /// <summary>The day's available and solved quests, and a hint once the next day is open.</summary>
    public IReadOnlyList<Quest> Quests => _quests;

    /// <summary>
    /// Relies on the list from the last Refresh. On a repeated day, quests not yet solved again
    /// count as open.
    /// </summary>
    public int OpenExtraQuests => Progress.jsonSolvedQuests.Count(q =>
        q.day_number == Day && q.quest_type != QVRJSONStoryQuest.Mandatory && !IsSolved(q.quest_segment_name) && IsAvailable(q.quest_segment_name));

    public event Action? Changed;

    public int LastOpenDay => AllStaticMemberVariable.IS_ADMIN ? StoryText.Days[^1].Number : Math.Max(1, FirstUnsolvedDay);

    public bool IsDayRepeated => _solvedAgain is not null;

    /// <summary>A day with at most optional quests left begins anew.</summary>
    public void Choose(int day)
    {
        // With day 3 as the last open one, 0 becomes 1 and 5 becomes 3. Callers can therefore pass
        // Day + 1 unchecked.
        Day = Math.Clamp(day, 1, LastOpenDay);
        // An empty set starts a repetition, while null means that the day still has a mandatory or
        // follow-up quest to solve.
        _solvedAgain = Progress.jsonSolvedQuests.All(q => q.bid != 0 || q.day_number != Day || q.quest_type == QVRJSONStoryQuest.Optional) ? [] : null;
        if (IsDayRepeated)
        {
            // Forgets which conversations of this day were heard, so that HasHeard is false for
            // them again. Other days keep theirs.
            _notes.Value = Known with { Heard = [.. Known.Heard.Where(m => !m.StartsWith(StoryProgress.Mark(Day, ""), StringComparison.Ordinal))] };
        }

        Refresh();
    }

    /// <summary>
    /// Sends two independent requests, for the keys and for the quests. Only the reply about quests
    /// leads to Refresh and done, and it does so even if it can't be read; the last known progress
    /// then stays.
    /// </summary>
    public void LoadProgress(Component owner, Action? done = null) => AccountProfile.Ensure(owner, _ =>
    {
        WebApi.Ask(owner, "loadInventory", null, reply => TakeKeys(reply.Text));
        WebApi.Ask(owner, "getCurrentQuests", [new("dynValue", "")], reply =>
        {
            if (Records.TryFromJson<JSONSolvedQuests>(reply.Text) is { jsonQuestParent.Count: > 0 } told)
            {
                // Must come first: it moves old unsent marks to the Outbox, where the merge below
                // looks for them.
                SendUnsent();
                // Solved is rebuilt, not extended. Without the waiting messages, a quest solved
                // offline would appear unsolved until the server had heard of it.
                _notes.Value = Known with
                {
                    Told = told,
                    Solved =
                    [
                        .. told.jsonSolvedQuests.Where(static q => q.bid != 0).Select(static q => StoryProgress.Mark(q.day_number, q.quest_segment_name)),
                        .. Outbox.Instance.Messages.Where(static m => m.Func == Solved).Select(static m => m["quests"]),
                    ],
                };
            }

            Refresh();
            done?.Invoke();
        });
    });

    /// <summary>Of several pending requests, only the last one is answered.</summary>
    public void LoadDay(Component owner, Action<QVRJSONStoryModeItems> came)
    {
        // After two quick calls the reply to request 1 finds the counter at 2 and returns without
        // calling came.
        int number = ++_dayRequests;
        string day = Day.ToString(CultureInfo.InvariantCulture), kept = ServerFiles.Own($"{Folder}/day-{day}.json");
        WebApi.Ask(owner, "godClass", [new("chapter", day), new("objectiveSearch", ""), new("quest", ""), new("type", "")], reply =>
        {
            if (number != _dayRequests)
            {
                return;
            }

            var document = reply.Status == "FAIL" ? null : Records.TryFromJson<QVRJSONStoryModeItems>(reply.Text);
            // Only a readable reply is stored, so a failed one doesn't overwrite the last good
            // copy. That copy is the second choice below, and the built-in day the third.
            if (document is not null)
            {
                GameState.Storage.TryWriteText(kept, reply.Text);
            }

            came(document ?? Records.TryFromJson<QVRJSONStoryModeItems>(GameState.Storage.ReadText(kept)) ?? BuiltInDay());
        });
    }

    /// <summary>
    /// Ignores names that aren't quests of the day and quests already solved, so calling it twice
    /// has no further effect. On a repeated day "solved" refers to the repetition.
    /// </summary>
    public void Solve(string quest)
    {
        string mark = StoryProgress.Mark(Day, quest);
        if (Progress.jsonSolvedQuests.Find(q => q.day_number == Day && q.quest_segment_name == quest) is not { } solved || IsSolved(quest))
        {
            return;
        }

        _solvedAgain?.Add(mark);
        // The quest was solved before and is now solved again: nothing is stored or sent, and the
        // player only gets the melody and the notice.
        if (Known.Solved.Contains(mark))
        {
            Refresh();
            World.First<MysteryMusic>()?.Discover(false);
            Congratulate(solved);
            return;
        }

        // Taken before Refresh, which enters the new mark into Progress. Comparing before and
        // after shows whether this very quest finished the story or the day.
        var (wasOver, wasDone) = (IsOver, StoryProgress.IsDone(Progress, Day));
        _notes.Value = Known with { Solved = [.. Known.Solved, mark] };
        Outbox.Instance.Send(Solved, new ExtraParam("quests", mark));
        Refresh();
        bool isSolved = IsOver && !wasOver;
        // The music component also pauses and resumes the song. Without one, the sound is played
        // on its own.
        if (World.First<MysteryMusic>() is { } music)
        {
            music.Discover(isSolved);
        }
        else
        {
            AudioManagerArchive.Instance.Play(isSolved ? MysteryMusic.SolvedSound : MysteryMusic.ClueSound);
        }

        Congratulate(solved);
        if (isSolved)
        {
            // Shown only by the quest that completes the story, and replaces the notice about the
            // day.
            World.Interface.Notice("The mystery is solved! Stay as long as you like. The menu lets you play each day again.", Roles.Success);
        }
        else if (FirstUnsolvedDay > Day && !wasDone && StoryProgress.IsDone(Progress, Day))
        {
            World.Interface.Notice("You know enough for today. The menu leads to the next day.", Roles.Success);
        }

        if (Known.Solved.Count == 1)
        {
            StartRoutine(CheerAtFirstQuest());
        }
    }

    private IEnumerable<Wait> CheerAtFirstQuest()
    {
        // The quest is often solved in the middle of a conversation, so the cheer waits until
        // conversation, its camera and the selection screen are gone. The avatar is looked up only
        // afterwards.
        yield return Wait.Until(() => !DialogueManager.Instance.IsConversationActive
            && World.First<ConversationCamera>() is null && World.Interface.Screen<SelectionManagerQVR>() is null);
        if (Avatar.Own(World)?.Object is { } player && FirstSight.Show("First mystery", player))
        {
            player.Get<ThirdPersonCharacter>()?.Cheer();
        }
    }

    /// <summary>Also true for solved quests, and for names that aren't quests of the day.</summary>
    public bool IsAvailable(string quest) => _quests.Any(q => q.questName == NameOf(quest)) || !Progress.jsonSolvedQuests.Any(q => q.day_number == Day && q.quest_segment_name == quest);

    /// <summary>
    /// On a repeated day only the new set counts, so quests solved earlier are open again.
    /// </summary>
    public bool IsSolved(string quest) => (_solvedAgain ?? Known.Solved).Contains(StoryProgress.Mark(Day, quest));

    public bool HasHeard(QVRJSONStoryModeItemAutoTrigger trigger) => Known.Heard.Contains(MarkOf(trigger));

    public void Hear(QVRJSONStoryModeItemAutoTrigger trigger) => _notes.Value = Known with { Heard = [.. Known.Heard, MarkOf(trigger)] };

    /// <summary>
    /// An empty ID means that there is no lock.
    /// </summary>
    public bool itsLockedForMe(string lockedByID) => lockedByID.Length > 0 && !_keys.Contains(lockedByID);

    public void TakeKey(string kind)
    {
        // Things in the bag that aren't keys are ignored, so TakeKeys can pass every item.
        if (GearKind.Find(kind) is { Category: GearCategory.Keys } key)
        {
            _keys.Add(key.Number.ToString(CultureInfo.InvariantCulture));
            QuestManager.Instance.Changed?.Invoke();
        }
    }

    public void StartOver(Component owner, Action done) => WebApi.Ask(owner, "startStoryOver", null, reply =>
    {
        // If the server refuses, nothing changes on this machine either.
        if (!reply.IsOk)
        {
            owner.World.Interface.Notice(reply.Message.Length > 0 ? reply.Message : ApiReply.GeneralError, Roles.Failure);
            return;
        }

        // Messages still waiting would report quests as solved after the server has forgotten
        // them.
        Outbox.Instance.Drop(Solved);
        // Keeps the list of quests but drops solved, heard and the memory of the prologue, which
        // Begin will therefore play again.
        _notes.Value = new() { Told = Progress };
        _keys.Clear();
        Choose(1);
        done();
    });

    protected override void OnWake()
    {
        base.OnWake();
        _ = WarmUp.Value;
        SendUnsent();
        // Must precede the next line: FirstUnsolvedDay reads Progress, and quests solved offline
        // are so far only in Known.Solved.
        Progress.With(Known.Solved);
        Choose(FirstUnsolvedDay);
    }

    private void Congratulate(JSONSolvedQuests.JSONSolvedQuest solved) =>
        World.Interface.Notice($"Quest '{World.Interface.Language?.Invoke(solved.quest_title) ?? solved.quest_title}' accomplished", Roles.Success);

    private string MarkOf(QVRJSONStoryModeItemAutoTrigger trigger) => StoryProgress.Mark(Day, $"{trigger.id} {trigger.name}");

    private Notes Known => _notes.Value ?? _none;

    private string NameOf(string quest) => $"Mysteries/{Day}/{quest}";

    /// <summary>Sends solved quests that an older version of the game has left on this machine.</summary>
    private void SendUnsent()
    {
        if (Known.Unsent is { Count: > 0 } unsent)
        {
            unsent.ForEach(static mark => Outbox.Instance.Send(Solved, new ExtraParam("quests", mark)));
            // Emptied after handing over, so that the marks aren't sent again at the next start.
            _notes.Value = Known with { Unsent = [] };
        }
    }

    private void TakeKeys(string bag)
    {
        try
        {
            if (JsonSerializer.Deserialize<BagState>(bag) is { Items: { } items })
            {
                // Cleared only once the bag has been read, so keys no longer in it disappear but a
                // bad reply costs none.
                _keys.Clear();
                foreach (var item in items)
                {
                    TakeKey(item.Kind);
                }
            }
        }
        catch (JsonException)
        {
            // Invalid data leaves the known keys unchanged.
        }
    }

    private QVRJSONStoryModeItems BuiltInDay()
    {
        var day = StoryText.Days.First(d => d.Number == Day);
        // Passing through JSON gives the same type as a server reply, so callers of LoadDay
        // needn't distinguish them.
        var document = Records.FromJson<QVRJSONStoryModeItems>(StoryJson.Write(day.With(day.Objectives.Values)));
        int number = 0;
        foreach (var objective in document.All())
        {
            // Numbers the objectives 1, 2, 3 in document order.
            objective.id = ++number;
        }

        return document;
    }

    private void Refresh()
    {
        var today = Progress.With(Known.Solved).jsonSolvedQuests.Where(q => q.day_number == Day).ToArray();
        bool isDone = today.All(q => IsSolved(q.quest_segment_name) || q.quest_type != QVRJSONStoryQuest.Mandatory);
        var quests = new List<Quest>();
        // Solved quests are always listed. Others need their predecessor solved, if they name one,
        // and a follow-up also waits for all mandatory quests: with one of those open it stays
        // hidden even if its predecessor is solved.
        foreach (var quest in today.Where(q => IsSolved(q.quest_segment_name)
            || ((isDone || q.quest_type != QVRJSONStoryQuest.Followup) && (q.quest_after.Length == 0 || IsSolved(q.quest_after)))))
        {
            string name = NameOf(quest.quest_segment_name);
            quests.Add(new Quest(
                name, quest.quest_title, quest.quest_description,
                () => World.First<InitStuffForStoryModeQVR>() is { } day
                    ? new QuestHint(day.KeyHintOf(quest.quest_segment_name) ?? quest.quest_description, day.TargetOf(quest.quest_segment_name))
                    : new QuestHint(quest.quest_description, "")));
            DialogueManager.Instance.Lua.SetQuestState(name, IsSolved(quest.quest_segment_name) ? QuestState.success : QuestState.active);
        }

        if (isDone && FirstUnsolvedDay > Day)
        {
            string name = NameOf(NextDayQuest);
            quests.Add(new Quest(name, "You know enough for today", NextDayHint, static () => new QuestHint(NextDayHint, "")));
            DialogueManager.Instance.Lua.SetQuestState(name, QuestState.active);
        }

        // Set before the events, because their listeners read Quests.
        _quests = quests;
        Changed?.Invoke();
        QuestManager.Instance.Changed?.Invoke();
    }

    /// <summary>The account's progress as stored on this machine.</summary>
    private sealed record Notes
    {
        /// <summary>The quests as last received from the server.</summary>
        public JSONSolvedQuests Told { get; init; } = StoryProgress.BuiltIn();

        /// <summary>
        /// Marks of day and quest, including those that the server hasn't confirmed yet.
        /// </summary>
        public HashSet<string> Solved { get; init; } = [];

        /// <summary>Places whose conversation the player has heard, each written as day, number and name.</summary>
        public HashSet<string> Heard { get; init; } = [];

        public bool KnowsHowItBegan { get; init; }

        public List<string> Unsent { get; init; } = [];
    }
}
