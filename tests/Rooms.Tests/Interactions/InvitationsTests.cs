using System.Buffers.Binary;
using System.Numerics;
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game.Cards;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Story;
using Kobura.GameTests.Multiplayer;
using Kobura.Protocol.Cards;
using Kobura.Protocol.Rooms;
using Kobura.Server.Accounts;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Interactions;

/// <summary>Ann plays a whole game in a room. Ben answers and asks through a bare connection.</summary>
public sealed class InvitationsTests : GameInRoom
{
    private readonly List<string> _read = [];
    private readonly List<RemoteCall> _heard = [];
    private RoomsClient _ben = null!;
    private Cable _cable = null!;

    public InvitationsTests(RoomsFixture rooms)
        : base(rooms)
    {
        MotionTextManager.Instance.Shown += _read.Add;
    }

    private SceneObject Own => Avatar.Own(World)!.Object;

    private Invitations Asking => Own.Get<Invitations>()!;

    private Avatar Bens => Avatar.Of(World, _ben.Me!.Number)!;

    /// <summary>Ben's avatar as his own connection knows it. If Ben has opened the room, the room's things are his as well.</summary>
    private RoomObject BensObject => _ben.Objects.Values.Single(static o => o is { IsMine: true, Template: AvatarTemplate.Name });

    [Fact]
    public async Task A_yes_lets_both_begin_and_each_of_them_can_end_it()
    {
        await Meet();
        Own.Get<Growing>()!.Become(130);
        Asking.Ask(Kind("HUG"), Bens);
        Assert.Contains("One of you is too small for that", _read);
        Own.Get<Growing>()!.Become(100);
        World.Interface.Click("V4");
        World.Interface.Click("V1");
        Assert.Contains(ActionMenu.Instance.Bar.List.Entries, static e => e.Text == "Ben");
        Asking.Ask(Kind("HUG"), Bens);
        Asking.Ask(Kind("HUG"), Bens);
        await Until(() => _heard.Count == 1 && Asking.Question is not null);
        Answer(Reply.Yes, number: 99);
        Answer(Reply.Yes);
        Answer(Reply.Yes);
        await Until(() => Own.Get<Animator>()!.StateName() == "hug");
        Assert.Null(Asking.Question);

        // A hug is over soon, and no player has to end it.
        double begun = World.Time.Now;
        await Until(() => Asking.Together.Count == 0);
        Assert.InRange(World.Time.Now - begun, 1d, 3d);
        Assert.Equal(Reply.Over, Word(Assert.Single(_heard, static c => c.Name == "answer invitation")));

        // Hand in hand both walk until one of them lets go.
        await GoWith("HOLD_HANDS", 1);
        Move(new Vector3(4f, 0f, -40f));
        await Until(() => Vector3.Distance(Own.Transform.Position, new Vector3(3.5f, 0f, -40f)) < 0.1f);
        World.Interface.Click("CANCEL");
        await Until(() => _heard.Count == 4 && Word(_heard[^1]) == Reply.Over);
        Assert.True(Own.Get<CharacterBody>()!.Enabled && Engagements.Of(Own).Can(Bars.Choices));
        World.Run(1f);
        Ask("HOLD_HANDS", 2);
        await Until(() => Asking.Question is not null);
        _ben.Leave();
        await Until(() => Asking.Question is null);
        Assert.Equal("\"Ben\" isn't here any more", _read[^1]);
    }

    [Fact]
    public async Task Who_is_led_past_many_things_is_still_seen_from_behind()
    {
        await Meet();
        var start = Own.Transform.Position;
        for (int i = 0; i < 8; i++)
        {
            Wall(start + new Vector3(2f, 1.5f, -4f * i), new Vector3(0.4f, 3f, 2f));
        }

        await GoWith("HOLD_HANDS", 1);
        var view = World.First<FollowCamera>()!;
        view.SwingsRound = false;
        view.SwingTo(-90f);
        double begun = World.Time.RealNow;
        float farthest = 0f;
        await Until(() =>
        {
            float gone = (float)(World.Time.RealNow - begun) * 5f;
            Move(start - new Vector3(0f, 0f, gone));
            farthest = gone < 20f ? 0f : MathF.Max(farthest, Vector3.Distance(view.Object.Get<Camera>()!.Eye, Own.Transform.Position));
            return gone > 30f;
        });
        Assert.InRange(farthest, 2.4f, 5f);
    }

    [Fact]
    public async Task Nobody_is_led_to_where_somebody_suddenly_is()
    {
        await Meet();
        await GoWith("HOLD_HANDS", 1);
        World.Run(1f);
        var place = Own.Transform.Position;
        Move(new Vector3(0f, 0f, 1_000_000f));
        await Until(() => Asking.Together.Count == 0 && Own.Get<CharacterBody>()!.Enabled);
        Assert.InRange(Vector3.Distance(Own.Transform.Position, place), 0f, 1f);
    }

    [Fact]
    public async Task Who_has_asked_somebody_is_not_fetched_from_afar_when_they_ask_the_same()
    {
        await Meet(isBensRoom: true);
        Asking.Ask(Kind("HOLD_HANDS"), Bens);
        await Until(() => Asking.Question is not null && _heard.Count == 1);
        Move(Own.Transform.Position + new Vector3(0f, 0f, 20f));
        await Until(() => Vector3.Distance(Own.Transform.Position, Bens.Transform.Position) > 19f);
        Ask("HOLD_HANDS", 1);
        await Until(() => _heard.Count == 2);
        Assert.Equal(Reply.TooFar, Word(_heard[1]));
        Assert.Empty(Asking.Together);
    }

    [Theory]
    [InlineData("HUG", "")]
    [InlineData("HOLD_HANDS", "")]
    [InlineData("CARRY", "BACK")]
    public async Task Nobody_is_laid_onto_whoever_leads_them(string what, string way)
    {
        await Meet();
        SaveGame.Instance.newJSON.jsonConfig.carrying.mayBeCarried = true;
        await GoWith(what, way, 1);

        // Ben looks up to the sky.
        var bens = BensObject;
        _ben.SetState(bens, bens.Latest.Position, new Quaternion(-0.5f, 0.5f, 0.5f, 0.5f));
        float least = 1f;
        await Until(() =>
        {
            least = MathF.Min(least, Own.Transform.Up.Y);
            return Asking.Together.Count == 0;
        });
        Assert.InRange(least, 0.8f, 1.001f);
        World.Run(1f);
        Assert.InRange(Own.Transform.Up.Y, 0.999f, 1.001f);
    }

    [Fact]
    public async Task Nobody_embraces_who_has_grown_since_the_yes()
    {
        await Meet();
        await GoWith("HUG", 1);
        _ben.Call(CallTarget.Others, "be of size", [290]);
        await Until(() => Asking.Together.Count == 0);
        Assert.Contains("One of you is too small for that", _read);
    }

    [Theory]
    [InlineData(0.45f, "")]
    [InlineData(-0.4f, "")]
    [InlineData(0f, "Squat")]
    public async Task Nobody_has_a_face_at_the_hips_of_whom_they_embrace(float higher, string movement)
    {
        await Meet();
        await GoWith("HUG", 1);
        World.Run(0.6f);
        var bens = BensObject;
        byte[] does = new byte[Own.Get<NetView>()!.Extra.Length];
        int number = Math.Max(0, PersonController.Shared.Layers[PersonController.Body].States.Keys.ToList().IndexOf(movement));
        (does[0], does[6], does[7], does[8]) = (1, (byte)number, (byte)(number >> 8), 1);
        _ben.SetState(bens, bens.Latest.Position + new Vector3(0f, higher, 0f), bens.Latest.Rotation, does);
        var (own, others) = (Own.Get<Skeleton>()!, Bens.Object.Get<Skeleton>()!);
        float least = 1f;
        await Until(() =>
        {
            if (Own.Get<Companion>()!.Leader is not null)
            {
                least = MathF.Min(least, MathF.Min(Gap(own, others), Gap(others, own)));
            }

            return Asking.Together.Count == 0;
        });
        Assert.InRange(least, 0.3f, 0.9f);

        static float Gap(Skeleton face, Skeleton hips) => Vector3.Distance(face["Head"]!.Position, hips["Hips"]!.Position);
    }

    [Theory]
    [InlineData("places")]
    [InlineData("tilts")]
    [InlineData("poses")]
    public async Task Nobody_rocks_whom_they_carry(string told)
    {
        await Meet();
        SaveGame.Instance.newJSON.jsonConfig.carrying.mayBeCarried = true;
        await GoWith("CARRY", "BACK", 1);
        var (bens, hips, between) = (BensObject, Own.Get<Skeleton>()!["Hips"]!, new List<float>());
        var (place, begun) = (bens.Latest.Position, World.Time.RealNow);
        int last = -1;
        await Until(() =>
        {
            int now = (int)((World.Time.RealNow - begun) / 0.4);
            if (now != last)
            {
                last = now;
                Tell(now % 2);
            }

            if (now > 10)
            {
                between.Add(hips.Position.Z - Bens.Object.Get<Skeleton>()!["Hips"]!.Position.Z);
            }

            return now > 20;
        });
        Assert.InRange(between.Max() - between.Min(), 0f, 0.03f);

        void Tell(int way)
        {
            if (told == "poses")
            {
                var pose = new KeptPose { turns = [new() { bone = KeptPose.Body }], pelvis = new Vector3(0f, 0.55f, 0.12f * way) };
                _ben.Call(CallTarget.Others, "show pose", [new KeptAnimation { Frames = [new() { Pose = pose }] }.Pack()]);
            }
            else
            {
                _ben.SetState(bens, place + new Vector3(0f, 0f, told == "places" ? 0.12f * way : 0f), Angles.ToRotation(told == "tilts" ? 12f * way : 0f, 0f, 0f));
            }
        }
    }

    [Fact]
    public async Task Who_goes_hand_in_hand_has_agreed_to_nothing_else()
    {
        await Meet();
        Asking.Ask(Kind("HOLD_HANDS"), Bens);
        await Until(() => _heard.Count == 1 && Asking.Question is not null);
        Answer(Reply.Yes);
        await Until(() => Asking.Together.Count == 1);
        var ben = Bens.Object.Get<Companion>()!;
        Show("embracing");
        double shown = World.Time.RealNow;
        await Until(() => World.Time.RealNow > shown + 1);
        Assert.Null(ben.How);
        Show("hand in hand");
        await Until(() => ben.How is not null);
    }

    [Fact]
    public async Task Nobody_rocks_by_growing_and_shrinking_while_they_are_carried()
    {
        await Meet();
        Asking.Ask(Kind("CARRY"), Bens, "ARMS");
        await Until(() => _heard.Count == 1 && Asking.Question is not null);
        Answer(Reply.Yes);
        await Until(() => Asking.Together.Count == 1);
        Show("carried in arms");
        await Until(() => Bens.Object.Get<Companion>()!.Leader is not null);
        var (hips, begun) = (Bens.Object.Get<Skeleton>()!["Hips"]!, World.Time.RealNow);
        var (turns, last, place, goesUp) = (0, -1, 0f, false);
        await Until(() =>
        {
            int now = (int)((World.Time.RealNow - begun) / 0.7);
            if (now != last)
            {
                last = now;
                _ben.Call(CallTarget.Others, "be of size", [now % 2 == 0 ? 80 : 120]);
            }

            float at = hips.Position.Y + hips.Position.Z;
            if (now > 7 && MathF.Abs(at - place) > 0.03f)
            {
                turns += at > place != goesUp ? 1 : 0;
                (place, goesUp) = (at, at > place);
            }

            return now > 17;
        });

        // After one or two turns, only one every few seconds remains.
        Assert.InRange(turns, 0, 4);
    }

    [Fact]
    public async Task Only_who_allows_it_is_carried_and_only_the_carrier_can_throw()
    {
        await Meet();
        Ask("CARRY", "BACK", 1);
        await Until(() => _heard.Count == 1);
        Assert.Equal(Reply.NotAllowed, Word(_heard[0]));
        World.Run(1.1f);
        Assert.True(World.Interface.Click("yes"));
        await GoWith("CARRY", "BACK", 2);
        World.Run(1f);
        Assert.InRange(Own.Transform.Position.Y - Bens.Transform.Position.Y, 0.1f, 0.5f);

        var from = Own.Transform.Position;
        _ben.Call(CallTarget.Others, "throw friend", [Own.Get<Avatar>()!.Player]);
        await Until(() => Asking.Together.Count == 0);
        await Until(() => Own.Get<CharacterBody>()! is { Enabled: true, OnGround: true });
        Assert.InRange(Vector3.Distance(from, Own.Transform.Position), 1f, 5f);

        // A carried player stands on the ground when the carrier leaves.
        await GoWith("CARRY", "ARMS", 3);
        _ben.Leave();
        await Until(() => Asking.Together.Count == 0 && Own.Get<CharacterBody>()! is { Enabled: true, OnGround: true });
        Assert.Equal(1f, Own.Transform.Up.Y, 0.01f);
    }

    [Fact]
    public async Task Nobody_is_led_on_by_somebody_whom_they_hide()
    {
        await Meet();
        await GoWith("HOLD_HANDS", 1);
        World.Room!.Hide(World.Room!.Players.Single(static p => p.Name == "Ben"), hides: true);
        await Until(() => Asking.Together.Count == 0 && Own.Get<CharacterBody>()!.Enabled);
        await Until(() => _heard.Exists(static c => c.Name == "answer invitation" && Word(c) == Reply.Over));
    }

    [Fact]
    public async Task Nothing_that_comes_up_by_itself_takes_the_keys_from_who_writes_or_is_answered_by_them()
    {
        await Meet();
        Web.Replies["loadPVP"] = JsonSerializer.Serialize(new TCG_JSONPvP { battle_status = TCG_JSONPvP.Playing, isMine = true });
        Web.Replies["initPVPFull"] = JsonSerializer.Serialize(new TCG_JSONFull { status = "OK" });
        World.Interface.Click("chat");
        var field = World.Interface.Focused;
        TCG_ManagerBattlePvPLoading.Instance.init("ABC");
        Ask("CARRY", "BACK", 1);
        await Until(() => _heard.Count == 1);
        Assert.Equal(field, World.Interface.Focused);
        Assert.False(DialogueManager.Instance.StartConversation(DialogueManager.Instance.Conversations.First(), Own, Own));
        World.Interface.TellUnasked("News", "");
        Ask("HUG", 2);
        await Until(() => Asking.Question is not null);
        World.Run(6f);
        foreach (var key in World.Input.Keys("MenuV4").Concat(World.Input.Keys("MenuV1")))
        {
            World.Input.Press(key);
            World.Run(0.1f);
            World.Input.Release(key);
        }

        World.Interface.Type("hello");
        Assert.Equal("hello", (World.Interface.Focused as TextField)?.Text);
        Assert.NotNull(Asking.Question);
        World.Interface.Press(Key.Enter);
        World.Run(0.1f);
        Assert.Equal("News", World.Interface.Screen<QuestionDialog>()?.Title);
    }

    [Fact]
    public async Task No_question_for_leave_covers_the_game_of_who_is_far_away_or_has_a_tool_in_hand()
    {
        await Meet();
        Move(Own.Transform.Position + new Vector3(0f, 0f, 30f));
        await Until(() => Vector3.Distance(Own.Transform.Position, Bens.Transform.Position) > 25f);
        await Refused(1);
        Move(Own.Transform.Position + Vector3.UnitZ);
        await Until(() => Vector3.Distance(Own.Transform.Position, Bens.Transform.Position) < 2f);
        Own.Get<ToolBelt>()!.Borrow(CarriedTool.All.First(static k => k.Lent.Length > 0));
        await Refused(2);
        Assert.Null(World.Interface.Top);
        Own.Get<ToolBelt>()!.Take(null);
        await Refused(3);
        Assert.NotNull(World.Interface.Top);

        async Task Refused(int number)
        {
            Ask("CARRY", "BACK", number);
            await Until(() => _heard.Count == number);
            Assert.Equal(Reply.NotAllowed, Word(_heard[^1]));
        }
    }

    [Fact]
    public async Task Who_offers_to_carry_somebody_has_not_agreed_to_be_carried()
    {
        await Meet(isBensRoom: true);
        Asking.Ask(Kind("CARRY"), Bens, "BACK");
        await Until(() => Asking.Question is not null && _heard.Count == 1);
        Ask("CARRY", "BACK", 1);
        await Until(() => _heard.Count == 2);
        Assert.Equal(Reply.NotAllowed, Word(_heard[1]));
        Assert.Empty(Asking.Together);
    }

    [Fact]
    public async Task A_gift_goes_from_hand_to_hand_and_its_owner_puts_it_away()
    {
        await Meet();
        Ask("GIVE-GIFT", "TEDDY_BEAR", 1);
        await Until(() => Asking.Question is not null);
        Agree();
        await Until(() => Asking.Together.Count == 1);
        await Until(() => Asking.Together.Count == 0);
        Assert.NotNull(Own.Get<Equipment>()!.At(Equipment.Gift));
        World.Run(0.1f);
        World.Interface.Click("DROP");
        await Until(() => Own.Get<Equipment>()!.At(Equipment.Gift) is null);

        // The giver holds the gift as soon as the question is asked.
        Asking.Ask(Kind("GIVE-GIFT"), Bens, "ROSE");
        await Until(() => _heard.Exists(static c => c.Name == "invite") && Own.Get<Equipment>()!.At(Equipment.Gift) is not null);
        Answer(Reply.No, (int)_heard.Find(static c => c.Name == "invite")!.Arguments[3]!);
        await Until(() => Own.Get<Equipment>()!.At(Equipment.Gift) is null);
    }

    [Fact]
    public async Task A_yes_to_a_flower_is_told_to_the_server_until_it_has_heard_both()
    {
        await Meet();
        Asking.Ask(Kind("FRIENDSHIP"), Bens);
        await Until(() => _heard.Count == 1 && Own.Get<Equipment>()!.At(Equipment.Gift) is not null);
        Assert.DoesNotContain(Web.Asked, static a => a["func"] == "insertNewPartner");
        Web.Replies["insertNewPartner"] = "OK†";
        Answer(Reply.Yes);
        await Until(() => Web.Asked.Count(static a => a["func"] == "insertNewPartner") == 2);
        Web.Replies["insertNewPartner"] = "OK†You two have a bond of friendship now";
        await Until(() => SaveGame.Instance.getKoburasEquipment().RINGS.HIGHEST_RANK == 2);
        await Until(() => Asking.Together.Count == 0 && Own.Get<Equipment>()!.At(Equipment.Gift) is null);
        Assert.Equal($"{Bens.Object.Get<NetView>()!.Owner!.Account}", Web.Asked.Last(static a => a["func"] == "insertNewPartner")["player"]);
    }

    [Fact]
    public async Task Two_sit_side_by_side_until_one_gets_up()
    {
        await Meet();
        var bench = World.Spawn("props/bench", Own.Transform.Position + (Own.Transform.Right * 2f), Quaternion.Identity);

        // A horse that stands nearer doesn't count as a place to sit down together.
        World.Spawn("Car Items/HORSE_PLUS_AI", Own.Transform.Position - Own.Transform.Right, Quaternion.Identity);
        Asking.Ask(Kind("SIT-DOWN"), Bens);
        await Until(() => _heard.Count == 1 && Asking.Question is not null);
        Answer(Reply.Yes);
        await Until(() => bench.AllBelow<Seat>().Any(s => s.Sitter == Own));

        // A gift needs nothing but free hands.
        Ask("GIVE-GIFT", "CHOCOLATE", 1);
        await Until(() => Asking.Question is not null);
        Agree();
        await Until(() => Own.Get<Equipment>()!.At(Equipment.Gift) is not null && Asking.Together.Count == 1);
        Assert.True(Own.Get<Sitter>()!.IsSeated);
        Answer(Reply.Over);
        await Until(() => Asking.Together.Count == 0 && !Own.Get<Sitter>()!.IsSeated);
    }

    [Fact]
    public async Task Who_is_left_while_getting_up_goes_nowhere()
    {
        await Meet();
        Asking.Ask(Kind("SIT-DOWN"), Bens);
        await Until(() => _heard.Count == 1 && Asking.Question is not null);
        Answer(Reply.Yes);
        await Until(() => Own.Get<ThirdPersonCharacter>()!.isSitting());
        World.Run(1f);
        int seats = World.All<Seat>().Count;
        Ask("HOLD_HANDS", 7);
        await Until(() => Asking.Question is not null);
        Agree();
        await Until(() => _heard.Any(static c => c.Arguments[1] is 7));
        Answer(Reply.Over, number: 7);
        await Until(() => Asking.Together.Count == 0 && !Own.Get<Sitter>()!.IsSeated);
        World.Run(1f);
        Assert.Null(Own.Get<Companion>()!.How);
        Assert.Equal(seats - 1, World.All<Seat>().Count);
    }

    [Fact]
    public async Task Who_is_asked_sits_down_beside_the_other_one()
    {
        await Meet();
        IReadOnlyList<object?> has = [];
        _ben.Called += c => has = c.Name == "have things" ? c.Arguments : has;
        var bench = World.All<Seat>().First(s => s.Object.Parent!.AllBelow<Seat>().Count() == 2).Object.Parent!;
        Seat[] seats = [.. bench.AllBelow<Seat>()];
        Own.Transform.Position = seats[0].Transform.Position + (seats[0].Transform.Forward * 0.7f);

        // Ben's avatar copies the state of Ann's when she sits.
        Own.Get<Sitter>()!.SitDown(seats[0]);
        await Until(() => has.Count == 1 && Own.Get<ThirdPersonCharacter>()!.isSitting());
        World.Run(0.2f);
        var (place, sits) = (Own.Transform.Position, Own.Get<NetView>()!.Extra);
        Own.Get<Sitter>()!.StandUp();
        await Until(() => seats[0].IsFree);
        _ben.Call(CallTarget.All, "have things", has.ToArray(), buffered: true);
        _ben.SetState(BensObject, place, Quaternion.Identity, sits);
        await Until(() => seats[0].Sitter == Bens.Object && Vector3.Distance(Own.Transform.Position, Bens.Transform.Position) < 3f);

        // A second seat in the same place would be Ben's lap, so Ann can't take it.
        var lap = World.Create("Lap");
        lap.Transform.SetPositionAndRotation(seats[0].Transform.Position, seats[0].Transform.Rotation);
        Assert.False(Own.Get<Sitter>()!.SitDown(lap.Add<Seat>()));
        Ask("SIT-DOWN", 1);
        await Until(() => Asking.Question is not null);
        Agree();
        await Until(() => seats[1].Sitter == Own);

        // Even the tallest avatars have room beside Ben.
        await Until(() => Own.Get<Sitter>()!.IsSeated);
        Own.Get<Sitter>()!.StandUp();
        await Until(() => seats[1].IsFree);
        Own.Get<Growing>()!.Become(290);
        Assert.True(Own.Get<Sitter>()!.SitDown(seats[1]));
    }

    [Fact]
    public async Task Who_sits_down_beside_somebody_whose_game_has_them_lie_in_the_air_sits_upright_and_gets_up_again()
    {
        await Meet();
        var sitter = Own.GetOrAdd<Sitter>();
        var sits = await LookSeated();
        _ben.SetState(BensObject, Own.Transform.Position + new Vector3(0f, 2.5f, 0f), Angles.ToRotation(-90f, 0f, 0f), sits);
        await Until(() => Bens.Object.Get<ThirdPersonCharacter>()!.isSitting() && Bens.Transform.Position.Y > Own.Transform.Position.Y + 2.4f);
        Ask("SIT-DOWN", 1);
        await Until(() => Asking.Question is not null);
        Agree();
        await Until(() => sitter.IsSeated);
        World.Run(3f);
        Assert.InRange(Own.Transform.Up.Y, 0.99f, 1.01f);
        _ben.Leave();
        await Until(() => World.All<Avatar>().Count == 1);
        World.Run(5f);
        Assert.False(sitter.IsSeated);
        Assert.True(Engagements.Of(Own).Can(Bars.Walking | Bars.Posture));
    }

    [Fact]
    public async Task The_host_can_forbid_it_for_the_whole_room()
    {
        await Meet();
        World.Get<HouseRules>().ForbiddenByHost = Customs.Pairs;
        Ask("HUG", 1);
        await Until(() => _heard.Count == 1);
        Assert.Equal((Reply.Unwelcome, (Accord?)null), (Word(_heard[0]), Asking.Question));
        Asking.Ask(Kind("HUG"), Bens);
        Assert.Contains("This room doesn't allow it", _read);
    }

    [Fact]
    public async Task Nobody_is_left_waiting()
    {
        await Meet();

        // A second question is refused at once. The first one can be taken back.
        Ask("HUG", 1);
        await Until(() => Asking.Question is not null);
        Ask("HIGH-FIVE", 2);
        await Until(() => _heard.Count == 1);
        Assert.Equal((2, Reply.Busy), (_heard[0].Arguments[1], Word(_heard[0])));
        Say("answer invitation", 1, (int)Reply.Over);
        await Until(() => Asking.Question is null);

        // A player must answer before other pages open again.
        World.Run(2f);
        Ask("HUG", 5);
        await Until(() => Asking.Question is not null);
        Assert.False(ActionMenu.Instance.GoBack());
        Assert.Equal("HUG_STAGE_1", ActionMenu.Instance.Page.Word);
        World.Interface.Click("V1");
        await Until(() => _heard.Count == 2 && Asking.Question is null);
        Assert.Equal((Reply.No, ActionMenu.First), (Word(_heard[1]), ActionMenu.Instance.Page.Key));

        // Players can turn invitations off.
        World.Run(2f);
        ActionMenu.Instance.Enter("UTIL_LVL9");
        World.Interface.Click("V3");
        Ask("HUG", 6);
        await Until(() => _heard.Count == 3);
        Assert.Equal((Reply.Unwelcome, (Accord?)null), (Word(_heard[2]), Asking.Question));
        World.Interface.Click("V3");

        // Ann says yes to Ben, who is far away.
        Ask("HUG", 3);
        await Until(() => Asking.Question is not null);
        Move(new Vector3(30f, 0f, -40f));
        await Until(() => Vector3.Distance(Own.Transform.Position, Bens.Transform.Position) > 12f);
        Agree();
        await Until(() => _heard.Count == 4 && Asking.Question is null);
        Assert.Equal(Reply.TooFar, Word(_heard[3]));
        Move(new Vector3(2f, 0f, -40f));
        await Until(() => Vector3.Distance(Own.Transform.Position, Bens.Transform.Position) < 8f);

        // Too frequent questions aren't shown.
        World.Run(2f);

        // A player who loses the connection keeps their place, but the other one doesn't wait.
        Ask("HOLD_HANDS", 4);
        await Until(() => Asking.Question is not null);
        Agree();
        await Until(() => Asking.Together.Count == 1);
        _cable.IsCut = true;
        await Until(() => Asking.Together.Count == 0);
        Assert.Contains("\"Ben\" has lost the connection", _read);
        Assert.False(Bens.IsDestroyed);
    }

    [Fact]
    public async Task After_a_no_the_player_gives_the_other_one_a_moment()
    {
        await Meet();
        Asking.Ask(Kind("HUG"), Bens);
        await Until(() => _heard.Count == 1 && Asking.Question is not null);
        Answer(Reply.Busy);
        await Until(() => Asking.Question is null);
        World.Run(2f);
        Asking.Ask(Kind("HUG"), Bens);
        await Until(() => _heard.Count == 2 && Asking.Question is not null);
        Answer(Reply.No);
        await Until(() => Asking.Question is null);
        World.Run(2f);
        Asking.Ask(Kind("HIGH-FIVE"), Bens);
        Assert.Equal("Give \"Ben\" a moment", _read[^1]);
        World.Run(30f);
        Asking.Ask(Kind("HIGH-FIVE"), Bens);
        await Until(() => _heard.Count == 3);
    }

    [Fact]
    public async Task Who_refuses_leave_to_be_carried_reads_next_time_where_it_can_be_given()
    {
        await Meet();
        Ask("CARRY", "BACK", 1);
        await Until(() => _heard.Count == 1);
        World.Run(1.1f);
        Assert.True(World.Interface.Click("no"));
        Ask("CARRY", "BACK", 2);
        await Until(() => _heard.Count == 2);
        Assert.Equal((Reply.NotAllowed, Reply.Unwelcome), (Word(_heard[0]), Word(_heard[1])));
        Assert.Contains(World.Interface.Find("notice")!.Tree(), static w => w is Label { Text: var text } && text == Kind("CARRY").Leave);
    }

    [Fact]
    public async Task A_yes_is_for_the_question_to_which_it_was_said()
    {
        await Meet();
        var (signatures, late) = (World.Get<RoomDeeds>().Signatures, new TaskCompletionSource<string?>());
        World.Get<RoomDeeds>().Signatures = new DeedSignatures { Ask = (_, _) => late.Task, Key = signatures.Key };
        Ask("HIGH-FIVE", 1);
        await Until(() => Asking.Question is not null);

        // No speech bubble can cover the question.
        var screens = World.Interface.Screens.ToList();
        Assert.True(screens.FindIndex(static s => s is InvitationCard) > screens.FindIndex(static s => s is SpeechBubbles));
        Agree();

        // Ann's yes is still on its way when Ben asks for something else under the same number.
        Answer(Reply.Over, number: 1);
        await Until(() => Asking.Question is null);
        World.Run(2f);
        Ask("FRIENDSHIP", 1);
        await Until(() => Asking.Question is not null);
        late.SetResult(Sign("Ann", "answer invitation", $"{_ben.Me!.Number}"));
        await Until(() => _heard.Count == 1);
        World.Run(0.5f);
        Assert.Empty(Asking.Together);
    }

    /// <param name="far">Metres that Ben carries Ann: to the middle of a room without a door, or into its wall.</param>
    /// <param name="yaw">Ben's heading at the end of the way, in degrees.</param>
    /// <param name="throws">Whether Ben throws Ann. Otherwise he sets her down behind him.</param>
    [Theory]
    [InlineData(12f, 0f, true)]
    [InlineData(9f, 0f, true)]
    [InlineData(8.7f, 0f, true)]
    [InlineData(8.95f, 180f, false)]
    public async Task Who_is_carried_to_a_wall_or_through_it_is_not_shut_in(float far, float yaw, bool throws)
    {
        await Meet(isBensRoom: true);
        var start = Own.Transform.Position;
        var middle = start + new Vector3(0f, 0f, 12f);
        ShutIn(middle);
        World.Run(5f);
        await BeCarried("BACK");
        var (began, from, to) = (World.Room!.ServerTime, Bens.Transform.Position, start + new Vector3(0f, 0f, far));
        await Until(() =>
        {
            Move(Vector3.Lerp(from, to, Math.Min(1f, (float)(World.Room!.ServerTime - began) / 2f)), yaw);
            return Vector3.Distance(Bens.Transform.Position with { Y = 0f }, to with { Y = 0f }) < 0.05f;
        });
        World.Run(0.5f);
        if (throws)
        {
            _ben.Call(CallTarget.Others, "throw friend", [Own.Get<Avatar>()!.Player]);
        }
        else
        {
            Answer(Reply.Over, 2);
        }

        await Until(() => Asking.Together.Count == 0);
        World.Run(2f);
        Assert.InRange(Own.Transform.Position.Z - start.Z, -2f, 8.8f);
    }

    [Fact]
    public async Task Nobody_sits_down_beside_somebody_behind_a_wall()
    {
        await Meet(isBensRoom: true);
        var sits = await LookSeated();
        var start = Own.Transform.Position;
        ShutIn(start + new Vector3(0f, 0f, 4.4f));
        World.Run(5f);
        _ben.SetState(BensObject, start + new Vector3(0f, 0f, 2.4f), Quaternion.Identity, sits);
        await Until(() => Bens.Object.Get<ThirdPersonCharacter>()!.isSitting() && Bens.Transform.Position.Z > start.Z + 2.3f);
        Ask("SIT-DOWN", 1);
        await Until(() => Asking.Question is not null);
        Agree();
        await Until(() => _read.Contains("There is no room for that"));
        World.Run(1f);
        Assert.Empty(Asking.Together);
        Assert.InRange(Vector3.Distance(Own.Transform.Position, start), 0f, 1f);
    }

    [Fact]
    public async Task Who_is_set_down_by_somebody_in_a_wall_is_on_her_own_side_of_it()
    {
        await Meet(isBensRoom: true);
        var start = Own.Transform.Position;
        ShutIn(start + new Vector3(0f, 0f, 4.4f));
        World.Run(5f);
        Move(start + new Vector3(0f, 0f, 1.4f), 180f);
        await Until(() => Bens.Transform.Position.Z > start.Z + 1.35f && Bens.Transform.Forward.Z < -0.99f);
        await BeCarried("ARMS");
        Answer(Reply.Over, 2);
        await Until(() => Asking.Together.Count == 0);
        World.Run(2f);
        Assert.InRange(Own.Transform.Position.Z - start.Z, -2f, 1.2f);
    }

    [Fact]
    public async Task Who_lets_go_of_a_hand_in_a_corner_stays_there()
    {
        await Meet(isBensRoom: true);
        var corner = Own.Transform.Position + new Vector3(0f, 0f, 12f);
        Wall(corner + new Vector3(0f, 2f, 0.5f), new(6f, 4f, 0.4f));
        Wall(corner + new Vector3(0.5f, 2f, -3f), new(0.4f, 4f, 6f));
        Wall(corner + new Vector3(0f, 4f, 0f), new(6f, 0.4f, 6f));
        World.Run(5f);
        await GoWith("HOLD_HANDS", 1);

        // A wall is behind Ben's back, and another at his left hand.
        var (began, from) = (World.Room!.ServerTime, Bens.Transform.Position);
        await Until(() =>
        {
            Move(Vector3.Lerp(from, corner, Math.Min(1f, (float)(World.Room!.ServerTime - began) / 2f)), 180f);
            return Vector3.Distance(Bens.Transform.Position with { Y = 0f }, corner with { Y = 0f }) < 0.05f;
        });
        World.Run(0.5f);
        World.Interface.Click("CANCEL");
        await Until(() => Asking.Together.Count == 0);
        World.Run(1f);
        Assert.InRange(Vector3.Distance(Own.Transform.Position, corner), 0f, 1f);
    }

    /// <summary>Ann allows being carried and says yes.</summary>
    private async Task BeCarried(string way)
    {
        Ask("CARRY", way, 1);
        await Until(() => _heard.Count == 1);
        World.Run(1.1f);
        Assert.True(World.Interface.Click("yes"));
        await GoWith("CARRY", way, 2);
        World.Run(1f);
    }

    /// <summary>Builds a room without a door.</summary>
    private void ShutIn(Vector3 middle)
    {
        foreach (var (at, size) in new (Vector3, Vector3)[]
        {
            (new(3f, 2f, 0f), new(0.4f, 4f, 6.4f)), (new(-3f, 2f, 0f), new(0.4f, 4f, 6.4f)), (new(0f, 2f, 3f), new(6.4f, 4f, 0.4f)), (new(0f, 2f, -3f), new(6.4f, 4f, 0.4f)),
            (new(0f, 4f, 0f), new(6.4f, 0.4f, 6.4f)),
        })
        {
            Wall(middle + at, size);
        }
    }

    private void Wall(Vector3 middle, Vector3 size)
    {
        var wall = World.Create("Wall");
        wall.Transform.Position = middle;
        wall.Add<BoxCollider>(c => c.Size = size);
    }

    /// <summary>The bytes that show other games a sitting avatar.</summary>
    private async Task<ReadOnlyMemory<byte>> LookSeated()
    {
        var (sitter, start) = (Own.GetOrAdd<Sitter>(), Own.Transform.Position);
        var seat = World.All<Seat>().First(static s => s.Object.Parent!.AllBelow<Seat>().Count() == 2);
        Own.Transform.Position = seat.Transform.Position + (seat.Transform.Forward * 0.7f);
        sitter.SitDown(seat);
        await Until(() => Own.Get<ThirdPersonCharacter>()!.isSitting());
        World.Run(0.2f);
        var sits = Own.Get<NetView>()!.Extra;
        sitter.StandUp();
        await Until(() => !sitter.IsSeated);
        Own.Transform.Position = start;
        return sits;
    }

    private async Task Meet(bool isBensRoom = false)
    {
        var key = Rooms.Service<SigningKey>();
        World.Get<RoomDeeds>().Signatures = new DeedSignatures
        {
            Ask = (deed, target) => Task.FromResult<string?>(Sign("Ann", deed, target)),
            Key = () => Task.FromResult<string?>(key.PublicKey),
        };
        string room = Rooms.NewRoomName();
        _cable = new Cable(Rooms.Address);
        _ben = await Rooms.Enter("Ben", LobbyVersion.Now, _cable.Address);
        _ben.Called += c => _heard.AddRange(c.Name.Contains("invit", StringComparison.Ordinal) ? [c] : []);
        if (isBensRoom)
        {
            _ben.Create(new RoomSettings(room, 4) { Properties = new Dictionary<string, object?> { [RoomKeys.Map] = 2 } });
            await Rooms.Until(() => _ben.Room is not null);
        }

        RoomVisit.Instance.Enter(room, AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY, static why => Assert.Fail($"{why}"));
        await Until(() => Avatar.Own(World) is not null);
        await Come(room);
    }

    private async Task Come(string room)
    {
        if (_ben.Room is null)
        {
            _ben.Join(room);
            await Until(() => _ben.Room is not null);
        }

        _ben.CreateObject(AvatarTemplate.Name, Own.Transform.Position + Own.Transform.Forward, Quaternion.Identity);
        await Until(() => World.All<Avatar>().Count == 2);
    }

    private static Invitation Kind(string key) => Doors.All<Invitation>().Single(i => i.Key == key);

    /// <summary>Says yes. The game accepts a yes only once the player can have read the question.</summary>
    private void Agree()
    {
        World.Interface.Click("V4");
        World.Run(0.2f);
        Assert.NotNull(Asking.Question);
        World.Run(0.7f);
        World.Interface.Click("V4");
    }

    private static Reply Word(RemoteCall answer) => (Reply)(int)answer.Arguments[2]!;

    private Task GoWith(string what, int number) => GoWith(what, "", number);

    /// <summary>Ben asks, Ann says yes, and he leads or carries her.</summary>
    private async Task GoWith(string what, string option, int number)
    {
        Ask(what, option, number);
        await Until(() => Asking.Question is not null);
        Agree();
        await Until(() => Own.Get<Companion>()!.Leader == Bens);
    }

    private void Ask(string what, int number) => Ask(what, "", number);

    private void Ask(string what, string option, int number) => Say("invite", what, option, number);

    private void Answer(Reply word, int? number = null) => Say("answer invitation", number ?? _heard.Last(static c => c.Name == "invite").Arguments[3], (int)word);

    private void Say(string deed, params object?[] arguments)
    {
        int ann = _ben.Players.Single(static p => p.Name == "Ann").Number;
        _ben.Call(CallTarget.Player(ann), deed, [ann, .. arguments, Sign("Ben", deed, $"{ann}")]);
    }

    /// <summary>Lets Ben's game show him as Ann's companion.</summary>
    private void Show(string how)
    {
        byte[] told = Own.Get<NetView>()!.Extra.ToArray();
        int end = Own.Components.OfType<IShown>().Where(static p => string.CompareOrdinal(p.GetType().Name, nameof(Companion)) >= 0).Sum(static p => p.Length);
        told[^end] = (byte)(1 + Companionship.All.Index().Single(c => c.Item.Key == how).Index);
        BinaryPrimitives.WriteInt32LittleEndian(told.AsSpan(told.Length - end + 1), Own.Get<Avatar>()!.Player);
        BinaryPrimitives.WriteInt32LittleEndian(told.AsSpan(told.Length - end + 5), 0);
        var avatar = BensObject;
        _ben.SetState(avatar, avatar.Latest.Position, Quaternion.Identity, told);
    }

    private void Move(Vector3 to, float yaw = 0f) => _ben.SetState(BensObject, to, Angles.ToRotation(0f, yaw, 0f));
}
