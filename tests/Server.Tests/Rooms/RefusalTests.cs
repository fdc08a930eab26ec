/*
 * Checks which requests the server refuses, with which answer, and that a refusal leaves the room
 * as it was. Most tests drive RawClients through the hub: Ann usually creates a room, others join
 * it, and each answer is compared with an expected RoomRefusal. Much of the state carries over
 * from one step to the next, such as who is in the room, who is master and which numbers are used,
 * so the order of the requests matters. Since all tests but one share a server, each takes a
 * version of its own. The exception stops the clock of the rooms and calls Tick itself.
 */
using System.Numerics;
using System.Text;
using Kobura.Protocol.Rooms;
using Kobura.Server;
using Kobura.Server.Rooms;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Xunit;
using static Kobura.Protocol.Rooms.RoomRefusal;
using static Kobura.ServerTests.Rooms.Requests;

namespace Kobura.ServerTests.Rooms;

public sealed class RefusalTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>
{
    /// <summary>
    /// A position that isn't a number, in an otherwise well-formed state, so that the refusal can
    /// only come from a check of the values.
    /// </summary>
    private static readonly byte[] InvalidState = new ObjectState(new Vector3(float.NaN), Quaternion.Identity).ToBytes();
    private static readonly byte[] Garbage = [200, 1, 2];

    /// <summary>
    /// The first argument is the number of the player and the second the number of the object among
    /// his own. Ann's object is created in the test, Ben's never is.
    /// </summary>
    private static readonly int AnnsObjectId = ObjectIds.Of(1, 1);
    private static readonly int BensObjectId = ObjectIds.Of(2, 1);

    // Sent by Ben, who is player 2 in Ann's room. She is player 1.
    private static readonly (RoomRefusal Answer, string Request, object?[] Arguments)[] ForbiddenRequests =
    [
        (NotYours, nameof(IRoomsHub.CreateObject), [new ObjectRow(ObjectIds.Of(1, 2), 2, "ball", [], StateAtOrigin)]),
        (NotYours, nameof(IRoomsHub.CreateObject), [new ObjectRow(BensObjectId, 1, "ball", [], StateAtOrigin)]),
        (NotYours, nameof(IRoomsHub.CreateObject), [new ObjectRow(BensObjectId, 0, MapThings.ThingTemplate, Values.Pack(["ball"]), StateAtOrigin)]),
        (NotMaster, nameof(IRoomsHub.CreateObject), [new ObjectRow(BensObjectId, 0, "monster", [], StateAtOrigin)]),
        (Malformed, nameof(IRoomsHub.CreateObject), [new ObjectRow(BensObjectId, 2, "ball", [], InvalidState)]),
        (Malformed, nameof(IRoomsHub.CreateObject), [new ObjectRow(BensObjectId, 2, "", [], StateAtOrigin)]),
        (Malformed, nameof(IRoomsHub.CreateObject), [new ObjectRow(BensObjectId, 2, MapThings.ThingTemplate, Values.Pack([new string('x', 1000)]), StateAtOrigin)]),
        (Malformed, nameof(IRoomsHub.CreateObject), [null]),
        (NotYours, nameof(IRoomsHub.DestroyObject), [AnnsObjectId]),
        (NoSuchObject, nameof(IRoomsHub.DestroyObject), [BensObjectId]),
        (Malformed, nameof(IRoomsHub.Call), [0, 0, "RPC", Garbage, true]),
        (Malformed, nameof(IRoomsHub.Call), [0, 0, null, Array.Empty<byte>(), true]),
        (Malformed, nameof(IRoomsHub.Call), [1, 0, "buffered for one", Array.Empty<byte>(), true]),
        (TooMuch, nameof(IRoomsHub.Call), [0, 0, "RPC", Values.Pack([new byte[RoomLimits.MostPayloadBytes]]), false]),
        (NoSuchPlayer, nameof(IRoomsHub.Call), [77, 0, "RPC", Array.Empty<byte>(), false]),
        (NoSuchObject, nameof(IRoomsHub.Call), [0, BensObjectId, "RPC", Array.Empty<byte>(), false]),
        (NotMaster, nameof(IRoomsHub.ChangeRoom), [new RoomChange(null, false, null)]),
        (NotMaster, nameof(IRoomsHub.PutOutAccount), [1L]),
        (Malformed, nameof(IRoomsHub.EnterLobby), ["1 QZ\n\n†What Ann never wrote"]),
        (NotInLobby, nameof(IRoomsHub.Create), [Request("Other")]),
        (NotInLobby, nameof(IRoomsHub.Join), ["Room", "", true]),
    ];

    [Fact]
    public async Task Forbidden_requests_are_refused_and_change_nothing()
    {
        string version = Guid.NewGuid().ToString();
        var ann = await rooms.Enter("Ann", version);
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        // The object and the stored call give the room something that a forbidden request could
        // damage. Both show up in the snapshot that Cleo gets at the end.
        await ann.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(AnnsObjectId, 1, "ball", [], StateAtOrigin));
        await ann.Ask(nameof(IRoomsHub.Call), CallTarget.Others.Code, 0, "RPC_Hers", Array.Empty<byte>(), true);
        var ben = await rooms.Enter("Ben", version);
        await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true);

        // The requests run one after another in the same room and rely on each other's failure. If
        // one of the rows that create BensObjectId were accepted, the later request to destroy it
        // would no longer be answered with NoSuchObject.
        foreach (var (answer, request, arguments) in ForbiddenRequests)
        {
            // The name of the request is on both sides only so that a failure shows which one it
            // was.
            Assert.Equal((request, answer), (request, await ben.Ask(request, arguments)));
        }

        // Ben sends a new position for Ann's object. This request has no answer to check, so only
        // the unchanged position in Cleo's snapshot shows that it was ignored.
        var forged = new StateBatch();
        forged.Add(AnnsObjectId, 0, new ObjectState(Vector3.One, Quaternion.Identity).ToBytes());
        await ben.Send(nameof(IRoomsHub.SendStates), forged.Take(0));

        // Cleo joins after all the attempts, because the snapshot for a new player shows the room
        // as the server has it.
        var cleo = await rooms.Enter("Cleo", version);
        await cleo.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        var room = await cleo.Joined;
        Assert.Equal(["Ann", "Ben", "Cleo"], room.Players.Select(p => p.Name));
        Assert.Equal((1, true), (room.Master, room.Open));
        Assert.Equal(StateAtOrigin, Assert.Single(room.Objects).State);
        Assert.Equal("RPC_Hers", Assert.Single(room.Calls).Name);
        // Ann's own call went to the others and Ben's were refused, so nothing may have reached
        // her.
        Assert.Empty(ann.Called);
    }

    [Fact]
    public async Task Passwords_limits_and_bans_keep_players_out()
    {
        string version = Guid.NewGuid().ToString();
        var ann = await rooms.Enter("Ann", version);
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room") with { Password = "owl", PlayerLimit = 2 });
        // Each call uses a new connection, so a player can try again without having to leave
        // first.
        async Task<RoomRefusal> Join(string name, string password, string room = "Room", string role = "") =>
            await (await rooms.Enter(name, version, role)).Ask(nameof(IRoomsHub.Join), room, password, true);

        Assert.Equal(NoSuchRoom, await Join("Ben", "owl", "Rooms"));
        Assert.Equal(WrongPassword, await Join("Ben", ""));
        // Upper and lower case make no difference, neither in the password nor in the name of the
        // room.
        Assert.Equal(None, await Join("Ben", "OWL", "room"));
        // Ann and Ben fill the two places, so even the right password doesn't help Cleo.
        Assert.Equal(RoomFull, await Join("Cleo", "owl"));
        // The room is still full, but Ben already has a place in it and gets in over a new
        // connection.
        Assert.Equal(None, await Join("Ben", "owl"));
        Assert.Equal(NameTaken, await (await rooms.Enter("Cleo", version)).Ask(nameof(IRoomsHub.Create), Request("Room")));

        var ben = await rooms.Enter("Ben", version);
        // Ben leaves of his own accord before Ann puts him out, so the ban has to work for an
        // account that isn't in the room.
        Assert.Equal((None, None), (await ben.Ask(nameof(IRoomsHub.Join), "Room", "owl", true), await ben.Ask(nameof(IRoomsHub.Leave))));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.PutOutAccount), rooms.Account("Ben")));
        Assert.Equal(PutOut, await Join("Ben", "owl"));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.ChangeRoom), new RoomChange(null, false, null)));
        // Ben's place is free and the password is right, which leaves the closed room as the
        // reason.
        Assert.Equal(RoomClosed, await Join("Cleo", "owl"));
        // An admin gets in without the password, though the room is closed.
        var boss = await rooms.Enter("Boss", version, "Admin");
        Assert.Equal(None, await boss.Ask(nameof(IRoomsHub.Join), "Room", "", true));

        // Ann can return to her own room, though it is closed, has a password and admits only verified players.
        Assert.Equal(None, await ann.Ask(
            nameof(IRoomsHub.ChangeRoom), new RoomChange(Values.PackTable(new Dictionary<string, object?> { [RoomKeys.VerifiedOnly] = true }), null, null)));
        await ann.Ask(nameof(IRoomsHub.Leave));
        Assert.Equal(None, await Join("Boss 2", "", role: "Admin"));
        // Two admins have joined by now and the limit is 2, so Ann's return isn't stopped by the
        // limit either.
        Assert.Equal(None, await Join("Ann", ""));
    }

    [Fact]
    public async Task Rejoining_a_room_gives_up_the_place_in_another_one()
    {
        string version = Guid.NewGuid().ToString();
        foreach (string host in new[] { "Ann", "Ben" })
        {
            Assert.Equal(None, await (await rooms.Enter(host, version)).Ask(nameof(IRoomsHub.Create), Request(host)));
        }

        var zed = await rooms.Enter("Zed", version);
        Assert.Equal(None, await zed.Ask(nameof(IRoomsHub.Join), "Ann", "", true));
        // The seat is what a player needs to rejoin later, so it has to be read before the
        // connection ends.
        long seat = (await zed.Joined).Seat, account = rooms.Account("Zed");
        // The connection ends without a Leave, so Zed's place in Ann's room is kept and he can
        // rejoin with the seat.
        await zed.DisposeAsync();
        // The server notices the lost connection a little later. The next steps should begin only
        // when it no longer counts Zed as connected to a room.
        while (rooms.Server.Services.GetRequiredService<Connections>().RoomOf(account, version) is not null)
        {
            await Task.Delay(20);
        }

        Assert.Equal(None, await (await rooms.Enter("Zed", version)).Ask(nameof(IRoomsHub.Join), "Ben", "", true));
        Assert.Equal(None, await (await rooms.Enter("Zed", version)).Ask(nameof(IRoomsHub.Rejoin), "Ann", seat, 0L));
        var cleo = await rooms.Enter("Cleo", version);
        // Cleo's snapshot shows who is in Ben's room. If Zed had kept his place there when he went
        // back to Ann's, he would stand between Ben and Cleo.
        await cleo.Ask(nameof(IRoomsHub.Join), "Ben", "", true);
        Assert.Equal(["Ben", "Cleo"], (await cleo.Joined).Players.Select(static p => p.Name));
    }

    [Fact]
    public async Task A_room_that_fails_doesnt_stop_the_others()
    {
        // This test stops a service of the server, so it needs a server of its own. On the shared
        // one, the rooms of the other tests would be left without their clock.
        await using var own = new RoomsFixture();
        await own.InitializeAsync();
        // The clock is found by the name of its type. If that type is renamed, this loop finds
        // nothing and the clock runs on beside the Tick below, without an error from the compiler.
        foreach (var clock in own.Server.Services.GetServices<IHostedService>().Where(static s => s.GetType().Name == "RoomsClock"))
        {
            await clock.StopAsync(TestContext.Current.CancellationToken);
        }

        var all = own.Server.Services.GetRequiredService<IRooms>();
        int number = 0;
        var heard = new List<string>();
        // Deaf runs this function while the server is sending, so the exception comes up in the
        // middle of the server's work on the first room.
        OpenWithLostGuest("First", static notice =>
        {
            if (notice == nameof(IRoomsClient.PlayerAway))
            {
                throw new InvalidOperationException();
            }
        });
        OpenWithLostGuest("Second", heard.Add);
        await Task.Delay(new RoomsOptions().BatchInterval * 3, TestContext.Current.CancellationToken);
        // If the exception from the first room ended the whole round, the second host might never
        // hear that his guest is away.
        all.Tick();
        Assert.Contains(nameof(IRoomsClient.PlayerAway), heard);

        void OpenWithLostGuest(string room, Action<string> hear)
        {
            var (host, guest) = (Deaf.Visitor(++number, hears: hear), Deaf.Visitor(++number));
            Assert.Equal((None, None), (all.EnterLobby(host, "lobby"), all.EnterLobby(guest, "lobby")));
            Assert.Equal((None, None), (all.Create(host, Request(room)), all.Join(guest, room, "", hasTorch: true)));
            // Set by hand, since this guest has no connection that could break.
            guest.IsGone = true;
        }
    }

    [Fact]
    public async Task A_rooms_clock_begins_with_the_date()
    {
        var ann = await rooms.Enter("Ann", Guid.NewGuid().ToString());
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        var room = await ann.Joined;

        // Times of a room must stay comparable after a restart of the server's machine.
        Assert.InRange(room.Time - room.Date, -1000, 1000);
    }

    [Fact]
    public async Task Some_rooms_need_a_harmless_name_a_verified_player_a_torch_or_the_hosts_rights()
    {
        string version = Guid.NewGuid().ToString();
        var ann = await rooms.Enter("Ann", version, "Moderator");
        // The cases are letters with spaces between them, a word inside a longer name, digits with
        // a sign, and a line break. None of them opens a room, so Ann can go on creating with the
        // same connection.
        foreach (string bad in (string[])["s h i t", "Killer club", "18+", "Nice\nroom"])
        {
            Assert.Equal(BadWords, await ann.Ask(nameof(IRoomsHub.Create), Request(bad)));
        }

        // Being a moderator doesn't make up for not being verified.
        Assert.Equal(NotVerified, await ann.Ask(nameof(IRoomsHub.Create), With((RoomKeys.Map, RoomKeys.PaintRangeMap))));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Create), With((RoomKeys.TimeOfDay, RoomKeys.Night))));
        var ben = await rooms.Enter("Ben", version);
        Assert.Equal(NoTorch, await ben.Ask(nameof(IRoomsHub.Join), "Room", "", false));
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true));

        byte[] cube = DocumentEntry.Pack([new DocumentEntry(1, 0, [1])]);
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.Edit), DocumentKind.Cubes.Name, cube));
        // The entry has content, so this would replace Ben's cube, which even the host may not do.
        Assert.Equal(NotYours, await ann.Ask(nameof(IRoomsHub.Edit), DocumentKind.Cubes.Name, cube));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.ChangeRoom), Set(RoomKeys.NoBuilding, true)));
        // The same cube was accepted before. Now that building is forbidden, Ben can't even place
        // his own cube again.
        Assert.Equal(NotMaster, await ben.Ask(nameof(IRoomsHub.Edit), DocumentKind.Cubes.Name, cube));
        // The host may still build, so her request gets as far as the check of its bytes.
        Assert.Equal(Malformed, await ann.Ask(nameof(IRoomsHub.Edit), DocumentKind.Cubes.Name, Garbage));

        // Ann may return, so the next master can't close her room, or change its title, world, map or building rights.
        RoomChange[] hers = [Set(RoomKeys.Title, "Server ♥ 1234"), Set(RoomKeys.World, 7L), Set(RoomKeys.Map, 2), Set(RoomKeys.NoBuilding, true)];
        // Ann's success proves that the four changes are valid, so the refusals that Ben gets for
        // them below are about his rights.
        Assert.All(await Task.WhenAll(hers.Select(change => ann.Ask(nameof(IRoomsHub.ChangeRoom), change))), static answer => Assert.Equal(None, answer));
        await ann.Ask(nameof(IRoomsHub.Leave));
        Assert.All(await Task.WhenAll(hers.Select(change => ben.Ask(nameof(IRoomsHub.ChangeRoom), change))), static answer => Assert.Equal(NotMaster, answer));
        Assert.Equal(NotMaster, await ben.Ask(nameof(IRoomsHub.ChangeRoom), new RoomChange(null, false, null)));
        // Ben is allowed to change the time of day, which shows that he is the master and that the
        // refusals above aren't those of an ordinary guest.
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.ChangeRoom), Set(RoomKeys.TimeOfDay, "Morning")));

        static RoomChange Set(string key, object value) => new(Values.PackTable(new Dictionary<string, object?> { [key] = value }), null, null);

        // The table replaces the properties of the usual request as a whole, so the room starts
        // with this single one.
        static RoomRequest With((string Key, object Value) property) =>
            Request("Room") with { Properties = Values.PackTable(new Dictionary<string, object?> { [property.Key] = property.Value }) };
    }

    [Fact]
    public async Task A_room_is_found_by_the_name_that_its_host_typed()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = (await rooms.Enter("Ann", version), await rooms.Enter("Ben", version));
        // The request already carries the altered name, in which "Max, class 6" has become "Ma♥,
        // class 4". Ben types the first form, and the room must be found by it all the same.
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Create), Request(HarmlessTitle.OfNewcomer("Max, class 6"))));
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.Join), "Max, class 6", "", true));
        Assert.Equal("Ma♥, class 4", (await ben.Joined).Name);
    }

    [Fact]
    public async Task A_room_at_night_needs_a_torch_only_if_its_time_stands_still()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = (await rooms.Enter("Ann", version), await rooms.Enter("Ben", version));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Create), Request("Room")));
        // Night alone isn't enough to demand a torch. Ben gets in without one, and only the second
        // change, which stops the time, makes the same request fail for Cem.
        Assert.Equal(None, await Set(RoomKeys.TimeOfDay, RoomKeys.Night));
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.Join), "Room", "", false));
        await ben.Ask(nameof(IRoomsHub.Leave));
        Assert.Equal(None, await Set(RoomKeys.TimeStandsStill, true));
        Assert.Equal(NoTorch, await (await rooms.Enter("Cem", version)).Ask(nameof(IRoomsHub.Join), "Room", "", false));

        Task<RoomRefusal> Set(string key, object value) =>
            ann.Ask(nameof(IRoomsHub.ChangeRoom), new RoomChange(Values.PackTable(new Dictionary<string, object?> { [key] = value }), null, null));
    }

    [Fact]
    public async Task Only_the_player_of_a_seat_can_rejoin_with_it()
    {
        string version = Guid.NewGuid().ToString();
        var ann = await rooms.Enter("Ann", version);
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        long seat = (await ann.Joined).Seat;
        // Ben knows the right seat, but it belongs to Ann's account. She can use it herself from a
        // second connection, even while her first one is still open.
        Assert.Equal(NoSuchPlayer, await (await rooms.Enter("Ben", version)).Ask(nameof(IRoomsHub.Rejoin), "Room", seat, 0L));
        Assert.Equal(None, await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Rejoin), "Room", seat, 0L));
    }

    [Fact]
    public async Task A_player_who_takes_over_a_name_gets_no_rights_with_it()
    {
        // The token has to be taken before the name changes hands, so that it belongs to the first
        // account.
        string version = Guid.NewGuid().ToString(), old = rooms.Token("Rin");
        var rin = await rooms.Enter("Rin", version);
        await rin.Ask(nameof(IRoomsHub.Create), Request("Room"));
        // This sets the name Rin free, so the next player who enters with it has a different
        // account.
        rooms.Rename("Rin", "Ran");
        var next = await rooms.Enter("Rin", version);
        Assert.Equal(None, await next.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        // The first player keeps the name he joined with, so the room shows the same name twice
        // for two accounts.
        Assert.Equal(["Rin", "Rin"], (await next.Joined).Players.Select(static p => p.Name));
        // The room was opened by the first Rin. Going by the name, the server would take the new
        // one for its host, and the answer wouldn't be NotMaster.
        Assert.Equal(NotMaster, await next.Ask(nameof(IRoomsHub.PutOutAccount), rooms.Account("Ann")));

        // The first account now goes by its new name. Once it is deleted, its old token must not
        // open a connection any more, and Start fails with an HTTP error.
        rooms.Delete("Ran");
        await using var gone = new RawClient(rooms.Server.Address, old);
        await Assert.ThrowsAsync<HttpRequestException>(gone.Start);
    }

    [Fact]
    public async Task While_the_host_is_away_another_player_is_master_without_the_hosts_rights()
    {
        string version = Guid.NewGuid().ToString();
        var ann = await rooms.Enter("Ann", version);
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        Assert.Equal(None, await Build(ann, 1));
        long seat = (await ann.Joined).Seat;
        // Ben joins right after Ann, so he is player 2 and the next in line as master.
        // WaitUntilMaster relies on this number for its object ids.
        var ben = await rooms.Enter("Ben", version);
        await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        await (await rooms.Enter("Cleo", version)).Ask(nameof(IRoomsHub.Join), "Room", "", true);
        await (await rooms.Enter("Mod", version, "Moderator")).Ask(nameof(IRoomsHub.Join), "Room", "", true);

        // Here the connection breaks, so Ann can return with her seat. Further down she leaves on
        // purpose and has to join anew.
        await ann.DisposeAsync();
        await WaitUntilMaster(1);
        // The requests run from left to right. As master Ben can neither put out Cleo nor replace
        // Ann's windmill, but he may place one under an unused number.
        Assert.Equal([NotMaster, NotYours, None], [await PutOut("Cleo"), await Build(ben, 1), await Build(ben, 2)]);

        ann = await rooms.Enter("Ann", version);
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Rejoin), "Room", seat, 0L));
        Assert.Equal(1, (await ann.Joined).Master);

        await ann.Ask(nameof(IRoomsHub.Leave));
        // Number 2, because the first wait has already created object 1 of player 2.
        await WaitUntilMaster(2);
        Assert.Equal([NotMaster, NotYours], [await PutOut("Cleo"), await Build(ben, 1)]);

        ann = await rooms.Enter("Ann", version);
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        var back = await ann.Joined;
        // After leaving, Ann may get a new number, so her own number is compared with the master's
        // instead of a fixed 1.
        Assert.Equal(back.You, back.Master);

        Task<RoomRefusal> PutOut(string player) => ben.Ask(nameof(IRoomsHub.PutOutAccount), rooms.Account(player));

        static Task<RoomRefusal> Build(RawClient who, long number) => who.Ask(
            nameof(IRoomsHub.Edit), DocumentKind.Things.Name, DocumentEntry.Pack([new DocumentEntry(number, 0, Encoding.UTF8.GetBytes($"{number:x12} windmill at=0,0,0"))]));

        // Only a master may create an object that belongs to player 0, so trying it shows whether
        // Ben has taken over. Until then NotMaster is the one answer allowed, and another refusal
        // fails the test at once. The object that ends the wait stays in the room, so each wait
        // needs a number of its own.
        async Task WaitUntilMaster(int thing)
        {
            while (await ben.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(2, thing), 0, "student", [], StateAtOrigin)) is var answer && answer != None)
            {
                Assert.Equal(NotMaster, answer);
                await Task.Delay(100, TestContext.Current.CancellationToken);
            }
        }
    }

    [Fact]
    public async Task A_new_connection_doesnt_reset_the_limit_for_wrong_passwords()
    {
        string version = Guid.NewGuid().ToString();
        await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Create), Request("Room") with { Password = "1234" });
        var answers = new List<RoomRefusal>();
        // Eight connections with three guesses each make 24 attempts, from "00" to "72", and none
        // of them is the password.
        for (int connection = 0; connection < 8; connection++)
        {
            var guesser = await rooms.Enter("Gus", version);
            for (int guess = 0; guess < 3; guess++)
            {
                answers.Add(await guesser.Ask(nameof(IRoomsHub.Join), "Room", $"{connection}{guess}", true));
            }
        }

        // If each connection started afresh, three guesses apiece could give up to 24 wrong
        // passwords. At most 15 means that the count goes on across connections. The range leaves
        // room for attempts that become possible again while the test runs.
        Assert.InRange(answers.Count(static a => a == WrongPassword), 5, 15);
        // Even the right password doesn't help Gus now, while Ben gets in at once, so the limit
        // belongs to the player and not to the room.
        Assert.Equal(TooFast, await (await rooms.Enter("Gus", version)).Ask(nameof(IRoomsHub.Join), "Room", "1234", true));
        Assert.Equal(None, await (await rooms.Enter("Ben", version)).Ask(nameof(IRoomsHub.Join), "Room", "1234", true));
    }

    [Fact]
    public async Task In_a_reopened_room_players_get_only_their_own_numbers_back()
    {
        string version = Guid.NewGuid().ToString();
        // The numbers that the players had before, by account. The room goes by this table when
        // somebody asks for his old number.
        var players = new Dictionary<long, int> { [rooms.Account("Ann")] = 1, [rooms.Account("Ben")] = 2 };
        // The order matters: in this version Ann opened the room last, so she may reopen it and
        // Ben may not. His later record belongs to another version and must not count.
        rooms.RecordOpenedRoom("Ben", version, "Room");
        rooms.RecordOpenedRoom("Ann", version, "Room");
        rooms.RecordOpenedRoom("Ben", "elsewhere", "Room");
        // With a whole hour, the reservation of the name can't run out during the test.
        rooms.Server.Services.GetRequiredService<RoomsOptions>().NameReservationTime = TimeSpan.FromHours(1);
        Assert.Equal(NotYours, await (await rooms.Enter("Ben", version)).Ask(nameof(IRoomsHub.Reopen), Request("Room"), players, 2));
        var ann = await rooms.Enter("Ann", version);
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Reopen), Request("Room"), players, 2));

        // While Ann's game restores the buildings, nobody else can build.
        var zoe = await rooms.Enter("Zoe", version);
        Assert.Equal(None, await zoe.Ask(nameof(IRoomsHub.Join), "Room", "", false));
        // Zoe is in the room and her cube has an unused number, so this refusal comes only from
        // the restoring that isn't finished.
        Assert.Equal(NotYours, await zoe.Ask(nameof(IRoomsHub.Edit), DocumentKind.Cubes.Name, DocumentEntry.Pack([new DocumentEntry(5, 0, [1])])));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Refill), DocumentKind.Things.Name, Array.Empty<byte>(), true));
        // Number 2 is known, but as Ben's. Uma's account isn't in the table, so she is refused,
        // and Ben gets the same number afterwards.
        Assert.Equal(NoSuchPlayer, await (await rooms.Enter("Uma", version)).Ask(nameof(IRoomsHub.Return), "Room", 2));
        Assert.Equal(None, await (await rooms.Enter("Ben", version)).Ask(nameof(IRoomsHub.Return), "Room", 2));
    }
}
