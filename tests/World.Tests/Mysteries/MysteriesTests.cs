/*
 * Plays the four days of the mystery story from start to end and tests its rules one at a time.
 * Enter solves the days before the wanted one, chooses it, loads the scene and waits until the
 * place is ready; most tests begin with it. Search, Listen and the screens then act for the
 * player, while MysteryBook keeps what is solved and the fixture's Web supplies the server's
 * answers. The book, quests and dialogues are reached through shared instances, so the order of
 * steps within a test matters.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Mysteries;
using Kobura.Game.Places;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Game.Story.Photos;
using Kobura.Protocol;
using Kobura.Protocol.Mysteries;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Xunit;

namespace Kobura.GameTests.Mysteries;

public sealed class MysteriesTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());
    /// <summary>
    /// Receives the lines of the world's log, in which the test of a whole day looks for complaints
    /// about the story's data.
    /// </summary>
    private readonly List<string> _log = [];

    /// <summary>
    /// The kind of game is chosen and the log redirected before a test can enter a scene, so
    /// messages from loading are caught too.
    /// </summary>
    public MysteriesTests()
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.QVR;
        _game.World.Log.Write = _log.Add;
    }

    private static MysteryBook Book => MysteryBook.Instance;

    private World World => _game.World;

    /// <summary>
    /// The avatar is looked up at each use, so it is the current one after a scene has been entered
    /// again. It throws if there is none.
    /// </summary>
    private static SceneObject Player => Avatar.Own(GameState.World)!.Object;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void A_player_who_looks_into_everything_solves_the_day(int number)
    {
        var day = Enter(number);
        Assert.Equal(6, day.qvrJSONStoryModeItems.Count);
        Assert.Equal(15, day.qvrJSONStoryModeItems.Sum(static i => i.slots.Count));
        // The ways are checked before anything is opened or solved. The rounds below act at a
        // distance and wouldn't notice a thing that nobody can walk to.
        AssertReachable(day);

        string[] open = [];
        // A round tries everything once. Its discoveries can open up more, so rounds go on as long
        // as the number of open quests falls, and a round without progress ends them.
        do
        {
            open = OpenQuests();
            // The list is copied, because a search can change what is in the world while the loop
            // runs.
            foreach (var item in World.All<QVRStoryModeItemHoldings>().ToArray())
            {
                Search(item);
            }

            foreach (var person in World.FindAllTagged(AllStaticMemberVariable.Tag.RESPAWN).Where(static p => p.Active && !Gathering.IsGuest(p)).ToArray())
            {
                Assert.True(DialogueManager.Instance.StartConversation(person.Get<ConversationTrigger>()!.Conversation, Player, person), person.Name);
                Listen();
            }

            // Triggers with holdings belong to furniture, which has been searched above.
            foreach (var trigger in World.All<QVRTrigger_InterActionAnything>().Where(static t => t.Object.Active && t.Holdings is null).ToArray())
            {
                // Something that has to be photographed gets its picture first, through the same
                // callback that a camera would use.
                trigger.Object.Get<Photogenic>()?.Photographed!();
                trigger.Use();
                World.Run(0.1f);
                Listen();
            }
        }
        while (OpenQuests().Length < open.Length);

        Assert.Empty(OpenQuests());
        Assert.Equal(number == 4, Book.IsOver);
        // Day 2 leads on to 3, but after day 4 the number stays at 4, because no day follows.
        Assert.Equal(Math.Min(4, number + 1), Book.FirstUnsolvedDay);
        // Gaps in the story's data are written to the log and stop nothing, so a day could be
        // solved in spite of them.
        Assert.DoesNotContain(_log, static l => l.Contains("Nobody is called", StringComparison.Ordinal)
            || l.Contains("has no place", StringComparison.Ordinal) || l.Contains("template", StringComparison.OrdinalIgnoreCase)
            || l.Contains("not a number", StringComparison.Ordinal));
    }

    [Fact]
    public void Drawers_and_things_can_be_touched_themselves()
    {
        Enter(1);
        var desk = World.All<QVRStoryModeItemHoldings>().First(static f => f.Object.Template == "mysteries/desk");
        var screen = World.Interface.Open<SelectionManagerQVR>(s => s.Furniture = desk);
        World.Run(0.1f);
        var drawer = desk.ListAnimationsDynamics[0];
        // The first touch has to open the drawer and the second to close it.
        foreach (bool opens in (ReadOnlySpan<bool>)[true, false])
        {
            var shape = drawer.Object.Get<MeshRenderer>()!.Mesh!.Bounds;
            // The middle of the front is touched, and its place is worked out anew in each turn,
            // since the drawer has moved.
            Touch(drawer.Transform.Point(shape.Center with { Z = shape.Max.Z }));
            Assert.Equal(opens, drawer.Opened);
        }

        // Touching a drawer doesn't select a thing, so the button may appear only after the next
        // touch.
        Assert.DoesNotContain(screen.Root.Tree(), static w => w.Name == "investigate");
        Touch(desk.ThingOf(desk.qvrJSONStoryModeItem.slots.First(static s => s.position == 3))!.AllBelow<MeshRenderer>().First().WorldBounds.Center);
        Assert.Contains(screen.Root.Tree(), static w => w.Name == "investigate");

        // A player who closed the text too fast can read it again, by a second look at the thing or among the messages.
        foreach (string button in (ReadOnlySpan<string>)["investigate", "investigate-again"])
        {
            screen.Root.Tree().First(w => w.Name == button).Clicked!();
            Assert.NotNull(DialogueManager.Instance.Talk);
            Listen();
        }

        // The text was read twice, and both readings have to be among the messages.
        Assert.Equal(2, CanvasLoggerManager.Instance.Find("exactly one room further").Count);
        screen.Close();

        void Touch(Vector3 at)
        {
            var size = World.Interface.Size;
            // The point is projected to fractions of the view and scaled to the size of the
            // interface. The second at the end lets the movement finish before the result is read.
            var seen = World.Find("SearchCamera")!.Get<Camera>()!.ToView(at, size.X / size.Y);
            World.Interface.MovePointer(new Vector2(seen.X, seen.Y) * size);
            World.Interface.PressPointer();
            World.Interface.ReleasePointer();
            World.Run(1f);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_taken_thing_comes_even_if_the_player_goes_on_meanwhile(bool closes)
    {
        Enter(1);
        // Two slots are needed, one to take and another to look at next.
        var furniture = World.All<QVRStoryModeItemHoldings>().First(static f => f.qvrJSONStoryModeItem.slots is { Count: > 1 } all && all.Exists(static s => s.collectable));
        var taken = furniture.qvrJSONStoryModeItem.slots.Find(static s => s.collectable)!;
        var next = furniture.qvrJSONStoryModeItem.slots.Find(s => s != taken)!;
        // The reply is prepared beforehand but isn't handled until the world runs, so the player
        // can go on while the request is under way.
        _game.Web.Replies["collectStoryThing"] = "OK†Key†1";
        var screen = World.Interface.Open<SelectionManagerQVR>(s => s.Furniture = furniture);
        screen.Observe(taken);
        screen.Collect();
        screen.Observe(next);
        if (closes)
        {
            screen.Close();
        }

        World.Run(0.2f);
        Assert.Null(furniture.ThingOf(taken));
        // With the screen closed, the next thing is back in its furniture. With the screen open,
        // it is still being looked at and is hidden there.
        Assert.Equal(closes, furniture.ThingOf(next)!.ActiveSelf);
    }

    [Fact]
    public void A_marked_quest_stays_marked_when_another_is_solved()
    {
        Enter(1);
        var area = World.All<QVRTrigger_InterActionAnything>().First(static t => t.Area?.quest.Length > 0);
        // The marked quest must be another than the one about to be solved, or the mark would have
        // to move.
        var marked = QuestManager.Instance.Active.Last(q => !q.questName.EndsWith(area.Area!.quest, StringComparison.Ordinal));
        QuestManager.Instance.Followed = marked;
        area.Use();
        World.Run(0.1f);
        Listen();
        World.Run(1f);
        Assert.True(Book.IsSolved(area.Area!.quest));
        Assert.Equal(marked.questName, QuestManager.Instance.Followed?.questName);
    }

    [Fact]
    public void An_updated_day_waits_until_the_player_has_read_and_keeps_what_is_solved()
    {
        Enter(1);
        var place = World.First<InitStuffForStoryModeQVR>()!;
        var area = World.All<QVRTrigger_InterActionAnything>().First(static t => t.Area?.quest.Length > 0);
        string quest = area.Area!.quest;
        area.Use();
        World.Run(0.1f);
        // The place is loaded again while the text of the area is still open. The old objects must
        // stay until Listen has ended it.
        place.initAllInterActionableItems();
        World.Run(1f);
        Assert.False(area.Object.IsDestroyed);
        Listen();
        World.Run(1f);
        Assert.True(area.Object.IsDestroyed && Book.IsSolved(quest));
        // A solved quest gets no trigger in the rebuilt place, while the furniture is there in
        // full.
        Assert.DoesNotContain(World.All<QVRTrigger_InterActionAnything>(), t => t.Area?.quest == quest);
        Assert.Equal(place.Document!.qvrJSONStoryModeItems.Count, World.All<QVRStoryModeItemHoldings>().Count());

        // The server hasn't answered so far.
        _game.Web.Replies["getBasicInformationV3"] = """{"userName":"Rin"}""";
        _game.Web.Replies["solveStoryQuests"] = "OK";
        // A report names the day and the quest, as in "1/clock". It has to be sent later by
        // itself, once the server answers.
        Assert.True(World.RunUntil(() => _game.Web.Requests.LastOrDefault(static a => a["func"] == "solveStoryQuests")?["quests"] == $"1/{quest}", 30f));
    }

    [Fact]
    public void A_second_record_of_a_person_leaves_the_first_one_her_lines()
    {
        var day = Enter(1);
        var first = day.chapterInit.npcs.First(static p => p.quest.Length > 0);
        // The second record has the same key but no quest, and stands one unit beside the first.
        day.chapterInit.npcs.Add(new() { id = 900, keyNPC = first.keyNPC, isLIVE = true, px = first.px, pz = first.pz + 1f, jsonDialoguesQVR = [new() { text = "..." }] });
        var place = World.First<InitStuffForStoryModeQVR>()!;
        place.logicloadGodclassSuccess(day);
        // The place was ready before the new document was handed over. One short run lets the
        // rebuilding begin, so that the wait doesn't end on the old state.
        World.Run(0.1f);
        Assert.True(World.RunUntil(() => place.IsReady, 20f));
        var people = World.FindAllTagged(AllStaticMemberVariable.Tag.RESPAWN)
            .Where(p => p.Get<ConversationTrigger>()!.Conversation.StartsWith($"NPC/{first.keyNPC}", StringComparison.Ordinal)).ToArray();
        Assert.Equal(2, people.Length);
        // The name without an addition must still lead to the lines of the first record, which
        // solve the quest.
        DialogueManager.Instance.StartConversation($"NPC/{first.keyNPC}", Player, people[0]);
        Listen();
        Assert.True(Book.IsSolved(first.quest));
    }

    [Fact]
    public void The_pig_rests_wherever_she_has_sniffed_while_the_player_talks()
    {
        Enter(1);
        var pig = World.First<QVR_PetAutoFollow>()!;
        Player.Transform.Position = pig.Transform.Position + new Vector3(1f, 0f, 0f);
        Assert.True(World.RunUntil(() => pig.isFollowing, 8f));
        var other = World.FindAllTagged(AllStaticMemberVariable.Tag.RESPAWN).First(static p => p.Get<ConversationTrigger>() is { Conversation.Length: > 0 });
        Player.Transform.Position = other.Transform.Position + new Vector3(1f, 0f, 0f);
        // The pig is put beside the person, so that her walk from the old place doesn't take up
        // the time measured below.
        pig.Object.Get<NavAgent>()!.Warp(other.Transform.Position + new Vector3(0f, 0f, 1.5f));
        // The talk is left open on purpose, because the pig behaves in this way while it lasts.
        DialogueManager.Instance.StartConversation(other.Get<ConversationTrigger>()!.Conversation, Player, other);
        World.Run(0.2f);
        var (legs, rested, visits) = (pig.Object.Get<NavAgent>()!, 0f, 0);
        // The loop covers 25 seconds. A new destination ends a visit, and the rest before it must
        // have lasted about 5 seconds.
        for (var (goal, i) = (legs.Destination, 0); i < 250; i++)
        {
            World.Run(0.1f);
            if (legs.Destination != goal)
            {
                Assert.InRange(rested, 4.8f, 5.3f);
                (goal, rested, visits) = (legs.Destination, 0f, visits + 1);
            }

            // Time counts from the arrival and starts again at 0 while she walks.
            rested = legs.HasArrived ? rested + 0.1f : 0f;
        }

        // With rests of at least 4.8 seconds, no more than 5 fit into 25 seconds; fewer than 2
        // would mean that she hardly moves.
        Assert.InRange(visits, 2, 5);
    }

    [Fact]
    public void A_talk_that_begins_by_itself_is_repeated_until_it_was_heard_to_its_end()
    {
        Enter(2);
        // Both places are noted first, as the trigger may be gone after the talk was heard.
        var (trigger, elsewhere) = (World.First<QVRAutoTriggerConversation>()!.Transform.Position, Player.Transform.Position);
        // The first talk is broken off and the second heard to its end. The second turn thus
        // proves that the trigger works again after a break.
        foreach (var end in (ReadOnlySpan<Action>)[DialogueManager.Instance.StopConversation, Listen])
        {
            Player.Transform.Position = trigger;
            Assert.True(World.RunUntil(static () => DialogueManager.Instance.Talk is not null, 3f));
            end();
            // The player has to leave the place in between, so that she can enter it again.
            Player.Transform.Position = elsewhere;
            World.Run(0.5f);
        }

        // The day is loaded once more, and a talk that was heard leaves no trigger behind.
        Enter(2);
        Assert.Null(World.First<QVRAutoTriggerConversation>());
    }

    [Fact]
    public void Newcomers_are_told_once_how_it_all_began()
    {
        var menu = World.Interface.Open<QVRStoryModeManager>();
        menu.Begin();
        var told = World.Interface.Screen<PrologueScreen>();
        Assert.NotNull(told);
        told.Close();
        // The first start has noted that the story was told, even though the screen was closed at
        // once.
        menu.Begin();
        Assert.Null(World.Interface.Screen<PrologueScreen>());
    }

    [Fact]
    public void Each_account_is_told_how_it_all_began()
    {
        _game.Web.Replies["getCurrentQuests"] = StoryJson.Write(StoryProgress.BuiltIn());
        // The accounts log in one after another: 1 is new, 2 is new as well, and 1 comes back and
        // knows. A mark kept for the whole game would give true for the second.
        Assert.Equal([false, false, true], new[] { 1, 2, 1 }.Select(Knows));

        bool Knows(int account)
        {
            AllStaticMemberVariable.basicUser = new() { userName = "Rin", accountNumber = account };
            bool answered = false;
            Book.LoadProgress(Book, () => answered = true);
            Assert.True(World.RunUntil(() => answered, 3f));
            bool knows = Book.KnowsHowItBegan;
            // The mark is set after the answer was noted, for the account that is logged in at
            // that moment.
            Book.KnowsHowItBegan = true;
            return knows;
        }
    }

    [Fact]
    public void A_refused_report_is_kept_and_sent_for_no_other_account()
    {
        _game.Web.Replies["getCurrentQuests"] = StoryJson.Write(StoryProgress.BuiltIn());
        string quest = StoryText.Days.First(static d => d.Number == 1).Quests.First().quest;
        LogIn(1);
        // A refusal because the server is busy must leave the report waiting. The attempts of
        // these 120 seconds are then cleared away and don't count below.
        _game.Web.Replies["solveStoryQuests"] = $"FAIL†{TryAgain.Busy}";
        Book.Choose(1);
        Book.Solve(quest);
        World.Run(120f);
        ReportsSinceLastCall();

        _game.Web.Replies["solveStoryQuests"] = "OK";
        LogIn(2);
        World.Run(50f);
        // The server would accept a report now, but account 2 must neither send that of account 1
        // nor have its quest solved.
        Assert.Equal((0, false), (ReportsSinceLastCall(), Book.IsSolved(quest)));
        LogIn(1);
        World.Run(1f);
        // Back in account 1, the waiting report goes out exactly once, and the quest is solved
        // there.
        Assert.Equal((1, true), (ReportsSinceLastCall(), Book.IsSolved(quest)));

        void LogIn(int account)
        {
            AllStaticMemberVariable.basicUser = new() { userName = "Rin", accountNumber = account };
            bool answered = false;
            Book.LoadProgress(Book, () => answered = true);
            // Progress arrives while the world runs, so the login waits for the callback before
            // the test goes on.
            Assert.True(World.RunUntil(() => answered, 3f));
        }

        // The requests are cleared after counting, so that the next call sees only what was sent
        // in the meantime.
        int ReportsSinceLastCall()
        {
            int times = _game.Web.Requests.Count(static a => a["func"] == "solveStoryQuests");
            _game.Web.Requests.Clear();
            return times;
        }
    }

    [Fact]
    public void Unsaved_text_for_the_story_is_discarded_only_after_a_yes()
    {
        var code = World.Interface.Open<QVR_GenericJSONEditDialog>();
        // The text must differ from the stored one, or the dialog would have nothing to ask about.
        code.Root.Tree().OfType<TextField>().First().Text = "{}";
        World.Run(0.1f);
        World.Input.Press(Key.Escape);
        World.Run(0.1f);
        World.Input.Release(Key.Escape);
        // Escape has to bring up the question and leave the dialog open until the answer.
        Assert.NotNull(World.Interface.Screen<QVR_GenericJSONEditDialog>());
        World.Interface.Click("yes");
        World.Run(0.1f);
        Assert.Null(World.Interface.Screen<QVR_GenericJSONEditDialog>());
    }

    [Fact]
    public void Nobody_runs_in_the_rooms()
    {
        Enter(1);
        var legs = Player.Get<ThirdPersonUserControl>()!;
        // The last place is the first one again, which shows that the limit is lifted when the
        // player leaves the room.
        foreach (var (at, isSlow) in new[] { (new Vector3(0f, 0f, 9.7f), false), (new Vector3(13f, 0f, 13f), true), (new Vector3(0f, 0f, 9.7f), false) })
        {
            Player.Transform.Position = at;
            World.Run(0.5f);
            Assert.Equal(isSlow, legs.slowDown);
        }
    }

    [Fact]
    public void The_music_pauses_after_a_discovery_and_the_days_song_does_not_repeat()
    {
        string song = Enter(1).chapterInit.bgMusics[0];
        // The wait is measured in real time, up to 30 seconds, because the music may not be ready
        // after a fixed amount of game time. Each check runs the world a little further.
        Assert.True(SpinWait.SpinUntil(() => Run(0.1f).IsMusicPlaying, 30_000));
        Book.Solve(OpenQuests()[0]);
        // Shortly after a discovery no music is wanted. After 6 more seconds it is wanted again,
        // still with the song of the day.
        Assert.False(Run(0.6f).IsMusicWanted);
        Assert.Equal((true, song), (Run(6f).IsMusicWanted, AudioManagerArchive.Instance.Song));
        Assert.True(SpinWait.SpinUntil(() => Run(0.1f).IsMusicPlaying, 30_000));
        // One second beyond the length of the song, another must have taken its place.
        Assert.NotEqual(song, Run(AudioManagerArchive.Instance.Music!.Sound.Seconds + 1f).Song);

        AudioManagerArchive Run(float seconds)
        {
            World.Run(seconds);
            return AudioManagerArchive.Instance;
        }
    }

    [Fact]
    public void Nobody_searches_furniture_through_the_wall_behind_it()
    {
        Enter(2);
        var cabinet = World.All<QVRStoryModeItemHoldings>().First(static h => h.qvrJSONStoryModeItem.name == "Writing cabinet").Object;
        var search = Doors.All<Prompt>().First(static p => p.Key == "QVR/ActionTrigger");
        foreach (float before in new[] { 1f, -1f })
        {
            // Positive Z is in front of the cabinet and negative Z behind it. An empty label means
            // that nothing is offered there.
            Player.Transform.Position = cabinet.Transform.Point(new(0f, 0f, before));
            Assert.Equal(before > 0f ? "Search" : "", search.Label(null!, cabinet));
        }
    }

    [Fact]
    public void A_player_in_a_doorway_is_led_along_the_corridor_and_not_through_the_room()
    {
        Enter(1);
        Assert.True(World.RunUntil(() => World.Get<Navigation>().IsReady, 60f));
        // The door is found by its place: it is the one nearest to this point.
        var door = World.All<Door>().MinBy(static d => Vector3.Distance(d.Transform.Position, new(19.2f, 0f, 8f)))!.Transform;
        var goal = World.Create("goal");
        // The goal lies 8.4 on the negative side of the door. The way must nevertheless begin on
        // the positive side, so the straight line would be wrong.
        goal.Transform.Position = door.Point(new(0.7f, 0f, -8.4f));
        QuestManager.Instance.Visit(new QuestHint("", "") { TargetObject = goal }, static () => true);
        var way = World.First<Wayfinder>()!;
        // The player stands just before, in and just behind the doorway, where the nearest point
        // of the mesh could belong to either side.
        foreach (float at in new[] { -0.4f, 0f, 0.4f })
        {
            Player.Transform.Position = door.Point(new(0f, 0f, at));
            // A new search is asked for at once and gets one tiny step, so the result belongs to
            // this place and not to the last.
            way.SearchAgain();
            World.Step(0.01f);
            Assert.Equal(goal, way.Target);
            Assert.True(door.InversePoint(way.Next).Z > 0.3f, $"{at}: {door.InversePoint(way.Next)}");
        }
    }

    [Fact]
    public void The_way_to_a_clock_on_the_tower_leads_into_the_yard_and_not_through_the_ceiling()
    {
        Enter(1);
        Assert.True(World.RunUntil(() => World.Get<Navigation>().IsReady, 60f));
        QuestManager.Instance.Followed = QuestManager.Instance.Active.First(static q => q.questName.EndsWith("clock", StringComparison.Ordinal));
        var way = World.First<Wayfinder>()!;
        // Under the roof, the next point has to be at floor height and not up at the clock. From
        // the yard, the second place, the clock itself is the next point.
        Assert.InRange(NextFrom(new(8f, 0f, 14f)).Y, -0.5f, 0.5f);
        Assert.Equal(way.Target!.Transform.Position, NextFrom(new(0f, 0f, -9.5f)));

        Vector3 NextFrom(Vector3 place)
        {
            Player.Transform.Position = place;
            way.SearchAgain();
            World.Step(0.01f);
            return way.Next;
        }
    }

    [Fact]
    public void Nobody_hears_the_end_before_the_rest_is_solved()
    {
        var day = Enter(4);
        var place = World.First<InitStuffForStoryModeQVR>()!;
        // The last quest has no target yet, so nothing can lead the player to it too early.
        Assert.Empty(place.TargetOf("bell"));
        foreach (string quest in new[] { "clock", "parcel", "letter", "answer" })
        {
            Book.Solve(quest);
        }

        // With the other four solved, the target is the area of the bell, named by its id in the
        // document.
        Assert.Equal($"Mystery {day.areas.Find(static a => a.quest == "bell")!.id}", place.TargetOf("bell"));
    }

    [Fact]
    public void Furniture_stays_in_its_place_on_days_that_tell_nothing_of_it()
    {
        // The cabinet stands at the wall of the lost property room.
        foreach (int day in (ReadOnlySpan<int>)[1, 2])
        {
            Enter(day);
            Assert.True(World.Get<PhysicsWorld>().Raycast(new(-0.5f, 1f, 14.9f), Vector3.UnitX, out var hit, 3f));
            // The ray starts at X = -0.5, so the front of the cabinet has to be between X = 0.8
            // and 1.1 on both days.
            Assert.InRange(hit.Distance, 1.3f, 1.6f);
        }
    }

    [Fact]
    public void Nobody_gets_into_the_tower_before_the_last_day()
    {
        Enter(3);
        var ways = World.Get<Navigation>();
        Assert.True(World.RunUntil(() => ways.IsReady, 60f));
        // The search may still give a part of the way, so the test asks that it isn't complete,
        // and not that there is none.
        Assert.NotEqual(NavPathState.Complete, ways.FindPath(Player.Transform.Position, new(13f, 0f, 14f), []));
    }

    [Fact]
    public void A_day_without_anything_left_begins_anew_and_keeps_its_stars()
    {
        Enter(2);
        // Enter(2) has solved day 1, so choosing it now means playing it again.
        Book.Choose(1);
        string first = Book.Quests[0].questName;
        Assert.Equal(QuestState.active, DialogueManager.Instance.Lua.QuestState(first));
        Book.Solve(first.Split('/')[^1]);
        Assert.Equal(QuestState.success, DialogueManager.Instance.Lua.QuestState(first));
        // One quest was solved in this second round, yet none of the day counts as open: the
        // progress from the first round stays, and the next unsolved day is still 2.
        Assert.Empty(OpenQuests());
        Assert.Equal(2, Book.FirstUnsolvedDay);
    }

    [Fact]
    public void After_finding_a_lock_the_player_is_told_of_its_key_and_led_to_it()
    {
        var day = Enter(2);
        var story = World.First<InitStuffForStoryModeQVR>()!;
        // The locker is found by an action that needs a key, and the quest is the one hidden in
        // its slots.
        var locker = day.qvrJSONStoryModeItems.Find(static i => i.actions.Exists(static a => a.lockedByID.Length > 0))!;
        string quest = locker.slots.Find(static s => s.quest.Length > 0)!.quest;
        Assert.NotEmpty(story.TargetOf(quest));
        Assert.Null(story.KeyHintOf(quest));
        // The search fails at the lock, which is how the player finds out about it. From then on
        // the target is the drawer with the key.
        Search(World.All<QVRStoryModeItemHoldings>().First(h => h.qvrJSONStoryModeItem == locker));
        var drawer = day.qvrJSONStoryModeItems.Find(static i => i.slots.Exists(static s => s.name == "Locker key 17"))!;
        Assert.Equal($"Mystery {drawer.id}", story.TargetOf(quest));
        Assert.Contains("Locker key 17", story.KeyHintOf(quest), StringComparison.Ordinal);
        // The key is put into the book directly. The quest must still have a target, and the hint
        // now says that the player has the key.
        Book.TakeKey("Keys/3");
        Assert.NotEmpty(story.TargetOf(quest));
        Assert.StartsWith("You have \"Locker key 17\"", story.KeyHintOf(quest), StringComparison.Ordinal);
    }

    [Fact]
    public void A_talk_left_by_the_player_counts_only_after_its_last_line()
    {
        Enter(2);
        // One line isn't enough. The limit of 20 lets the second talk reach its end, where the
        // loop stops.
        Assert.False(IsSolvedAfter(1));
        Assert.True(IsSolvedAfter(20));

        bool IsSolvedAfter(int lines)
        {
            var person = World.Find("Vever Dadu")!;
            Assert.True(DialogueManager.Instance.StartConversation(person.Get<ConversationTrigger>()!.Conversation, Player, person));
            for (int i = 0; i < lines && !DialogueManager.Instance.Talk!.IsHeardToEnd; i++)
            {
                DialogueManager.Instance.Talk.Continue();
                // The new line is completed before the loop asks whether the talk was heard to its
                // end.
                DialogueManager.Instance.Talk.Finish();
            }

            World.Run(0.1f);
            // The player leaves with Escape in both cases, so the difference lies in the lines
            // heard and not in how the talk was closed.
            World.Input.Press(Key.Escape);
            World.Run(0.1f);
            World.Input.Release(Key.Escape);
            Assert.Null(DialogueManager.Instance.Talk);
            return Book.IsSolved("route");
        }
    }

    /// <summary>
    /// An entry of the chosen day is open while its bid is 0. The array is a snapshot, so the
    /// counts of two rounds can be compared.
    /// </summary>
    private static string[] OpenQuests() => [.. Book.Progress.jsonSolvedQuests.Where(static q => q.day_number == Book.Day && q.bid == 0).Select(static q => q.quest_segment_name)];

    [Fact]
    public void The_flag_leads_through_the_door_to_a_thing_that_nobody_can_stand_at()
    {
        Enter(4);
        Assert.True(World.RunUntil(() => World.Get<Navigation>().IsReady, 60f));
        // The clock is the thing to photograph that is nearest to this point, 1.4 above the floor.
        var clock = World.All<Photogenic>().MinBy(static p => Vector3.Distance(p.Transform.Position, new(13f, 1.4f, 18.4f)))!;
        QuestManager.Instance.Visit(new QuestHint("The clock", "") { Title = "Clock", TargetObject = clock.Object }, static () => true);
        Player.Transform.Position = new Vector3(-4f, 0f, -15f);
        World.Run(1f);
        // The player is outside, so the flag has to stand near the origin on the way in, although
        // no path can end at the clock.
        Assert.InRange(Vector3.Distance(World.First<Wayfinder>()!.Next, Vector3.Zero), 0f, 1f);
    }

    /// <summary>
    /// Enter(3) solves the quests of days 1 and 2 first; a day with the number 0 is skipped. It
    /// returns the document that the place itself uses, so a test that changes it changes the
    /// place's data.
    /// </summary>
    private QVRJSONStoryModeItems Enter(int number)
    {
        foreach (var day in StoryText.Days.Where(d => d.Number > 0 && d.Number < number))
        {
            // Solve works on the chosen day, so the day has to be chosen before its quests.
            Book.Choose(day.Number);
            foreach (var quest in day.Quests)
            {
                Book.Solve(quest.quest);
            }
        }

        Book.Choose(number);
        Assert.Equal(number, Book.Day);
        World.EnterScene("Quessa_QVR_REMAKE");
        // The component can exist before the place is finished, so the wait asks for both.
        Assert.True(World.RunUntil(() => World.First<InitStuffForStoryModeQVR>() is { IsReady: true }, 40f));
        return World.First<InitStuffForStoryModeQVR>()!.Document!;
    }

    private void AssertReachable(QVRJSONStoryModeItems day)
    {
        var ways = World.Get<Navigation>();
        Assert.True(World.RunUntil(() => ways.IsReady, 60f));
        var start = Player.Transform.Position;
        // Furniture is tested at a point 1.15 in front of it and a person at 0.9, turned by her
        // own angle, since both block the place where they stand. Areas and teleport locations are
        // tested at their own positions.
        foreach (var (name, at) in World.All<QVRStoryModeItemHoldings>().Select(static h => (h.qvrJSONStoryModeItem.name, h.Transform.Point(new(0f, 0f, 1.15f))))
            .Concat(day.chapterInit.npcs.Select(static p => (p.keyNPC, new Vector3(p.px, p.py, p.pz) + Vector3.Transform(Vector3.UnitZ * 0.9f, Angles.ToRotation(0f, p.ry, 0f)))))
            .Concat(day.areas.Select(static a => (a.name, new Vector3(a.px, a.py, a.pz))))
            .Concat(day.teleportLocations.Select(static t => (t.name, new Vector3(t.px, t.py, t.pz)))))
        {
            var way = new List<NavCorner>();
            var state = ways.FindPath(start, at, way);
            // The last corner is read only if the path is complete. It must be within 0.6 of the
            // goal, because the search may end at the nearest place that can be walked on.
            Assert.True(
                state == NavPathState.Complete && Vector3.Distance(way[^1].Position, at) < 0.6f,
                $"{name} at {at}: {state}, up to {(way.Count > 0 ? way[^1].Position : default)}");
        }
    }

    /// <summary>
    /// Opens what can be opened in a piece of furniture and looks at each thing it finds there, as
    /// a player would. Things that can be collected are taken, and the others are put back.
    /// </summary>
    private void Search(QVRStoryModeItemHoldings furniture)
    {
        var screen = World.Interface.Open<SelectionManagerQVR>(s => s.Furniture = furniture);
        foreach (var action in furniture.qvrJSONStoryModeItem.actions.Where(static a => a.actualAction == "OPEN"))
        {
            Click($"OPEN-{action.position}");
            // What is shown depends on what has just been opened, so the slots are asked for after
            // the click.
            foreach (var slot in furniture.qvrJSONStoryModeItem.slots.Where(furniture.Shows).ToArray())
            {
                if (screen.Root.Tree().Any(w => w.Name == "thing-" + slot.key))
                {
                    Click("thing-" + slot.key);
                    Click("investigate");
                    // The server's answer has to name this very thing and be ready before the
                    // click that asks for it.
                    _game.Web.Replies["collectStoryThing"] = $"OK†{slot.name}†{slot.spriteID}";
                    Click(slot.collectable ? "collect" : "put-back");
                }
            }
        }

        screen.Close();
        World.Run(0.1f);

        void Click(string name)
        {
            // A button that is missing or can't be clicked is passed over, so a locked drawer
            // doesn't stop the search.
            if (screen.Root.Tree().FirstOrDefault(w => w.Name == name) is { Clicked: { } click })
            {
                click();
                World.Run(0.2f);
                Listen();
            }
        }
    }

    /// <summary>
    /// Hears the current talk to its end and takes the first choice wherever there is one. Without
    /// a talk it just runs the world for a moment. A talk that is still open after 100 turns fails
    /// the test instead of blocking it.
    /// </summary>
    private void Listen()
    {
        for (int i = 0; i < 100 && DialogueManager.Instance.Talk is { IsOver: false } talk; i++)
        {
            // The line is completed first, and its choices are looked at after that.
            talk.Finish();
            if (talk.Choices.Count > 0)
            {
                talk.Choose(talk.Choices[0]);
            }
            else
            {
                talk.Continue();
            }
        }

        World.Run(0.1f);
        Assert.Null(DialogueManager.Instance.Talk);
    }
}
