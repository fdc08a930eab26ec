/*
 * Plays later chapters of the story, one to a stop. Start enters the edition, opens the story,
 * marks earlier quests as done, saves and travels to the place where the chapter begins.
 * BeginQuest talks to a person until the quest is given, and Follow then goes from step to step
 * until a condition holds. Walking, using and talking are left to StoryStops, which also waits for
 * each new place.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Game.Story.Riddles;
using Kobura.Stage;

namespace Kobura.Tour;

internal static class StoryChapterStops
{
    /// <summary>
    /// Bounds the loops, so that a quest that is stuck can't hold the tour forever. Only Follow
    /// turns reaching the bound into an exception.
    /// </summary>
    private const int MostSteps = 40;

    private const string Yard = "SceneFinalOutput", Storage = "SceneStoryMode_3_StorageRoom_B", Club = "SceneStoryMode_10_Building_B_4th_Floor";

    private static QuestManager Quests => QuestManager.Instance;

    [Stop(100)]
    public static void SevenCats(Guide g)
    {
        const string Hunt = "Catch all pussycats!", Delivery = "Deliver Pussycats";
        Start(g, Yard);
        BeginQuest(g, "Kaya Teiji", Hunt);
        // The condition asks for exactly three, so the tour breaks off in the middle of the hunt
        // with four cats still to catch.
        Follow(g, Hunt, static () => CaughtCats() == 3);
        g.Picture("three-cats");
        g.Leave();
        OpenStory(g);
        // The story was left and opened again, so the three flags must have come back from the
        // save.
        if (CaughtCats() != 3)
        {
            throw new TimeoutException($"{CaughtCats()} cats are left of three");
        }

        g.Picture("three-cats-after-a-break");
        Follow(g, Hunt, static () => IsDone(Hunt));
        g.Picture("seven-cats");
        Follow(g, Delivery, static () => IsDone(Delivery));
        g.Picture("cats-delivered");
        g.Leave();
    }

    [Stop(101)]
    public static void LockedStorageRoom(Guide g)
    {
        const string Key = "MarvostsUtility/Find Storage Room Key B";
        Start(g, Yard);
        StoryStops.Follow(g, "SceneStorymodeCabin2");
        g.Picture("storage-room-locked");
        Follow(g, Key, static () => IsDone(Key));
        g.Picture("storage-room-key");
        // The room can lie several scenes away. A round may end at a door on the way, so the tour
        // goes on until the scene itself has changed to the storage room.
        for (int i = 0; i < MostSteps && GameState.World.ActiveScene.Name != Storage; i++)
        {
            StoryStops.Follow(g, Storage);
        }

        g.Picture("storage-room");
        g.Leave();
    }

    [Stop(103)]
    public static void NightRounds(Guide g)
    {
        const string Rounds = "NightShift/Monday";
        Start(g, Yard, "MarvostsUtility/Flashlight");
        Quests.Remember("MiyaneHas/Flashlight", true);
        // Begins the patrol count at six, so the tour plays only the rest of the round.
        Quests.Remember("NightShift/MondayPatrol_INT", 6.0);
        Quests.setQuestSate(Rounds, QuestState.active);
        StoryDays.Instance.Set("MONDAY", isNight: true);
        Quests.saveStoryModeProgress();
        // Quest, day and hour are set and saved before the travel, so the building is entered with
        // the round already active.
        MapExit.Instance.Travel(Club);
        g.Until(static () => GameState.World.ActiveScene.Name == Club, Club);
        StoryStops.AwaitPlace(g);
        g.Picture("night-shift");
        Follow(g, Rounds, static () => IsDone(Rounds));
        g.Picture("nine-ticks");
        g.Leave();
    }

    [Stop(102)]
    public static void ChessRiddles(Guide g)
    {
        Start(g, Club, "PhotographyClub/Join the Photography Club");
        BeginQuest(g, "Zezev Osaka", QuestChessManager.Quest);
        // The loop below reads NextStep, so the chess quest has to be the followed one first.
        Quests.Followed = Quests.Quests.First(static q => q.questName == QuestChessManager.Quest);
        g.Picture("chess-quest");
        // Calls UseTarget and not Follow, because Follow presses Escape on open screens and would
        // close the chess board that this loop waits for.
        for (int i = 0; i < MostSteps && GameState.World.Interface.Screen<QuestChessManager>() is null; i++)
        {
            StoryStops.UseTarget(g, Quests.NextStep!.Target);
        }

        foreach (var riddle in ChessRiddle.All)
        {
            g.Click(riddle.FromSquare);
            g.Picture("chess");
            g.Click(riddle.ToSquare);
        }

        g.Picture("chess-solved");
        g.Press(Key.Escape);
        g.Play(1f);
        g.Press(Key.J);
        g.Click("done");
        g.Picture("chess-in-the-log");
        g.Click("archive");
        g.Picture("archive");
        g.Click("Discoveries");
        g.Picture("archive-discoveries");
        g.Press(Key.Escape);
        g.Leave();
    }

    /// <summary>
    /// Counts the set flags from CuCat_1 to CuCat_7. If only CuCat_2 and CuCat_5 are true, the
    /// result is 2.
    /// </summary>
    private static int CaughtCats() => Enumerable.Range(1, 7).Count(static i => DialogueManager.Instance.Lua.IsTrue($"CuCat_{i}"));

    private static bool IsDone(string quest) => Quests.getQuestState(quest) == QuestState.success;

    /// <summary>
    /// The quests in done are marked after the story is open and saved before the journey, so the
    /// new place finds them finished.
    /// </summary>
    private static void Start(Guide g, string place, params string[] done)
    {
        StoryStops.EnterEdition();
        g.Play(1f);
        g.AwaitStart();
        OpenStory(g);
        foreach (string quest in done)
        {
            Quests.setQuestSate(quest, QuestState.success);
        }

        Quests.saveStoryModeProgress();
        MapExit.Instance.Travel(place);
        g.Until(() => GameState.World.ActiveScene.Name == place, place);
        StoryStops.AwaitPlace(g);
    }

    /// <summary>
    /// Does nothing if the quest has already been given. Otherwise it returns to the person until
    /// the state is no longer unassigned.
    /// </summary>
    private static void BeginQuest(Guide g, string person, string quest)
    {
        for (int i = 0; i < MostSteps && Quests.getQuestState(quest) == QuestState.unassigned; i++)
        {
            // Waits for the person only if the atlas puts them in the present scene. If they
            // belong elsewhere, the second half holds at once and Follow sets off towards them.
            g.Until(() => StoryAtlas.Instance.Find(person) is not null || StoryAtlas.Instance.SceneOf(person) != GameState.World.ActiveScene.Name, person);
            StoryStops.Follow(g, person);
        }
    }

    private static void OpenStory(Guide g)
    {
        // The first click leads to the page with the days, the second starts the story from there.
        g.Click("Story");
        g.Click("Story");
        StoryStops.AwaitPlace(g);
    }

    /// <summary>
    /// The quest must already be in the log's list, or First throws. The condition is tested before
    /// each step, so nothing is done if it already holds.
    /// </summary>
    private static void Follow(Guide g, string quest, Func<bool> isReached)
    {
        for (int i = 0; !isReached(); i++)
        {
            Quests.Followed = Quests.Quests.First(q => q.questName == quest);
            // Reading Followed back shows whether the log accepted the quest. Forty steps may be
            // taken; the next round throws.
            if (i == MostSteps || Quests.Followed?.questName != quest)
            {
                throw new TimeoutException($"\"{quest}\" doesn't go on");
            }

            // If a quest wants several things, the tour goes to the one that the flag marks.
            StoryStops.Follow(g, StoryAtlas.Instance.Toward(Quests.NextStep!)?.Name ?? Quests.NextStep!.Target);
        }
    }
}
