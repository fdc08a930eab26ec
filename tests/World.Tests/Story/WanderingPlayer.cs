/*
 * Plays the story through the game's singletons, with two entry points: DoSomething takes a random
 * step, while FollowLog picks a hint from the active quests or offers and acts on it. Both finish
 * by saving story progress. What the player can get at depends on ReachablePlaces, which is worked
 * out afresh from the current locks whenever it is needed. Talks, and things that carry a
 * conversation, end in HoldConversation; other things run their script action, after which
 * SolvePuzzle answers a puzzle screen if one is up.
 */
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Places.Story;
using Kobura.Game.Story;
using Kobura.Game.Story.Photos;
using Kobura.Game.Story.Riddles;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.GameTests.Story;

/// <summary>Plays the story, and chooses at random what to do next.</summary>
internal sealed class WanderingPlayer(World world, Random random)
{
    /// <summary>
    /// Groups portals by the scene their door stands in, leaving out doors without a portal. A
    /// scene with no entry yields an empty sequence, so the search in ReachablePlaces simply ends
    /// there.
    /// </summary>
    private static readonly ILookup<string, StoryPortal> Doors = PlacePlans.Scenes
        .SelectMany(
            static place => PlacePlans.Of(place).Doors.Where(static d => SceneManagerStoryModus.Portals.ContainsKey(d.Key)),
            static (place, door) => (place, SceneManagerStoryModus.Portals[door.Key]))
        .ToLookup(static w => w.place, static w => w.Item2);

    /// <summary>
    /// Tried by name, with no check on which places are reachable.
    /// </summary>
    private static readonly string[] InnerLocks = ["LockedByB4GateKey", "LockedByLockerCodeKeyCardLevel1"];

    /// <summary>
    /// UseThing lets this item through even when it has neither a label nor a conversation.
    /// </summary>
    private const string WalkInTrigger = "KeyItem_ClowderQuest";

    private readonly IReadOnlyList<StoryPerson> _people = Tale.Now.ReadPeople(Scripts);

    private static DialogueManager Dialogue => DialogueManager.Instance;

    private static Scripts Scripts => Dialogue.Lua.Scripts;

    private static QuestManager Quests => QuestManager.Instance;

    public void DoSomething()
    {
        // Of 30 equally likely draws, 0, 1 and 2 get one action each, 3 to 14 (twelve draws, 40%)
        // talk, and 15 to 29 (half) use a thing.
        switch (random.Next(30))
        {
            case 0:
                ChooseDay();
                break;
            case 1:
                TakePhotos(Any([.. PhotoSpot.All.Select(static s => s.Scene).Distinct()]));
                break;
            case 2:
                TryDoor();
                break;
            case < 15:
                Talk(Any([.. _people.Select(static p => p.Name).Distinct()]));
                break;
            default:
                UseThing(KeyItemManager.Instance.Items);
                break;
        }

        Quests.saveStoryModeProgress();
    }

    public void FollowLog()
    {
        // Needs at least one active quest or offer, because Any fails on an empty list.
        var hint = Any([.. Quests.Active.Select(static q => q.Hint(Scripts)), .. Quests.Offers]);
        string place = StoryAtlas.Instance.SceneOf(hint.Target) ?? "";
        // Tries doors in all scenes, reachable or not, and does so before ReachablePlaces is
        // asked, so a lock that opens here already counts for this step.
        foreach (var door in Doors.SelectMany(static d => d).Where(d => d.Scene == place || d.Key == hint.Target))
        {
            StoryLocks.Instance.TryOpen(door.Lock);
        }

        if (place.Length == 0)
        {
            // The log says "another day", or the person to meet isn't about at this hour.
            ChooseDay();
            TakePhotos(Any([.. PhotoSpot.All.Select(static s => s.Scene).Distinct()]));
        }
        else if (ReachablePlaces().Contains(place))
        {
            FollowHint(hint, place);
        }

        Quests.saveStoryModeProgress();
    }

    private static bool IsOpen(string lockName) => StoryLocks.Instance.Says(lockName).Length == 0;

    /// <summary>
    /// Searches breadth-first from the home scene through open doors. The lock is tested before
    /// Add, so a shut door doesn't mark its scene as visited and another door may still lead there;
    /// Add returning false stops loops.
    /// </summary>
    private static HashSet<string> ReachablePlaces()
    {
        var there = new HashSet<string> { AllStaticMemberVariable.SCENE_NAME_DREAMVILLAGE_1_HOUSE_1_MIYANES_HOME };
        var next = new Queue<string>(there);
        while (next.TryDequeue(out string? place))
        {
            foreach (var door in Doors[place].Where(d => IsOpen(d.Lock) && there.Add(d.Scene)))
            {
                next.Enqueue(door.Scene);
            }
        }

        return there;
    }

    /// <summary>
    /// The list must not be empty: Next(0) returns 0, and the index then throws.
    /// </summary>
    private T Any<T>(IReadOnlyList<T> list) => list[random.Next(list.Count)];

    private void ChooseDay()
    {
        // Takes a prefix of one to seven days, then drops the closed ones, which favours early
        // days. With only the first two open, the first is chosen 1/7 + 6/7 × 1/2 = 4/7 of the
        // time. The prefix must hold an open day.
        string day = Any([.. StoryDays.All.Take(random.Next(1, 8)).Where(static d => StoryDays.Instance.ClosedReason(d).Length == 0)]);
        StoryDays.Instance.Set(day, Dialogue.Lua.IsTrue("MiyaneHas/Flashlight") && random.Next(2) == 0);
    }

    private void TryDoor()
    {
        var reachable = ReachablePlaces();
        // InnerLocks keeps this list from being empty even when no reachable door has a lock name.
        StoryLocks.Instance.TryOpen(Any([.. InnerLocks, .. reachable.SelectMany(static p => Doors[p]).Select(static d => d.Lock).Where(static l => l.Length > 0)]));
    }

    private static void TakePhotos(string place)
    {
        if (ReachablePlaces().Contains(place))
        {
            foreach (var spot in PhotoSpot.All.Where(s => s.Scene == place && (!s.IsNocturnal || StoryDays.Instance.IsNight)))
            {
                SaveGame.Instance.savenNewArchivePhoto(spot.Id, spot.Caption);
            }
        }
    }

    private void FollowHint(QuestHint hint, string place)
    {
        // The length check matters because every name starts with an empty prefix.
        var things = KeyItemManager.Instance.Items.Where(
            i => i.Name == hint.Target || (hint.ThingPrefix.Length > 0 && i.Name.StartsWith(hint.ThingPrefix, StringComparison.Ordinal))).ToArray();
        if (hint.Target.StartsWith(PhotoSpot.NamePrefix, StringComparison.Ordinal) || hint.ThingPrefix == PhotoSpot.NamePrefix)
        {
            // Covers every scene of the area that holds the place, not just the place itself; a
            // place in no area makes First throw.
            foreach (string scene in PhotoArea.All.First(a => a.Scenes.Contains(place)).Scenes)
            {
                TakePhotos(scene);
            }
        }
        else if (things.Length > 0)
        {
            UseThing(things);
        }
        else if (_people.Any(p => p.Name == hint.Target))
        {
            Talk(hint.Target);
        }
        else
        {
            foreach (string shut in InnerLocks)
            {
                StoryLocks.Instance.TryOpen(shut);
            }

            ReadLockerNote();
        }
    }

    private void Talk(string name)
    {
        string title = Dialogue.TitleFor(SchoolPeople.Find(name)!.Key);
        if (StoryPerson.Find(_people, name, Scripts) is { } person && ReachablePlaces().Contains(person.Scene) && Dialogue.HasConversation(title))
        {
            HoldConversation(title, name);
        }
    }

    private void ReadLockerNote()
    {
        if (IsOpen("LockedByLockerCodeNote"))
        {
            HoldConversation("StorymodeItem/Building B4", "", "16");
        }
    }

    private void UseThing(IEnumerable<KeyItem> things)
    {
        var reachable = ReachablePlaces();
        var items = things.Where(i => reachable.Contains(i.Scene) && i.IsPresent(Scripts) && IsOpen(i.LockName)
            && (i.Label(Scripts).Length > 0 || i.ConversationTitle.Length > 0 || i.Name == WalkInTrigger)).ToArray();
        // Stands before the empty check, so the note can be read even when nothing is usable.
        if (random.Next(12) == 0)
        {
            ReadLockerNote();
        }

        if (items.Length == 0)
        {
            return;
        }

        var item = Any(items);
        if (item.ConversationTitle.Length > 0)
        {
            HoldConversation(item.ConversationTitle, item.Name);
        }
        else
        {
            Scripts.Run(item.Action);
            SolvePuzzle();
        }
    }

    private void SolvePuzzle()
    {
        if (world.Interface.Screen<Homeworks>() is { } sheet)
        {
            // Drops the first field of each ask, so "q | a | b" becomes [a, b], with the right
            // answer first.
            string[][] asks = [.. TextTable.Read("homework", "quests").Blocks.SelectMany(static b => b.All("ask"))
                .Select(static a => a.Split('|', StringSplitOptions.TrimEntries)[1..])];
            foreach (var answer in sheet.Root.Tree().OfType<DropDown>())
            {
                // Finds the ask whose options all occur in this drop-down, then looks up the
                // answer's position, as the order shown may differ.
                answer.Index = answer.Options.ToList().IndexOf(asks.First(a => a.All(answer.Options.Contains))[0]);
            }

            sheet.HandIn();
        }

        if (world.Interface.Screen<QuestChessManager>() is { } chess)
        {
            foreach (var riddle in ChessRiddle.All)
            {
                chess.Choose(riddle.FromSquare);
                chess.Choose(riddle.ToSquare);
            }

            chess.Close();
        }
    }

    /// <summary>
    /// Sets Talks and Hour before the talk starts, so its scripts can read them. Talks is 0 until a
    /// talk with this name has been recorded.
    /// </summary>
    private void HoldConversation(string title, string with, string entry = "")
    {
        (Dialogue.Lua["Talks"], Dialogue.Lua["Hour"]) = (Dialogue.Lua["Talks/" + with] ?? 0.0, StoryDays.Instance.IsNight ? 23.0 : 7.0);
        var talk = new Talk(Dialogue.Conversations.First(c => c.Title == title), Scripts, entry, t => Dialogue.Conversations.FirstOrDefault(c => c.Title == t));
        // One talk in six may be broken off, with a one-in-five chance before each step, the first
        // included.
        bool leaves = random.Next(6) == 0;
        while (!talk.IsOver && !(leaves && random.Next(5) == 0))
        {
            talk.Finish();
            if (talk.Choices.Count > 0)
            {
                talk.Choose(Any(talk.Choices));
            }
            else
            {
                talk.Continue();
            }
        }

        // Recorded even when the talk was left early.
        Dialogue.Lua["Talks/" + with] = 1.0;
        world.Interface.Screen<FoundFiles>()?.Close();
        world.Interface.Screen<IdentityCard>()?.Close();
    }
}
