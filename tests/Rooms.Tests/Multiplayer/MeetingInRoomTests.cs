/*
 * Checks what players see of each other and can do to each other in a room: blocking, names,
 * speech, sizes, reports, and getting in or back after the connection was lost. Most tests let
 * Meet bring Ann and Ben together, send something from Ben's client and look at Ann's world or at
 * the web requests her game made. Those about the connection put a Cable between her game and the
 * server, which can be cut and joined again. Its address must be set before her game connects, or
 * cutting it would have no effect on her.
 */
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Economy;
using Kobura.Game.Interactions;
using Kobura.Game.Minigames;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Social;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Rooms;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;
using Avatar = Kobura.Game.Player.Avatar;

namespace Kobura.GameTests.Multiplayer;

public sealed class MeetingInRoomTests(RoomsFixture rooms) : GameWithBen(rooms)
{
    [Fact]
    public async Task A_blocked_player_cannot_drive_others_off_a_ground_by_starting_games()
    {
        await Meet(FairMap);
        var (field, nora) = (World.First<GameField>()!, await Another("Nora"));
        nora.Join(BensGame.Room!.Name);
        await Until(() => nora.Room is not null && World.Room!.Players.Count == 3);
        await Block();
        var ground = field.Transform.Point(field.Grounds[0].At);
        Ann.Transform.Position = ground;
        double start = BensGame.ServerSeconds;
        // Ben's game starts a round on the very ground where Ann stands. As she has blocked him,
        // neither this call nor the next may build anything there.
        BensGame.Call(CallTarget.All, "start game", [7, "01", 1, start, 0]);
        Play(BensGame);
        // An ignored call leaves nothing to wait for in Ann's world. The call goes to all, so its
        // return to Ben shows that the server has passed it on, and one more second lets her game
        // deal with it.
        await Until(() => CallsToBen.Any(static c => c.Name == "play game"));
        World.Run(1f);
        Assert.InRange(Vector3.Distance(ground, Ann.Transform.Position), 0f, 0.1f);
        Assert.Empty(field.Rounds[0].Object.AllBelow<Collider>());

        // Nora sends the same values, even with Ben's number among them, and now Ann is moved off
        // the ground. So it is the sender who decides, and the check above did not pass merely
        // because the call was useless.
        Play(nora);
        await Until(() => Vector3.Distance(ground, Ann.Transform.Position) > GameField.HalfGroundMetres);
        Assert.NotEmpty(field.Rounds[0].Object.AllBelow<Collider>());

        void Play(RoomsClient who) => who.Call(CallTarget.All, "play game", [7, "01", 1, start, 0, BensGame.Me!.Number, true]);
    }

    [Fact]
    public async Task A_player_can_go_to_somebody_far_away_at_once()
    {
        await Meet(MeadowMap);
        Move(Ann.Transform.Position + new Vector3(0f, 0f, 30f));
        await Until(() => Vector3.Distance(Ben.Transform.Position, Ann.Transform.Position) > 25f);
        ActionMenu.Instance.Enter("EXAMINE");
        ActionMenu.Instance.Press("V1");
        Assert.Single(ActionMenu.Instance.Bar.List.Entries).Use();
        // Ben is 30 metres away, so being within 6 after 3 seconds would take 8 metres per second
        // on foot.
        World.Run(3f);
        Assert.InRange(Vector3.Distance(Ben.Transform.Position, Ann.Transform.Position), 0f, 6f);
    }

    [Fact]
    public async Task A_status_cannot_pass_for_the_players_name()
    {
        await Meet(MeadowMap);
        var ground = World.Interface.Theme[Roles.Tip].Fill;
        // The reply gives the status the name Mia and, for its colours, three times the fill of
        // the tip. Text in that colour would vanish, and the status could be taken for the name.
        Web.Replies["getPresence"] = $"OK††Mia††††OWL†††{ground} {ground} {ground}";
        BensGame.Call(CallTarget.All, "show presence", []);
        await Until(() => Ben.Get<Presence>()!.Status == "Mia");
        World.Run(0.1f);
        string name = World.Interface.Screen<PlayerNames>()!.Root.Find<Label>("name")!.Text;
        Assert.EndsWith("Ben</color>", name, StringComparison.Ordinal);
        // Each colour in the label must have a green part more than 50 above that of the ground,
        // so that all of the text can be read.
        Assert.All(Regex.Matches(name, "#[0-9A-F]+"), m => Assert.True(Color.FromHex(m.Value).G - ground.G > 50, name));
    }

    [Fact]
    public async Task A_host_who_has_put_the_player_out_can_still_be_blocked()
    {
        await Meet(MeadowMap);
        // The account is noted while both are in the room, because the later request must be for
        // this very player and not just for somebody called Ben.
        string ben = $"{BensGame.Me!.Account}";
        BensGame.PutOut(BensGame.Players.Single(static p => p.Name == "Ann"));
        await Until(() => World.Room is null);

        // As after a restart of the game, the list of met players is read from its file.
        MetPlayers.Instance.Object.Destroy();
        World.Run(1f);
        World.Interface.Open<CanvasSearchUserAI>();
        World.Interface.Layout();
        World.Interface.Click("Ben");
        Assert.Contains(Web.Requests, a => a["func"] == "getWallboard" && a["player"] == ben);
        Assert.NotNull(World.Interface.Find("Block"));
    }

    [Fact]
    public async Task A_renamed_player_has_the_new_name_overhead_at_once()
    {
        await Meet(MeadowMap);
        // The name is changed on the server, as a renaming during the visit would do, and Ben's
        // client sends nothing itself. Ann's game must learn of it without anyone entering again.
        Rooms.Service<Connections>().UpdateAccount(new Player { Id = BensGame.Me!.Account, Name = "Max", NameKey = "max" });
        await Until(() => Ben.Get<Avatar>()!.Name == "Max");
        World.Run(0.1f);
        Assert.Equal("Max", World.Interface.Screen<PlayerNames>()!.Root.Find<Label>("name")!.Text);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Unseen_and_nameless_players_show_no_speech_or_feelings(bool isUnseen)
    {
        await Meet(MeadowMap);
        BensGame.Call(CallTarget.All, "speak quickly", [0, "Green"]);
        BensGame.Call(CallTarget.All, "show feeling", ["LOVE"]);
        // Both signs must be visible first. Otherwise the last check could pass simply because the
        // calls had not arrived yet.
        await Until(() => SpeechBubbles.IsBubbleVisible(Ben) && Ben.Get<Feelings>()!.SignTopMetres > 0f);
        if (isUnseen)
        {
            BensGame.Call(CallTarget.All, "be unseen", [true]);
            await Until(() => Ben.Get<Disguise>() is { IsUnseen: true });
        }
        else
        {
            // This part is added directly in Ann's world, so there is nothing to wait for, unlike
            // the call above, which goes through the server.
            Ben.Add<Hiding>();
        }

        World.Run(0.1f);
        Assert.Equal((false, 0f), (SpeechBubbles.IsBubbleVisible(Ben), Ben.Get<Feelings>()!.SignTopMetres));
    }

    /// <summary>
    /// The sizes are compared with Ann's: at 100 Ben may stand on the same spot, at 290 he is kept
    /// between 0.8 and 1 metre away, and at 25 between 0.25 and 0.45, also when Ann is hiding.
    /// </summary>
    [Theory]
    [InlineData(290, 0.8f)]
    [InlineData(25, 0.25f)]
    [InlineData(25, 0.25f, true)]
    [InlineData(100, 0f)]
    public async Task Nobody_much_taller_or_smaller_stands_over_or_under_another_player(int size, float least, bool isInHiding = false)
    {
        await Meet(MeadowMap);
        if (isInHiding)
        {
            Ann.Add<Hiding>();
        }

        BensGame.Call(CallTarget.Others, "be of size", [size], buffered: true);
        await Until(() => Ben.Get<Growing>()!.Size == size);
        int frames = 0;
        // Ben's client claims Ann's own place on more than 200 checks in a row, so the distance
        // has to hold against constant pushing and not just once.
        await Until(() =>
        {
            Move(Ann.Transform.Position);
            return ++frames > 200;
        });
        Assert.InRange(Vector3.Distance(Ben.Transform.Position, Ann.Transform.Position), least, least + 0.2f);
    }

    [Fact]
    public async Task Somebodys_buildings_are_reported_with_a_picture_without_the_things_of_others()
    {
        await Meet(MeadowMap);
        BensGame.Edit(DocumentKind.Things, [new DocumentEntry(1, 0, Encoding.UTF8.GetBytes($"{1:x12} bench at=0,0,0"))]);
        var ground = World.First<BuildingGround>()!;
        // Ben's bench has the id 000000000001, the same text as in his edit, while the id of Ann's
        // is given by Place. Both must stand before the report, or the list of hidden objects
        // would prove nothing.
        string ben = $"{1:x12}", own = ground.Place(ThingKind.Find("bench")!, new Vector3(3f, 0f, 0f), Quaternion.Identity)!.Id;
        await Until(() => ground.ObjectOf(ben) is not null && ground.ObjectOf(own) is not null);
        PlayerDoor.Open(World, new ListedPlayer { Id = BensGame.Me!.Account, Name = "Ben" });
        World.Interface.Click("Report");
        World.Interface.Click("report " + ReportKind.Building);
        var left = World.Find("view")!.Get<Camera>()!.HiddenObjects;
        // The picture hides Ann's bench and shows Ben's, since he is the one reported.
        Assert.Equal((false, true), (left.Contains(ground.ObjectOf(ben)!), left.Contains(ground.ObjectOf(own)!)));
        await Until(() => Web.Requests.Exists(static a => a["func"] == "flagUsername" && a["kind"] == $"{(int)ReportKind.Building}"));
    }

    [Fact]
    public async Task A_room_is_reported_with_a_picture_of_all_that_its_host_lets_stand_there()
    {
        SaveGame.Instance.userAgreedToTermsAndPrivacy();
        var ben = await Another("Ben");
        ben.Create(new RoomSettings("Den", 4) { Properties = new Dictionary<string, object?> { [RoomKeys.Map] = MeadowMap } });
        await Until(() => ben.Room is not null);
        // Ann enters Ben's room by its name, as a player would, and a refusal fails the test with
        // its reason instead of letting the wait run out.
        RoomVisit.Instance.Enter("Den", null, static why => Assert.Fail($"{why}"));
        await Until(() => World.First<BuildingGround>() is not null && World.Room?.Room is not null);
        PlayerDoor.Open(World, new ListedPlayer { Id = ben.Me!.Account, Name = "Ben" });
        World.Interface.Click("Report");
        World.Interface.Click("report " + ReportKind.Room);
        Assert.NotNull(World.Find("view"));
        await Until(() => Web.Requests.Exists(static a => a["func"] == "flagUsername" && a["kind"] == $"{(int)ReportKind.Room}"));
    }

    [Fact]
    public async Task A_room_entered_offline_opens_once_the_connection_is_back()
    {
        using var cable = new Cable(Rooms.Address);
        GameState.ServerAddress = cable.Address;
        RoomVisit.Instance.EnterLobby();
        await Until(static () => RoomVisit.Instance.Client is { State: ConnectionState.Connected });
        cable.IsCut = true;
        await Until(static () => RoomVisit.Instance.Client!.State == ConnectionState.Reconnecting);
        RoomRefusal? refusal = null;
        string told = "";
        World.Interface.Noticed += text => told = text;
        // Entering while the connection is being restored must neither fail nor be forgotten: the
        // player is told that the game is connecting, and the wish is kept until it can be met.
        RoomVisit.Instance.Enter(Rooms.NewRoomName(), null, why => refusal = why);
        World.Run(1f);
        Assert.StartsWith("Connecting", told);
        cable.IsCut = false;
        // Waiting for either outcome makes a refusal show up at once in the check below.
        await Until(() => refusal is not null || RoomVisit.Instance.Client?.Room is not null);
        Assert.Null(refusal);
    }

    [Fact]
    public async Task The_rooms_menu_can_be_closed_while_the_connection_is_lost()
    {
        using var cable = new Cable(Rooms.Address);
        GameState.ServerAddress = cable.Address;
        var ben = await Rooms.Enter("Ben", LobbyVersion.Now);
        string room = Rooms.NewRoomName();
        ben.Create(new RoomSettings(room, 4) { Properties = new Dictionary<string, object?> { ["map"] = MeadowMap } });
        World.Interface.Open<RoomsMenu>();
        await Until(() => World.Interface.Find(room) is not null);
        cable.IsCut = true;
        await Until(static () => RoomVisit.Instance.Client!.State == ConnectionState.Reconnecting);
        // The click asks for a room that can't be reached now. The menu must not lock itself while
        // it waits for the answer.
        World.Interface.Click(room);
        World.Run(1f);
        World.Interface.Click("close");
        World.Run(1f);
        Assert.Null(World.Interface.Screen<RoomsMenu>());
    }

    [Fact]
    public async Task A_room_that_goes_on_without_its_host_has_neither_the_hosts_title_nor_their_world()
    {
        const string Mean = "Mia cries at night";
        SaveGame.Instance.userAgreedToTermsAndPrivacy();
        Web.Replies["getBasicInformationV3"] = """{"userName":"Ann"}""";
        // With both times at zero, the server gives up Ann's place as soon as her connection is
        // lost and does not keep the name of an empty room.
        Rooms.Options.PlaceTimeout = Rooms.Options.NameReservationTime = TimeSpan.Zero;
        using var cable = new Cable(Rooms.Address);
        GameState.ServerAddress = cable.Address;
        var ben = await Another("Ben");
        ben.Create(new RoomSettings(Mean, 4)
        {
            Properties = new Dictionary<string, object?> { [RoomKeys.Map] = MeadowMap, [RoomKeys.Title] = "Fun", [RoomKeys.World] = 12L },
        });
        await Until(() => ben.Room is not null);
        RoomVisit.Instance.Enter(Mean, null, static why => Assert.Fail($"{why}"));
        await Until(() => World.All<Avatar>().Count == 1);

        cable.IsCut = true;
        // Ben may leave only when the server has dropped Ann. Then the room is empty and ends, and
        // her return has to open it anew.
        await Until(() => ben.Players.Count == 1);
        ben.Leave();
        (World.Room!.SecondsToReturn, cable.IsCut) = (2, false);
        await Until(() => World.Interface.Find("yes") is not null);
        World.Run(1.1f);
        World.Interface.Click("yes");
        await Until(() => RoomVisit.Instance.Client?.Room is not null);
        var room = RoomVisit.Instance.Client!.Room!;
        // The pairs are compared crosswise: the name must be the harmless one that stands in for
        // Ben's, and the title must equal that name, so neither his words nor Fun are left.
        Assert.Equal((HarmlessTitle.InPlaceOf(Mean), room.Name), (room.Name, room.Title));

        await Until(() => World.First<BuildingGround>() is not null);
        // The second gives the game time to ask for world 12, which Ben's room had named. Only
        // then does the lack of a download request mean anything.
        World.Run(1f);
        Assert.True(World.First<BuildingGround>()!.IsHome);
        Assert.DoesNotContain(Web.Requests, static a => a["func"] == "downloadCreation");
    }
}
