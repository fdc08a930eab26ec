/*
 * Cuts connections, restarts the server and reopens rooms, then checks which things, cubes, places
 * and passwords are left. Tests about building wrap each client in a World through Enter, build in
 * that world and compare it with the documents the clients hold. Their worlds move on only while
 * the local Until steps them or a test runs them itself, whereas tests without worlds wait with
 * rooms.Until. A Cable between one client and the server simulates a lost line, and raw hub
 * connections send requests in an order that the test chooses.
 */
using System.Diagnostics;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Builder;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Server.Rooms;
using Kobura.Stage.Saves;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class RoomReturnTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>, IDisposable
{
    /// <summary>
    /// Enter fills this list, Until steps what is in it and Dispose ends it. A test that wants to
    /// end a game early must also clear the list, or Until would go on stepping disposed worlds.
    /// </summary>
    private readonly List<World> _worlds = [];

    /// <summary>
    /// The options belong to the fixture that the tests of this class share. They go back to the
    /// values of a fresh RoomsOptions, so that a timeout of zero from one test does not reach the
    /// next.
    /// </summary>
    public void Dispose()
    {
        var usual = new RoomsOptions();
        (rooms.Options.PlaceTimeout, rooms.Options.NameReservationTime, rooms.Options.ReturnTimeout) = (usual.PlaceTimeout, usual.NameReservationTime, usual.ReturnTimeout);
        _worlds.ForEach(static w => w.Dispose());
    }

    [Fact]
    public async Task When_the_server_was_restarted_all_are_back_in_their_room_with_all_that_they_built()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = await rooms.Meet(version);
        var cleo = await rooms.Enter("Cleo", version);
        cleo.Join("Room");
        await rooms.Until(() => cleo.Players.Count == 3);

        var zed = await rooms.Enter("Zed", version);
        // Zed is not in the room. He tries to open one of the same name as soon as his connection
        // is back, which competes with the return of the three players.
        zed.ConnectionBack += () => zed.Create(new RoomSettings("Room", 12));
        RoomsClient[] all = [ann, ben, cleo];
        var (anns, bens, cleos) = (Enter(ann), Enter(ben), Enter(cleo));
        _worlds.ForEach(static w => w.Run(0.1f));
        int exits = 0;
        Array.ForEach(all, c => c.Exited += _ => exits++);

        // Each player builds one thing, and two of them set one cube each. All three clients must
        // hold these 3 things and 2 cubes before the restart, so that later differences come from
        // what was built offline.
        PlacedThing hers = Place(anns, 1f), his = Place(bens, 2f), gone = Place(cleos, 3f);
        PlacedThing? hersSince = null, hisSince = null;
        Cubes(bens).Set(70, 1);
        Cubes(cleos).Set(71, 2);
        await Until(() => all.All(static c => c.Document(DocumentKind.Things).Count == 3 && c.Document(DocumentKind.Cubes).Count == 2));

        await rooms.Restart(async () =>
        {
            // The changes below count as made offline only if no client is still connected, so the
            // callback waits for all three first.
            await Until(() => all.All(static c => c.State == ConnectionState.Reconnecting));
            hersSince = Place(anns, 4f);
            hisSince = Place(bens, 5f);
            cleos.TakeAway(gone.Id);
            Cubes(anns).Set(72, 3);
            // Setting a cube to 0 removes it. Cubes 70 and 71 were there before, 72 is added and
            // 70 goes, which leaves the 71 and 72 expected below.
            Cubes(cleos).Set(70, 0);
            await Task.Delay(2000, TestContext.Current.CancellationToken);
        });

        // Three things from before, plus two built offline, less the one Cleo took away, make
        // four. Each is paired with the account of its builder, so a return that credits a thing
        // to the wrong player fails too.
        var watch = Stopwatch.StartNew();
        (long, long)[] built = [.. new[] { (hers, ann), (hersSince!, ann), (his, ben), (hisSince!, ben) }
            .Select(static b => (Convert.ToInt64(b.Item1.Id, 16), b.Item2.Me!.Account)).Order()];
        await Until(() => all.All(c => c.State == ConnectionState.Connected && c.Players.Count == 3 && Makers(c).SequenceEqual(built))
            && new[] { anns, bens, cleos }.All(static g => Cubes(g).Cubes.All.Select(static c => c.Number).Order().SequenceEqual([71, 72])));
        Assert.True(watch.Elapsed < TimeSpan.FromSeconds(30));
        // Nobody may have been told of an exit on the way, and Ann must still be the master rather
        // than whoever came back first.
        Assert.Equal((0, "Ann"), (exits, ben.Master!.Name));
    }

    [Fact]
    public async Task Things_built_offline_reach_the_room_after_reconnecting_or_are_undone_if_it_refuses_them()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        using var cable = new Cable(rooms.Address);
        var (ann, ben) = await rooms.Meet(Guid.NewGuid().ToString(), cable.Address);
        Enter(ann);
        var bens = Enter(ben);
        _worlds.ForEach(static w => w.Run(0.1f));
        PlacedThing moved = Place(bens, 1f), taken = Place(bens, 2f);
        await Until(() => ann.Document(DocumentKind.Things).Count == 2);
        // The first round uses the usual place timeout. The second uses zero, so Ben's place is
        // given up and he has to come back into the room instead of just resuming his connection.
        foreach (var place in new[] { new RoomsOptions().PlaceTimeout, TimeSpan.Zero })
        {
            rooms.Options.PlaceTimeout = place;
            cable.IsCut = true;
            // In the zero round it isn't enough that Ben notices the loss. Ann must see herself
            // alone, which shows that the server has dropped his place.
            await Until(() => ben.State == ConnectionState.Reconnecting && (place > TimeSpan.Zero || ann.Players.Count == 1));
            var made = Place(bens, 3f);
            // The target differs between the rounds, 6 and then 7, so the second round cannot pass
            // on the value left by the first.
            new EditedThing(bens, moved.Id) { Form = moved.Form with { Place = new Vector3(place == TimeSpan.Zero ? 7f : 6f, 0f, 0f) } }.Settle();
            bens.TakeAway(taken.Id);
            cable.IsCut = false;
            // Four things must hold at once: Ben is connected, Ann has the new thing, she no
            // longer has the one taken away, and her entry for the moved thing has the same bytes
            // as Ben's.
            await Until(() => ben.State == ConnectionState.Connected && Shows(ann, made) && Entry(ann, taken) is null
                && Entry(ann, moved)!.Value.Value.AsSpan().SequenceEqual(Entry(ben, moved)!.Value.Value));
            Assert.NotNull(bens.Things[made.Id]);
            Assert.Null(bens.Things[taken.Id]);
            // What was built offline in the first round is what gets taken away offline in the
            // second, so the next round again has something to remove.
            taken = made;
        }

        cable.IsCut = true;
        await Until(() => ben.State == ConnectionState.Reconnecting);
        var refused = Place(bens, 4f);
        ann.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.NoBuilding] = true });
        // The ban must be in force before the cable is joined again. Otherwise Ben's flower pot
        // could reach the room while building was still allowed.
        await Until(() => ann.Room!.Properties.ContainsKey(RoomKeys.NoBuilding));
        cable.IsCut = false;
        // Ben's own world showed the pot at once when he placed it. The refusal has to take it out
        // of there again.
        await Until(() => bens.Things[refused.Id] is null);

        static bool Shows(RoomsClient client, PlacedThing thing) => Entry(client, thing) is not null;
    }

    [Fact]
    public async Task A_loaded_land_also_replaces_cubes_that_are_still_on_their_way()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var (ann, ben) = await rooms.Meet(Guid.NewGuid().ToString());
        CubeGround[] grounds = [Cubes(Enter(ann)), Cubes(Enter(ben))];
        _worlds.ForEach(static w => w.Run(0.1f));
        // Nothing is awaited between this and the load, so cube 70 may still be on its way when
        // the loaded land replaces it. If it were applied afterwards, the grounds would show 70
        // and 71 instead of 71 alone.
        grounds[0].Set(70, 1);
        Assert.True(grounds[0].Load(CubeText.Write([new DocumentEntry(71, 0, [2])])));
        await Until(() => Array.TrueForAll(grounds, static g => g.Cubes.All.Select(static c => c.Number).SequenceEqual([71])));
    }

    [Fact]
    public async Task A_land_loaded_for_the_room_alone_does_not_mix_with_the_hosts_own_after_a_return()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        using var cable = new Cable(rooms.Address);
        string version = Guid.NewGuid().ToString();
        var ann = await rooms.Enter("Ann", version, cable.Address);
        ann.Create(new RoomSettings("Room", 12));
        await rooms.Until(() => ann.Room is not null);
        var land = Enter(ann);
        // The test needs Ann's own land first, with a flower pot on it, because that is what could
        // later mix with the loaded land.
        await Until(() => land.IsHome);
        Place(land, 1f);
        await Until(() => ann.Document(DocumentKind.Things).Count == 1);
        Assert.True(land.Load(PlacedThings.Read("kobura things 2\n0123456789ab sofa at=0,0,0\n")!, keeps: false, number: 12));
        // The count alone proves nothing here: it is 1 with the flower pot and 1 again with the
        // sofa. The room's World property tells that the load has arrived.
        await Until(() => ann.Document(DocumentKind.Things).Count == 1 && ann.Room!.Properties.ContainsKey(RoomKeys.World));

        // With no time for her place and a tenth of a second to return, Ann soon loses the room.
        // Her worlds are then disposed, so that she comes back as a new game without any memory of
        // the loaded land.
        rooms.Options.PlaceTimeout = TimeSpan.Zero;
        (cable.IsCut, ann.SecondsToReturn) = (true, 0.1);
        await Until(() => ann.Room is null);
        _worlds.ForEach(static w => w.Dispose());
        _worlds.Clear();

        // The game hears nothing from the room until the map is loaded.
        var again = await rooms.Enter("Ann", version);
        again.Joined += () => again.IsPaused = true;
        again.Join("Room");
        await rooms.Until(() => again.Room is not null);
        land = Enter(again);
        // The new world runs while the client is still paused, so it has a moment of its own
        // before any news from the room. This is when the host's own land could get in.
        _worlds.ForEach(static w => w.Run(0.1f));
        again.IsPaused = false;
        await Until(() => land.Things.Count > 0);
        // A flower pot from Ann's own land would make this two things, and IsHome would be true if
        // the land were taken for hers.
        Assert.Equal("sofa", Assert.Single(land.Things).Kind.Name);
        Assert.False(land.IsHome);
    }

    /// <summary>
    /// Ben reopens the lost room through a raw connection and fills it with empty documents. When
    /// Ann returns to it, the bench and the cube saved on her side must still be there.
    /// </summary>
    [Fact]
    public async Task Reopening_a_lost_room_under_its_name_takes_nothing_from_its_hosts_land()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        using var cable = new Cable(rooms.Address);
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = await rooms.Meet(version, annsAddress: cable.Address);
        var anns = Enter(ann);
        _worlds.ForEach(static w => w.Run(0.1f));
        var bench = Place(anns, 1f);
        Cubes(anns).Set(70, 1);
        // Both files must exist before the line is cut, since the end of the test compares against
        // them.
        await Until(() => anns.IsHome && ben.Document(DocumentKind.Things).Count == 1 && Saved("things") is not null && Saved("cubes") is not null);
        // Copied while both are in the room, because Reopen later needs the accounts with their
        // numbers and Ben's own list shrinks as soon as Ann's place is given up.
        var players = ben.Players.ToDictionary(static p => p.Account, static p => p.Number);

        rooms.Options.PlaceTimeout = rooms.Options.NameReservationTime = rooms.Options.ReturnTimeout = TimeSpan.Zero;
        cable.IsCut = true;
        await Until(() => ann.State == ConnectionState.Reconnecting && ben.Players.Count == 1);

        // The server checks from time to time whether the room still waits for Ann.
        await Task.Delay(300, TestContext.Current.CancellationToken);
        ben.Leave();
        await Until(() => ben.Room is null);
        ben.Create(new RoomSettings("Room", 4));
        await Until(() => ben.Room is not null);
        ben.Leave();
        rooms.Options.ReturnTimeout = TimeSpan.FromHours(1);
        await using var bens = RawConnection("Ben");
        await bens.StartAsync();
        await Ask(nameof(IRoomsHub.EnterLobby), version);

        // The old room with this name may still be open for a moment.
        while (await Ask(nameof(IRoomsHub.Reopen), new RoomRequest("Room", 4, "", true, true, [], []), players, 2) != RoomRefusal.None)
        {
            await Task.Delay(50);
        }

        // Both documents are sent empty, and the flag is true only on the last one. Ann therefore
        // comes back to a room that claims to have neither things nor cubes.
        await Ask(nameof(IRoomsHub.Refill), DocumentKind.Cubes.Name, Array.Empty<byte>(), false);
        await Ask(nameof(IRoomsHub.Refill), DocumentKind.Things.Name, Array.Empty<byte>(), true);
        cable.IsCut = false;
        await Until(() => ann.State == ConnectionState.Connected);
        var watch = Stopwatch.StartNew();
        // A plain delay would leave the worlds standing still. Stepping them for four seconds
        // gives a wrong save the time to happen before the files are read.
        await Until(() => watch.Elapsed > TimeSpan.FromSeconds(4));
        Assert.Contains(bench.Id, Saved("things"));
        Assert.Single(CubeText.Read(Saved("cubes")!)!);

        // Reads the file anew on each call and gives null while there is none. The name comes from
        // the scene that Ann's ground is in.
        string? Saved(string kind) => game.Storage.ReadText(ServerFiles.Own($"{kind}/{anns.Object.Scene.Name}.txt"));
        Task<RoomRefusal> Ask(string request, params object?[] arguments) => bens.InvokeCoreAsync<RoomRefusal>(request, arguments);
    }

    /// <summary>
    /// Vera held a place in the first room, and Eve gets number 2 in the reopened one. Ben was away
    /// during the change and must work out from the accounts who is who.
    /// </summary>
    [Fact]
    public async Task A_player_with_anothers_number_in_a_reopened_room_is_not_mistaken_for_them()
    {
        using var cable = new Cable(rooms.Address);
        string version = Guid.NewGuid().ToString();
        await using var anns = RawConnection("Ann");
        await anns.StartAsync();
        await anns.InvokeAsync<RoomRefusal>(nameof(IRoomsHub.EnterLobby), version);
        var (room, left) = (new RoomRequest("Room", 4, "", true, true, [], []), new List<string>());
        await anns.InvokeAsync<RoomRefusal>(nameof(IRoomsHub.Create), room);
        var (vera, ben, eve) = (await rooms.Enter("Vera", version), await rooms.Enter("Ben", version, cable.Address), await rooms.Enter("Eve", version));
        vera.Join("Room");
        await rooms.Until(() => vera.Room is not null);
        ben.Join("Room");
        await rooms.Until(() => ben.Players.Count == 3);
        ben.PlayerLeft += (p, _) => left.Add(p.Name);
        // Eve's account is read from Me, so she opens a room of her own first and leaves it once
        // the number is noted.
        eve.Create(new RoomSettings("Elsewhere", 4));
        await rooms.Until(() => eve.Room is not null);
        // The first player in Ben's list gets 1, Eve 2 and Ben 3. Vera is left out although she
        // was in the room, so number 2 belongs to somebody new.
        var players = new Dictionary<long, int> { [ben.Players.First().Account] = 1, [eve.Me!.Account] = 2, [ben.Me!.Account] = 3 };
        eve.Leave();

        rooms.Options.PlaceTimeout = TimeSpan.Zero;
        rooms.Options.ReturnTimeout = TimeSpan.FromHours(1);
        cable.IsCut = true;
        // Vera sees two players once Ben's place is given up. Only then do she and Ann leave, so
        // that nobody is left in the old room.
        await rooms.Until(() => vera.Players.Count == 2);
        vera.Leave();
        await anns.InvokeAsync<RoomRefusal>(nameof(IRoomsHub.Leave));
        // The old room may not have closed yet, so the request is repeated until it is accepted.
        // The 3 is the highest number in the map.
        while (await anns.InvokeAsync<RoomRefusal>(nameof(IRoomsHub.Reopen), room, players, 3) != RoomRefusal.None)
        {
            await Task.Delay(50);
        }

        await anns.InvokeAsync<RoomRefusal>(nameof(IRoomsHub.Refill), DocumentKind.Things.Name, Array.Empty<byte>(), true);
        await using var eves = RawConnection("Eve");
        await eves.StartAsync();
        await eves.InvokeAsync<RoomRefusal>(nameof(IRoomsHub.EnterLobby), version);
        Assert.Equal(RoomRefusal.None, await eves.InvokeAsync<RoomRefusal>(nameof(IRoomsHub.Return), "Room", 2));
        cable.IsCut = false;
        await rooms.Until(() => ben.State == ConnectionState.Connected);
        Assert.Equal(players, ben.Players.ToDictionary(static p => p.Account, static p => p.Number));
        // Ann kept her account and number, so she must not be reported as gone. Vera must be, even
        // though Eve now stands under a number in the same list.
        Assert.Equal("Vera", Assert.Single(left));
    }

    [Fact]
    public async Task A_room_keeps_its_password_when_its_host_returned_without_it_and_the_server_restarts()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben, cleo) = (await rooms.Enter("Ann", version), await rooms.Enter("Ben", version), await rooms.Enter("Cleo", version));
        ann.Create(new RoomSettings("Den", 4) { Password = "owl", IsListed = false });
        await rooms.Until(() => ann.Room is not null);
        ben.Join("Den", "owl");
        await rooms.Until(() => ben.Room is not null);
        ann.Leave();
        await rooms.Until(() => ann.Room is null && ben.IsMaster);
        // Ann gives no password this time. The wait below shows that she is let in all the same,
        // so her client returns to the room without having sent "owl" again.
        ann.Join("Den");
        await rooms.Until(() => ben.Players.Count == 2 && ann.Room is not null);

        await rooms.Restart(() => rooms.Until(() => new[] { ann, ben, cleo }.All(static c => c.State == ConnectionState.Reconnecting)));
        await rooms.Until(() => ann.State == ConnectionState.Connected && ann.Players.Count == 2 && cleo.State == ConnectionState.Connected);
        // An empty password must be refused and "owl" accepted. Had the restarted room taken its
        // password from Ann's last join, the first attempt would succeed.
        foreach (var (password, expected) in new[] { ("", RoomRefusal.WrongPassword), ("owl", RoomRefusal.None) })
        {
            // None is itself an answer, so null is needed to tell that no answer has come yet.
            RoomRefusal? answer = null;
            cleo.Join("Den", password, r => answer = r);
            await rooms.Until(() => answer is not null);
            Assert.Equal(expected, answer);
        }
    }

    [Fact]
    public async Task Waiting_for_a_hidden_room_ends_when_its_host_opens_it_from_a_new_game()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = (await rooms.Enter("Ann", version), await rooms.Enter("Ben", version));
        ann.Create(new RoomSettings("Den", 4) { IsListed = false });
        await rooms.Until(() => ann.Room is not null);
        ben.Join("Den");
        await rooms.Until(() => ben.Room is not null);
        await rooms.Restart(async () =>
        {
            // Ann's old client ends while the server is down, so it can't bring the room back. Ben
            // is left waiting for a room that nobody reopens.
            await ann.DisposeAsync();
            await rooms.Until(() => ben.State == ConnectionState.Reconnecting);
        });
        ann = await rooms.Enter("Ann", version);
        ann.Create(new RoomSettings("Den", 4) { IsListed = false });
        // Opening the room from a new game must end Ben's waiting: he ends up outside and has to
        // join again like anyone else.
        await rooms.Until(() => ann.Room is not null && ben.Room is null);
        ben.Join("Den");
        await rooms.Until(() => ann.Players.Count == 2);
    }

    /// <summary>
    /// Goes round RoomsClient, which would answer a loss or a return by itself. The caller starts
    /// the connection, sends EnterLobby before other requests and disposes it.
    /// </summary>
    private HubConnection RawConnection(string name) =>
        new HubConnectionBuilder().WithUrl(rooms.Address + IRoomsHub.Path, o => o.AccessTokenProvider = rooms.Token(name)).AddMessagePackProtocol().Build();

    /// <summary>
    /// Things carry their number as hexadecimal text, while documents use a long: "00000000001f" is
    /// entry 31. The result is null when the client has no such entry.
    /// </summary>
    private static DocumentEntry? Entry(RoomsClient client, PlacedThing thing) => client.Document(DocumentKind.Things)[Convert.ToInt64(thing.Id, 16)];

    /// <summary>
    /// Sorted by number and then by maker, so that lists from different clients can be compared
    /// whatever order their entries came in.
    /// </summary>
    private static IEnumerable<(long, long)> Makers(RoomsClient client) => client.Document(DocumentKind.Things).All.Select(static e => (e.Number, e.Maker)).Order();

    private static PlacedThing Place(BuildingGround ground, float x) => ground.Place(ThingKind.Find("flower-pot")!, new Vector3(x, 0f, 0f), Quaternion.Identity)!;

    private static CubeGround Cubes(BuildingGround ground) => ground.World.First<CubeGround>()!;

    /// <summary>
    /// Shares the client with the world before the grounds are added, cubes first. The world also
    /// goes on the list, without which Until would not step it.
    /// </summary>
    private BuildingGround Enter(RoomsClient client)
    {
        var world = new World(GameComposition.Catalogue());
        _worlds.Add(world);
        world.Get<RoomDeeds>().Share(client);
        world.Create("Cubes").Add<CubeGround>();
        return world.Create("Ground").Add<BuildingGround>();
    }

    /// <summary>
    /// Steps each world by 0.02 seconds before each check. A condition that depends on a world has
    /// to be awaited here, since rooms.Until alone does not move the worlds.
    /// </summary>
    private Task Until(Func<bool> holds) => rooms.Until(() =>
    {
        _worlds.ForEach(static w => w.Step(0.02f));
        return holds();
    });
}
