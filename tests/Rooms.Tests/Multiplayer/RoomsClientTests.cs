/*
 * Tests RoomsClient against the server in the fixture without a game world in most cases: rooms,
 * calls, objects, documents, the lobby and what happens when a connection breaks. Players come
 * from rooms.Meet or rooms.Enter, act through one client and await the effect on another with
 * rooms.Until. Events are gathered in lists and counters, so that their order and number can be
 * checked as well. Server limits are changed through the shared options and put back in Dispose.
 */
using System.Numerics;
using System.Text;
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Protocol.Rooms;
using Kobura.Server.Data;
using Kobura.Server.Rooms;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class RoomsClientTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>, IDisposable
{
    /// <summary>
    /// A fresh value for each test, since xUnit makes a new instance every time. The lobby lists
    /// only rooms of the same version, so rooms from other tests stay out of sight.
    /// </summary>
    private readonly string _version = Guid.NewGuid().ToString();

    /// <summary>
    /// The connection limit goes back to 1000 and not to the default of RoomsOptions, because tests
    /// here connect under the same few names again and again.
    /// </summary>
    public void Dispose()
    {
        var usual = new RoomsOptions();
        (rooms.Options.PlaceTimeout, rooms.Options.ReturnTimeout, rooms.Options.MostVisitors, rooms.Options.RequestsPerSecond, rooms.Options.MostConnectionsPerPlayer) =
            (usual.PlaceTimeout, usual.ReturnTimeout, usual.MostVisitors, usual.RequestsPerSecond, 1000);
    }

    [Fact]
    public async Task Beyond_the_limit_an_accounts_oldest_window_is_sent_away_and_told_why()
    {
        var oldest = await rooms.Enter("Dora", _version);
        var (why, lost) = (new List<object>(), 0);
        oldest.Exited += exit => why.Add(exit);
        oldest.SentAway += () => why.Add("sent away");
        oldest.ConnectionLost += () => lost++;
        oldest.Create(new RoomSettings("Dora's", 4));
        await rooms.Until(() => oldest.Room is not null);
        // Lowered only once the oldest window is in its room. Two more connections then make
        // three, one above the limit.
        rooms.Options.MostConnectionsPerPlayer = 2;
        var others = new[] { await rooms.Enter("Dora", _version), await rooms.Enter("Dora", _version) };
        await rooms.Until(() => why.Count == 2);
        // The order matters: the exit from the room is told first, then that the window was sent
        // away.
        Assert.Equal([RoomExit.Replaced, "sent away"], why);
        // Leaves time for a mistaken attempt to reconnect. The window must stay offline, and its
        // end must not count as a lost connection.
        await Task.Delay(800);
        await rooms.Until(() => others[0].RoomList.Count == 0);
        Assert.Equal((ConnectionState.Offline, 0), (oldest.State, lost));
        Assert.All(others, static o => Assert.Equal(ConnectionState.Connected, o.State));
    }

    [Fact]
    public async Task A_renamed_player_has_the_new_name_in_the_room()
    {
        var (ann, ben) = await rooms.Meet(_version);
        long account = ann.Me!.Account;
        // Changes the account straight in the running server. The player is looked up by account
        // below, as the name is what changes.
        rooms.Service<Connections>().UpdateAccount(new Player { Id = account, Name = "Anna", NameKey = "anna" });
        await rooms.Until(() => ben.Players.Single(p => p.Account == account).Name == "Anna" && ann.Me.Name == "Anna");
    }

    [Fact]
    public async Task Players_see_each_others_objects_move()
    {
        var (ann, ben) = await rooms.Meet(_version);
        var hers = ann.CreateObject("players/Someone", Vector3.One, Quaternion.Identity, ["red", 7])!;
        await rooms.Until(() => ben.Objects.ContainsKey(hers.Id));
        var seen = ben.Objects[hers.Id];
        Assert.Equal(("players/Someone", ann.Me!.Number, false), (seen.Template, seen.OwnerNumber, seen.IsMovedHere));
        Assert.Equal(["red", 7], seen.Data);

        ann.SetState(hers, new Vector3(5, 0, 1), Quaternion.CreateFromYawPitchRoll(1, 0, 0), new byte[] { 3 });
        // The shown state approaches the latest one, so it is compared by distance, while the
        // extra bytes are read from the latest state.
        await rooms.Until(() => Vector3.Distance(seen.ShownState.Position, new Vector3(5, 0, 1)) < 0.01f);
        Assert.Equal([3], seen.LatestState.Extra.ToArray());

        ann.DestroyObject(hers);
        await rooms.Until(() => ben.Objects.Count == 0);
    }

    [Fact]
    public async Task Players_who_change_the_same_thing_at_once_see_the_same_afterwards()
    {
        const int Things = 60;
        // Each player sends 60 edits at once and Ben one more, so the limit is raised to keep it
        // from deciding the result.
        rooms.Options.RequestsPerSecond = 1000;
        var (ann, ben) = await rooms.Meet(_version);
        var (annSees, benSees) = (Watch(ann), Watch(ben));
        // Round 0 has a single writer, so all 60 things exist before the two players begin to
        // contradict each other.
        await Change(0, ben);
        for (int round = 1; round < 9; round++)
        {
            await Change(round, ann, ben);
            Assert.Equal(annSees, benSees);
        }

        async Task Change(int round, params RoomsClient[] who)
        {
            int answers = 0;
            for (int number = 1; number <= Things; number++)
            {
                foreach (var (i, one) in who.Index())
                {
                    // Ann's wish for thing 10 in round 3 reads "00000000000a bench at=0,0,3" and
                    // Ben's "00000000000a bench at=1,0,3". The two always differ, so the room has
                    // to settle on one.
                    var wish = new DocumentEntry(number, 0, Encoding.UTF8.GetBytes($"{number:x12} bench at={i},0,{round}"));
                    (one == ann ? annSees : benSees)[number] = Text(wish);
                    one.Edit(DocumentKind.Things, [wish], _ => answers++);
                }
            }

            // Ben's changes may still be on their way to Ann. Once the entry below has arrived, all have.
            await rooms.Until(() => answers == Things * who.Length);
            var last = new DocumentEntry(Things + 1, 0, Encoding.UTF8.GetBytes($"{Things + 1:x12} bench at=0,0,{round}"));
            ben.Edit(DocumentKind.Things, [last]);
            await rooms.Until(() => annSees.GetValueOrDefault(last.Number) == Text(last));
            // Ben's own entry is put into his map by hand, as his wishes are above, so that both
            // maps hold the same 61 entries.
            benSees[last.Number] = Text(last);
        }

        static string Text(DocumentEntry entry) => Encoding.UTF8.GetString(entry.Value);

        // Keeps the latest text for each number, so a later piece of news replaces an earlier one.
        static SortedDictionary<long, string> Watch(RoomsClient who)
        {
            var seen = new SortedDictionary<long, string>();
            who.Edited += (_, news) =>
            {
                foreach (var entry in news)
                {
                    seen[entry.Number] = Text(entry);
                }
            };
            return seen;
        }
    }

    [Fact]
    public async Task A_player_who_was_loading_when_the_room_answered_knows_the_rooms_time()
    {
        var ann = await rooms.Enter("Ann", _version);
        ann.Create(new RoomSettings("Room", 4));
        // The client isn't polled during this time, so the room's answer lies unread. A clock that
        // started only at the reading would be about 1.5 seconds behind, beyond the 1 second
        // allowed below.
        await Task.Delay(1500);
        await rooms.Until(() => ann.Room is not null);

        Assert.InRange((DateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds - ann.ServerSeconds, -0.1, 1d);
    }

    [Fact]
    public async Task Calls_carry_every_type_and_name_their_sender()
    {
        var (ann, ben) = await rooms.Meet(_version);
        var heard = new List<RemoteCall>();
        ben.Called += heard.Add;
        object?[] arguments =
        [
            "text", 1, 2L, 3f, 4d, true, new Vector3(1, 2, 3), Quaternion.Identity, new byte[] { 1 }, new[] { "a", "b" }, new[] { 1, 2 }, null,
        ];
        ann.Call(CallTarget.Others, "RPC_All", arguments);
        // Ann is the master herself, so Ben must not hear this. It is sent before the last call,
        // so it would be in the list by the time that one arrives.
        ann.Call(CallTarget.Master, "RPC_NotForBen");
        ann.Call(CallTarget.Player(ben.Me!.Number), "RPC_Last");
        await rooms.Until(() => heard.Count == 2);
        Assert.Equal(["RPC_All", "RPC_Last"], heard.Select(c => c.Name));
        Assert.Equal("Ann", heard[0].Sender.Name);
        // Compares types as well as values: 1, 2L, 3f and 4d must come back as they were sent, and
        // so must null.
        Assert.Equal(arguments, heard[0].Arguments);
    }

    [Fact]
    public async Task Latecomers_get_objects_and_calls_in_order_once_their_scene_is_ready()
    {
        var (ann, ben) = await rooms.Meet(_version);
        ann.SetState(ann.CreateObject("chair", Vector3.Zero, Quaternion.Identity)!, Vector3.UnitX, Quaternion.Identity);
        ben.CreateObject("goes with Ben", Vector3.Zero, Quaternion.Identity);
        ben.Call(CallTarget.All, "goes with Ben", buffered: true);
        ann.Call(CallTarget.Others, "one", buffered: true);
        ann.Call(CallTarget.Others, "not kept");
        ann.Call(CallTarget.All, "two", buffered: true);
        // Waits until the chair's move has gone through the room, because Cleo must later find the
        // chair at 1 and not where it was made.
        await rooms.Until(() => ben.Objects.Values.Any(o => o.LatestState.Position == Vector3.UnitX));
        ben.Leave();
        // Ben's object goes with him, which leaves only the chair. His buffered call must also be
        // gone from what Cleo hears.
        await rooms.Until(() => ann.Players.Count == 1 && ann.Objects.Count == 1);

        var cleo = await rooms.Enter("Cleo", _version);
        var told = new List<string>();
        // Pausing in Joined stands for a scene that is still loading. Nothing may be told until
        // the pause ends, not even by a direct Poll.
        cleo.Joined += () => cleo.IsPaused = true;
        cleo.ObjectCreated += made => told.Add($"{made.Template} at {made.LatestState.Position.X}");
        cleo.Called += call => told.Add(call.Name);
        cleo.Join("Room");
        await rooms.Until(() => cleo.Room is not null);
        ann.Call(CallTarget.Others, "three");
        await Task.Delay(100);
        cleo.Poll();
        Assert.Empty(told);

        cleo.IsPaused = false;
        await rooms.Until(() => told.Count == 4);
        // The chair comes before the calls. "three" was made while Cleo was paused and still
        // follows the two kept ones, and the unbuffered "not kept" is missing.
        Assert.Equal(["chair at 1", "one", "two", "three"], told);
    }

    [Fact]
    public async Task When_the_master_leaves_the_next_one_takes_over_the_rooms_objects()
    {
        var (ann, ben) = await rooms.Meet(_version);
        ann.CreateObject("hers", Vector3.Zero, Quaternion.Identity);
        // An object of the room outlives its maker, whereas "hers" disappears with Ann. Afterwards
        // Ben, as the new master, is the one who moves it.
        var monster = ann.CreateObject("monster", Vector3.Zero, Quaternion.Identity, ofRoom: true)!;
        await rooms.Until(() => ben.Objects.Count == 2);
        Assert.False(ben.IsMaster || ben.Objects[monster.Id].IsMovedHere);

        ann.Leave();
        await rooms.Until(() => ben.IsMaster);
        Assert.Equal("monster", Assert.Single(ben.Objects.Values).Template);
        Assert.True(ben.Objects[monster.Id].IsMovedHere);
    }

    [Fact]
    public async Task A_short_connection_loss_costs_nobody_their_place()
    {
        using var cable = new Cable(rooms.Address);
        var (ann, ben) = await rooms.Meet(_version, cable.Address);
        var (losses, returns, calls) = (0, 0, new List<string>());
        ben.ConnectionLost += () => losses++;
        ben.ConnectionBack += () => returns++;
        ben.Called += call => calls.Add(call.Name);
        var bens = ben.CreateObject("his", Vector3.Zero, Quaternion.Identity)!;
        var old = ann.CreateObject("old", Vector3.Zero, Quaternion.Identity)!;
        var rests = ann.CreateObject("rests", Vector3.Zero, Quaternion.Identity)!;
        ann.Call(CallTarget.Others, "before", buffered: true);
        await rooms.Until(() => ann.Objects.Count == 3 && ben.Objects.Count == 3 && calls.Count == 1);

        cable.IsCut = true;
        await rooms.Until(() => losses == 1);
        // While Ben is cut off, both sides go on. Ann removes, moves, makes and calls, and Ben
        // moves his object and makes another, so news has to pass both ways on his return.
        ann.DestroyObject(old);
        ann.SetState(rests, Vector3.UnitX, Quaternion.Identity);
        ann.CreateObject("new", Vector3.Zero, Quaternion.Identity);
        ann.Call(CallTarget.Others, "meanwhile", buffered: true);
        ben.SetState(bens, Vector3.UnitY, Quaternion.Identity);
        ben.CreateObject("made offline", Vector3.Zero, Quaternion.Identity);
        await Task.Delay(1000);
        cable.IsCut = false;

        // Three objects, less "old", plus "new" and "made offline", make four.
        await rooms.Until(() => returns == 1 && ann.Objects.Count == 4 && ann.Objects[bens.Id].LatestState.Position == Vector3.UnitY);
        Assert.Equal(1, losses);
        // "before" was heard ahead of the cut and must not come a second time, although it is
        // buffered.
        Assert.Equal(["before", "meanwhile"], calls);
        Assert.Equal(Vector3.UnitX, ben.Objects[rests.Id].LatestState.Position);
        Assert.Equal(["his", "made offline", "new", "rests"], ben.Objects.Values.Select(o => o.Template).Order());
        Assert.Equal(2, ann.Players.Count);
    }

    [Fact]
    public async Task A_player_returns_although_the_first_new_connection_gets_no_answer()
    {
        using var cable = new Cable(rooms.Address);
        var (_, ben) = await rooms.Meet(_version, cable.Address);
        (ben.SecondsToReturn, cable.IsSilent, cable.IsCut) = (9, true, false);
        // Only when a client is connected and waiting in vain does the cable answer again. Ben
        // must give up that attempt and make another.
        await rooms.Until(() => cable.HasUnansweredClient);
        cable.IsSilent = false;
        await rooms.Until(() => ben.State == ConnectionState.Connected);
        Assert.NotNull(ben.Room);
    }

    [Fact]
    public async Task A_player_whose_place_was_given_up_returns_with_their_number_and_things_even_to_a_closed_room()
    {
        // The server gives up a place as soon as the connection is lost, so Ben has to return as
        // somebody the others have already seen leave.
        rooms.Options.PlaceTimeout = TimeSpan.Zero;
        using var cable = new Cable(rooms.Address);
        var (ann, ben) = await rooms.Meet(_version, cable.Address);
        int number = ben.Me!.Number;
        var (exits, forgotten) = (0, 0);
        ben.Exited += _ => exits++;
        ben.PlayerForgotten += () => forgotten++;
        var his = ben.CreateObject("his", Vector3.One, Quaternion.Identity)!;
        cable.IsCut = true;
        await rooms.Until(() => ann.Players.Count == 1);
        ann.ChangeRoom(open: false);
        cable.IsCut = false;
        await rooms.Until(() => ann.Players.Count == 2 && ann.Objects.ContainsKey(his.Id) && ben.State == ConnectionState.Connected);
        // Ben is told that he was forgotten once, but not that he left the room. He keeps his
        // number, and Ann is still the master.
        Assert.Equal((0, 1, number, "Ann"), (exits, forgotten, ben.Me!.Number, ben.Master!.Name));

        cable.IsCut = true;
        await rooms.Until(() => ann.Players.Count == 1);
        // This time nobody keeps the room open. After two seconds without success Ben is told of
        // his exit, and LostRoom still holds the settings of what he lost.
        ann.Leave();
        (ben.SecondsToReturn, cable.IsCut) = (2, false);
        await rooms.Until(() => exits == 1);
        Assert.Equal("Room", ben.LostRoom!.Settings.Name);
    }

    [Fact]
    public async Task After_a_long_absence_nobody_returns_to_a_closed_room()
    {
        // The return timeout is zero as well here. That is the difference from the test above,
        // where a closed room still took Ben back.
        rooms.Options.PlaceTimeout = rooms.Options.ReturnTimeout = TimeSpan.Zero;
        using var cable = new Cable(rooms.Address);
        var (ann, ben) = await rooms.Meet(_version, cable.Address);
        cable.IsCut = true;
        await rooms.Until(() => ann.Players.Count == 1);
        bool isClosed = false;
        ann.ChangeRoom(open: false, done: _ => isClosed = true);
        // The closing must be confirmed before the cable is joined, or Ben might find the room
        // still open.
        await rooms.Until(() => isClosed);
        cable.IsCut = false;
        await rooms.Until(() => ben.State == ConnectionState.Connected);
        // Ben's connection is back, but without a room: being connected and being in a room are
        // separate.
        Assert.Null(ben.Room);
    }

    [Fact]
    public async Task Nobody_waits_in_a_dead_room_for_ever()
    {
        using var cable = new Cable(rooms.Address);
        var (_, ben) = await rooms.Meet(_version, cable.Address);
        ben.SecondsToReturn = 0.5;
        RoomExit? told = null;
        ben.Exited += why => told = why;
        cable.IsCut = true;
        await rooms.Until(() => told is not null);
        Assert.Equal((RoomExit.Lost, null), (told, ben.Room));
    }

    [Fact]
    public async Task The_player_reads_whether_the_server_is_full_or_out_of_reach()
    {
        rooms.Options.MostVisitors = 0;
        // The first case is a running server that admits no visitors, the second an address where
        // none is expected to answer. Each must give its own reason and leave the client offline.
        foreach (var (address, cause) in new[] { (rooms.Address, "ServerFull"), ("http://127.0.0.1:1", "Unable to connect") })
        {
            await using var client = new RoomsClient(address, rooms.Token("Ann"));
            string told = "";
            client.ConnectFailed += text => told = text;
            client.Connect(_version);
            // This client was not made by rooms.Enter, so it is handed to Until explicitly.
            await rooms.Until(() => told != "", client);
            Assert.Contains(cause, told);
            Assert.Equal(ConnectionState.Offline, client.State);
        }
    }

    [Fact]
    public async Task The_games_own_account_gets_in_under_its_name()
    {
        using var game = new GameFixture();
        using var web = new WebRequests();
        GameState.Reset(game.World, game.Storage, web);
        GameState.ServerAddress = rooms.Address;
        // The name is asked of the same server over its web API, so the client's name is compared
        // with what the account has there.
        string name = JsonDocument.Parse((await WebApi.Ask("getBasicInformationV3")).Text).RootElement.GetProperty("userName").GetString()!;
        await using var client = RoomsAccount.NewClient();
        client.Connect(_version);
        await rooms.Until(() => client.State == ConnectionState.Connected, client);
        client.Create(new RoomSettings("Room", 5));
        await rooms.Until(() => client.Room is not null, client);
        Assert.Equal((name, "Room"), (client.Me!.Name, client.Room!.Name));
    }

    [Fact]
    public async Task The_lobby_lists_the_rooms_of_its_version()
    {
        var (ann, other) = (await rooms.Enter("Ann", _version), await rooms.Enter("Olga", _version + "x"));
        var ben = await rooms.Enter("Ben", _version);
        ann.Create(new RoomSettings("Posing #1", 5)
        {
            Password = "owl",
            Properties = new Dictionary<string, object?> { ["map"] = 4, ["orih"] = "Ann", ["hidden"] = true },
            LobbyKeys = ["map", "orih"],
        });
        await rooms.Until(() => ben.RoomList.Count == 1);
        var row = ben.RoomList["Posing #1"];
        Assert.Equal((1, 5, true, true), (row.Players, row.PlayerLimit, row.IsOpen, row.HasPassword));
        Assert.Equal(new Dictionary<string, object?> { ["map"] = 4, ["orih"] = "Ann" }, row.Properties);

        ann.ChangeRoom(new Dictionary<string, object?> { ["map"] = 2 }, open: false);
        // The new map and the closing are sent in one change, so once the row shows the room
        // closed, its map must be 2 as well.
        await rooms.Until(() => !ben.RoomList["Posing #1"].IsOpen);
        Assert.Equal(2, ben.RoomList["Posing #1"].Properties["map"]);
        Assert.Empty(other.RoomList);

        ann.Leave();
        await rooms.Until(() => ben.RoomList.Count == 0);
    }
}
