/*
 * Plays the story mode without a person at the controls and checks that quests can be finished,
 * hints point somewhere, and saves bring back what they held. A test typically enters a scene,
 * runs the world briefly so that its objects exist, sets quest states or moves the avatar, and
 * then asks QuestManager, StoryAtlas or an interface screen for the result. The fixture's world
 * belongs to one test, but the managers and the edition are reached through static members, so the
 * constructor sets the edition first. Time passes only through Run and RunUntil, whose arguments
 * are seconds of game time, not waiting for a clock.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Combat;
using Kobura.Game.Interactions;
using Kobura.Game.Npc;
using Kobura.Game.Places.Story;
using Kobura.Game.Player;
using Kobura.Game.Social;
using Kobura.Game.Start;
using Kobura.Game.Story;
using Kobura.Game.Story.Photos;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Story;

/// <summary>
/// xUnit creates a new instance for each test and disposes of it afterwards, so the fixture and the
/// log start fresh. Tests of one class run one after another, which matters here because they write
/// to static state.
/// </summary>
public sealed class TokazeTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());
    /// <summary>
    /// Receives the lines the world logs, so a test can assert that certain messages did not
    /// appear.
    /// </summary>
    private readonly List<string> _log = [];

    public TokazeTests()
    {
        // The edition is static and outlives a test: one test switches to QZ and another passes
        // through VW. Setting it here keeps the result independent of test order. The field
        // initializers have already built the fixture when this runs.
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.KX;
        _game.World.Log.Write = _log.Add;
    }

    /// <summary>
    /// Looks the manager up at each use instead of keeping a reference, so the static helpers below
    /// can use it too.
    /// </summary>
    private static QuestManager Quests => QuestManager.Instance;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_new_save_can_finish_every_quest_in_whatever_order_things_are_done()
    {
        // The seeds are fixed, so a failing run can be repeated with the same random choices. Six
        // different players make it likelier that an order of actions that blocks a quest is met.
        for (int seed = 1; seed <= 6; seed++)
        {
            // The story and possession records are replaced before the quests are loaded. In the
            // other order the second player would begin with the quests the first one had
            // finished.
            SaveGame.Instance.newJSON.jsonStoryMode = new JSONStoryMode();
            SaveGame.Instance.newJSON.jsonPossession = new JSONPossession();
            Quests.loadQuestsFromSaveGameFile();
            var player = new WanderingPlayer(_game.World, new Random(seed));
            // Stops as soon as no quest is open; the limit of 30000 actions turns a blocked quest
            // into a failed assertion instead of an endless loop.
            for (int i = 0; i < 30000 && OpenQuests().Length > 0; i++)
            {
                player.DoSomething();
                // Hints are checked after each action, because a wrong one may show only in a
                // state between two steps of a quest.
                AssertHints();
            }

            // The condition is asserted with a message so that a failure names the seed and the
            // quests left open with their states.
            Assert.True(OpenQuests().Length == 0, $"Player {seed} is left with: {string.Join(", ", OpenQuests())}");
            // Finishing the last quest must have opened this screen. It is closed again so that
            // the next player's check cannot be met by the screen of the previous one.
            Assert.NotNull(_game.World.Interface.Screen<FoundFiles>());
            _game.World.Interface.Screen<FoundFiles>()!.Close();
        }

        // The number is pinned on purpose of the check: adding or removing a quest requires
        // changing it here.
        Assert.Equal(62, Quests.Quests.Count);
        // Covers the log of all six runs, since the list is not cleared between them. A line
        // containing either piece of text fails the test.
        Assert.DoesNotContain(_log, static line => line.Contains("Quest \"", StringComparison.Ordinal) || line.Contains(".txt(", StringComparison.Ordinal));
    }

    [Fact]
    public void The_quest_log_alone_leads_to_the_end_of_every_quest()
    {
        // This quest is left out: in it the player leads a person through the yard, and this test enters no map.
        Quests.setQuestSate("Approach Vudeza on Tuesday", QuestState.success);
        var player = new WanderingPlayer(_game.World, new Random(1));
        // Uses only FollowLog, never the random DoSomething, so a quest whose hint does not lead
        // on stays open and fails the test. The limit is smaller because no actions are chosen at
        // random.
        for (int i = 0; i < 10000 && OpenQuests().Length > 0; i++)
        {
            player.FollowLog();
        }

        Assert.Empty(OpenQuests());
    }

    [Theory]
    [InlineData("Catch all pussycats!", "What to say", "What are you counting?  →  I'll catch them!")]
    [InlineData("Approach Vudeza on Tuesday", "Best answer", "Is that a star?")]
    [InlineData("PhotographyClub/ChessRiddle", "Best answer", "H4-D4,  D6-B4,  E6-C4,  E1-C3,  D4-C3,  A1-C3,  E5-E4")]
    public void The_architect_knows_what_to_answer(string quest, string what, string answer)
    {
        // The quest is made both followed and active before the screen opens, so the screen is
        // built with this quest as its subject.
        Quests.Followed = Quests.Quests.First(q => q.questName == quest);
        Quests.setQuestSate(quest, QuestState.active);
        var screen = _game.World.Interface.Open<SolutionArchitect>();
        // Finds the first label with the given name anywhere in the screen's tree. The text must
        // match exactly, including the double spaces and arrows in the test data.
        Assert.Equal(answer, screen.Root.Tree().OfType<Label>().First(l => l.Name == what).Text);
    }

    [Theory]
    [InlineData(69f, 2f, -25f)]
    [InlineData(-146f, 3f, -12f)]
    [InlineData(-137f, 6f, 100f)]
    public void Vudeza_sets_up_her_telescope_where_the_player_leads_her(float x, float y, float z)
    {
        var world = _game.World;
        world.EnterScene("SceneFinalOutput");
        world.Run(0.5f);
        Quests.setQuestSate("Approach Vudeza on Tuesday", QuestState.active);
        StoryDays.Instance.Set("TUESDAY", isNight: false);
        // She is created by hand at the tested spot, and tag, layer and body are added here
        // because a bare object has none of them set by this test.
        var vudeza = world.Create("Vudeza Zad");
        // Places her a little above the given height, for example at 2.1 for a height of 2, so the
        // body does not start in the ground.
        vudeza.Transform.Position = new(x, y + 0.1f, z);
        (vudeza.Tag, vudeza.Layer) = (AllStaticMemberVariable.Tag.RESPAWN, AllStaticMemberVariable.Layer.NPCc);
        vudeza.Add<CharacterBody>();

        // While the chat is open and its text field has the focus, two seconds must pass without a
        // talk. Closing it must then let the talk begin within five seconds, which shows that the
        // chat was what held it back.
        GlobalChatManager.Open(world);
        world.Interface.Find<TextField>()!.Focus();
        world.Run(2f);
        Assert.Null(DialogueManager.Instance.Talk);
        world.Interface.Screen<GlobalChatManager>()!.Close();
        Assert.True(world.RunUntil(static () => DialogueManager.Instance.Talk is not null, 5f));
        // Reads the current talk anew on each pass and ends when there is none or it is over. The
        // first choice is taken where there is one; on a line without choices Choose receives
        // null, as the exclamation mark only quiets the compiler.
        while (DialogueManager.Instance.Talk is { IsOver: false } talk)
        {
            talk.Finish();
            talk.Choose(talk.Choices.FirstOrDefault()!);
            talk.Continue();
        }

        Assert.Equal(QuestState.success, Quests.getQuestState("Approach Vudeza on Tuesday"));
    }

    [Fact]
    public void A_quest_that_begins_by_itself_on_the_way_leaves_the_flag_where_it_was()
    {
        _game.World.EnterScene("SceneFinalOutput");
        _game.World.Run(0.5f);
        var followed = Quests.Followed;
        Assert.Equal("MarvostsUtility/Start your Shift", followed?.questName);
        // Starts the quest through the Lua hook instead of calling setQuestSate on the manager.
        // Half a second then runs, so a change of the followed quest in a later frame would be
        // noticed too.
        DialogueManager.Instance.Lua.QuestSet!("Catch all pussycats!", QuestState.active);
        _game.World.Run(0.5f);
        Assert.Equal(followed, Quests.Followed);
    }

    [Fact]
    public void A_flying_player_with_all_cats_is_led_straight_to_where_they_go()
    {
        var world = _game.World;
        world.EnterScene("SceneFinalOutput");
        world.Run(0.5f);
        Quests.setQuestSate("Catch all pussycats!", QuestState.active);
        Quests.Followed = Quests.Quests.First(static q => q.questName == "Catch all pussycats!");
        // Marks CuCat_1 to CuCat_7 as caught, which is the full count of this quest.
        for (int i = 1; i <= 7; i++)
        {
            Quests.Remember($"CuCat_{i}", true);
        }

        // Saving the progress is the step after which the followed quest has moved on. The test
        // never starts the delivery quest itself, so the change must come from the manager.
        Quests.saveStoryModeProgress();
        Assert.Equal("Deliver Pussycats", Quests.Followed!.questName);

        var way = world.First<Wayfinder>()!;
        var avatar = Avatar.Own(world)!;
        avatar.Transform.Position = new Vector3(-60f, 20f, 60f);
        avatar.Object.Get<Flying>()!.Rise();
        world.Run(1.5f);
        // In flight the next point is the target itself, with no corner in between, and the
        // remaining distance is the straight line. The last argument below is a tolerance of 3,
        // not a number of digits.
        Assert.Equal(way.Target!.Transform.Position, way.Next);
        Assert.Equal(Vector3.Distance(avatar.Transform.Position, way.Next), way.RemainingMetres, 3f);
    }

    [Fact]
    public void A_player_who_packs_in_another_order_is_led_to_the_nearest_missing_thing()
    {
        var world = _game.World;
        world.EnterScene("SceneDreamvillage_House_1_Miyanes_Home");
        world.Run(0.5f);
        Assert.Equal("KeyItem_Schoolbooks", Quests.NextStep?.Target);
        // The avatar is moved first, so the next step is judged from this position. The
        // schoolbooks named above are still missing, yet after the bottle is taken the nearer
        // lipgloss comes first.
        Avatar.Own(world)!.Transform.Position = new(8.7f, 0f, 4f);
        KeyItemManager.Instance.doCorrectAction(world.Find("KeyItem_Bottle_of_Water")!, "KeyItem_Bottle_of_Water");
        Assert.Equal("KeyItem_Miyanes_Lipgloss", Quests.NextStep?.Target);
    }

    [Fact]
    public void People_are_seen_behind_the_railings_of_the_gate_but_not_behind_its_posts()
    {
        _game.World.EnterScene(AllStaticMemberVariable.SCENE_NAME_STORY_MODE);
        _game.World.Run(0.5f);
        // Each entry holds x and z of a point at the gate, then the x and z of the viewing
        // direction. The first two lines of sight must be free and the third blocked.
        Assert.Equal([true, true, false], new[] { (3.35f, -39.8f, 1f, 0f), (20f, -42f, 0f, 1f), (3.7f, -42f, 0f, 1f) }.Select(place =>
        {
            // The line reaches 1.5 to either side of the point at height 3.3. For the third entry
            // it runs from (3.7, 3.3, -43.5) to (3.7, 3.3, -40.5).
            var (middle, way) = (new Vector3(place.Item1, 3.3f, place.Item2), new Vector3(place.Item3, 0f, place.Item4) * 1.5f);
            return _game.World.IsInSight(middle - way, middle + way);
        }));
    }

    [Fact]
    public void The_hill_of_building_G_can_be_climbed_from_all_sides()
    {
        var world = _game.World;
        world.EnterScene("SceneFinalOutput");
        var ways = world.Get<Navigation>();
        // Paths can be asked for only once navigation is ready, which is not yet so right after
        // entering the scene.
        Assert.True(world.RunUntil(() => ways.IsReady, 120f));
        var door = new Vector3(4f, 17f, 132f);
        foreach (var (x, z) in new[] { (-30f, 112f), (-24f, 127f), (-12f, 106f), (14f, 97f), (33f, 112f) })
        {
            // Casts down from height 60 over a length of 80, so ground down to -20 is found. The
            // hit supplies the start height, which the test data leaves out.
            Assert.True(world.Get<PhysicsWorld>().Raycast(new Vector3(x, 60f, z), -Vector3.UnitY, out var ground, 80f));
            var way = new List<NavCorner>();
            Assert.Equal(NavPathState.Complete, ways.FindPath(ground.Point, door, way));
            // A complete path could still lead far around the hill, so its length is limited too.
            // The point (14, 97) is about 36.4 from the door on the map, which allows roughly 51,
            // and a little more for the difference in height.
            Assert.InRange(Wayfinder.Length(ground.Point, way), 0f, 1.4f * Vector3.Distance(ground.Point, door));
        }
    }

    [Fact]
    public void A_saved_moment_of_the_story_brings_back_its_place_and_day()
    {
        var world = _game.World;
        world.EnterScene("SceneStoryMode_21_Office");
        world.Run(0.5f);
        StoryDays.Instance.Set("TUESDAY", isNight: true);
        var slots = world.Interface.Open<StoryModeSaveManager>();
        slots.Root.Tree().OfType<TextField>().First().Text = "Here";
        slots.Root.Tree().First(static w => w.Name == "save").Clicked!();
        slots.Close();
        // Day, night and scene are all changed after saving, so none of them can match at the end
        // unless loading restored it.
        StoryDays.Instance.Set("MONDAY", isNight: false);
        world.EnterScene("SceneStoryMode_20_Gym");
        world.Run(0.5f);
        slots = world.Interface.Open<StoryModeSaveManager>();
        world.Run(0.1f);
        slots.Root.Tree().OfType<PictureCard>().First().Clicked!();
        slots.Root.Tree().First(static w => w.Name == "use").Clicked!();
        Assert.True(world.Interface.Click("yes"));
        // The scene changes some time after the confirmation, so the day is compared only once the
        // office is active.
        Assert.True(world.RunUntil(() => world.ActiveScene.Name == "SceneStoryMode_21_Office", 20f));
        Assert.Equal(("TUESDAY", true), (StoryDays.Instance.Day, StoryDays.Instance.IsNight));
    }

    [Fact]
    public void Days_that_were_open_are_open_in_a_loaded_game()
    {
        // The record is written straight into the save and no quests are loaded here. The week
        // screen must therefore work out the open days without help from the test.
        SaveGame.Instance.newJSON.jsonStoryMode.storymodeQuests =
        [
            new JSONStoryMode.JSONStoryModeQuest { questName = "Talk to the Principal on Tuesday", questState = QuestState.active },
        ];
        var days = _game.World.Interface.Open<WeekDays>();
        Assert.True(days.Root.Tree().OfType<Button>().First(static b => b.Name == "TUESDAY").Enabled);
        Assert.False(days.Root.Tree().OfType<Button>().First(static b => b.Name == "WEDNESDAY").Enabled);
    }

    [Fact]
    public void Playing_another_edition_in_between_leaves_the_story_as_it_was()
    {
        const string Quest = "Approach Vudeza on Tuesday";
        Quests.setQuestSate(Quest, QuestState.success);
        Quests.saveStoryModeProgress();
        // In both editions the quests are loaded and saved once. If the round in VW overwrote the
        // story's progress, the state read after returning to KX would no longer be success.
        foreach (var edition in (ReadOnlySpan<AllStaticMemberVariable.GAME_SET>)[AllStaticMemberVariable.GAME_SET.VW, AllStaticMemberVariable.GAME_SET.KX])
        {
            EditionStart.Choose(_game.World, edition);
            Quests.loadQuestsFromSaveGameFile();
            Quests.saveStoryModeProgress();
        }

        Assert.Equal(QuestState.success, Quests.getQuestState(Quest));
    }

    [Fact]
    public void Own_clothes_come_back_after_a_costume_even_after_a_restart()
    {
        // Kept as text, so it stays a snapshot when the equipment changes later.
        string own = Worn();
        DialogueManager.Instance.Object.Get<MyLuaFunctions>()!.WearCostume(3);
        Assert.NotEqual(own, Worn());
        SaveGame.Instance.Flush();
        SaveGame.Instance.Load();
        // After the save is written and read again, a second component on a new object plays the
        // part of the restarted game. It has none of the first one's instance fields to fall back
        // on.
        var story = _game.World.Create("Next start").Add<MyLuaFunctions>();

        story.Wear("HAT_17");
        story.WearOwnClothes();
        // Only the hat entry may differ from the own clothes: a hat put on during the costume is
        // kept, and the rest comes back.
        Assert.Equal(own.Replace("\"hat_KEY\":\"[...]\"", "\"hat_KEY\":\"HAT_17\""), Worn());

        static string Worn() => Records.ToJson(SaveGame.Instance.getKoburasEquipment());
    }

    [Fact]
    public void People_of_the_story_give_their_cards_too_and_can_be_carried_when_they_are_knocked_out()
    {
        var world = _game.World;
        world.EnterScene("SceneFinalOutput");
        // People may appear only after a while, so this waits until there is one with a temper.
        // RunUntil reports only success, which is why the search is repeated below.
        Assert.True(world.RunUntil(() => world.All<Mind>().Any(static m => SchoolPeople.Find(m.Object.Name)?.Temper is not null), 20f));
        var who = world.All<Mind>().First(static m => SchoolPeople.Find(m.Object.Name)?.Temper is not null).Object;
        DialogueManager.Instance.Lua["Talks/" + who.Name] = 1.0;
        UIOptions.Instance.mainCamera1!.Object.Get<DialogueReader>()!.TalkTo(who);
        world.Run(0.1f);
        var talk = DialogueManager.Instance.Talk!;
        // Takes the last choice where choices are offered and otherwise continues. The limit keeps
        // a dialogue that circles back from hanging the test.
        for (int i = 0; i < 100 && !talk.IsOver; i++)
        {
            if (talk.Choices.Count > 0)
            {
                talk.Choose(talk.Choices[^1]);
            }
            else
            {
                talk.Continue();
            }
        }

        world.Run(0.5f);
        Assert.Contains(who.Name, SaveGame.Instance.newJSON.jsonStoryMode.storymodeScannedIdentityCards);
        world.Interface.Screen<IdentityCard>()!.Close();

        // One hit worth a person's full points, followed by a second of game time, so that the
        // person is down before being picked up.
        Life.Of(who)!.Take(new Hit(Life.PersonPoints));
        world.Run(1f);
        Avatar.Own(GameState.World)!.Object.Get<CarryingFallen>()!.Carry(who);
        world.Run(1f);
        Assert.NotNull(who.Get<Carried>());
    }

    [Fact]
    public void Everything_that_can_be_looked_at_has_a_text()
    {
        // Building the dictionary also fails if two conversations share a title.
        var talks = DialogueManager.Instance.Conversations.ToDictionary(static c => c.Title);
        foreach (var place in PlacePlans.Scenes.Select(PlacePlans.Of))
        {
            // A place without infos passes and needs no conversation. Otherwise the conversation
            // of its discovery place must hold an entry for each info number.
            Assert.All(place.Infos, i => Assert.True(talks[$"StorymodeItem/{place.DiscoveryPlace}"].Has($"{i.Number}"), $"{place.DiscoveryPlace} {i.Number}"));
        }

        Assert.All(KeyItemManager.Instance.Items.Where(static i => i.ConversationTitle.Length > 0), i => Assert.Contains(i.ConversationTitle, talks.Keys));
    }

    /// <summary>
    /// The first and third cases seek the same target. From height 15.3 the answer is the stairs
    /// down, while from 2.1 it is the gym entrance, so the result depends on where the player
    /// stands.
    /// </summary>
    [Theory]
    [InlineData(-70f, 15.3f, "KeyItem_AttedanceList_Gym", "SceneStorymodeHighSchool_Building_B_Floor_5_Stairs_Down")]
    [InlineData(-40f, 8.7f, "KeyItem_AttedanceList_BRoof", "SceneStorymodeHighSchool_Building_B_Floor_3_Door_Left")]
    [InlineData(70f, 2.1f, "KeyItem_AttedanceList_Gym", "SceneStorymodeHighSchool_Gym_MainEntrance")]
    public void A_player_on_a_roof_is_shown_the_way_down_first(float x, float y, string target, string way)
    {
        _game.World.EnterScene("SceneFinalOutput");
        _game.World.Run(0.5f);
        Avatar.Own(GameState.World)!.Transform.Position = new(x, y, 35f);
        Assert.Equal(way, StoryAtlas.Instance.Toward(target)?.Name);
    }

    [Fact]
    public void The_way_to_another_floor_leads_over_the_stairs_inside()
    {
        _game.World.EnterScene("SceneStoryMode_4_Main_Entrance");
        _game.World.Run(0.5f);
        Assert.Equal("SceneStorymodeHighSchool_Building_A_Floor_1_Stairs_Up", StoryAtlas.Instance.Toward("KeyItemBoxOfTissues")?.Name);
    }

    [Fact]
    public void The_way_changes_to_a_door_that_is_much_nearer_and_not_to_one_as_near()
    {
        _game.World.EnterScene("SceneFinalOutput");
        _game.World.Run(0.5f);
        var doors = PlacePlans.Of("SceneFinalOutput").Doors.ToDictionary(static d => d.Key, static d => d.At);
        var (near, far) = (doors["SceneStorymodeHighSchool_OfficeSide_D"], doors["SceneStorymodeHighSchool_OfficeSide_C"]);
        Assert.Equal("SceneStorymodeHighSchool_OfficeSide_D", From(near));
        // A twentieth of the way from door D to door C: if they were 40 apart, the player would be
        // 2 from D and 38 from C. The three questions build on each other, because the answer may
        // depend on the door chosen before.
        Assert.Equal("SceneStorymodeHighSchool_OfficeSide_D", From(Vector3.Lerp(near, far, 0.05f)));
        Assert.Equal("SceneStorymodeHighSchool_OfficeSide_C", From(far));

        string? From(Vector3 at)
        {
            Avatar.Own(GameState.World)!.Transform.Position = at;
            return StoryAtlas.Instance.Toward("Eiko Masaoka")?.Name;
        }
    }

    [Fact]
    public void The_way_out_of_home_leads_through_the_front_door()
    {
        _game.World.EnterScene("SceneDreamvillage_House_1_Miyanes_Home");
        // The way is asked for only when navigation is ready, so walking routes inside the house
        // can count.
        Assert.True(_game.World.RunUntil(() => _game.World.Get<Navigation>().IsReady, 60f));
        Avatar.Own(GameState.World)!.Transform.Position = new(8.5f, 0f, 10.5f);
        Assert.Equal("SceneDreamvillage_House_1_Main", StoryAtlas.Instance.Toward("Eiko Masaoka")?.Name);
    }

    [Fact]
    public void A_quest_about_many_things_leads_to_the_nearest_that_is_missing()
    {
        _game.World.EnterScene("SceneFinalOutputForest");
        _game.World.Run(0.5f);
        // The hint names no single target, only a scene and a name prefix, so any photo spot there
        // can be the answer.
        var hint = new QuestHint("", "SceneFinalOutputForest") { ThingPrefix = PhotoSpot.NamePrefix };
        var first = StoryAtlas.Instance.Toward(hint);
        SaveGame.Instance.savenNewArchivePhoto(PhotoSpot.All.First(s => s.ObjectName == first!.Name).Id, "");
        // Checked before the comparison, because a missing answer would also differ from the first
        // one.
        Assert.NotNull(StoryAtlas.Instance.Toward(hint));
        Assert.NotEqual(first, StoryAtlas.Instance.Toward(hint));
    }

    [Fact]
    public void The_way_leads_to_the_nearest_cat_and_stays_with_the_quest_that_goes_on()
    {
        _game.World.EnterScene("SceneFinalOutput");
        _game.World.Run(0.5f);
        Quests.setQuestSate("Catch all pussycats!", QuestState.active);
        Quests.setQuestSate("Vudeza's Lost", QuestState.active);
        Quests.saveStoryModeProgress();
        // The hint is taken once, before a cat is caught, and used for both questions. The caught
        // cat must therefore drop out when the way is asked for, without a new hint.
        var cats = Quests.Quests.First(static q => q.questName == "Catch all pussycats!").Hint(DialogueManager.Instance.Lua.Scripts);
        Avatar.Own(GameState.World)!.Transform.Position = new(41f, 3f, 33f);
        Assert.Equal("CuCat_4", StoryAtlas.Instance.Toward(cats)!.Name);
        Quests.setVariableQuest("CuCat_4", true);
        Assert.Equal("CuCat_7", StoryAtlas.Instance.Toward(cats)!.Name);

        Assert.NotEqual("Vudeza's Lost", Quests.Followed!.questName);
        // With both quests active the flag stays elsewhere until this one makes progress. Setting
        // the variable and saving is what moves it.
        Quests.setVariableQuest("BoxOfTissuesFound", true);
        Quests.saveStoryModeProgress();
        Assert.Equal("Vudeza's Lost", Quests.Followed!.questName);
    }

    [Fact]
    public void A_player_who_walks_up_to_a_cat_of_the_quest_can_catch_it()
    {
        var world = _game.World;
        world.EnterScene("SceneFinalOutput");
        Quests.setQuestSate("Catch all pussycats!", QuestState.active);
        Assert.True(world.RunUntil(() => world.Find("CuCat_3") is { Active: true } && world.Get<Navigation>().IsReady, 60f));
        world.Run(3f);
        // The condition also acts: at each check it puts the avatar 0.8 beside the cat again, so a
        // cat that walks off is followed until the reader has it as target.
        Assert.True(world.RunUntil(
            () =>
            {
                Avatar.Own(world)!.Transform.Position = world.Find("CuCat_3")!.Transform.Position + new Vector3(0f, 0f, 0.8f);
                return world.First<DialogueReader>()?.Target?.Name == "CuCat_3";
            },
            5f));
        world.First<DialogueReader>()!.doubleTapD = true;
        world.Run(0.5f);
        Assert.True(DialogueManager.Instance.Lua.IsTrue("CuCat_3"));
    }

    [Fact]
    public void Outside_the_story_its_people_are_met_at_school()
    {
        // Overrides the edition set by the constructor. Here the person created in the current
        // world is the answer itself, not a door on the way to a story scene.
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.QZ;
        var kimi = _game.World.Create("Kimi Nakano");
        Assert.Equal(kimi, StoryAtlas.Instance.Toward("Kimi Nakano"));
    }

    [Fact]
    public void The_log_counts_what_is_gathered()
    {
        var lua = DialogueManager.Instance.Lua;
        (lua["CuCat_2"], lua["CuCat_7"], lua["FoundMarvostHandbookII"]) = (true, true, true);
        string[] counts = [.. Quests.Quests.Select(q => q.Progress(lua.Scripts)).Where(static c => c.Length > 0)];
        // The order is that of the quest list, with quests that count nothing left out. The two
        // cats give 2/7, and the handbook gives 1/3.
        Assert.Equal(["1/3", "2/7", "0/4", "0/31", "0/10", "0/100", "0/10", "0/9", "0/9", "0/20"], counts);
    }

    [Fact]
    public void A_player_fired_for_careless_answers_can_come_back()
    {
        var world = _game.World;
        world.EnterScene("SceneStoryMode_21_Office");
        world.Run(1f);
        // Splits the dialogue files at quotation marks and keeps the pieces with the mark, so
        // answers added to the files later are included without changing the test.
        string[] answers = [.. BuiltIn.Files("dialogues/tokaze").SelectMany(static f => BuiltIn.ReadText(f)!.Split('"')).Where(static t => t.Contains("†-†"))];
        foreach (string answer in answers)
        {
            MyLuaFunctions.AddReputation(answer);
        }

        Assert.True(DialogueManager.Instance.Lua.IsTrue("MiyaneIs/Fired"), $"Reputation {ReputationBar.Instance.Reputation}");
        Assert.True(world.RunUntil(() => world.ActiveScene.Name == AllStaticMemberVariable.SCENE_NAME_STORY_MODE_GAME_OVER_SCREEN, 20f));
        int low = ReputationBar.Instance.Reputation;
        DialogueManager.Instance.StartConversation("Story/Eiko_Masaoka", Avatar.Own(GameState.World)!.Object, world.Create("Eiko Masaoka"));
        // Continues only while no choice is offered. The pardon must therefore come from the lines
        // before the first choice, since the test picks none.
        for (int i = 0; i < 20 && DialogueManager.Instance.Talk is { IsOver: false, Choices.Count: 0 } talk; i++)
        {
            talk.Continue();
        }

        Assert.True(ReputationBar.Instance.Reputation > low && !DialogueManager.Instance.Lua.IsTrue("MiyaneIs/Fired"));
    }

    /// <summary>At night a target may be missing, because people are at home.</summary>
    private static void AssertHints()
    {
        foreach (var quest in Quests.Active)
        {
            var hint = quest.Hint(DialogueManager.Instance.Lua.Scripts);
            // A hint equal to the quest's description does not count, as it would not tell the
            // player the next step.
            Assert.True(hint.Text.Length > 0 && hint.Text != quest.Description, $"{quest.questName} doesn't say what to do");
            // A target passes if it is empty, if it is night, if it names a portal, or if the
            // atlas knows its scene. The cheap checks come first, so the atlas is asked only when
            // they fail.
            Assert.True(hint.Target.Length == 0 || StoryDays.Instance.IsNight || SceneManagerStoryModus.Portals.ContainsKey(hint.Target)
                || StoryAtlas.Instance.SceneOf(hint.Target) is not null, $"{quest.questName}: \"{hint.Text}\" points at {hint.Target}, which is nowhere");
        }
    }

    /// <summary>
    /// Counts a quest as open in any state but success, including one not yet started. The entries
    /// carry the state, as in "Vudeza's Lost (active)", so the loops and the failure message can
    /// share them.
    /// </summary>
    private static string[] OpenQuests() => [.. Quests.Quests.Where(static q => Quests.getQuestState(q.questName) != QuestState.success)
        .Select(static q => $"{q.questName} ({Quests.getQuestState(q.questName)})")];
}
