/*
 * Plays talks between the player and the people of the school in the running scene: who is
 * addressed, how both stand, what the camera shows, where the quest guide points and what the save
 * game keeps. The constructor enters the school, so each test starts in a scene that has already
 * run for a moment. A usual path is KeepInTheYard to hold a person still, Address to step before
 * her and press E, and Say to give answers until the talk is over. Time passes only through
 * World.Run and its relatives, so effects are checked after one of them.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Combat;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Game.Story;
using Kobura.Game.Story.Photos;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Story;

public sealed class TalkingTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public TalkingTests()
    {
        // Set before Enter, so that the scene is entered with this number.
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 5;
        Enter();
    }

    private World World => _game.World;

    private SceneObject Player => Avatar.Own(World)!.Object;

    private static DialogueManager Dialogue => DialogueManager.Instance;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Three ends are tried in one game: the Escape key, the destruction of the person spoken to,
    /// and the change to the start menu. After each, the player must be able to walk again, and
    /// after the last a new talk must start.
    /// </summary>
    [Fact]
    public void However_a_conversation_ends_view_and_controls_come_back()
    {
        var kimi = Address("Kimi Nakano");
        Assert.Equal(kimi, Dialogue.Conversant);
        Assert.False(Engagements.OwnCan(Bars.Walking));
        Assert.Equal("SequenceCamera", View());
        // A second conversation is refused while one is running.
        Assert.False(Dialogue.StartConversation("Dialogue/Ran_Ima", Player, World.Find("Ran Ima")!));
        Press(Key.Escape);
        AssertPlaying();

        World.Run(3f);
        Address("Kimi Nakano").Destroy();
        World.Run(0.1f);
        AssertPlaying();

        World.Run(3f);
        KeepInTheYard("Ran Ima");
        Address("Ran Ima");
        Assert.True(Dialogue.IsConversationActive);
        MapExit.Instance.GoToStartMenu();
        // The scene change takes time, so the state is checked only when the start scene is
        // loaded.
        Assert.True(World.RunUntil(AllStaticMemberVariable.isSTARTSCENELOADED, 30f, 0.05f));
        Assert.False(Dialogue.IsConversationActive || !Engagements.OwnCan(Bars.Walking));
        Enter();
        World.Run(3f);
        KeepInTheYard("Ran Ima");
        Address("Ran Ima");
        Assert.True(Dialogue.IsConversationActive);
    }

    [Fact]
    public void Nobody_is_knocked_over_in_the_middle_of_a_talk()
    {
        var kimi = Address("Kimi Nakano");
        Knock();
        Assert.False(FallingOver.IsDown(kimi));
        Press(Key.Escape);
        World.Run(3f);
        Knock();
        Assert.True(FallingOver.IsDown(kimi));

        // Both blows are the same, so only the running talk can make the difference between them.
        void Knock()
        {
            Life.Of(kimi)!.Take(new Hit(Life.PersonPoints, World.Find("Ran Ima")) { Tickles = true });
            World.Run(2f);
        }
    }

    [Fact]
    public void A_person_who_takes_a_picture_in_a_talk_has_something_to_take_it_with()
    {
        var girl = World.Find("Kimi Nakano")!;
        StandBefore(girl, 1.2f);
        Assert.True(Handling.IsRightHandFree(girl));
        // Kimi speaks a conversation named after somebody else, so the hand depends on the
        // conversation and not on who she is. Her right hand is free before, taken during the talk
        // and free again after it.
        Assert.True(Dialogue.StartConversation("Dialogue/Akiko_Azami", Player, girl));
        World.Run(0.5f);
        Assert.False(Handling.IsRightHandFree(girl));
        Say("What makes a good picture?");
        Assert.True(Handling.IsRightHandFree(girl));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_person_who_is_getting_up_or_coming_along_turns_to_the_player_to_talk(bool sits)
    {
        var zezu = World.Find("Zezu Rura")!;
        var mind = zezu.Get<Mind>()!;
        if (sits)
        {
            // Without her mind she doesn't wander off while she is led to the seat.
            mind.Enabled = false;
            var seat = World.All<Seat>().Where(static s => s.IsFree).MinBy(s => Vector3.Distance(s.Transform.Position, World.Find("Place_Classroom_2A")!.Transform.Position))!;
            zezu.Get<NavAgent>()!.Warp(seat.Transform.Position + seat.Transform.Forward);
            Assert.True(zezu.Get<Sitter>()!.SitDown(seat));
            World.Run(4f);
            // The player stands behind the seat, so she has to turn right round to face him.
            Player.Transform.Position = seat.Transform.Position - (seat.Transform.Forward * 1.2f);
            zezu.Get<Sitter>()!.StandUp();
            World.Run(0.1f);
            // A tenth of a second after StandUp she still counts as seated, so the talk starts in
            // the middle of getting up.
            Assert.True(zezu.Get<Sitter>()!.IsSeated);
        }
        else
        {
            StandBefore(zezu, 3f);
            mind.ComeAlong(Player);
            World.Run(0.3f);
        }

        DialogueSystemConversationStartEndHandler.Instance.setCorectUISystem(zezu.Tag);
        Assert.True(Dialogue.StartConversation("Dialogue/Zezu_Rura", Player, zezu));
        World.Run(4f);
        // Height is left out, so only the direction on the floor counts. A product of 0.95 allows
        // about 18 degrees of error, and the bound of 1.01 leaves room for rounding.
        var way = Vector3.Normalize((Player.Transform.Position - zezu.Transform.Position) with { Y = 0f });
        Assert.InRange(Vector3.Dot(zezu.Transform.Forward, way), 0.95f, 1.01f);
    }

    [Fact]
    public void A_player_too_close_to_somebody_steps_back_to_talk()
    {
        var ran = World.Find("Ran Ima")!;
        ran.Get<Sitter>()!.SetDown();
        ran.Get<NavAgent>()!.Warp(new Vector3(0f, 0f, 20f));
        World.Run(1f);
        // The player starts at 0.35, well inside the range of 0.9 to 1.4 that the talk must bring
        // about.
        StandBefore(ran, 0.35f);
        Press(Key.E);
        World.Run(1.2f);
        Assert.Equal(ran, Dialogue.Conversant);
        Assert.InRange(Vector3.Distance(ran.Transform.Position, Player.Transform.Position), 0.9f, 1.4f);
    }

    [Fact]
    public void A_lost_thing_is_found_and_brought_back_and_the_save_game_knows()
    {
        const string Quest = "School/The Lost Ending";
        // The sheet isn't there until Ran has asked for it. Below, it is found once the quest is
        // active.
        Assert.Null(World.Find("KeyItem_MusicSheet"));

        KeepInTheYard("Ran Ima");
        Address("Ran Ima");
        Say("It was beautiful.", "I'll find it for you.");
        Assert.Equal(QuestState.active, QuestManager.Instance.getQuestState(Quest));

        var sheet = World.Find("KeyItem_MusicSheet")!;
        // The player is put straight into the music room, so the guide has to lead from there to
        // the sheet.
        Avatar.Own(World)!.Transform.Position = World.Find("Place_MusicRoom")!.Transform.Position;
        World.Run(1f);
        Assert.InRange(World.First<Wayfinder>()!.RemainingMetres, 60f, 140f); // down the stairs, not through the wall
        StandBefore(sheet, 1.5f);
        Press(Key.E);
        Assert.False(sheet.Active);

        // Progress is thrown away and read again from the save game. The sheet must stay gone and
        // Ran must still know it was found, or the last answer would not be offered.
        QuestManager.Instance.resetProgress();
        QuestManager.Instance.loadQuestsFromSaveGameFile();
        Assert.False(sheet.Active);
        World.Run(3f);
        Address("Ran Ima");
        Say("That gave me goose bumps.");
        Assert.Equal(QuestState.success, QuestManager.Instance.getQuestState(Quest));
        Assert.Equal(1, SaveGame.Instance.newJSON.jsonStoryMode.getNumberOfAccomplishedQuests());
    }

    /// <summary>
    /// Climb is 1 for up, -1 for down and 0 for a goal on the same floor. The last number is the
    /// height of the next point of the way, not of the goal: from the ground floor it is still 0,
    /// and from 1.65, part of the way up, it is 1.65.
    /// </summary>
    [Theory]
    [InlineData(14f, 0f, 47f, "Place_MusicRoom", 1, 0f)]
    [InlineData(9f, 0f, 46.4f, "Place_MusicRoom", 1, 0f)] // in front of a room that has two doors
    [InlineData(25.3f, 1.65f, 40.9f, "Place_MusicRoom", 1, 1.65f)]
    [InlineData(20f, 6.6f, 47f, "Place_Gate", -1, 6.6f)]
    [InlineData(14f, 6.6f, 47f, "Place_Classroom_3C", 0, 6.6f)]
    public void The_way_to_another_floor_leads_to_the_stairs_and_says_up_or_down(float x, float y, float z, string goal, int climb, float foot)
    {
        QuestManager.Instance.Visit(new QuestHint(goal, goal), static () => true);
        Player.Transform.Position = new(x, y, z);
        World.Run(1f);
        var way = World.First<Wayfinder>()!;
        Assert.Equal(climb, way.Climb);
        Assert.InRange(way.Next.Y, foot - 0.3f, foot + 0.3f);
    }

    [Fact]
    public void The_bell_calls_away_everybody_but_the_stranger_to_whom_the_way_leads()
    {
        // These two values stand for one talk with Kimi and one person met. With them set, the
        // guide leads to a stranger.
        QuestManager.Instance.setVariableQuestInt("Talks/Kimi Nakano", 1);
        QuestManager.Instance.setVariableQuestInt(QuestManager.PeopleMetVariable, 1);
        World.Run(1f);
        var stranger = World.First<Wayfinder>()!.Target!;
        Player.Transform.Position = stranger.Transform.Position + new Vector3(0f, 0f, 9f);
        var at = stranger.Transform.Position;
        // Lessons may be a long way off, so this waits up to 200 seconds for them. The 20 seconds
        // after that give the stranger time to leave, which she must not do: at most 4 from her
        // place is allowed.
        Assert.True(World.RunUntil(() => World.First<Timetable>()!.HasLessons, 200f));
        World.Run(20f);
        Assert.Equal(stranger, World.First<Wayfinder>()!.Target);
        Assert.InRange(Vector3.Distance(stranger.Transform.Position, at), 0f, 4f);
    }

    [Fact]
    public void Somebody_who_steps_between_just_before_the_key_press_is_not_addressed()
    {
        var ran = World.Find("Ran Ima")!;
        var kimi = World.Find("Kimi Nakano")!;
        // With both minds off, the two stay where the test puts them.
        Array.ForEach([ran, kimi], static g => g.Get<Mind>()!.Enabled = false);
        ran.Get<Sitter>()!.SetDown();
        ran.Get<NavAgent>()!.Warp(new Vector3(0f, 0f, 20f));
        World.Run(1f);
        QuestManager.Instance.Visit(new QuestHint("", ""), static () => true);
        StandBefore(ran, 1.7f);
        World.Run(2f);
        Assert.Equal(ran, World.First<DialogueReader>()!.Target);
        // At 0.6 of the way from Ran to the player, Kimi is about 0.7 from him while Ran is 1.7
        // away, so she becomes the target.
        kimi.Get<NavAgent>()!.Warp(Vector3.Lerp(ran.Transform.Position, Player.Transform.Position, 0.6f));
        // Looks every 0.03 seconds, so that the key is pressed right after the target has changed.
        // The talk must still go to Ran, who was the target until then.
        Assert.True(World.RunUntil(() => World.First<DialogueReader>()!.Target == kimi, 2f, 0.03f));
        Press(Key.E);
        Assert.Equal(ran, Dialogue.Conversant);
    }

    [Fact]
    public void A_companion_is_not_in_the_way_to_a_carousels_horse()
    {
        QuestManager.Instance.Visit(new QuestHint("", ""), static () => true);
        var carousel = World.Spawn("props/carousel", new(0f, 0f, 26f));
        World.Run(0.1f);
        // A turning carousel would carry the horse away from the place measured next.
        carousel.GetBelow<Spins>()!.Enabled = false;
        // The horse with the smallest Z is on the side from which the player comes.
        var horse = carousel.AllBelow<Seat>().MinBy(static s => s.Transform.Position.Z)!.Transform.Position;
        var girl = World.Find("Kimi Nakano")!;
        girl.Get<Sitter>()?.SetDown();
        Player.Transform.SetPositionAndRotation(new(horse.X, 0.3f, horse.Z - 1.5f), Quaternion.Identity);
        // The companion stands 0.9 to the side and 0.5 ahead, closer than the horse at 1.5. The
        // target must have a Seat all the same.
        girl.Get<NavAgent>()!.Warp(Player.Transform.Position + new Vector3(0.9f, 0f, 0.5f));
        girl.Get<Mind>()!.ComeAlong(Player);
        World.Run(2f);
        Assert.NotNull(World.First<DialogueReader>()!.Target?.Get<Seat>());
    }

    [Fact]
    public void The_person_of_the_quest_is_addressed_even_at_the_edge_of_the_picture()
    {
        KeepInTheYard("Ran Ima");
        var (ran, kimi) = (World.Find("Ran Ima")!, World.Find("Kimi Nakano")!);
        kimi.Get<Mind>()!.Enabled = false;
        Player.Transform.SetPositionAndRotation(ran.Transform.Position - (Vector3.UnitZ * 2.3f), Quaternion.Identity);
        // Kimi is about 50 degrees off the player's line of sight and 3 away, while Ran is
        // straight ahead at 2.3. Kimi is chosen although Ran is nearer and in the middle.
        kimi.Get<NavAgent>()!.Warp(Player.Transform.Position + new Vector3(2.3f, 0f, 1.9f));
        World.Run(2f);
        Assert.Equal(kimi, World.First<DialogueReader>()!.Target);
    }

    [Fact]
    public void The_flag_is_over_the_person_of_the_quest_even_between_camera_and_player()
    {
        var kimi = World.Find("Kimi Nakano")!;
        kimi.Get<Mind>()!.Enabled = false;
        Player.Transform.SetPositionAndRotation(new(0f, 0f, 22f), Quaternion.Identity);
        World.Run(2f);
        var lens = World.First<ClearView>()!.Object.Get<Camera>()!;
        // The camera's direction is flattened, so Kimi lands behind the player, between him and
        // the camera, and half a metre to the side.
        kimi.Get<NavAgent>()!.Warp(Player.Transform.Position - (lens.Transform.Forward with { Y = 0f } * 2.6f) + (lens.Transform.Right * 0.5f));
        World.Run(3f);
        var sign = World.Interface.Screen<QuestHud>()!.Root.Find("way")!;
        Assert.True(sign.Visible);
        var size = World.Interface.Size;
        // ToView gives X as a share of the width, so it is multiplied by the width to compare with
        // the sign. The point 1.4 above her feet stands for her head.
        float head = lens.ToView(kimi.Transform.Position + (Vector3.UnitY * 1.4f), size.X / size.Y).X * size.X;
        Assert.InRange(sign.Area.Center.X + sign.Shift.X, head - 40f, head + 40f);
    }

    [Fact]
    public void The_flag_stands_beside_a_long_list_and_never_over_the_buttons_above()
    {
        var kimi = World.Find("Kimi Nakano")!;
        kimi.Get<Mind>()!.Enabled = false;
        Player.Transform.SetPositionAndRotation(new(0f, 0f, 22f), Quaternion.Identity);
        World.Run(2f);
        kimi.Get<NavAgent>()!.Warp(Player.Transform.Position + (World.First<ClearView>()!.Transform.Right with { Y = 0f } * 5f));
        // Twenty rows make the list long enough to take up the side on which Kimi stands, five to
        // the right.
        ActionMenu.Instance.ShowList("Places", static () => [.. Enumerable.Range(0, 20).Select(static i => new ActionRow($"{i}", static () => { }, "place"))]);
        World.Run(3f);
        var sign = World.Interface.Screen<QuestHud>()!.SignArea!.Value;
        Assert.True(sign.Y > World.Interface.Screen<MapHud>()!.NoticeMargin.Top);
        float list = World.Interface.Screen<ActionBar>()!.List.Area.X;
        // The sign's right edge may touch the list's left edge but not cross it, and may be at
        // most 60 away.
        Assert.InRange(sign.Right, list - 60f, list);
    }

    [Fact]
    public void The_way_keeps_to_one_stranger_and_follows_nobody_home()
    {
        var way = World.First<Wayfinder>()!;
        QuestManager.Instance.setVariableQuestInt("Talks/Kimi Nakano", 1);
        QuestManager.Instance.setVariableQuestInt(QuestManager.PeopleMetVariable, 1);
        World.Run(1f);
        var stranger = way.Target!;
        // Strangers other than the target are the rivals for the guide.
        var others = World.FindAllTagged(AllStaticMemberVariable.Tag.RESPAWN).Where(o => o != stranger && Dialogue.IsStranger(o)).ToList();
        Assert.NotEmpty(others);
        stranger.Get<NavAgent>()!.Warp(Player.Transform.Position + new Vector3(0f, 0f, 12f));
        // A rival at 2 is much nearer than the target at 12, so a guide that picked the nearest
        // would switch here.
        others[0].Get<NavAgent>()!.Warp(Player.Transform.Position + new Vector3(0f, 0f, 2f));
        World.Run(1f);
        Assert.Equal(stranger, way.Target);

        const string Quest = "School/One Player Short";
        QuestManager.Instance.setQuestSate(Quest, QuestState.active);
        QuestManager.Instance.setVariableQuest("KnowsWhereRinIs", true);
        // Following a quest takes the guide away from the strangers and to Rin.
        QuestManager.Instance.Followed = QuestManager.Instance.Quests.First(static q => q.questName == Quest);
        World.Run(1f);
        Assert.Equal("Rin Masura", way.Target?.Name);
        SchoolClock.Instance.PassTo(19.45f);
        Assert.True(World.RunUntil(static () => SchoolClock.Instance.IsNight, 20f, 0.1f));
        World.Run(1f);
        // Rin still exists at night, so the missing target comes from the hour and not from a
        // missing person. Two notes explain it to the player.
        Assert.NotNull(World.Find("Rin Masura"));
        Assert.Null(way.Target);
        Assert.All(["late", "until-dawn"], static note => Assert.True(GameState.World.Interface.Screen<QuestHud>()!.Root.Find(note)!.Visible));
    }

    [Fact]
    public void A_new_player_sees_one_quest_card_and_the_others_after_standing_still()
    {
        var quests = QuestManager.Instance;
        // Only quests with a hint are taken, and three of them, because the last check expects
        // three cards.
        foreach (var quest in quests.Quests.Where(q => q.Hint(Dialogue.Lua.Scripts).Text.Length > 0).Take(3))
        {
            quests.setQuestSate(quest.questName, QuestState.active);
        }

        World.Run(8f);
        // Eight seconds without any input are not enough: the other cards need a first move and
        // then a rest. One second after the step there is still one card, six seconds after it
        // there are three.
        Assert.Equal(1, Cards());
        World.Input.Press(Key.W);
        World.Run(0.2f);
        World.Input.Release(Key.W);
        World.Run(1f);
        Assert.Equal(1, Cards());
        World.Run(5f);
        Assert.Equal(3, Cards());

        int Cards() => World.Interface.Screen<QuestHud>()!.Root.Find("quests")!.Children.Count(static c => c.Visible);
    }

    [Fact]
    public void A_speaker_is_visible_even_right_before_the_usual_camera()
    {
        var kimi = World.Find("Kimi Nakano")!;
        kimi.Get<Mind>()!.Enabled = false;
        bool IsSeen() => kimi.AllBelow<MeshRenderer>().Any(static r => r.Opacity > 0.5f);
        // On the floor right below the camera she is faded out. The first check proves that, or
        // the second would prove nothing.
        kimi.Transform.Position = World.First<ClearView>()!.Transform.Position with { Y = 0f };
        World.Run(0.3f);
        Assert.False(IsSeen());
        Address("Kimi Nakano");
        World.Run(0.3f);
        Assert.True(IsSeen());
    }

    [Fact]
    public void Another_player_before_the_speaker_is_hidden()
    {
        var kimi = Address("Kimi Nakano");
        World.Run(2f);
        var friend = World.Create("Friend");
        friend.Add<Person>();
        var hat = friend.AddChild("hat").Add<MeshRenderer>();
        // Halfway between the camera and Kimi, on the floor, so the friend would cover her.
        friend.Transform.Position = Vector3.Lerp(World.First<ConversationCamera>()!.Transform.Position, kimi.Transform.Position, 0.5f) with { Y = 0f };
        World.Run(1f);
        Assert.Equal(0f, hat.Opacity);
    }

    [Fact]
    public void A_player_who_speaks_from_a_horse_is_shown_with_it()
    {
        KeepInTheYard("Kimi Nakano");
        StandBefore(World.Find("Kimi Nakano")!, 2.2f);
        var kind = RideKind.All.First(static k => k.Key == "HORSE");
        var horse = Player.Get<RideCaller>()!.Call(kind, kind.Coats.First())!.Get<Ride>()!;
        // The player has to be in the saddle before the talk starts.
        Assert.True(Player.Get<Rider>()!.GetOn(horse.Saddles[0]));
        World.Run(1f);
        DialogueSystemConversationStartEndHandler.Instance.setCorectUISystem(AllStaticMemberVariable.Tag.RESPAWN);
        // The talk is started at "bun", where the player has the word, so that the camera is on
        // him and his horse.
        Assert.True(Dialogue.StartConversation("Dialogue/Eiko_Masaoka", Player, World.Find("Kimi Nakano")!, "bun"));
        World.Run(2f);
        Assert.Equal("You", Dialogue.Talk!.Line!.Speaker);
        Assert.Contains(horse.Object.AllBelow<MeshRenderer>(), static r => r.Prominence > 0f);
    }

    /// <summary>Case 1: the player stands at a corridor's wall. Case 2: the speaker does. Case 3: both stand between tables.</summary>
    [Theory]
    [InlineData(-9f, 47.7f, 180f)]
    [InlineData(8f, 46.6f, 0f)]
    [InlineData(0.6f, 45.1f, 90f)]
    public void A_speakers_face_is_seen_from_within_the_room(float x, float z, float degrees)
    {
        var kimi = World.Find("Kimi Nakano")!;
        kimi.Get<Mind>()!.Enabled = false;
        kimi.Get<NavAgent>()!.Warp(new(x, 6.6f, z));
        World.Run(0.3f);
        // She is turned after the warp has settled, since her direction decides where the player
        // and the camera go.
        kimi.Transform.Rotation = Angles.ToRotation(0f, degrees, 0f);
        StandBefore(kimi, 1.2f);
        DialogueSystemConversationStartEndHandler.Instance.setCorectUISystem(AllStaticMemberVariable.Tag.RESPAWN);
        Assert.True(Dialogue.StartConversation("Dialogue/Kimi_Nakano", Player, kimi));
        World.Run(2f);
        var camera = World.First<ConversationCamera>()!.Object.Get<Camera>()!;
        var head = kimi.Get<Skeleton>()!["Head"]!;
        Assert.Empty(camera.Cuts);
        Assert.InRange(Vector3.Distance(camera.Eye, head.Position), 0.9f, 2.5f);
        // More than 0.5 means that the camera is less than 60 degrees off the direction in which
        // her face looks.
        Assert.True(Vector3.Dot(Vector3.Normalize(camera.Eye - head.Position), head.Forward) > 0.5f);
    }

    [Theory]
    [InlineData(180f)]
    [InlineData(-135f)]
    public void A_seated_speakers_face_is_seen_even_if_addressed_from_behind(float degrees)
    {
        var ran = World.Find("Ran Ima")!;
        Assert.True(ran.Get<Sitter>()!.IsSeated);
        // Her own forward direction is turned by the given angle: 180 puts the player right behind
        // her, -135 behind her to one side.
        Player.Transform.Position = ran.Transform.Position + Vector3.Transform(ran.Transform.Forward * 1.3f, Angles.ToRotation(0f, degrees, 0f));
        World.Run(0.3f);
        DialogueSystemConversationStartEndHandler.Instance.setCorectUISystem(AllStaticMemberVariable.Tag.RESPAWN);
        Assert.True(Dialogue.StartConversation("Dialogue/Ran_Ima", Player, ran, "ending"));
        World.Run(3f);
        var head = ran.Get<Skeleton>()!["Head"]!;
        Assert.True(Vector3.Dot(Vector3.Normalize(World.First<ConversationCamera>()!.Transform.Position - head.Position), head.Forward) > 0.5f);
    }

    [Theory]
    [InlineData(0.6f)]
    [InlineData(1.2f)]
    public void The_listener_takes_at_most_a_fifth_of_the_view(float distance)
    {
        // Metres from the middle of the head to the edge of long hair.
        const float Hair = 0.3f;
        const float Aspect = 16f / 9f;
        bool IsSeen() => Player.AllBelow<MeshRenderer>().Any(static r => r.Opacity > 0f);
        KeepInTheYard("Kimi Nakano");
        var kimi = World.Find("Kimi Nakano")!;
        StandBefore(kimi, distance);
        Press(Key.E);
        World.Run(2f);
        var camera = World.First<ConversationCamera>()!.Object.Get<Camera>()!;
        var head = camera.ToView(Player.Get<Skeleton>()!["Head"]!.Position, Aspect);
        // At depth Z the view is 2 * Z * Aspect * tan(half the angle) wide, so this is the share
        // of the width the hair takes. With an angle of 60 degrees and a depth of 1, the width is
        // about 2.05 and the share about 0.15.
        float hair = Hair / (head.Z * 2f * Aspect * MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2f)));
        // The player may be hidden, be behind the camera, or keep to the edge. A hair edge more
        // than 0.28 from the middle leaves less than 0.22 of the width on that side.
        Assert.True(!IsSeen() || head.Z < 0f || MathF.Abs(head.X - 0.5f) - hair > 0.28f, $"head at {head}, hair {hair}");
        Press(Key.Escape);
        World.Run(1.5f);
        Assert.True(IsSeen());
    }

    [Fact]
    public void A_player_who_has_helped_everybody_is_sent_to_take_pictures_and_then_to_other_places()
    {
        var quests = QuestManager.Instance;
        // Finishes the quests that start active or have a giver, so that the guide has nobody left
        // to send the player to.
        foreach (var quest in quests.Quests.Where(static q => q.FirstState == QuestState.active || q.Giver.Length > 0))
        {
            quests.setQuestSate(quest.questName, QuestState.success);
        }

        quests.saveStoryModeProgress();
        World.Run(1f);
        Assert.Equal("School/Pictures for the Yearbook", quests.Followed?.questName);
        Assert.StartsWith(PhotoSpot.NamePrefix, World.First<Wayfinder>()!.Target?.Name);

        SaveGame.Instance.newJSON.jsonPossession.miyanesTakenArchivedPictures.AddRange(
            PhotoSpot.All.Where(static s => s.Scene == AllStaticMemberVariable.SCENE_GIRL_QZ).Take(10).Select(static s => s.Id));
        // Ten pictures of this scene are now in the save game, and the quest is a success after
        // this call.
        quests.saveStoryModeProgress();
        Assert.Equal(QuestState.success, quests.getQuestState("School/Pictures for the Yearbook"));

        // Copied first, because setting a state can change the list being walked.
        foreach (var quest in quests.Active.ToArray())
        {
            quests.setQuestSate(quest.questName, QuestState.success);
        }

        World.Run(1f);
        Assert.Single(World.Interface.Screen<QuestHud>()!.Root.Find("quests")!.Children);
    }

    [Fact]
    public void A_person_gives_her_identity_card_once_and_the_album_shows_it()
    {
        SaveGame.Instance.newJSON.jsonStoryMode.storymodeScannedIdentityCards.Clear();
        int Cards() => SaveGame.Instance.newJSON.jsonStoryMode.storymodeScannedIdentityCards.Count;
        World.Find("Kimi Nakano")!.Get<Mind>()!.Enabled = false;
        Address("Kimi Nakano");
        // Talk holds the answer with its placeholder, so it is named here as written and not as
        // shown on the button.
        Say("I'm %player%. Hello, Professor!");
        Assert.Equal(0, Cards());

        // The first talk gives no card. The second, about the flowers, gives one and shows it. The
        // third leaves the count at 1 and shows none.
        foreach (string answer in (string[])["How are the flowers?", "See you later, Kimi!"])
        {
            World.Run(3f);
            Address("Kimi Nakano");
            Say(answer);
            Assert.Equal((1, answer == "How are the flowers?"), (Cards(), World.Interface.Screen<IdentityCard>() is not null));
            // Closed, or the next round would find the old card still open.
            World.Interface.Screen<IdentityCard>()?.Close();
        }

        Assert.StartsWith("1 of", World.Interface.Open<IdentityCards>().Find<Label>("count")!.Text, StringComparison.Ordinal);
        World.Interface.Click("Kimi Nakano");
        Assert.NotNull(World.Interface.Screen<IdentityCard>());
    }

    [Fact]
    public void The_key_for_using_things_can_let_a_girl_follow_stay_and_sit()
    {
        // Zezu waits in the corridor, because in the library a chair may stand between her and the player.
        var zezu = World.Find("Zezu Rura")!;
        zezu.Get<NavAgent>()!.Warp(new Vector3(-4f, 3.3f, 47.6f));
        // With this action chosen, the E that Address presses makes her follow and starts no talk.
        Choose("Come with me");
        Assert.Equal(zezu, Address(zezu.Name));
        Assert.False(Dialogue.IsConversationActive);
        Player.Transform.Position = World.Find("Place_Classroom_2A")!.Transform.Position;
        // Time for her to walk to the player, who was put into another room.
        World.Run(20f);
        Assert.InRange(Vector3.Distance(zezu.Transform.Position, Player.Transform.Position), 0f, 2.5f);

        Choose("Sit down");
        Address(zezu.Name);
        World.Run(2f);
        Assert.True(zezu.Get<Sitter>()!.IsSeated);
        // Sitting down also ends the following, or she would get up after the player again.
        Assert.False(Engagements.Of(zezu).Does(Favours.Follows));
    }

    [Fact]
    public void A_talk_in_German_has_the_players_name_and_shows_every_letter()
    {
        TranslationManager.Instance.switchTranslation("localization_de");
        AllStaticMemberVariable.MP_PLAYERS_USER_NAME = "Mika";
        Address("Kimi Nakano");
        Press(Key.Space);
        Press(Key.Space);
        // The letters of a line appear bit by bit, so this waits until the long German sentence is
        // complete.
        World.Run(8f);
        var screen = World.Interface.Screen<ConversationScreen>()!;
        var line = screen.Find<Label>("line");
        Assert.Equal("Das ist Professor. Er ist ein Kaktus. Er vergisst nie etwas, und ich auch nicht. Ich bin Kimi!", line.Text);
        Assert.True(line.VisibleLetters >= line.Text.Length);
        // The player's name has replaced the placeholder in the answer.
        Assert.Equal("Ich bin Mika. Hallo, Professor!", screen.Find<Button>("choice-1").Tree().OfType<Label>().Last().Text);
    }

    /// <summary>Neither the piano nor a pet beside the player may be addressed instead of the person.</summary>
    [Fact]
    public void The_person_of_the_quest_can_be_addressed_from_every_side()
    {
        var ran = World.Find("Ran Ima")!;
        ran.Get<Mind>()!.Enabled = false;
        ran.Get<Sitter>()!.SetDown();
        ran.Get<NavAgent>()!.Warp(World.Find("Place_MusicRoom")!.Transform.Position);
        QuestManager.Instance.Visit(new QuestHint("Talk to Ran", "Ran Ima"), static () => true);
        World.Run(3f);
        foreach (var egg in World.FindAllTagged("DRAGON_EGG"))
        {
            egg.Destroy();
        }

        Choose("Come with me");
        var pet = World.ActiveScene.Add("Pet");
        pet.Add<Remark>(static r => r.Text = "Happy to be with you");
        var reader = World.Find("MainCamera")!.Get<DialogueReader>()!;
        // Tries six sides. A side without walkable ground within 0.3 is passed over, because the
        // player couldn't stand there.
        foreach (float degrees in (ReadOnlySpan<float>)[0f, 60f, 120f, 180f, 240f, 330f])
        {
            var at = ran.Transform.Position + Vector3.Transform(Vector3.UnitZ * 1.8f, Angles.ToRotation(0f, degrees, 0f));
            if (World.Get<Navigation>().NearestPoint(at, out var ground, 0.3f))
            {
                Player.Transform.SetPositionAndRotation(ground, Angles.Look((ran.Transform.Position - ground) with { Y = 0f }));
                // The pet is at 0.7, nearer than Ran at about 1.8, so distance alone would choose
                // it.
                pet.Transform.Position = ground + (Player.Transform.Right * 0.7f);
                World.Run(0.4f);
                Assert.True(reader.Target == ran, $"{degrees} degrees, {ground}: {reader.Target?.Name}");
            }
        }

        // The player still stands at the last side that could be tried.
        Press(Key.E);
        Assert.Equal(ran, Dialogue.Conversant);
    }

    /// <summary>
    /// Picks a quick action by the text on its row, after the calls that bring up the list. First
    /// fails if no row has that text.
    /// </summary>
    private static void Choose(string quick)
    {
        ActionMenu.Instance.Enter("EXAMINE");
        ActionMenu.Instance.Press("V2");
        ActionMenu.Instance.Bar.List.Entries.First(e => e.Text == quick).Use();
    }

    /// <summary>
    /// Also used to come back from the start menu, so it must not rely on a fresh game.
    /// </summary>
    private void Enter()
    {
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(0.5f);
    }

    /// <summary>Outside the yard, a piano or a door may be between the girl and the player.</summary>
    private void KeepInTheYard(string name)
    {
        var girl = World.Find(name)!;
        // Switched off first, so that she doesn't leave while the next second runs, and it stays
        // off for the rest of the test. The place is fixed, so keep one person there at a time.
        girl.Get<Mind>()!.Enabled = false;
        girl.Get<Sitter>()!.SetDown();
        girl.Get<NavAgent>()!.Warp(new Vector3(0f, 0f, 20f));
        World.Run(1f);
    }

    /// <summary>
    /// Returns the person whether or not a talk has begun, so callers check that themselves. With a
    /// quick action chosen, the key press carries out that action instead.
    /// </summary>
    private SceneObject Address(string name)
    {
        var girl = World.Find(name)!;
        StandBefore(girl, 1.2f);
        Press(Key.E);
        return girl;
    }

    private void StandBefore(SceneObject thing, float distance)
    {
        var at = thing.Transform.Position + (thing.Transform.Forward * distance);
        // The point is moved to the nearest walkable ground, so the real distance can differ from
        // the one asked for beside walls and furniture.
        Assert.True(World.Get<Navigation>().NearestPoint(at, out var ground));
        // The height difference is dropped, so that the player turns but doesn't tilt.
        Player.Transform.SetPositionAndRotation(ground, Angles.Look((thing.Transform.Position - ground) with { Y = 0f }));
        World.Run(0.3f);
    }

    /// <summary>
    /// Gives the answers in order and then listens to the end. The last answer must therefore lead
    /// to the end of the talk without another choice, or the final check fails.
    /// </summary>
    private void Say(params string[] answers)
    {
        foreach (string answer in answers)
        {
            Assert.True(ListenUntil(() => Dialogue.Talk?.Choices.Count > 0), $"nobody asks for \"{answer}\"");
            Assert.Contains(answer, Dialogue.Talk!.Choices.Select(static c => c.Text));
            // The buttons count from 1 and the list from 0, so the first answer is "choice-1".
            World.Interface.Click("choice-" + (Dialogue.Talk!.Choices.Select(static c => c.Text).ToList().IndexOf(answer) + 1));
            World.Run(1f);
        }

        Assert.True(ListenUntil(static () => !Dialogue.IsConversationActive));
        World.Run(0.2f);
    }

    /// <summary>
    /// Looks before each press, so nothing is skipped if the condition already holds. It gives up
    /// after 100 presses, and the last look decides the result.
    /// </summary>
    private bool ListenUntil(Func<bool> until)
    {
        for (int i = 0; i < 100 && !until(); i++)
        {
            Press(Key.Space);
        }

        return until();
    }

    private void Press(Key key)
    {
        // Held for a single step, so that it counts as one press, and released before more time
        // passes.
        World.Input.Press(key);
        World.Step(0.03f);
        World.Input.Release(key);
        World.Run(0.2f);
    }

    /// <summary>
    /// Cameras that draw into a target don't count. Of the others, the one with the highest Order
    /// is what the player sees.
    /// </summary>
    private string View() => World.All<Camera>().Where(static c => c.Target is null).MaxBy(static c => c.Order)!.Object.Name;

    private void AssertPlaying()
    {
        Assert.False(Dialogue.IsConversationActive || !Engagements.OwnCan(Bars.Walking));
        Assert.Null(World.Interface.Screen<ConversationScreen>());
        // Controls and screen must be back at once, while the view has a second to return to the
        // main camera.
        World.Run(1f);
        Assert.Equal("MainCamera", View());
    }
}
