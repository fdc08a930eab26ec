/*
 * Runs the school with six students in a complete game and checks how they walk, pose, sit, greet,
 * follow and are watched. xUnit builds a new instance for each test, so the constructor enters the
 * school scene afresh and Dispose ends that game afterwards. A test puts people in place by
 * setting positions or warping their NavAgent, lets game time pass with World.Run or
 * World.RunUntil, and then reads positions, animation states or the interface. The game's
 * singletons, such as SaveGame.Instance and MapExit.Instance, are used alongside World, so they
 * have to belong to the same running game.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Npc;

public sealed class MindTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public MindTests()
    {
        // The number of students has to be in the save before the scene is entered, and the half
        // second afterwards gives them time to start.
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 6;
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(0.5f);
    }

    private World World => _game.World;

    /// <summary>
    /// Looked up on each use rather than kept, so it still gives the right object after a test has
    /// changed the map.
    /// </summary>
    private SceneObject Player => Avatar.Own(World)!.Object;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_walking_student_stops_to_pose_for_a_picture_and_goes_on_afterwards()
    {
        // A student bound to a place might never walk about, and the test needs one who does.
        var girl = World.All<Mind>().First(static m => !m.Habits.IsBoundToPlace);
        float Pace() => girl.Object.Get<NavAgent>()!.Velocity.Length();
        // She has to be walking before the picture is taken, or the last assertion would not show
        // that she goes on.
        Assert.True(World.RunUntil(() => Pace() > 0.5f, 200f));
        girl.PoseForPicture();
        World.Run(3f);
        Assert.StartsWith("pose-", girl.Object.Get<Animator>()!.StateName());
        Assert.Null(girl.CurrentUrge);
        Assert.True(World.RunUntil(() => Pace() > 0.5f, 200f));
    }

    [Fact]
    public void A_student_who_slips_through_the_ground_comes_back()
    {
        var kimi = World.All<Mind>().First(static m => m.Object.Name == "Kimi Nakano");
        // Far below the ground, so that only being brought back can explain the height found one
        // second later.
        kimi.Transform.Position = new(0f, -60f, 0f);
        World.Run(1f);
        Assert.InRange(kimi.Transform.Position.Y, -0.5f, 14f);
    }

    [Fact]
    public void A_student_before_a_bench_makes_way_for_the_player_who_sits_down_there()
    {
        var kimi = World.All<Mind>().First(static m => m.Object.Name == "Kimi Nakano");
        // Waits until she is up. The comparison with true also lets a missing Sitter through, as
        // null is not true.
        World.RunUntil(() => kimi.Object.Get<Sitter>()?.IsSeated != true, 100f);
        var seat = World.All<Seat>().First(s => s.IsFree && Acts.IsNear(s.Transform.Position, kimi.Habits.FavouritePlace, 8f));
        // She stands 0.45 in front of the seat and the player 0.6, which is 0.15 apart. The
        // distance of more than 0.8 asked for below can therefore only come about if one of them
        // moves.
        kimi.Object.Get<NavAgent>()!.Warp(seat.Transform.Position + (seat.Transform.Forward * 0.45f));
        Player.Transform.Position = seat.Transform.Position + (seat.Transform.Forward * 0.6f);
        Player.Get<Sitter>()!.SitDown(seat);
        // The player has to be really seated first, as the distance is then measured from where
        // the player sits.
        Assert.True(World.RunUntil(() => Player.Get<ThirdPersonCharacter>()!.isSitting(), 5f));
        Assert.True(World.RunUntil(() => Vector3.Distance(kimi.Transform.Position, Player.Transform.Position) > 0.8f, 12f));
    }

    [Fact]
    public void A_companion_comes_along_to_the_next_map_but_not_past_the_start_menu()
    {
        World.All<Mind>().First(static m => m.Object.Name == "Kimi Nakano").ComeAlong(Player);
        MapExit.Instance.Travel(AllStaticMemberVariable.SCENE_NAME_MAP_TWO);
        // Travelling takes game time, so the test waits for the scene's name. The lambda is static
        // and cannot use this instance's World, hence GameState.World.
        Assert.True(World.RunUntil(static () => GameState.World.ActiveScene.Name == AllStaticMemberVariable.SCENE_NAME_MAP_TWO, 60f, 0.05f));
        World.Run(2f);
        // Found again by name on the new map instead of keeping the object from the school.
        var kimi = World.Find("Kimi Nakano")!;
        Assert.InRange(Vector3.Distance(kimi.Transform.Position, Player.Transform.Position), 0f, 5f);
        Assert.True(Engagements.Of(kimi).Does(Favours.Follows));

        UIOptions.Instance.mainCamera1!.Object.Get<DialogueReader>()!.TalkTo(kimi);
        World.Run(0.1f);
        var talk = DialogueManager.Instance.Talk!;
        // Takes the first choice wherever there is one and continues otherwise. The limit of 50
        // steps ends the loop even if the talk never does, and the assertion on the identity cards
        // then decides.
        for (int i = 0; i < 50 && !talk.IsOver; i++)
        {
            if (talk.Choices is [var first, ..])
            {
                talk.Choose(first);
            }
            else
            {
                talk.Continue();
            }
        }

        World.Run(0.5f);
        Assert.Contains(kimi.Name, SaveGame.Instance.newJSON.jsonStoryMode.storymodeScannedIdentityCards);
        // The talk has opened the card's screen; if it had not, this line would fail. It is closed
        // before the trip to the start menu.
        World.Interface.Screen<IdentityCard>()!.Close();

        MapExit.Instance.GoToStartMenu();
        Assert.True(World.RunUntil(AllStaticMemberVariable.isSTARTSCENELOADED, 60f, 0.05f));
        // Entering the same map again after the menu shows that her following ended there, since
        // she would otherwise turn up as she did above.
        World.EnterScene(AllStaticMemberVariable.SCENE_NAME_MAP_TWO);
        World.Run(2f);
        Assert.Null(World.Find("Kimi Nakano"));
    }

    [Fact]
    public void A_companion_walks_beside_the_player_and_not_between_them_and_the_camera()
    {
        var (start, way) = (new Vector3(0f, 0f, 12f), Vector3.UnitZ);
        var kimi = World.Find("Kimi Nakano")!;
        Player.Transform.Position = start;
        Player.Transform.Rotation = Angles.Look(way);
        // She begins 2 m straight behind the player, with no sideways distance at all, so she has
        // to move out to the side by herself.
        kimi.Get<NavAgent>()!.Warp(start - (way * 2f));
        kimi.Get<Mind>()!.ComeAlong(Player);
        World.Run(3f);
        // The player looks along Z, so the difference in X is the sideways distance. Less than 0.6
        // would put her in line with the player and the view from behind.
        Assert.InRange(MathF.Abs(kimi.Transform.Position.X - Player.Transform.Position.X), 0.6f, 1.5f);

        // The player jumps back 25 m and only one second passes. That is too short to catch up on
        // foot, so a companion left behind has to be brought near.
        Player.Transform.Position = start - (way * 25f);
        World.Run(1f);
        Assert.InRange(Vector3.Distance(kimi.Transform.Position, Player.Transform.Position), 0f, 4f);
    }

    [Fact]
    public void The_view_goes_along_with_a_student_until_the_panel_closes_or_all_are_sent_home()
    {
        // Gives the name of the camera with the highest order among those without a Target, which
        // is the one whose picture the player sees. Cameras that draw into a Target are left out,
        // as they would not show on the screen.
        string View() => World.All<Camera>().Where(static c => c.Target is null).MaxBy(static c => c.Order)!.Object.Name;
        var girl = World.Find("Kimi Nakano")!;
        World.Interface.Click("school-life");
        World.Run(0.1f);
        World.Interface.Click(girl.Name);
        World.Run(2f);
        Assert.Equal("WatchCamera", View());
        Assert.InRange(Vector3.Distance(World.Find("WatchCamera")!.Transform.Position, girl.Transform.Position), 0.5f, 4f);
        // While the panel is open the player must not walk. The last line of the test checks that
        // this bar is lifted again.
        Assert.False(Engagements.OwnCan(Bars.Walking));

        World.Interface.Click("The day");
        World.Interface.Click("send-home");
        World.Interface.Click("yes");
        World.Run(0.1f);
        // The view has to return to the main camera as soon as the students are sent home, while
        // the panel is still open.
        Assert.Equal("MainCamera", View());
        World.Interface.Click("close");
        World.Run(10f);
        Assert.Empty(World.All<Mind>());
        Assert.True(Engagements.OwnCan(Bars.Walking));
    }

    [Fact]
    public void No_camera_goes_along_to_a_washroom()
    {
        var girl = World.Find("Kimi Nakano")!;
        World.Interface.Click("school-life");
        World.Run(0.1f);
        World.Interface.Click(girl.Name);
        World.Run(2f);
        var camera = World.Find("WatchCamera")!.Transform;
        // Both are copies of a Vector3, so they keep the old values while the girl and the camera
        // move. The yard is needed to bring her back at the end.
        var (yard, before) = (girl.Transform.Position, camera.Position);
        var door = World.First<Washroom>()!.Transform;
        girl.Get<NavAgent>()!.Warp(door.Position + (door.Forward * 1.5f));
        World.Run(0.5f);
        Assert.Equal(before, camera.Position);
        // A negative product means that she is behind the camera: it has not only stopped but also
        // turned away from her.
        Assert.True(Vector3.Dot(camera.Forward, girl.Transform.Position - camera.Position) < 0f);
        World.Interface.Click("close");
        World.Run(0.1f);
        // Opening the panel again while she is still at the washroom covers the other way in: no
        // watching camera may be made at all, rather than one that stops.
        World.Interface.Click("school-life");
        World.Run(0.1f);
        World.Interface.Click(girl.Name);
        World.Run(0.1f);
        Assert.Null(World.Find("WatchCamera"));

        // Back in the yard the same click gives a camera again, so the refusal depends on where
        // she is and does not last.
        girl.Get<NavAgent>()!.Warp(yard);
        World.Interface.Click(girl.Name);
        World.Run(0.1f);
        Assert.NotNull(World.Find("WatchCamera"));
    }

    [Fact]
    public void A_student_greets_at_the_entrance_in_their_own_way_and_goes_on()
    {
        var door = World.First<SchoolDoor>()!.Transform;
        var girl = World.All<Mind>().First(static m => m is { Nature: Nature.Student, Habits.IsBoundToPlace: false });
        girl.Object.Get<Needs>()!.Settle();
        Assert.True(World.RunUntil(() => girl.CurrentUrge is not null, 10f));
        // She starts 3 m outside, on the negative side of the door's forward direction, so going
        // in leads her past the entrance.
        girl.Object.Get<NavAgent>()!.Warp(door.Position - (door.Forward * 3f));
        var (agent, animator, greeting) = (girl.Object.Get<NavAgent>()!, girl.Object.Get<Animator>()!, Temper.Of(girl.Object).GreetingMovement);
        // GoesIn returns true in all cases and is called for its effect: it steers her inside
        // while the condition is polled. An urge with a repeat time above 100 seconds skips the
        // call, so its own destination is left alone.
        Assert.True(World.RunUntil(() => (girl.CurrentUrge is { LeastRepeatSeconds: > 100f } || GoesIn()) && animator.StateName() == greeting, 20f));
        World.Run(0.8f);
        Assert.Equal(greeting, animator.StateName());
        Assert.InRange(Vector3.Distance(girl.Transform.Position, door.Position), 0f, 2f);
        // The product is her distance past the door along its forward direction. She began at -3,
        // so more than 3 means that she has walked through and on.
        Assert.True(World.RunUntil(() => Vector3.Dot(girl.Transform.Position - door.Position, door.Forward) > 3f, 40f));

        bool GoesIn()
        {
            // A missing destination counts as not leading in, and so does one less than 2 m past
            // the door. Either is replaced by a point 7 m inside.
            if (agent.Destination is not { } goal || Vector3.Dot(goal - door.Position, door.Forward) < 2f)
            {
                agent.Destination = door.Position + (door.Forward * 7f);
            }

            return true;
        }
    }

    [Fact]
    public void Tidy_people_wipe_up_the_paint_before_them()
    {
        var girl = World.All<Mind>().First(static m => m is { Nature: Nature.Student, Habits.IsBoundToPlace: false });
        girl.Object.Get<Needs>()!.Manners = Manners.Tidy;
        girl.Object.Get<NavAgent>()!.Warp(new(0f, 0f, 20f));
        Splashes.Of(World).Hit(new(1.5f, 0.8f, 20f), -Vector3.UnitY);
        World.Run(0.1f);
        // Shows that there is paint to begin with; otherwise the wait for a count of 0 could pass
        // with nothing wiped up.
        Assert.Equal(1, Splashes.Of(World).Count);
        Assert.True(World.RunUntil(() => Splashes.Of(World).Count == 0, 30f));
    }

    [Fact]
    public void A_student_who_stands_about_greets_a_passing_player_only_once()
    {
        World.First<Timetable>()!.HasPausedNeeds = true;
        var girl = World.All<Mind>().First(m => Vector3.Distance(m.Transform.Position, Player.Transform.Position) > 15f);

        // The student greets only once in a while, so the player stays away until the student has time.
        Assert.True(World.RunUntil(() => KeepAway() && girl.HasTime, 200f));
        string greeting = Temper.Of(girl.Object).GreetingMovement;

        // At most 600 tries of 0.3 seconds, which is three minutes of game time, for the first
        // greeting.
        bool hasWaved = false;
        for (int i = 0; i < 600 && !hasWaved; i++)
        {
            hasWaved = Waves();
        }

        Assert.True(hasWaved);
        // The sequence is lazy, so the assertion itself runs the game: 90 tries of 0.3 seconds
        // make 27 seconds in which no second greeting may begin.
        Assert.DoesNotContain(true, Enumerable.Range(0, 90).Select(_ => Waves()));

        bool KeepAway()
        {
            Player.Transform.Position = girl.Transform.Position + new Vector3(0f, 0f, 15f);
            return true;
        }

        // Puts the player 2 m before her face and tells whether a greeting began in the next 0.3
        // seconds. It compares the state before and after, so a greeting that is still going on
        // does not count as a second one.
        bool Waves()
        {
            Player.Transform.Position = girl.Transform.Position + (girl.Transform.Forward * 2f);
            string before = girl.Object.Get<Animator>()!.StateName();
            World.Run(0.3f);
            return before != greeting && girl.Object.Get<Animator>()!.StateName() == greeting;
        }
    }
}
