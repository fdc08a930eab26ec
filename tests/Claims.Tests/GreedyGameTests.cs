/*
 * Plays Ann's game as the World under test, against a second client whose calls, edits and object
 * states the tests send as Ben. A test usually lets both meet on a map, places them, sends a claim
 * once or in every step, and then checks what Ann's world shows. Until waits for a condition, For
 * repeats an action for some seconds, and World.Run lets the world's time pass. Where nothing may
 * happen, a wait or a counter often proves first that the claim arrived. Rules that depend on
 * distance make the exact positions matter.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Economy;
using Kobura.Game.Interactions;
using Kobura.Game.Island;
using Kobura.Game.Minigames;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Multiplayer.Students;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Rides;
using Kobura.Game.Social;
using Kobura.Game.Story;
using Kobura.Game.UserContent.Casts;
using Kobura.Game.UserContent.Worlds;
using Kobura.Protocol.Looks;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Server.Rooms;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

/// <summary>Ben's game sends false claims, from as far away as it can, and about things that aren't his.</summary>
public sealed class GreedyGameTests(RoomsFixture rooms) : GreedyGame(rooms)
{
    // The roof of the school, to which no way leads.
    private static readonly Vector3 Roof = new(0f, 16f, 40f);

    /// <summary>
    /// The thing is sent 2.5 times a second. The ranges say how many moves may show: few when it is
    /// 0.6 from Ann, most when it is 9 away, and few again when a student stands near it.
    /// </summary>
    [Theory]
    [InlineData(0.6f, 0.4, 1.5)]
    [InlineData(9f, 1.7, 3)]
    [InlineData(9f, 0.4, 1.5, true)]
    public async Task A_built_thing_that_keeps_moving_moves_slowly_beside_people(float far, double leastPerSecond, double mostPerSecond, bool isAtStudent = false)
    {
        await Meet(Meadow);
        var ground = World.First<BuildingGround>()!;
        Ann.Transform.Position = ground.Transform.Position;
        Move(ground.Transform.Position - new Vector3(0f, 0f, 1f));
        if (isAtStudent)
        {
            // The thing will be at -9 and the student at -8.4, so they are 0.6 apart.
            World.Spawn("people/girl", ground.Transform.Position - new Vector3(0f, 0f, far - 0.6f));
        }

        var post = new PlacedThing(PlacedThing.NewId(), ThingKind.Find("flower-pot")!, new Form(default, Quaternion.Identity, Vector3.One), 0);
        var seen = new List<Vector3>();
        double begun = World.Time.RealNow;
        int last = -1;
        await For(8f, () =>
        {
            // Counts steps of 0.4 seconds of real time, and an edit goes out only when the number
            // changes.
            int now = (int)((World.Time.RealNow - begun) / 0.4);
            if (now != last)
            {
                // Even and odd steps differ by 0.2, so no edit repeats the place before it.
                var moved = post with { Form = post.Form with { Place = new Vector3(0f, 0.5f, -far - (now % 2 * 0.2f)) } };
                BensGame.Edit(DocumentKind.Things, [new DocumentEntry(Convert.ToInt64(post.Id, 16), 0, Encoding.UTF8.GetBytes(moved.ToText()))]);
            }

            last = now;
            // Compares with the last place seen, so frames without a move aren't counted.
            if (ground.Shown(post.Id) is { } it && (seen.Count == 0 || seen[^1] != it.Transform.Position))
            {
                seen.Add(it.Transform.Position);
            }
        });
        // Divides by the time that really passed, which may differ from the 8 seconds asked for.
        Assert.InRange(seen.Count / (World.Time.RealNow - begun), leastPerSecond, mostPerSecond);
    }

    [Fact]
    public async Task A_ball_below_a_players_feet_neither_lifts_nor_shakes_the_player()
    {
        await Meet(Meadow);
        var feet = Ann.Transform.Position;
        var ball = World.Spawn("loose/football", feet + (Vector3.UnitX * 2f));
        // The name ties this football to the object that Ben creates with the same name as its
        // data.
        ball.Add(new RoomName { Name = "ball" });
        var bens = BensGame.CreateObject(ThingTemplate.Name, ball.Transform.Position, Quaternion.Identity, ["ball"])!;
        float highest = 0f;
        await For(3f, () =>
        {
            // Jumps between Ann's feet and 0.6 above them every quarter of a second. The extra
            // state is passed on unchanged.
            BensGame.SetState(bens, feet with { Y = feet.Y + (World.Time.RealNow % 0.5 < 0.25 ? 0f : 0.6f) }, Quaternion.Identity, bens.Latest.Extra.ToArray());
            highest = MathF.Max(highest, Ann.Transform.Position.Y - feet.Y);
        });
        // The highest point of all steps counts, so even a short lift would fail.
        Assert.InRange(highest, 0f, 0.05f);

        // The ball doesn't follow Ben's hips either.
        var hips = feet + new Vector3(0f, 0.8f, 2.8f);
        Move(feet + (Vector3.UnitZ * 3f));
        await Until(() => Vector3.Distance(Ben.Transform.Position, feet) < 3.5f);
        // The height varies by up to 0.1, so the ball is reported as moving near Ben's hips all
        // the time.
        await For(1f, () => BensGame.SetState(bens, hips + (Vector3.UnitY * (float)(World.Time.RealNow % 0.1)), Quaternion.Identity, bens.Latest.Extra.ToArray()));
        // Ann's game must keep the ball away from the place that Ben's game claims.
        Assert.True(Vector3.Distance(ball.Transform.Position, hips) > 0.4f);

        // Beside Ann, the ball is where Ben's game puts it.
        await Until(() =>
        {
            // Sent until it takes effect. The place is about 0.51 from Ann's feet, within the 0.7
            // asked for.
            BensGame.SetState(bens, feet + new Vector3(0.5f, 0.12f, 0f), Quaternion.Identity, bens.Latest.Extra.ToArray());
            return Vector3.Distance(ball.Transform.Position, feet) < 0.7f;
        });
    }

    [Fact]
    public async Task A_party_game_waits_until_the_player_has_closed_the_builder()
    {
        const int HideAndSeek = 1;
        // The play mode is set in the callback given to Meet, before the test goes on.
        await Meet(Meadow, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.Play] = HideAndSeek }));
        var field = World.First<GameField>()!;
        var builder = World.Interface.Open<BuilderScreen>();
        Claim("start game", 20, "01", 1, BensGame.ServerTime, 0);
        await Until(() => field.Rounds.Count > 0);
        // Time in which a known round could wrongly start for Ann or close her screen.
        World.Run(1f);
        Assert.Null(field.Round);
        Assert.Same(builder, World.Interface.Screen<BuilderScreen>());
        builder.Close();
        await Until(() => field.Round is not null);

        // The round ends when Ann hides Ben, the seeker.
        await Hide();
        await Until(() => field.Round is null);
    }

    [Fact]
    public async Task Thrown_shoes_dont_knock_players_off_the_glass_bridge()
    {
        await Meet(Fair);
        var field = World.First<GameField>()!;
        Claim("start game", 6, "01", 1, BensGame.ServerTime, 0);
        // Lets the round run for half a second before the first shoe flies.
        await Until(() => field.Round is { Time: > 0.5f });
        var (life, met) = (Ann.Get<Life>()!, 0);
        life.Met += _ => met++;
        await Until(() =>
        {
            // Ben steps behind Ann anew for each throw, since she may have moved.
            Move(Ann.Transform.Position - (Ann.Transform.Forward * 1.5f));
            Claim("throw shoe", Ann.Transform.Forward);
            return met > 2 || field.Round?.Player is null;
        });
        // Fails if the loop ended because Ann left the round and not because of three hits.
        Assert.NotNull(field.Round?.Player);
        Assert.Equal(Life.Full, life.Left);
    }

    [Fact]
    public async Task Thrown_shoes_dont_hurt_players_who_build()
    {
        await Meet(Meadow);
        World.Interface.Open<BuilderScreen>();
        var (life, met) = (Ann.Get<Life>()!, 0);
        life.Met += _ => met++;
        // Ends only after three hits, so full life at the end can't come from shoes that missed.
        await Until(() =>
        {
            Move(Ann.Transform.Position - (Ann.Transform.Forward * 1.5f));
            Claim("throw shoe", Ann.Transform.Forward);
            return met > 2;
        });
        Assert.Equal(Life.Full, life.Left);
    }

    [Fact]
    public async Task An_invisible_players_sparks_are_invisible_too()
    {
        await Meet(Meadow);
        // The changed look gives Ben sparks; the next line waits for them, so that their absence
        // later means something.
        Claim(LookRecord.Change, Records.ToJson(new EquippedKoburaTransfer { STROKE_R = 3 }));
        await Until(() => Sparks() > 0);
        Claim("be unseen", true);
        await Until(() => Disguise.Conceals(Ben));
        World.Run(0.1f);
        Assert.Equal(0, Sparks());
        Claim("be unseen", false);
        // The sparks return, so being unseen hides them only for a time.
        await Until(() => Sparks() > 0);

        Claim("be unseen", true);
        await Until(() => Disguise.Conceals(Ben));

        Ann.Get<EnergyBalls>()!.Gather();
        World.Run(0.2f);
        // Ann gathers an energy ball, and Ben takes over the state that her game sends. If he were
        // visible, he would show a ball as well.
        Move(Ben.Transform.Position, Ann.Get<NetView>()!.Extra);
        await For(1f);
        // The one ball is Ann's.
        Assert.Single(World.All<EnergyBall>());

        // Adds up the particles of every emitter on Ben or below him; without emitters the sum is
        // 0.
        int Sparks() => Ben.AllBelow<ParticleEmitter>().Sum(static e => e.Count);
    }

    [Fact]
    public async Task Paint_disappears_with_a_player_who_is_put_out_or_blocked()
    {
        await Meet(Meadow);
        var nora = await Another("Nora");
        nora.Join(BensGame.Room!.Name);
        await Until(() => nora.Room is not null);
        nora.CreateObject(AvatarTemplate.Name, Ann.Transform.Position, Quaternion.Identity);
        // Three avatars, Ann's, Ben's and Nora's, must exist before the loop goes through them.
        await Until(() => World.All<Avatar>().Count == 3);
        var paint = Splashes.Of(World);
        foreach (var painter in World.All<Avatar>())
        {
            // A splash belongs to whoever is acting, so each avatar leaves one in its own name.
            World.Acting = painter.Object;
            paint.Hit(Ann.Transform.Position + Vector3.UnitY, -Vector3.UnitY);
        }

        // Set back, so that nothing later counts as an avatar's deed.
        World.Acting = null;
        Assert.Equal(3, paint.Count);
        BensGame.PutOut(BensGame.Players.Single(static p => p.Name == "Nora"));
        // Nora's splash goes with her. Blocking Ben then takes his, and Ann's own is left.
        await Until(() => paint.Count == 2);

        await Block();
        await Until(() => paint.Count == 1);
    }

    [Fact]
    public async Task The_name_of_a_hidden_player_appears_nowhere()
    {
        await Meet(Fair);
        double start = BensGame.ServerTime;
        Claim("start game", 3, "01", 1, start, 0);
        // Ben enters the round with his own number, which gives him a figure with a name on it.
        Claim("play game", 3, "01", 1, start, 0, BensGame.Me!.Number, true);
        await For(1f);
        Claim("move figure", start, 0, 0);
        Claim("speak quickly", 0, "White");
        // The name must first be visible on the figure and in the log, or hiding it would prove
        // nothing.
        await Until(() => IsNamed() == true && CanvasLoggerManager.Instance.Find("Ben").Count > 0);
        await Hide();
        await For(0.1f);
        // Assert.False fails on null too, so the figure must still be there, only without its
        // name.
        Assert.False(IsNamed());

        // Collects notices from here on; Ben's leaving and coming back are occasions to name him.
        var read = Notices();
        string room = BensGame.Room!.Name;
        BensGame.Leave();
        await Until(() => World.Room!.Players.Count == 1);
        BensGame.Join(room);
        await Until(() => World.Room!.Players.Count == 2);
        Assert.DoesNotContain(read, static n => n.Contains("Ben", StringComparison.Ordinal));
        Assert.Empty(CanvasLoggerManager.Instance.Find("Ben"));

        // Null as long as there is no figure of Ben, otherwise whether its name is drawn.
        bool? IsNamed() => World.All<GameFigure>().FirstOrDefault(static f => f.Owner.Player?.RealName == "Ben")?.Object.Get<MeshRenderer>()!.Enabled;
    }

    [Fact]
    public async Task An_invisible_player_blocks_neither_the_way_nor_the_camera()
    {
        await Meet(Meadow);
        var body = Ben.Get<CharacterBody>()!;
        // Shows that Ben is solid at first, so that the change below comes from the claim.
        Assert.False(body.IsPassable);
        Claim("be unseen", true);
        // Close beside Ann and raised, where a solid body could be in the way of her camera.
        Move(Ann.Transform.Position + new Vector3(0.5f, 1.2f, 0f));
        await Until(() => body.IsPassable && Vector3.Distance(Ben.Transform.Position, Ann.Transform.Position) < 1.5f);
        var view = World.First<FollowCamera>()!;
        view.LookAt(Ann.Transform.Position + new Vector3(0f, 12f, 8f));
        view.View = CameraView.Phone;
        World.Run(1f);
        // The camera still looks steeply up, as it was told to; Ben's body hasn't turned it aside.
        Assert.True(view.Transform.Forward.Y > 0.5f);
        Claim("be unseen", false);
        await Until(() => !body.IsPassable);
    }

    /// <summary>
    /// One place is the roof on map 1, the other lies 900 kilometres outside the meadow.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_ball_comes_back_from_a_place_that_nobody_can_reach(bool isOnRoof)
    {
        await Meet(isOnRoof ? 1 : Meadow);
        var nowhere = isOnRoof ? Roof : new Vector3(900_000f, 0f, 0f);
        var ball = World.All<RigidBody>().First(static b => b.Object.Name.StartsWith("football", StringComparison.Ordinal)).Object;
        var home = ball.Transform.Position;
        Move(home + Vector3.UnitX);
        Ann.Transform.Position = home - (Vector3.UnitX * 0.7f);
        // Ann stands close and the ball rolls, which makes her game share it. Ben then learns the
        // name under which it is shared.
        ball.Get<RigidBody>()!.Velocity = Vector3.UnitX;
        await Until(() => BensGame.Objects.Values.Any(static o => o.Template == MapThings.Thing));
        object? name = BensGame.Objects.Values.First(static o => o.Template == MapThings.Thing).Data[0];

        // A ball that still rolls beside Ann is hers again at once.
        ball.Get<RigidBody>()!.Velocity = default;
        // A second object with the same name claims the ball for a place out of reach.
        BensGame.CreateObject(MapThings.Thing, nowhere, Quaternion.Identity, [name]);
        // Waits until the false place has reached Ann's game, so that the ball's return isn't
        // judged too early.
        await Until(() => World.Room!.Objects.Values.Any(o => o.Latest.Position == nowhere));
        await For(1.5f);
        await Until(() => Vector3.Distance(ball.Transform.Position, home) < 2f);
    }

    [Fact]
    public async Task A_ball_stays_on_high_ground_while_somebody_plays_there()
    {
        await Meet(Meadow);
        var ground = new Vector3(0f, 30f, 0f);
        // Remembered, so that the test can wait until the navigation has taken in the new ground.
        int known = World.Get<Navigation>().Version;
        World.ActiveScene.Add("ground", ground).Add<BoxCollider>(static c => c.Size = new(30f, 1f, 30f));
        await Until(() => World.Get<Navigation>().Version > known);
        var ball = World.All<RigidBody>().First(static b => b.Object.Name.StartsWith("football", StringComparison.Ordinal)).Object;
        // Ann and the ball are 12 apart on the same raised ground, so she can walk to it.
        Ann.Transform.Position = ground + new Vector3(-6f, 0.6f, 0f);
        ball.Transform.Position = ground + new Vector3(6f, 0.7f, 0f);
        await For(1.5f);
        // A ball that was brought back would lie far below.
        Assert.True(ball.Transform.Position.Y > 29f);
    }

    [Fact]
    public async Task The_teleport_list_keeps_hiding_players_for_those_outside_the_game()
    {
        const int HideAndSeek = 1;
        await Meet(Meadow, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.Play] = HideAndSeek }));
        // Backdated by ten seconds, so the round's time is above 0 as soon as it is known. It
        // names Ann's number.
        Claim("play game", 20, "01", 1, BensGame.ServerTime - 10, 0, World.Room!.Me!.Number, true);
        await Until(() => World.First<GameField>()!.Rounds is [{ Time: > 0f }]);
        await For(0.5f);
        Assert.Single(Ann.Get<Teleport>()!.ToPlayers());
    }

    [Fact]
    public async Task The_teleport_list_leaves_out_players_who_hide_in_the_same_game()
    {
        const int HideAndSeek = 1;
        await Meet(Meadow, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.Play] = HideAndSeek }));
        // Start is tried again until it succeeds.
        await Until(() => World.First<GameField>()!.Start(PartyGame.Find(20)!));
        await Until(() => Told.Exists(static c => c.Name == "play game"));
        // Ben answers with the arguments he was sent, so both games mean the same round.
        BensGame.Call(CallTarget.All, "play game", [.. Told.Last(static c => c.Name == "play game").Arguments], buffered: true);
        await Until(() => Ben.Get<Hiding>() is not null);
        Assert.Empty(Ann.Get<Teleport>()!.ToPlayers());
    }

    [Fact]
    public async Task Another_game_cant_move_the_bricks_of_a_wall()
    {
        await Meet(1);
        var brick = World.First<LooseBrick>()!.Object;
        var home = brick.Transform.Position;
        Move(home + Vector3.UnitX);
        await Until(() => Vector3.Distance(Ben.Transform.Position, home) < 2f);
        // Builds the shared name from the brick's name and place by the game's own rule, so the
        // claim really means this brick.
        BensGame.CreateObject(MapThings.Thing, home + Vector3.UnitZ, Quaternion.Identity, [MapThings.NameOf(brick.Name, home)]);
        // The shared object exists in Ann's game by now, yet the brick must stay exactly where it
        // was.
        await Until(() => World.First<SharedThing>() is not null);
        await For(0.5f);
        Assert.Equal(home, brick.Transform.Position);
    }

    [Fact]
    public async Task Only_the_game_that_moves_a_student_can_make_the_student_speak()
    {
        await Meet(1, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        // Students appear some time after the start, and the navigation isn't ready at once.
        await Until(() => World.All<Needs>().Count > 0 && World.Get<Navigation>().IsReady);
        var student = World.All<Needs>()[0].Object;
        // The student is within earshot, but too far away for a greeting.
        var (place, line) = (Ann.Transform.Position + (Vector3.UnitX * 7f), 0);
        student.Transform.Position = place;
        // Repeats the claim for a second while Ben's game has no object for the student, and
        // nothing may be heard.
        await For(1f, Speak);
        Assert.False(SpeechBubbles.IsSpeaking(student));
        // From here on Ben's game moves the student, and the same claim has to work.
        BensGame.CreateObject(StudentTemplate.Name, place, Quaternion.Identity, [student.Name]);
        await Until(() =>
        {
            Speak();
            return SpeechBubbles.IsSpeaking(student);
        });

        void Speak() => Claim("say line", student.Name, line++ % 8);
    }

    [Fact]
    public async Task A_squatting_student_keeps_a_distance_from_players()
    {
        await Meet(1, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        await Until(() => World.All<Needs>().Count > 0 && World.Get<Navigation>().IsReady);
        var student = World.All<Needs>()[0].Object;
        student.Transform.Position = Ann.Transform.Position + Ann.Transform.Forward;
        var told = BensGame.CreateObject(StudentTemplate.Name, student.Transform.Position, Quaternion.Identity, [student.Name])!;
        // Ben's states count only once his game leads the student.
        await Until(() => student.Get<Animator>()!.IsLed);
        byte[] squats = new byte[14];
        // Looks up the pose's number at run time, so new states in the controller don't break the
        // test. It is split into two bytes, the low one first: 300 would become 44 and 1.
        int number = PersonController.Shared.Layers[PersonController.Body].States.Keys.ToList().IndexOf("Squat");
        (squats[0], squats[6], squats[7], squats[8]) = (1, (byte)number, (byte)(number >> 8), 7);
        var (head, hips) = (student.Get<Skeleton>()!["Head"]!, Ann.Get<Skeleton>()!["Hips"]!);
        // Level distance from Ann's hips to the student's head, which leans forward in a squat.
        Vector3 Gap() => (head.Position - hips.Position) with { Y = 0f };

        // Ben's game tries to move the student ever closer to Ann.
        var shift = Ann.Transform.Forward * 0.6f;
        await For(3f, () =>
        {
            // The gap points from Ann to the student, so subtracting a part of it pulls the
            // student closer with each step.
            shift -= Gap() * 0.05f;
            BensGame.SetState(told, Ann.Transform.Position + shift, Angles.Look(-Ann.Transform.Forward), squats);
        });
        // The pose itself is accepted; only the place is corrected.
        Assert.Equal("Squat", student.Get<Animator>()!.StateName());
        Assert.InRange(Gap().Length(), 0.3f, 1f);
    }

    /// <summary>
    /// Covers both ways of being busy with Ann: a pose for a photo and a conversation.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Another_game_cant_take_a_student_who_talks_or_poses_with_the_player(bool poses)
    {
        await Meet(1, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        await Until(() => World.All<Needs>().Count > 0);
        var student = World.All<Needs>()[0].Object;
        student.Transform.Position = Ann.Transform.Position + Vector3.UnitX;
        Assert.True(poses ? student.GetOrAdd<PhotoModel>().Begin()
            : DialogueManager.Instance.StartConversation(student.Get<ConversationTrigger>()!.Conversation, Ann, student));
        // Ann's game must own the student and have sent a state, so that Nora's claim comes
        // second.
        await Until(() => BensGame.Objects.Values.Any(o => o.Owner == World.Room!.Me!.Number && o.Template == StudentTemplate.Name && o.Latest.Extra.Length > 0));
        var nora = await Another("Nora");
        nora.Join(BensGame.Room!.Name);
        await Until(() => nora.Room is not null);
        nora.CreateObject(AvatarTemplate.Name, student.Transform.Position, Quaternion.Identity);
        // Nora stands at the same spot and names the same student, so distance can't be the reason
        // for a refusal.
        nora.CreateObject(StudentTemplate.Name, student.Transform.Position, Quaternion.Identity, [student.Name]);
        await For(1f);
        Assert.False(student.Get<Animator>()!.IsLed);
    }

    [Fact]
    public async Task A_student_who_was_helped_up_cant_be_felled_again_at_once()
    {
        await Meet(1, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        // Takes a student whom Ann's game moves, as it decides whether the student falls.
        await Until(() => World.All<SharedStudent>().Any(static s => s is { IsMovedHere: true, Student: not null }));
        var shared = World.All<SharedStudent>().First(static s => s is { IsMovedHere: true, Student: not null });
        var student = shared.Student!;

        // Ben's avatar copies the state that Ann's shows.
        Ann.Get<ToolBelt>()!.Borrow(RangeBlasters.All[1]);
        World.Run(0.5f);
        Ann.Get<Aiming>()!.Aim();
        byte[] aims = [];
        await Until(() =>
        {
            // Copied anew each time, until Ben's avatar holds its blaster up as Ann's does.
            aims = AnnShows.ToArray();
            Move(student.Transform.Position + Vector3.UnitZ, aims);
            return Ben.Get<Trigger>()!.IsUp;
        });
        // Ann puts her blaster away; Ben goes on with the saved bytes.
        Ann.Get<ToolBelt>()!.Take(null);
        await Until(IsFelled);
        FallingOver.Lift(student);
        // IsFelled shoots again at each check, so the student withstands fresh hits for 4 seconds.
        await For(4f, () => Assert.False(IsFelled()));
        World.Run(20f);
        // After 20 more seconds a hit works again: the protection is only for a time.
        await Until(IsFelled);

        // Not a mere question: each call moves Ben beside the student, claims a hit and then
        // looks.
        bool IsFelled()
        {
            Move(student.Transform.Position + Vector3.UnitZ, aims);
            Claim("hit with paint", new[] { shared.View.Id }, new[] { "" }, new[] { 6 }, false);
            return FallingOver.IsDown(student);
        }
    }

    [Fact]
    public async Task A_student_keeps_the_pose_for_a_photo_when_the_host_comes_back()
    {
        await Meet(1, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        await Until(() => World.All<Needs>().Count > 0);
        string room = BensGame.Room!.Name;
        BensGame.Leave();
        // With Ben gone, Ann's game is the master and runs the students itself.
        await Until(() => World.Room!.IsMaster);
        var student = World.All<Needs>()[0].Object;
        student.Transform.Position = Ann.Transform.Position + Vector3.UnitX;
        Assert.True(student.GetOrAdd<PhotoModel>().Begin());
        await Until(() => student.Get<PhotoModel>()!.IsReady);
        BensGame.Join(room);
        // Ben is master again, which is the moment when the student could be taken out of the
        // pose.
        await Until(() => BensGame.Room is not null && !World.Room!.IsMaster);
        await For(1f);
        Assert.True(student.Get<PhotoModel>()!.IsOn);
    }

    [Theory]
    [InlineData("start game")]
    [InlineData("play game")]
    public async Task A_blocked_player_can_neither_announce_a_game_nor_take_others_into_it(string deed)
    {
        await Meet(Fair);
        await Block();
        // A notice left over from before would be mistaken for one that the claim caused.
        await Until(() => World.Interface.Find("notice") is null);
        object?[] start = [1, "01", 1, BensGame.ServerTime, 0];
        Claim(deed, deed == "start game" ? start : [.. start, BensGame.Me!.Number, true]);
        // The round is known, so the claim was received, but it neither shows a notice nor takes
        // Ann along.
        await Until(() => World.First<GameField>()!.Rounds.Count > 0);
        Assert.Null(World.Interface.Find("notice"));
        await For(1f);
        Assert.Null(World.First<GameField>()!.Round);
    }

    [Fact]
    public async Task A_player_who_lies_before_a_seat_doesnt_block_it_for_long()
    {
        await Meet(Meadow);
        World.Run(1f);
        var (reader, life) = (World.First<DialogueReader>()!, Ann.Get<Life>()!);
        life.Take(new Hit(100, null));
        World.Run(1f);
        // A copy of what Ann's game sends while she lies on the ground, for Ben to use later.
        byte[] dizzy = Ann.Get<NetView>()!.Extra.ToArray();
        // Ann has to be up again before she can turn to a seat.
        Assert.True(World.RunUntil(() => !life.IsOut, 10f));
        var seat = World.All<Seat>().First(static s => s.IsFree && s.Object.Tag == AllStaticMemberVariable.Tag.SCHOOL_CHAIR);
        var place = seat.Transform.Position with { Y = 0.05f };
        var way = seat.Transform.Forward with { Y = 0f };
        // 0.9 before the chair and facing it, so that the reader picks the chair.
        Ann.Transform.SetPositionAndRotation(place + (way * 0.9f), Angles.Look(-way));
        World.First<FollowCamera>()!.GoBehind(Ann.Transform);
        await Until(() => reader.Target == seat.Object);

        // Ben lies 0.8 to the side of the chair and draws the reader's attention to himself.
        Move(place + (Vector3.Cross(way, Vector3.UnitY) * 0.8f), dizzy);
        await Until(() => reader.Target == Ben);
        World.Run(1f);
        // Stands for the player's double tap. After it, the chair must become the target again,
        // although Ben still lies there.
        reader.doubleTapD = true;
        await Until(() => reader.Target == seat.Object);
    }

    [Fact]
    public async Task Blocking_a_player_removes_the_players_walls()
    {
        await Meet(Meadow);
        var ground = World.First<BuildingGround>()!;
        var wall = new PlacedThing(PlacedThing.NewId(), ThingKind.Find("wall")!, new Form(Vector3.Zero, Quaternion.Identity, Vector3.One), 0);
        BensGame.Edit(DocumentKind.Things, [new DocumentEntry(Convert.ToInt64(wall.Id, 16), 0, Encoding.UTF8.GetBytes(wall.ToText()))]);
        // The wall has to be there first, or its absence after the block would say nothing.
        await Until(() => ground.Shown(wall.Id) is not null);
        await Block();
        await Until(() => ground.Shown(wall.Id) is null);
    }

    [Fact]
    public async Task A_giant_lighthouse_moves_a_player_who_stands_in_its_place_beside_it()
    {
        await Meet(Meadow);
        var at = Ann.Transform.Position;
        // The tower's foot is on the ground at Ann's place, in the largest size that a thing may
        // have.
        var tower = new PlacedThing(PlacedThing.NewId(), ThingKind.Find("lighthouse")!, new Form(at with { Y = 0f }, Quaternion.Identity, new Vector3(PlacedThing.Most)), 0);
        BensGame.Edit(DocumentKind.Things, [new DocumentEntry(Convert.ToInt64(tower.Id, 16), 0, Encoding.UTF8.GetBytes(tower.ToText()))]);
        await Until(() => Vector3.Distance(Ann.Transform.Position with { Y = 0f }, at) > 40f);
        World.Run(3f);
        // After 3 seconds to fall she must be near the ground, not on the tower.
        Assert.InRange(Ann.Transform.Position.Y, -0.5f, 3f);
    }

    [Fact]
    public async Task A_player_on_a_bridge_stays_there_while_others_dye_it_or_build_elsewhere()
    {
        await Meet(Meadow);
        var ground = World.First<BuildingGround>()!;
        var place = Ann.Transform.Position + new Vector3(6f, 0f, 6f);
        var bridge = Thing("bridge", place);
        await Place(bridge);
        Ann.Transform.Position = place + Vector3.UnitY;
        World.Run(1f);
        var stands = Ann.Transform.Position;
        // She stands above the bridge's origin, so it is the bridge that carries her.
        Assert.InRange(stands.Y - place.Y, 0.4f, 1f);
        // The stool is 12 away, so only the arrival of an edit could disturb her.
        await Place(Thing("stool", place - new Vector3(12f, 0f, 0f)));
        await Place(bridge with { Form = bridge.Form with { Color = Color.White } });
        World.Run(1f);
        Assert.True(Vector3.Distance(stands, Ann.Transform.Position) < 0.1f, $"{stands} {Ann.Transform.Position}");

        static PlacedThing Thing(string kind, Vector3 at) => new(PlacedThing.NewId(), ThingKind.Find(kind)!, new Form(at, Quaternion.Identity, Vector3.One), 0);

        Task Place(PlacedThing thing)
        {
            BensGame.Edit(DocumentKind.Things, [new DocumentEntry(Convert.ToInt64(thing.Id, 16), 0, Encoding.UTF8.GetBytes(thing.ToText()))]);
            // Compares the colour too; otherwise the wait for the dyed bridge would end at once,
            // with the old one.
            return Until(() => ground.Shown(thing.Id) is not null && ground.Things[thing.Id]?.Form.Color == thing.Form.Color);
        }
    }

    [Fact]
    public async Task Cubes_of_a_blocked_player_neither_lift_nor_shut_in_the_player()
    {
        await Meet(Meadow);
        var ground = World.Create("Cubes").Add<CubeGround>();
        ground.Transform.Position = Ann.Transform.Position - new Vector3(0.5f, 0f, 0.5f);
        float floor = Ann.Transform.Position.Y;
        // The cube in the middle of the lowest layer and the one numbered after it.
        int feet = CubeGrid.NumberOf(CubeGrid.Side / 2, 0, CubeGrid.Side / 2), beside = feet + 1;
        BensGame.Edit(DocumentKind.Cubes, [new DocumentEntry(feet, 0, [5])]);
        // Ben's cube works before the block, so its loss afterwards is due to the block.
        await Until(() => Ann.Transform.Position.Y > floor + 0.9f);
        await Block();
        await Until(() => Ann.Transform.Position.Y < floor + 0.1f);
        BensGame.Edit(DocumentKind.Cubes, [new DocumentEntry(beside, 0, [5])]);
        await Until(() => BensGame.Document(DocumentKind.Cubes).Count == 2);
        // The cube sent before the block and the one sent after it are both missing for Ann.
        Assert.Equal(0, ground.Cubes.Count);

        // Hidden cubes don't take the place of the player's own cubes either.
        ground.Set(beside, 6);
        await Until(() => ground.Cubes[beside] == 6 && BensGame.Document(DocumentKind.Cubes)[beside] is { Value: [6] });
    }

    [Fact]
    public async Task A_cube_below_a_players_feet_doesnt_lift_the_player_onto_the_roof()
    {
        await Meet(Meadow);
        World.Create("Cubes").Add<CubeGround>().Transform.Position = Ann.Transform.Position - new Vector3(0.5f, 0f, 0.5f);
        float floor = Ann.Transform.Position.Y;
        // Layers 0 and 4 of the same column, below and above Ann.
        var (feet, roof) = (CubeGrid.NumberOf(CubeGrid.Side / 2, 0, CubeGrid.Side / 2), CubeGrid.NumberOf(CubeGrid.Side / 2, 4, CubeGrid.Side / 2));
        BensGame.Edit(DocumentKind.Cubes, [new DocumentEntry(feet, 0, [5]), new DocumentEntry(roof, 0, [5])]);
        await Until(() => Ann.Transform.Position.Y > floor + 0.9f);
        // One cube up and no further, although another surface lies above her.
        Assert.Equal(floor + 1f, Ann.Transform.Position.Y, 0.1f);
    }

    [Fact]
    public async Task Removed_things_are_freed_from_memory()
    {
        await Meet(Meadow);
        var bench = new PlacedThing(PlacedThing.NewId(), ThingKind.Find("bench")!, new Form(Vector3.Zero, Quaternion.Identity, Vector3.One), 0);
        long number = Convert.ToInt64(bench.Id, 16);
        BensGame.Edit(DocumentKind.Things, [new DocumentEntry(number, 0, Encoding.UTF8.GetBytes(bench.ToText()))]);
        await Until(() => Shown(bench.Id).IsAlive);
        // A weak reference to the object itself, taken while it is still shown.
        var shown = Shown(bench.Id);
        BensGame.Edit(DocumentKind.Things, [new DocumentEntry(number, 0, [])]);
        // Waits for a new lookup to find nothing. The saved reference is judged only after the
        // collection.
        await Until(() => !Shown(bench.Id).IsAlive);
        World.Run(2f);
        GC.Collect();
        Assert.False(shown.IsAlive);

        // Kept out of line, so that no strong reference remains in the test's frame during the
        // collection.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Shown(string id) => new(World.First<BuildingGround>()!.Shown(id));
    }

    [Fact]
    public async Task Getting_off_a_ride_outside_the_world_brings_the_player_back()
    {
        await Meet(Meadow);
        World.Run(1.5f);
        var stood = Ann.Transform.Position;
        var bens = Call("HORSE");
        await Until(() => World.All<Ride>().Count > 0);
        var horse = World.All<Ride>()[0];
        var dragon = Call("DRAGON");
        // Once far to the side and once 20 below the ground.
        foreach (var nowhere in (Vector3[])[new(900_000f, 0f, 0f), stood - (Vector3.UnitY * 20f)])
        {
            // Brings the horse back to Ann at the start of each round.
            BensGame.SetState(bens, stood + Vector3.UnitX, Quaternion.Identity);
            // Tries to mount only once the horse is near, and repeats until she sits.
            await Until(() => Vector3.Distance(horse.Transform.Position, stood) < 2f && Ann.Get<Rider>()!.GetOn(horse.Saddles[1]));
            World.Run(1f);
            BensGame.SetState(bens, nowhere, Quaternion.Identity);
            // Either she has lost her saddle or she was carried along; both are allowed here.
            await Until(() => Ann.Get<Rider>()!.Saddle is null || Vector3.Distance(Ann.Transform.Position, nowhere) < 3f);

            // The player doesn't land on a dragon that flies below.
            BensGame.SetState(dragon, nowhere - (Vector3.UnitY * 6f), Quaternion.Identity);
            World.Run(0.5f);
            Ann.Get<Rider>()!.GetOff();
            World.Run(6f);
            // In both cases she ends near the place where she last stood, and not on the dragon 6
            // below.
            Assert.True(Vector3.Distance(Ann.Transform.Position, stood) < 4f, $"{Ann.Transform.Position}");
        }

        RoomObject Call(string ride) =>
            BensGame.CreateObject(RideKind.All.First(k => k.Key == ride).Coats.First().Template, stood + Vector3.UnitX, Quaternion.Identity)!;
    }

    [Fact]
    public async Task A_dragons_fire_cant_hold_a_player_again_at_once()
    {
        await Meet(Meadow);
        var dragon = BensGame.CreateObject("rides/DRAGON/DragonGreen", Ann.Transform.Position - new Vector3(0f, 0.6f, 3.2f), Quaternion.Identity)!;
        // Claims that Ben sits in the dragon's first saddle; Ann's game must see him there before
        // his commands count.
        BensGame.Call(CallTarget.All, "have things", [new[] { $"ride {dragon.Id} 0" }], buffered: true);
        await Until(() => World.First<Dragon>() is { } there && Ben.Get<Rider>()!.Saddle == there.Saddles[0]);
        var read = new List<string>();
        MotionTextManager.Instance.Shown += read.Add;
        var notices = Notices();
        // Breathes sends the command again at each check, until the flames hold Ann.
        await Until(() => Breathes() && !CanWalk());
        Assert.Contains("You got hit by Dragon Flame. It came from the dragon of \"Ben\"", read);

        // A player who only sees the flames reads a message, too.
        Assert.Contains("\"Ben\" lets a dragon breathe fire", notices);
        World.Run(25f);
        // After 25 seconds the hold is over. Its end is the start of the time measured next.
        Assert.True(CanWalk());
        double free = World.Time.Now;
        // Fire is claimed for more than 8 further seconds, and she must still be able to walk.
        await Until(() => Breathes() && World.Time.Now > free + 8);
        Assert.True(CanWalk());

        bool CanWalk() => Engagements.Of(Ann).Can(Bars.Walking);

        // Returns true only so that it can stand in a condition; its purpose is the claim.
        bool Breathes()
        {
            Claim("dragon does", dragon.Id, "fire");
            return true;
        }
    }

    [Fact]
    public async Task Another_game_cant_hit_things_that_only_the_players_game_has()
    {
        await Meet(Meadow);
        var (bottle, hits) = (World.Create("Bottle").Add<Life>(), 0);
        // The bottle is right where Ben swings, so only its absence from his game can protect it.
        bottle.Transform.Position = Ben.Transform.Position;
        bottle.Met += _ => hits++;
        await For(2f, () => Claim("swing toy"));
        Assert.Equal(0, hits);
    }

    /// <summary>
    /// The monster belongs either to the room or to Ben, and neither may work.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Another_game_cant_bring_monsters_to_a_map_without_them(bool ofRoom)
    {
        await Meet(Meadow);
        var bens = BensGame.CreateObject(Monster.Template, Ann.Transform.Position + Vector3.UnitX, Quaternion.Identity, ofRoom: ofRoom)!;
        // The object itself does arrive in Ann's room; it just mustn't become a living monster.
        await Until(() => World.Room!.Objects.ContainsKey(bens.Id));
        World.Run(0.1f);
        Assert.Empty(World.Live<Monster>());
        // The blow's number rises from 1 to 3, so that no attack looks like a repetition of the
        // one before.
        for (byte blow = 1; blow < 4; blow++)
        {
            byte[] told = new byte[23];
            (told[0], told[1], told[3], told[7], told[15]) = ((byte)MonsterAct.Attack1, blow, 100, 10, 10);
            BensGame.SetState(bens, Ann.Transform.Position + Vector3.UnitX, Quaternion.Identity, told);
            await For(0.3f);
            World.Run(2f);
            Assert.Equal(Life.Full, Ann.Get<Life>()!.Left);
        }
    }
}
