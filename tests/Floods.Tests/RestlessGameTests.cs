/*
 * Lets Ben's game send floods of claims, edits, calls and object states into a shared room and
 * checks in Ann's game, held in World, that the effects stay bounded. A test first awaits Meet,
 * then drives Ben through Claim, BensGame.Edit, Call or SetState, usually from a RunFor callback
 * that runs along with the frames. Until waits for something to reach Ann's side, so a check
 * doesn't run before the message has arrived. Upper bounds often grow with World.Time.RealNow,
 * because a slow machine gives a rate limit more time to let things through. Lower bounds prove
 * that something got through at all, so a test can't pass on a dead connection.
 */
using System.Numerics;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Economy;
using Kobura.Game.Interactions;
using Kobura.Game.Minigames;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Multiplayer.Students;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Game.Social;
using Kobura.Game.Story;
using Kobura.Game.UserContent.Worlds;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;
using Kobura.Stage.Things;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

/// <summary>Whatever Ben's game sends, Ann can play on undisturbed.</summary>
public sealed class RestlessGameTests(RoomsFixture rooms) : GreedyGame(rooms)
{
    [Fact]
    public async Task Constant_changes_of_clothes_show_now_and_then_and_the_last_one_stays()
    {
        await Meet(MeadowMap);
        // Counts record instances rather than equal values: the four skins keep coming round, and
        // a skin that returns in a new record must count again.
        var shown = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var (skin, began) = (0, World.Time.RealNow);
        await RunFor(5f, () =>
        {
            // Cycles through skins 0 to 3 only, so that skin 5, claimed after the flood, can't be
            // mistaken for a leftover of it.
            Claim("change clothes", Look(skin++ % 4));
            shown.Add(Ben.Get<Attire>()!.Record);
        });

        // Some looks show at once, then one every six seconds.
        Assert.InRange(shown.Count, 3, 7 + (int)((World.Time.RealNow - began) / 6));

        // The final look must show even though the flood has used up the allowance; a limit that
        // simply dropped what exceeds it would leave Ben in an old skin and let Until fail.
        await RunFor(1.5f);
        Claim("change clothes", Look(5));
        await Until(() => Ben.Get<Attire>()!.Record.skin == 5);

        static string Look(int skin) => $"{{\"skin\":{skin}}}";
    }

    [Fact]
    public async Task Deeds_of_others_cause_few_web_requests()
    {
        await Meet(MeadowMap);
        double began = World.Time.RealNow;
        int number = 1000;
        await RunFor(3f, () =>
        {
            // Counts on through the whole test, 1001 to 1300 in the first round and 1301 to 1600
            // in the next, so no answer to an earlier id can spare a request.
            string things = string.Join(',', Enumerable.Range(0, 300).Select(_ => $$"""{"asset_id":"{{++number}}"}"""));
            Claim("change clothes", $$"""{"ASSET_2_0_EQUIPS":[{{things}}]}""");
            Claim("be hit", "energy ball", World.Room!.Me!.Number);
            Claim("show movement", "1", 1f);
        });
        // Counts only the requests these three claims can cause. After exactly 3 seconds up to 90
        // are allowed, 60 at once and 10 more for each second, though a single round already names
        // 300 things.
        int asked = Web.Requests.ToArray().Count(static a => a["func"] is "downloadCreation" or "incrementEnergyHit" or "getAllAssets");
        Assert.InRange(asked, 10, 60 + (int)(10 * (World.Time.RealNow - began)));
    }

    [Fact]
    public async Task Deeds_of_many_players_show_few_notices()
    {
        await Meet(MeadowMap);
        var read = RecordNotices();
        RoomDeed[] deeds =
        [
            new BeSpared(true), new BeSpared(false), new BeUnseen(true), new BeAnimal("WOLF"), new ThrowShoe(Vector3.UnitX),
            new CastIce(default, Vector3.UnitX, World.Room!.ServerSeconds),
            .. Doors.All<Prank>().Select(static p => new BeHit(p.Key, 0)),
        ];
        // Each deed gets a doer of its own, standing where Ann stands, so neither a limit per
        // player nor distance can be what keeps the notices down to six.
        foreach (var deed in deeds)
        {
            var it = World.Create("Player");
            it.Transform.Position = Ann.Transform.Position;
            deed.Happen(new Doer(World, it.Add<Avatar>(), null, IsMe: false));
        }

        Assert.InRange(read.Count, 1, 6);
    }

    [Fact]
    public async Task Pictures_that_the_player_asks_for_load_before_photos_on_walls()
    {
        await Meet(MeadowMap);
        int photo = 0, fetched = 0;
        // Hangs new photos for a second before the player's own picture is wanted, so that it has
        // a backlog to overtake.
        await RunFor(1f, Hang);
        var own = new PictureSource("own", () =>
        {
            // Only the start of the fetch matters here, so it is counted and answered with no
            // picture.
            fetched++;
            return Task.FromResult<byte[]?>(null);
        });
        await RunFor(4f, () =>
        {
            Hang();
            World.Get<PictureCache>().Find(own, out _);
        });

        Assert.NotEqual(0, fetched);

        // Edits the same 40 frames each time but gives them fresh photo numbers, 1 to 40, then 41
        // to 80, so the walls keep asking for pictures not seen before. The entry number i and the
        // twelve hex digits in the text name the same thing.
        void Hang() => BensGame.Edit(DocumentKind.Things, Enumerable.Range(1, 40).Select(i => new DocumentEntry(i, 0,
            Encoding.UTF8.GetBytes($"{i:x12} photo-frame at={i * 300},0,0 photo={++photo}"))));
    }

    [Fact]
    public async Task Older_chat_lines_stay_below_the_pointer_while_new_ones_arrive()
    {
        await Meet(MeadowMap);
        var (screens, chat) = (World.Interface, World.Interface.Screen<CanvasChatManager>()!);
        var ben = World.Room!.Players.First(static p => p.Name == "Ben");
        Talk(60);
        screens.Click("chat");
        World.Run(0.1f);
        // Rests the pointer on the area two levels above a line, so that the scroll goes to the
        // list of lines. The Layout after it gives the lines their new areas before one is picked.
        screens.MovePointer(chat.Root.Find("line of Ben")!.Parent!.Parent!.Area.Center);
        screens.ScrollPointer(new Vector2(0f, 400f));
        screens.Layout();

        // The scroll may have left the pointer between two lines.
        screens.MovePointer(chat.Root.Tree().OfType<Button>().First(b => b.Name == "line of Ben" && b.Area.Y > screens.Pointer.Y).Area.Center);
        var aimedAt = screens.At(screens.Pointer);
        // Lines arrive both before the press and while the button is held, since a line that
        // slipped away at either moment would make the click hit another one. The release must
        // still open the side menu.
        Talk(5);
        screens.PressPointer();
        Talk(5);
        screens.Layout();
        Assert.Same(aimedAt, screens.At(screens.Pointer));
        screens.ReleasePointer();
        Assert.NotNull(screens.Screen<SideMenu>());

        void Talk(int lines)
        {
            for (int i = 0; i < lines; i++)
            {
                // Carries the deed out directly in Ann's game instead of sending it, so the lines
                // are there at once and needn't pass through the room.
                new SpeakQuickly(0, "Green").Happen(new Doer(World, null, ben, IsMe: false));
            }
        }
    }

    [Fact]
    public async Task A_flood_of_deeds_is_thinned_out_but_the_last_state_counts()
    {
        await Meet(MeadowMap);
        int size = 50, news = 0;
        await RunFor(0.5f, () =>
        {
            Claim("tell news", SchoolPeople.Girls[0].Name, news++ % 6);
            // Alternates between 60 and 50, starting with 60, so every claim is a real change of
            // size.
            Claim("be of size", size = size == 50 ? 60 : 50);
        });
        await Until(() => World.First<SchoolLog>()!.Lines.Count >= 5);
        // Waits on after the fifth line, so that news still on its way can push the count over 25
        // if the flood isn't thinned out.
        await RunFor(0.5f);
        Assert.InRange(World.First<SchoolLog>()!.Lines.Count, 5, 25);
        // Size is in hundredths of the usual height: 130 must end at a scale of 1.3. The flood
        // never used that size, so only the last claim can bring it about.
        Claim("be of size", 130);
        await Until(() => Math.Abs(Ben.Transform.WorldScale.Y - 1.3f) < 0.05f);
    }

    [Fact]
    public async Task Calls_to_many_useless_objects_cost_nothing_in_later_frames()
    {
        await Meet(MeadowMap);
        var things = Enumerable.Range(0, 60).Select(i => BensGame.CreateObject(MapThings.ThingTemplate, Vector3.Zero, Quaternion.Identity, [$"none {i}"])!.Id).ToArray();
        await Until(() => World.Room!.Objects.Count > things.Length);
        // Measures quiet frames first, as a baseline. The calls then get a second to arrive, and
        // the later frames may use at most 8000 hundreds of bytes, that is 800,000 bytes, more
        // than the quiet ones.
        long before = HundredsOfBytesUsed();
        Array.ForEach(things, id => BensGame.Call(CallTarget.Others, "have things", [Enumerable.Repeat("none", 300).ToArray()], objectId: id));
        await RunFor(1f);
        Assert.InRange(HundredsOfBytesUsed(), 0, before + 8000);

        await RunFor(1f);
        Claim("be of size", 150);
        // These calls are aimed at the useless objects and sent after Ben's own claim. If one were
        // applied to Ben, his size would fall from 150 to 50 within the four seconds that follow.
        Array.ForEach(things, id => BensGame.Call(CallTarget.Others, "be of size", [50], buffered: true, objectId: id));
        await Until(() => Ben.Get<Growing>()!.Size == 150);
        await RunFor(4f);
        Assert.Equal(150, Ben.Get<Growing>()!.Size);

        // If the game looked through the old calls in each frame, that would use memory.
        long HundredsOfBytesUsed()
        {
            // The counter belongs to the current thread, so both readings must happen without an
            // await between them, which could resume on another thread. That is why this uses
            // World.Run and not RunFor.
            long start = GC.GetAllocatedBytesForCurrentThread();
            World.Run(2f);
            return (GC.GetAllocatedBytesForCurrentThread() - start) / 100;
        }
    }

    [Fact]
    public async Task Leaving_and_rejoining_doesnt_reset_the_limit_for_chat_lines()
    {
        await Meet(MeadowMap);
        // Read while Ben is still in the room, because the loop needs the name after he has left.
        string room = BensGame.Room!.Name;
        double began = World.Time.RealNow;
        for (int i = 0; i < 12; i++)
        {
            Claim("speak quickly", 0, "Green");
            BensGame.Leave();
            // Ann's game must have seen Ben go before he joins again, otherwise his leaving might
            // never be noticed and the limit would not be put to the test.
            await Until(() => World.Room!.Players.Count == 1);
            BensGame.Join(room);
            await Until(() => World.Room!.Players.Count == 2 && BensGame.Room is not null);
        }

        int said = CanvasLoggerManager.Instance.Find("Ben").Count(static m => m.Sender == "Ben");
        // Twelve lines are sent, but if the loop takes 12 seconds only 2 + 3 = 5 may show. A limit
        // that started anew with every joining would let through far more.
        Assert.InRange(said, 1, 2 + (int)((World.Time.RealNow - began) / 3.5));
    }

    [Fact]
    public async Task Dyeing_many_things_at_once_is_spread_over_several_frames()
    {
        await Meet(MeadowMap);
        var ground = World.First<BuildingGround>()!;
        PlacedThing[] benches = [.. Enumerable.Range(0, 200).Select(static i =>
            new PlacedThing(PlacedThing.NewId(), ThingKind.Find("bench")!, new Form(new Vector3(i % 15, 0f, i / 15), Quaternion.Identity, Vector3.One), 0))];
        Dye(Color.White);
        await Until(() => benches.All(b => ground.ObjectOf(b.Id) is not null));
        var white = Shown();
        Dye(Color.Black);
        // The last bench turning black in the ground's data shows that the edit has arrived. The
        // visible objects follow later: at that moment at most 50 of 200 may have a new material,
        // and within 5 seconds none may keep a white one.
        await Until(() => ground.Things[benches[^1].Id]!.Form.Color == Color.Black);
        Assert.InRange(Shown().Count(m => !white.Contains(m)), 0, 50);
        Assert.True(World.RunUntil(() => !Shown().Any(white.Contains), 5f));

        Material[] Shown() => [.. benches.Select(b => ground.ObjectOf(b.Id)!.AllBelow<MeshRenderer>().First().Material)];

        // Keeps each bench's id and changes only its colour, so the entries edit the same 200
        // things. The entry number is the id read as hexadecimal.
        void Dye(Color color) => BensGame.Edit(DocumentKind.Things, benches.Select(b =>
            new DocumentEntry(Convert.ToInt64(b.Id, 16), 0, Encoding.UTF8.GetBytes((b with { Form = b.Form with { Color = color } }).ToText()))));
    }

    [Fact]
    public async Task A_host_can_change_lessons_only_now_and_then()
    {
        await Meet(MeadowMap);
        var day = World.Create("Timetable").Add<Timetable>();
        // Sets the clock to about 12 and waits for it, so the lessons are changed from a known
        // hour.
        BensGame.ChangeRoom(new Dictionary<string, object?> { ["stands"] = true, ["midnight"] = -12d });
        await Until(() => Math.Abs(SchoolClock.Instance.Hour - 12f) < 0.04f);
        var (changes, last) = (0, day.Phases.Count);
        bool isOther = false;
        double next = 0, end = World.Time.RealNow + 20;
        // The condition does the work as well: it sends a change every 1.1 seconds and turns true
        // only after 20 seconds. That makes about 18 changes sent, of which at most 6 may reach
        // the timetable.
        await Until(() =>
        {
            if (World.Time.RealNow >= next)
            {
                next = World.Time.RealNow + 1.1;
                isOther = !isOther;
                BensGame.ChangeRoom(new Dictionary<string, object?> { ["school"] = isOther ? "30 OFF CLASS_REGULAR OFF" : "30 CLASS_GYM" });
            }

            // A change is noticed by the number of phases, which works only because the two lesson
            // texts list different numbers of lessons.
            changes += day.Phases.Count == last ? 0 : 1;
            last = day.Phases.Count;
            return World.Time.RealNow > end;
        });
        Assert.InRange(changes, 1, 6);
    }

    [Fact]
    public async Task A_puppet_that_falls_again_and_again_leaves_one_box()
    {
        await Meet(MeadowMap);
        var puppet = BensGame.CreateObject(PuppetTemplate.Name, Ann.Transform.Position + (Vector3.UnitZ * 3f), Quaternion.Identity, ofRoom: true)!;
        await RunFor(3f, () =>
        {
            // The byte fourth from the end flips at random between 0 and 1 while the one second
            // from the end stays 1, so the puppet's state keeps changing. Assert.Single then fails
            // on a second box and also on none.
            byte[] shown = new byte[Puppet.StateBytes];
            (shown[^4], shown[^2]) = ((byte)World.Random.Next(2), 1);
            BensGame.SetState(puppet, puppet.LatestState.Position, Quaternion.Identity, shown);
        });
        Assert.Single(World.All<PaintBox>());
    }

    [Fact]
    public async Task The_builder_shows_only_some_of_many_numbers_on_things()
    {
        await Meet(MeadowMap);
        long[] benches = [.. Enumerable.Range(1, 400)];
        // Spreads the benches over 20 columns: bench 45 lands at 4500,0,1800. All 400 carry the
        // number 7, so counting the labels "ID 7" tells how many of them got one.
        BensGame.Edit(
            DocumentKind.Things,
            benches.Select(static b => new DocumentEntry(b, 0, Encoding.UTF8.GetBytes($"{b:x12} bench at={b % 20 * 900},0,{b / 20 * 900} number=7"))));
        var ground = World.First<BuildingGround>()!;
        await Until(() => benches.All(b => ground.ObjectOf($"{b:x12}") is not null));
        World.Interface.Open<BuilderScreen>();
        World.Run(0.1f);
        Assert.InRange(World.All<TextLabel>().Count(static l => l.Text == "ID 7"), 100, 350);
    }

    [Fact]
    public async Task The_building_catalogue_isnt_rebuilt_when_the_host_leaves()
    {
        await Meet(MeadowMap);
        World.Interface.Open<BuilderScreen>();
        World.Run(1f);
        var cards = World.Interface.Find("kinds");
        BensGame.Leave();
        await Until(() => World.First<WorldLook>()!.MayChange);
        World.Run(0.1f);
        // Needed before the comparison, since Assert.Same would also accept two nulls.
        Assert.NotNull(cards);
        Assert.Same(cards, World.Interface.Find("kinds"));
    }

    [Fact]
    public async Task Removing_many_things_at_once_is_spread_over_several_frames()
    {
        await Meet(MeadowMap);
        var ground = World.First<BuildingGround>()!;
        long[] benches = [.. Enumerable.Range(1, 200)];
        BensGame.Edit(DocumentKind.Things, benches.Select(static b => new DocumentEntry(b, 0, Encoding.UTF8.GetBytes($"{b:x12} bench at={b % 15 * 900},0,{b / 15 * 900}"))));
        await Until(() => Shown() == benches.Length);
        // An entry without bytes removes its thing. The data empties first, and at that point at
        // least 150 of the 200 objects must still stand; the rest of the work has to be done
        // within 5 seconds.
        BensGame.Edit(DocumentKind.Things, benches.Select(static b => new DocumentEntry(b, 0, [])));
        await Until(() => ground.Things.Count == 0);
        Assert.InRange(Shown(), benches.Length - 50, benches.Length);
        Assert.True(World.RunUntil(() => Shown() == 0, 5f));

        int Shown() => benches.Count(b => ground.ObjectOf($"{b:x12}") is not null);
    }

    [Fact]
    public async Task Another_game_cant_make_a_blaster_flicker_in_a_students_hand()
    {
        await Meet(1, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        await Until(() => World.All<Needs>().Count > 0);
        var student = World.All<Needs>()[0].Object;
        student.Get<Mind>()!.ComeAlong(Ann);
        int length = 0;
        // Learns the length of a student's state from one really received, so that the states made
        // up below have the same size. DefaultIfEmpty yields 0 while Ben's game has no student
        // yet, which keeps Max from throwing.
        await Until(() => (length = BensGame.Objects.Values.Where(static o => o.Template == StudentTemplate.Name)
            .Select(static o => o.LatestState.Extra.Length).DefaultIfEmpty().Max()) > 0);
        var bens = BensGame.CreateObject(StudentTemplate.Name, student.Transform.Position, Quaternion.Identity, [student.Name])!;
        await Until(() => student.Get<Animator>()!.IsLed);
        var blaster = World.Spawn("loose/blaster", student.Transform.Position);
        // Ben's game switches the byte second from the end at random, and a blaster counts as held
        // while it has a parent. In 4 seconds at most 2 + 8 = 10 changes may be seen.
        var (flashes, seconds) = await Flashes(isOn =>
        {
            byte[] shown = new byte[length];
            shown[^2] = (byte)(isOn ? 1 : 0);
            BensGame.SetState(bens, bens.LatestState.Position, Quaternion.Identity, shown);
        }, () => blaster.Transform.Parent is not null);
        Assert.InRange(flashes, 1, 2 + (int)(seconds * 2f));
    }

    [Fact]
    public async Task A_giant_who_comes_and_goes_doesnt_shake_a_tiny_players_camera()
    {
        await Meet(MeadowMap);
        var near = Ann.Transform.Position + (Ann.Transform.Forward * 2f);
        var view = World.First<FollowCamera>()!.Transform;
        Claim("be of size", 290);
        Ann.Get<Growing>()!.Become(25);
        Move(near);
        await Until(() => view.Position.Y > 3f);
        await RunFor(2f);
        var (last, way) = (view.Position, 0f);
        await RunFor(4f, () =>
        {
            // Sends the giant 50 units away and back every half second. A camera that followed
            // would swing between above 3 and below 2 about eight times and so travel more than
            // the 6 units allowed.
            Move(near + new Vector3(World.Time.RealNow % 1d < 0.5d ? 0f : 50f, 0f, 0f));
            way += Vector3.Distance(view.Position, last);
            last = view.Position;
        });
        Assert.InRange(way, 0f, 6f);

        // Once the giant stays away the camera must come down, so holding it still for ever would
        // not pass.
        Move(near + new Vector3(50f, 0f, 0f));
        await Until(() => view.Position.Y < 2f);
    }

    [Fact]
    public async Task A_tower_that_others_build_below_a_player_lifts_the_player()
    {
        await Meet(MeadowMap);
        World.Create("Cubes").Add<CubeGround>();
        Ann.Transform.Position = new Vector3(0.5f, 0f, 0.5f);
        double begun = World.Time.RealNow;
        int built = 0;
        await Until(() =>
        {
            // Adds one cube every 0.6 seconds at the bottom of the column first; the eighth comes
            // after 4.2 seconds. The remaining time up to 7 seconds lets Ann settle on top, at a
            // height of 8.
            if (built < 8 && World.Time.RealNow > begun + (built * 0.6))
            {
                BensGame.Edit(DocumentKind.Cubes, [new DocumentEntry(CubeGrid.NumberOf(CubeGrid.SideCubes / 2, built++, CubeGrid.SideCubes / 2), 0, [1])]);
            }

            return World.Time.RealNow > begun + 7d;
        });
        Assert.InRange(Ann.Transform.Position.Y, 7.9f, 8.1f);
    }

    [Fact]
    public async Task A_passenger_gets_off_a_ride_that_turns_over()
    {
        await Meet(MeadowMap);
        var at = Ann.Transform.Position + new Vector3(2f, 0f, 1f);
        var horse = await SeatBenOn("rides/HORSE/Brown", at);
        Assert.True(Ann.Get<Rider>()!.GetOn(World.First<Horse>()!.Saddles[1]));

        // Rides in a circle without rolling first, to show that movement alone doesn't throw Ann
        // off. The second drive stays in place and turns 4 radians a second, so the horse is
        // upside down after about 0.8 seconds.
        await Drive(static s => new Vector3(MathF.Sin(s * 2f), 0f, MathF.Cos(s * 2f)) * 5f);
        Assert.NotNull(Ann.Get<Rider>()!.Saddle);
        await Drive(static _ => default, 4f);
        Assert.Null(Ann.Get<Rider>()!.Saddle);

        Task Drive(Func<float, Vector3> way, float roll = 0f)
        {
            double began = World.Time.RealNow;
            return RunFor(5f, () =>
            {
                float now = (float)(World.Time.RealNow - began);
                BensGame.SetState(horse, at + way(now), Quaternion.CreateFromAxisAngle(Vector3.UnitZ, now * roll), horse.LatestState.Extra);
            });
        }
    }

    [Fact]
    public async Task A_car_that_leaps_about_doesnt_shriek()
    {
        await Meet(MeadowMap);
        var at = Ann.Transform.Position + new Vector3(2f, 0f, 1f);
        var car = await SeatBenOn("rides/CAR/CarCoral", at);
        var engine = World.First<Car>()!.Object.Get<SoundSource>()!;
        float highest = 0f;
        await RunFor(2f, () =>
        {
            BensGame.SetState(car, at + new Vector3(0f, 0f, World.Random.Next(50)), Quaternion.Identity, car.LatestState.Extra);
            highest = MathF.Max(highest, engine.Pitch);
        });
        // As highest starts at 0, the lower bound proves that the engine had a pitch at all while
        // the car jumped by up to 49 units.
        Assert.InRange(highest, 0.8f, 2f);
    }

    private async Task<RoomObject> SeatBenOn(string template, Vector3 at)
    {
        var ride = BensGame.CreateObject(template, at, Quaternion.Identity)!;
        // Puts Ben into seat 0, the steering one, then waits until Ann's game agrees, because only
        // then do the states sent for the ride count as his driving.
        BensGame.Call(CallTarget.All, "have things", [new[] { $"ride {ride.Id} 0" }], buffered: true);
        await Until(() => Ben.Get<Rider>()!.SteeredRide is not null);
        return ride;
    }

    private async Task<(int Flashes, double Seconds)> Flashes(Action<bool> ben, Func<bool> seen)
    {
        // Starts from what is seen now, so only later changes count; appearing and vanishing again
        // makes two. Ben acts in every fourth frame, and the real seconds are returned because the
        // callers' bounds depend on them.
        var (flashes, frames, last, began) = (0, 0, seen(), World.Time.RealNow);
        await RunFor(4f, () =>
        {
            if (frames++ % 4 == 0)
            {
                ben(World.Random.Next(2) == 0);
            }

            flashes += seen() == last ? 0 : 1;
            last = seen();
        });
        return (flashes, World.Time.RealNow - began);
    }
}
