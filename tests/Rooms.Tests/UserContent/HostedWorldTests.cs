/*
 * Plays through what happens to a shared world once a room is opened in it: loading, handing it to
 * guests, editing, losing the place, and a change of host. Web.Replies stands for the web server
 * and must be filled before a screen asks, while Web.Requests shows what the game asked for. The
 * rooms themselves run on the real room server, with extra clients as guests. The last test needs
 * no room of its own and follows a moderator through the pictures of a world.
 */
using System.Numerics;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.UserContent.Worlds;
using Kobura.GameTests.Multiplayer;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Server.Rooms;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.UserContent;

public sealed class HostedWorldTests(RoomsFixture rooms) : GameInRoom(rooms)
{
    [Fact]
    public async Task A_room_opened_in_a_shared_world_shows_it_to_latecomers()
    {
        var record = new WorldRecord { SKYBOX = 4, EFFECT = 1, NIGHT = true };
        // A grid of 30 by 30 benches. Number 31, for example, lands at x = 1, z = 1, because i /
        // 30 is an integer division.
        record.jsonJSONSaveObjects.AddRange(Enumerable.Range(0, 900).Select(static i => new WorldRecord.Thing { key = "bench", pos = new(i % 30, 0f, i / 30) }));
        Web.Replies["downloadCreation"] = "OK†" + Convert.ToBase64String(Encoding.UTF8.GetBytes(record.ToJson()));
        Web.Replies["listCreations"] = """{"Total":1,"Rows":[{"Id":12,"Name":"Camp","Owner":"Somebody","State":2}]}""";
        var screens = World.Interface;
        screens.Open<WorldsLobby>();
        await Until(() => screens.Find("Camp") is not null);
        screens.Click("Camp");
        screens.Click("use");
        await Until(() => screens.Find("open-room") is { IsShown: true });
        screens.Click("open-room");

        // A guest who arrives before the world has loaded doesn't stop it from loading.
        await Until(static () => RoomVisit.Instance.Client?.Room is not null);
        var cleo = await Rooms.Enter("Cleo", LobbyVersion.Now);
        cleo.Join(RoomVisit.Instance.Client!.Room!.Name);
        await Until(() => cleo.Room is not null);
        // Cleo leaves only in the callback of her edit, so the edit has been answered before she
        // goes. The ground must still end up with exactly 900 things, not 901.
        cleo.Edit(DocumentKind.Things, [new DocumentEntry(5, 0, "000000000005 bench at=0,0,0"u8.ToArray())], _ => cleo.Leave());
        await Until(() => cleo.Room is null);
        await Until(() => World.First<BuildingGround>()?.Things.Count == 900);
        // The 12 is the number from the list reply, so the room asked for the world that was
        // clicked.
        Assert.Equal("12", Web.Requests.Last(static a => a["func"] == "downloadCreation" && a["kind"] == "world")["id"]);

        var ben = await Rooms.Enter("Ben", LobbyVersion.Now);
        ben.Join(RoomVisit.Instance.Client!.Room!.Name);
        // Things and sky reach a guest by different ways, the document and the room properties, so
        // both are waited for.
        await Until(() => ben.Room is not null && ben.Document(DocumentKind.Things).Count == 900 && ben.Room.Properties.GetValueOrDefault("world sky") is not null);
        Assert.Equal((4, 1), (World.First<WorldLook>()!.Sky, ben.Room!.Properties["weather"]));

        var ground = World.First<BuildingGround>()!;
        // A world that has just been loaded has nothing unsaved to lose. The bench placed next
        // makes it 901 things.
        Assert.False(ground.WouldLose(keeps: false));
        ground.Place(ThingKind.Find("bench")!, ground.Transform.Position, Quaternion.Identity);

        Assert.Equal("Wait 5 seconds between two worlds", BuiltWorld.FaultOf(World, record));
        // The record grows to 4900 things. No game time has passed since the last question, yet
        // the answer is now about size, so that is reported ahead of the waiting time.
        record.jsonJSONSaveObjects.AddRange(Enumerable.Range(0, 4000).Select(static _ => new WorldRecord.Thing { key = "bench" }));
        Assert.Equal("This world is too big for this room", BuiltWorld.FaultOf(World, record));

        World.Run(3f);
        // Banning the game's own account throws it out of the room and takes the ground away. The
        // safety copy must hold 901 things: what stood on the ground, not the 4900 of the enlarged
        // record.
        Rooms.Service<Connections>().Ban(RoomVisit.Instance.Client.Me!.Account, DateTime.MinValue);
        await Until(() => World.First<BuildingGround>() is null);
        Assert.Equal(901, new SaveSlots<WorldRecord>("world-safes").Load(GameState.Storage.Files("world-safes").Single())!.jsonJSONSaveObjects.Count);
    }

    /// <summary>The first host may have given the room the number of the next host's private world, which guests must not see.</summary>
    [Fact]
    public async Task A_game_that_takes_over_a_room_does_not_load_the_world_of_its_first_host()
    {
        var ben = await Rooms.Enter("Ben", LobbyVersion.Now);
        string room = Rooms.NewRoomName();
        // The room carries a world number from Ben, who never loads that world himself.
        ben.Create(new RoomSettings(room, 4) { Properties = new Dictionary<string, object?> { [RoomKeys.Map] = 2, [RoomKeys.World] = 12L } });
        await Until(() => ben.Room is not null);
        RoomVisit.Instance.Enter(room, null, static why => Assert.Fail($"{why}"));
        await Until(() => World.First<BuildingGround>() is not null && ben.Players.Count == 2);
        // With Ben gone the game becomes master, the moment at which it could wrongly start to
        // load world 12.
        ben.Leave();
        await Until(() => World.Room is { IsMaster: true, Players.Count: 1 });
        // Lets about a hundred rounds pass, since a download that must not happen gives nothing to
        // wait for. The condition turns true on the 101st check and stays true.
        int left = 100;
        await Until(() => --left < 0);
        Assert.DoesNotContain(Web.Requests, static a => a["func"] == "downloadCreation");
    }

    [Fact]
    public async Task A_moderator_sees_all_pictures_of_a_world_before_approving_it()
    {
        AllStaticMemberVariable.IS_ADMIN = true;
        Web.Replies["listCreations"] = """{"Total":2,"Rows":[{"Id":12,"Name":"Camp","Owner":"Somebody","State":1},{"Id":13,"Name":"Den","Owner":"Somebody","State":1}]}""";
        Web.Replies["getCreationPictures"] = "OK†AAAA†BBBB";
        var screens = World.Interface;
        screens.Open<WorldsLobby>();
        await Until(() => screens.Find("Camp") is not null);
        screens.Click("To check");
        // "Camp" was already listed on the first shelf, so the request for shelf 4 shows that the
        // new list was really asked for.
        await Until(() => screens.Find("Camp") is not null && Web.Requests.Last(static a => a["func"] == "listCreations")["shelf"] == "4");
        screens.Click("Camp");
        screens.Click("approve");

        // Changes to Den right after approving Camp. Pictures that arrive late for Camp must not
        // open a check while Den is selected.
        screens.Click("Den");
        await Until(() => screens.Find("approve") is { IsUsable: true });
        Assert.Null(screens.Find("photo-check"));
        screens.Click("Camp");
        screens.Click("approve");
        await Until(() => screens.Find("photo-check") is not null);
        Assert.DoesNotContain(Web.Requests, static a => a["func"] == "decideCreation");
        // A picture must have been visible for a while before a click on it counts.
        World.Run(1f);

        // A second click doesn't approve the next picture, which the moderator hasn't seen.
        screens.Click("photo-check");
        screens.Click("photo-check");
        World.Run(1f);
        Assert.DoesNotContain(Web.Requests, static a => a["func"] == "decideCreation");
        // The first click passed picture one and the quick second one was ignored. This one comes
        // a second later, passes picture two and sends the decision.
        screens.Click("photo-check");
        await Until(() => Web.Requests.Any(static a => a["func"] == "decideCreation"));
    }
}
