using System.Diagnostics;
using System.Net.WebSockets;
using System.Numerics;
using System.Reflection;
using System.Text;
using Kobura.Protocol.Accounts;
using Kobura.Protocol.Looks;
using Kobura.Protocol.Rooms;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Pacing;
using Kobura.Server.Rooms;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Xunit;
using static Kobura.Protocol.Rooms.RoomRefusal;

namespace Kobura.ServerTests.Rooms;

public sealed class RefusalTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>
{
    private static readonly byte[] State = new ObjectState(Vector3.Zero, Quaternion.Identity).ToBytes();
    private static readonly byte[] Nowhere = new ObjectState(new Vector3(float.NaN), Quaternion.Identity).ToBytes();
    private static readonly byte[] Garbage = [200, 1, 2];

    // Ann (player 1) opened the room and owns its only object; Ben (player 2) asks.
    private static readonly int Hers = ObjectIds.Of(1, 1);
    private static readonly int His = ObjectIds.Of(2, 1);

    private static readonly (RoomRefusal Answer, string Request, object?[] Arguments)[] OfBen =
    [
        (NotYours, nameof(IRoomsHub.CreateObject), [new ObjectRow(ObjectIds.Of(1, 2), 2, "ball", [], State)]),
        (NotYours, nameof(IRoomsHub.CreateObject), [new ObjectRow(His, 1, "ball", [], State)]),
        (NotMaster, nameof(IRoomsHub.CreateObject), [new ObjectRow(His, 0, "monster", [], State)]),
        (Malformed, nameof(IRoomsHub.CreateObject), [new ObjectRow(His, 2, "ball", [], Nowhere)]),
        (Malformed, nameof(IRoomsHub.CreateObject), [new ObjectRow(His, 2, "", [], State)]),
        (Malformed, nameof(IRoomsHub.CreateObject), [new ObjectRow(His, 2, MapThings.Thing, Values.Pack([new string('x', 1000)]), State)]),
        (Malformed, nameof(IRoomsHub.CreateObject), [null]),
        (NotYours, nameof(IRoomsHub.DestroyObject), [Hers]),
        (NoSuchObject, nameof(IRoomsHub.DestroyObject), [His]),
        (Malformed, nameof(IRoomsHub.Call), [0, 0, "RPC", Garbage, true]),
        (Malformed, nameof(IRoomsHub.Call), [0, 0, null, Array.Empty<byte>(), true]),
        (Malformed, nameof(IRoomsHub.Call), [1, 0, "buffered for one", Array.Empty<byte>(), true]),
        (TooMuch, nameof(IRoomsHub.Call), [0, 0, "RPC", Values.Pack([new byte[RoomLimits.CallBytes]]), false]),
        (NoSuchPlayer, nameof(IRoomsHub.Call), [77, 0, "RPC", Array.Empty<byte>(), false]),
        (NoSuchObject, nameof(IRoomsHub.Call), [0, His, "RPC", Array.Empty<byte>(), false]),
        (NotMaster, nameof(IRoomsHub.ForgetCalls), ["RPC_Hers", 1]),
        (NotMaster, nameof(IRoomsHub.ChangeRoom), [new RoomChange(null, false, null)]),
        (NotMaster, nameof(IRoomsHub.PutOut), [1]),
        (NotInLobby, nameof(IRoomsHub.Create), [Request("Other")]),
        (NotInLobby, nameof(IRoomsHub.Join), ["Room", "", true]),
    ];

    [Fact]
    public async Task What_a_player_may_not_do_is_refused_and_changes_nothing()
    {
        string version = Guid.NewGuid().ToString();
        var ann = await rooms.Enter("Ann", version);
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        await ann.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(Hers, 1, "ball", [], State));
        await ann.Ask(nameof(IRoomsHub.Call), CallTarget.Others.Code, 0, "RPC_Hers", Array.Empty<byte>(), true);
        var ben = await rooms.Enter("Ben", version);
        await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true);

        foreach (var (answer, request, arguments) in OfBen)
        {
            Assert.Equal((request, answer), (request, await ben.Ask(request, arguments)));
        }

        var forged = new StateBatch();
        forged.Add(Hers, 0, new ObjectState(Vector3.One, Quaternion.Identity).ToBytes());
        await ben.Send(nameof(IRoomsHub.SendStates), forged.Take(0));

        var cleo = await rooms.Enter("Cleo", version);
        await cleo.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        var room = await cleo.Joined;
        Assert.Equal(["Ann", "Ben", "Cleo"], room.Players.Select(p => p.Name));
        Assert.Equal((1, true), (room.Master, room.Open));
        Assert.Equal(State, Assert.Single(room.Objects).State);
        Assert.Equal("RPC_Hers", Assert.Single(room.Calls).Name);
        Assert.Empty(ann.Called);
    }

    [Fact]
    public async Task Only_who_may_gets_in()
    {
        string version = Guid.NewGuid().ToString();
        var ann = await rooms.Enter("Ann", version);
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room") with { Password = "owl", PlayerLimit = 2 });
        async Task<RoomRefusal> Join(string name, string password, string room = "Room", string role = "") =>
            await (await rooms.Enter(name, version, role)).Ask(nameof(IRoomsHub.Join), room, password, true);

        Assert.Equal(NoSuchRoom, await Join("Ben", "owl", "room"));
        Assert.Equal(WrongPassword, await Join("Ben", ""));
        Assert.Equal(None, await Join("Ben", "owl"));
        Assert.Equal(RoomFull, await Join("Cleo", "owl"));
        Assert.Equal(None, await Join("Ben", "owl"));
        Assert.Equal(NameTaken, await (await rooms.Enter("Cleo", version)).Ask(nameof(IRoomsHub.Create), Request("Room")));

        // He has come in again meanwhile, and left.
        var ben = await rooms.Enter("Ben", version);
        Assert.Equal((None, None), (await ben.Ask(nameof(IRoomsHub.Join), "Room", "owl", true), await ben.Ask(nameof(IRoomsHub.Leave))));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.PutOut), 3));
        Assert.Equal(PutOut, await Join("Ben", "owl"));

        // A classmate may have come to the game just now, but nobody comes back with one new account after the other.
        rooms.Account("Bens next", isNew: true);
        Assert.Equal((None, None), (await Join("Bens next", "owl"), await ann.Ask(nameof(IRoomsHub.PutOut), 5)));
        rooms.Account("Bens last", isNew: true);
        Assert.Equal(PutOut, await Join("Bens last", "owl"));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.ChangeRoom), new RoomChange(null, false, null)));
        Assert.Equal(RoomClosed, await Join("Cleo", "owl"));
        var boss = await rooms.Enter("Boss", version, "Admin");
        Assert.Equal(None, await boss.Ask(nameof(IRoomsHub.Join), "Room", "", true));

        // Who rules meanwhile can't keep her out of her own room.
        await ann.Ask(nameof(IRoomsHub.Leave));
        Assert.Equal(None, await boss.Ask(
            nameof(IRoomsHub.ChangeRoom), new RoomChange(Values.PackTable(new Dictionary<string, object?> { [RoomKeys.VerifiedOnly] = true }), null, null)));
        Assert.Equal(None, await Join("Boss 2", "", role: "Admin"));
        Assert.Equal(None, await Join("Ann", "owl"));
    }

    [Fact]
    public async Task Strangers_take_no_place_from_the_hosts_friends_and_put_none_of_them_out()
    {
        string version = Guid.NewGuid().ToString();
        rooms.Befriend("Hana", "Finn");
        rooms.Befriend("Hana", "Dina");
        var hana = await rooms.Enter("Hana", version);
        await hana.Ask(nameof(IRoomsHub.Create), Request("Room") with { PlayerLimit = 2 });
        var ben = await rooms.Enter("Ben", version);
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        foreach (var (name, answer) in new[] { ("Zed", RoomFull), ("Finn", None), ("Dina", RoomFull) })
        {
            Assert.Equal(answer, await (await rooms.Enter(name, version)).Ask(nameof(IRoomsHub.Join), "Room", "", true));
        }

        await hana.Ask(nameof(IRoomsHub.Leave));
        Assert.Equal(NotMaster, await ben.Ask(nameof(IRoomsHub.PutOut), 3));
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.ChangeRoom), new RoomChange(null, false, null)));
        Assert.Equal(None, await (await rooms.Enter("Dina", version)).Ask(nameof(IRoomsHub.Join), "Room", "", true));
        Assert.Equal(None, await hana.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        Assert.Equal(None, await hana.Ask(nameof(IRoomsHub.PutOut), 3));
    }

    [Fact]
    public async Task Who_has_many_accounts_is_out_of_a_room_when_its_host_has_put_out_two_of_them()
    {
        string version = Guid.NewGuid().ToString();
        var all = rooms.Server.Services.GetRequiredService<IRooms>();
        int number = 0;
        var ann = await rooms.Enter("Ann", version);
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        Assert.Equal((None, None), (Join("elsewhere"), Join("elsewhere")));
        Assert.Equal((None, None), (await ann.Ask(nameof(IRoomsHub.PutOut), 2), Join("elsewhere")));
        Assert.Equal((None, PutOut), (await ann.Ask(nameof(IRoomsHub.PutOut), 3), Join("elsewhere")));
        Assert.Equal(None, Join("anywhere"));

        // The third one hasn't been put out, and comes back after the game broke down.
        Assert.Equal(None, Join("elsewhere", 3));

        // Nor does her friend in the same school pay for them.
        Assert.Equal(None, Join("elsewhere", isFriend: true));

        RoomRefusal Join(string network, int? again = null, bool isFriend = false)
        {
            int account = again ?? ++number;
            string name = $"{network} {account}";
            var player = new Player { Id = 1_000_000 + account, Name = name, NameKey = name };
            var who = new Visitor(player, DispatchProxy.Create<IRoomsClient, Deaf>(), static () => { }, new RoomsOptions(), TimeProvider.System, new Pace(TimeProvider.System))
            {
                Network = network,
                Unsent = new Unsent(),
                IsHostsFriend = isFriend,
            };
            Assert.Equal(None, all.EnterLobby(who, version));
            return all.Join(who, "Room", "", hasTorch: true);
        }
    }

    [Fact]
    public async Task A_room_that_fails_holds_up_no_other()
    {
        await using var own = new RoomsFixture();
        await own.InitializeAsync();
        foreach (var clock in own.Server.Services.GetServices<IHostedService>().Where(static s => s.GetType().Name == "RoomsClock"))
        {
            await clock.StopAsync(TestContext.Current.CancellationToken);
        }

        var all = own.Server.Services.GetRequiredService<IRooms>();
        int number = 0;
        var heard = new List<string>();
        Open("First", static notice =>
        {
            if (notice == nameof(IRoomsClient.PlayerAway))
            {
                throw new InvalidOperationException();
            }
        });
        Open("Second", heard.Add);
        await Task.Delay(new RoomsOptions().BatchEvery * 3, TestContext.Current.CancellationToken);
        all.Tick();
        Assert.Contains(nameof(IRoomsClient.PlayerAway), heard);

        // Two players, of whom one is cut off.
        void Open(string room, Action<string> hear)
        {
            var (host, guest) = (Visitor(hear), Visitor(static _ => { }));
            Assert.Equal((None, None), (all.EnterLobby(host, "lobby"), all.EnterLobby(guest, "lobby")));
            Assert.Equal((None, None), (all.Create(host, Request(room)), all.Join(guest, room, "", hasTorch: true)));
            guest.IsGone = true;
        }

        Visitor Visitor(Action<string> hear)
        {
            string name = $"{++number}";
            var client = DispatchProxy.Create<IRoomsClient, Deaf>();
            ((Deaf)client).Hears = hear;
            var player = new Player { Id = number, Name = name, NameKey = name };
            return new(player, client, static () => { }, new RoomsOptions(), TimeProvider.System, new Pace(TimeProvider.System)) { Unsent = new Unsent() };
        }
    }

    [Fact]
    public async Task In_larger_rooms_nobody_places_much_for_all_at_once_except_who_rules_there()
    {
        string version = Guid.NewGuid().ToString();
        var ann = await rooms.Enter("Ann", version);
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Create), Request("Room")));
        var ben = await rooms.Enter("Ben", version);
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true));

        // A lighthouse weighs 30.
        Assert.Equal(None, await Place(ben, "lighthouse", 1, 15));
        foreach (string name in (string[])["Cleo", "Dan", "Eve"])
        {
            Assert.Equal(None, await (await rooms.Enter(name, version)).Ask(nameof(IRoomsHub.Join), "Room", "", true));
        }

        Assert.Equal(None, await Place(ben, "lighthouse", 100, 13));
        Assert.Equal(None, await Place(ben, "lighthouse", 100, 13));
        Assert.Equal(TooHeavy, await Place(ben, "lighthouse", 200, 1));
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        options.Settings = new ServerSettings(static (name, usual) => name == "B_RESTRICTION_APPLIED" ? 0 : usual);
        Assert.Equal(None, await Place(ben, "lighthouse", 200, 1));
        options.Settings = OwnerSettings.All;
        Assert.Equal(NoWater, await Place(ben, "GROUND_WATER", 300, 1));
        Assert.Equal(Malformed, await Place(ben, "volcano", 300, 1));
        Assert.Equal(None, await Place(ann, "lighthouse", 1000, 50));
    }

    [Fact]
    public async Task No_guest_keeps_the_others_from_building()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben, cleo) = (await rooms.Enter("Ann", version), await rooms.Enter("Ben", version), await rooms.Enter("Cleo", version));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Create), Request("Room")));
        foreach (var guest in (RawClient[])[ben, cleo])
        {
            Assert.Equal(None, await guest.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        }

        int placed = 0;
        while (await Place(ben, "lighthouse", 1 + placed, 20) == None)
        {
            placed += 20;
        }

        Assert.InRange(placed, 100, 200);
        Assert.Equal((None, None), (await Place(cleo, "lighthouse", 2000, 20), await Place(ann, "lighthouse", 3000, 20)));
    }

    [Fact]
    public async Task What_the_host_took_away_from_somebody_nobody_else_puts_back_in_their_name()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben, cleo) = (await rooms.Enter("Ann", version), await rooms.Enter("Ben", version), await rooms.Enter("Cleo", version));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Create), Request("Room")));
        Assert.All((RawClient[])[ben, cleo], guest => Assert.Equal(None, guest.Ask(nameof(IRoomsHub.Join), "Room", "", true).Result));
        Assert.Equal((None, None), (await Place(ben, "bench", 1, 1), await TakeAway(ann)));
        Assert.Equal((None, NotYours), (await Place(cleo, "bench", 1, 1), await TakeAway(ben)));

        static Task<RoomRefusal> TakeAway(RawClient who) =>
            who.Ask(nameof(IRoomsHub.Edit), DocumentKind.Things.Name, DocumentEntry.Pack([new DocumentEntry(1, 0, [])]));
    }

    [Fact]
    public async Task Verified_players_torches_and_moderators_open_what_others_find_shut()
    {
        string version = Guid.NewGuid().ToString();
        var ann = await rooms.Enter("Ann", version, "Moderator");
        foreach (string bad in (string[])["s h i t", "Killer club", "18+", "Nice\nroom"])
        {
            Assert.Equal(BadWords, await ann.Ask(nameof(IRoomsHub.Create), Request(bad)));
        }

        Assert.Equal(NotVerified, await ann.Ask(nameof(IRoomsHub.Create), With((RoomKeys.Map, RoomKeys.PaintRange))));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Create), With((RoomKeys.Hour, RoomKeys.Night))));
        var ben = await rooms.Enter("Ben", version);
        Assert.Equal(NoTorch, await ben.Ask(nameof(IRoomsHub.Join), "Room", "", false));
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true));

        byte[] cube = DocumentEntry.Pack([new DocumentEntry(1, 0, [1])]);
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.Edit), DocumentKind.Cubes.Name, cube));
        Assert.Equal(NotYours, await ann.Ask(nameof(IRoomsHub.Edit), DocumentKind.Cubes.Name, cube));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.ChangeRoom), Set(RoomKeys.NoBuilding, true)));
        Assert.Equal(NotMaster, await ben.Ask(nameof(IRoomsHub.Edit), DocumentKind.Cubes.Name, cube));
        Assert.Equal(Malformed, await ann.Ask(nameof(IRoomsHub.Edit), DocumentKind.Cubes.Name, Garbage));

        // Who rules while she is gone makes no other room of it: her game would mix up her lands.
        RoomChange[] hers = [Set(RoomKeys.Title, "Nice"), Set(RoomKeys.World, 7L), Set(RoomKeys.Map, 2), Set(RoomKeys.NoBuilding, true)];
        Assert.All(hers, change => Assert.Equal(None, ann.Ask(nameof(IRoomsHub.ChangeRoom), change).Result));
        await ann.Ask(nameof(IRoomsHub.Leave));
        Assert.All(hers, change => Assert.Equal(NotMaster, ben.Ask(nameof(IRoomsHub.ChangeRoom), change).Result));
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.ChangeRoom), new RoomChange(null, false, null)));

        static RoomChange Set(string key, object value) => new(Values.PackTable(new Dictionary<string, object?> { [key] = value }), null, null);

        static RoomRequest With((string Key, object Value) property) =>
            Request("Room") with { Properties = Values.PackTable(new Dictionary<string, object?> { [property.Key] = property.Value }) };
    }

    [Fact]
    public async Task A_seat_is_its_players_alone()
    {
        string version = Guid.NewGuid().ToString();
        var ann = await rooms.Enter("Ann", version);
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        long seat = (await ann.Joined).Seat;
        Assert.Equal(NoSuchPlayer, await (await rooms.Enter("Ben", version)).Ask(nameof(IRoomsHub.Rejoin), "Room", seat, 0L));
        Assert.Equal(None, await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Rejoin), "Room", seat, 0L));
    }

    [Fact]
    public async Task Who_takes_over_a_name_takes_over_nothing_else()
    {
        string version = Guid.NewGuid().ToString(), old = rooms.Token("Rin");
        var rin = await rooms.Enter("Rin", version);
        await rin.Ask(nameof(IRoomsHub.Create), Request("Room"));
        rooms.Rename("Rin", "Ran");
        var next = await rooms.Enter("Rin", version);
        Assert.Equal(None, await next.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        Assert.Equal(["Rin", "Rin"], (await next.Joined).Players.Select(static p => p.Name));
        Assert.Equal(NotMaster, await next.Ask(nameof(IRoomsHub.PutOut), 1));

        rooms.Delete("Ran");
        await using var gone = new RawClient(rooms.Server.Address, old);
        await Assert.ThrowsAsync<HttpRequestException>(gone.Start);
    }

    [Fact]
    public async Task While_the_connection_of_who_opened_a_room_is_broken_another_runs_it_but_does_not_rule()
    {
        string version = Guid.NewGuid().ToString();
        var ann = await rooms.Enter("Ann", version);
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        Assert.Equal(None, await Build(ann, 1));
        long seat = (await ann.Joined).Seat;
        var ben = await rooms.Enter("Ben", version);
        await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        await (await rooms.Enter("Cleo", version)).Ask(nameof(IRoomsHub.Join), "Room", "", true);
        await (await rooms.Enter("Mod", version, "Moderator")).Ask(nameof(IRoomsHub.Join), "Room", "", true);

        await ann.DisposeAsync();
        await BecomesMaster(1);
        Assert.Equal([NotMaster, NotYours, None], [await PutOut(3), await Build(ben, 1), await Build(ben, 2)]);

        ann = await rooms.Enter("Ann", version);
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Rejoin), "Room", seat, 0L));
        Assert.Equal((1, NotMaster), ((await ann.Joined).Master, await PutOut(3)));

        await ann.Ask(nameof(IRoomsHub.Leave));
        await BecomesMaster(2);
        Assert.Equal([NotMaster, None, NotYours], [await PutOut(4), await PutOut(3), await Build(ben, 1)]);

        ann = await rooms.Enter("Ann", version);
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        var back = await ann.Joined;
        Assert.Equal((back.You, NotMaster), (back.Master, await PutOut(back.You)));

        Task<RoomRefusal> PutOut(int player) => ben.Ask(nameof(IRoomsHub.PutOut), player);

        static Task<RoomRefusal> Build(RawClient who, long number) => who.Ask(
            nameof(IRoomsHub.Edit), DocumentKind.Things.Name, DocumentEntry.Pack([new DocumentEntry(number, 0, Encoding.UTF8.GetBytes($"{number:x12} lighthouse at=0,0,0"))]));

        async Task BecomesMaster(int thing)
        {
            while (await ben.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(2, thing), 0, "student", [], State)) is var answer && answer != None)
            {
                Assert.Equal(NotMaster, answer);
                await Task.Delay(100, TestContext.Current.CancellationToken);
            }
        }
    }

    [Fact]
    public async Task Words_of_private_lobbies_and_names_of_hidden_rooms_cant_be_tried_out()
    {
        var guesser = await rooms.Enter("Mei", Guid.NewGuid().ToString());
        var names = await Task.WhenAll(Enumerable.Range(0, 30).Select(i => guesser.Ask(nameof(IRoomsHub.Join), $"Room {i}", "", true)));
        Assert.Equal((NoSuchRoom, TooFast), (names[0], names[^1]));
        guesser = await rooms.Enter("Noa", Guid.NewGuid().ToString());
        var words = await Task.WhenAll(Enumerable.Range(0, 30).Select(i => guesser.Ask(nameof(IRoomsHub.EnterLobby), $"{RoomKeys.PrivateLobby} {i} 1 QZ")));
        Assert.Equal((None, TooFast), (words[0], words[^1]));

        // However many of them guess, others go where their friends wait.
        foreach (string name in (string[])["Gil", "Gia", "Gus", "Gwen", "Gabe", "Greta"])
        {
            guesser = await rooms.Enter(name, Guid.NewGuid().ToString());
            words = await Task.WhenAll(Enumerable.Range(0, 20).Select(i => guesser.Ask(nameof(IRoomsHub.EnterLobby), $"{RoomKeys.PrivateLobby} {i} 1 QZ")));
        }

        Assert.Contains(TooFast, words);
        Assert.Equal(None, await (await rooms.Enter("Ida", Guid.NewGuid().ToString())).Ask(nameof(IRoomsHub.EnterLobby), $"{RoomKeys.PrivateLobby} us 1 QZ"));
    }

    [Fact]
    public async Task A_new_connection_gives_no_new_guesses_at_a_password()
    {
        string version = Guid.NewGuid().ToString();
        await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Create), Request("Room") with { Password = "1234" });
        var answers = new List<RoomRefusal>();
        for (int connection = 0; connection < 8; connection++)
        {
            var guesser = await rooms.Enter("Gus", version);
            for (int guess = 0; guess < 3; guess++)
            {
                answers.Add(await guesser.Ask(nameof(IRoomsHub.Join), "Room", $"{connection}{guess}", true));
            }
        }

        Assert.InRange(answers.Count(static a => a == WrongPassword), 5, 15);
        Assert.Equal(TooFast, await (await rooms.Enter("Gus", version)).Ask(nameof(IRoomsHub.Join), "Room", "1234", true));
        Assert.Equal(None, await (await rooms.Enter("Ben", version)).Ask(nameof(IRoomsHub.Join), "Room", "1234", true));
    }

    [Fact]
    public async Task Nobody_has_the_others_make_avatars_all_the_time()
    {
        var ann = await rooms.Enter("Ava", Guid.NewGuid().ToString());
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        var answers = await Task.WhenAll(Enumerable.Range(1, 100).Select(i =>
            ann.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(1, i), 1, LookRecord.Avatar, Values.Pack([""]), State))));
        Assert.InRange(answers.Count(static a => a == None), 5, 40);
    }

    [Theory]
    [InlineData(1, RoomLimits.CalledOfPlayer)]
    [InlineData(0, RoomLimits.CalledOfRoom)]
    public async Task Nobody_fills_a_room_with_what_all_games_have_to_build(int owner, int most)
    {
        var ann = await rooms.Enter("Dee", Guid.NewGuid().ToString());
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        var answers = new List<RoomRefusal>();
        for (int i = 1; i <= most + 10; i++)
        {
            answers.Add(await ann.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(1, i), owner, "dragon", [], State)));
        }

        Assert.Equal(most, answers.Count(static a => a == None));
    }

    [Fact]
    public async Task Who_connects_anew_has_the_others_build_no_more_than_before()
    {
        string version = Guid.NewGuid().ToString();
        await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Create), Request("Room"));
        int built = 0;
        for (int i = 0; i < 4; i++)
        {
            var rob = await rooms.Enter("Rob", version);
            await rob.Ask(nameof(IRoomsHub.Join), "Room", "", true);
            int his = (await rob.Joined).You;
            for (int thing = 1; thing <= 8; thing++)
            {
                built += await rob.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(his, thing), his, "dragon", [], State)) == None ? 1 : 0;
                await rob.Ask(nameof(IRoomsHub.DestroyObject), ObjectIds.Of(his, thing));
            }
        }

        Assert.InRange(built, 8, 20);
    }

    [Fact]
    public async Task What_somebody_has_filled_the_room_with_while_its_host_was_gone_gives_way()
    {
        string version = Guid.NewGuid().ToString();
        var ben = await RuleInsteadOfAnn(version);
        for (int i = 1; i <= RoomLimits.CalledOfRoom; i++)
        {
            Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(2, i), 0, "nothing", [], State)));
        }

        var ann = await rooms.Enter("Ann", version);
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of((await ann.Joined).You, 1), 0, "monster", [], State)));
    }

    [Fact]
    public async Task A_host_finds_the_room_as_they_wanted_it_whoever_ruled_there_meanwhile()
    {
        string version = Guid.NewGuid().ToString();
        var ben = await RuleInsteadOfAnn(version);
        Assert.Equal(None, await Set(ben, RoomKeys.Hour, RoomKeys.Night));
        Assert.Equal(NotMaster, await Set(ben, RoomKeys.Names, "Hidden"));
        Assert.Equal(NotMaster, await ben.Ask(nameof(IRoomsHub.ChangeRoom), new RoomChange(null, null, false)));
        for (int i = 0; i < RoomLimits.Properties; i++)
        {
            await Set(ben, $"nothing {i}", i);
        }

        var ann = await rooms.Enter("Ann", version);
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Join), "Room", "", false));
        Assert.Equal(None, await Set(ann, "something", 1));

        static Task<RoomRefusal> Set(RawClient who, string key, object value) => who.Ask(
            nameof(IRoomsHub.ChangeRoom), new RoomChange(Values.PackTable(new Dictionary<string, object?> { [key] = value }), null, null));
    }

    [Fact]
    public async Task Nobody_has_the_server_look_for_their_old_rooms_all_the_time()
    {
        // Nobody else here goes by that name: for a minute the server listens to them no more.
        var rex = await rooms.Enter("Rex", Guid.NewGuid().ToString());
        var answers = new List<RoomRefusal>();
        for (int i = 0; i < 100; i++)
        {
            answers.Add(await rex.Ask(nameof(IRoomsHub.Reopen), Request("Never there"), new Dictionary<long, int>(), 1));
        }

        Assert.InRange(answers.Count(static a => a == NotYours), 10, 70);
    }

    [Fact]
    public async Task However_many_guests_build_one_after_the_other_the_host_can_go_on()
    {
        string version = Guid.NewGuid().ToString();
        var ann = await rooms.Enter("Ann", version);
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Create), Request("Room")));
        int placed = 0;
        foreach (string name in (string[])["Ben", "Cleo", "Ida", "Jon", "Kim"])
        {
            var guest = await rooms.Enter(name, version);
            Assert.Equal(None, await guest.Ask(nameof(IRoomsHub.Join), "Room", "", true));
            while (await Place(guest, "lighthouse", 1 + placed, 20) == None)
            {
                placed += 20;
            }

            await guest.Ask(nameof(IRoomsHub.Leave));
        }

        Assert.InRange(placed, 300, 600);
        Assert.Equal(None, await Place(ann, "lighthouse", 3000, 20));
    }

    [Fact]
    public async Task Not_even_who_rules_builds_more_than_the_games_of_guests_can_draw()
    {
        var ann = await rooms.Enter("Ann", Guid.NewGuid().ToString());
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        Assert.Equal(None, await Build(0, 400, "lighthouse"));
        Assert.Equal(TooMuch, await Build(400, 400, "lighthouse"));
        byte[] gone = DocumentEntry.Pack(Enumerable.Repeat(new DocumentEntry(0, 0, []), 500));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Edit), DocumentKind.Things.Name, gone));
        Assert.Equal(TooMuch, await Build(400, 400, "lighthouse"));
        Assert.Equal(None, await Build(0, 400, "bench"));
        Assert.Equal(None, await Build(400, 400, "lighthouse"));

        Task<RoomRefusal> Build(int first, int count, string thing) => ann.Ask(
            nameof(IRoomsHub.Edit), DocumentKind.Things.Name,
            DocumentEntry.Pack(Enumerable.Range(first, count).Select(i => new DocumentEntry(i, 0, Encoding.UTF8.GetBytes($"{i:x12} {thing} at=0,0,0")))));
    }

    [Fact]
    public async Task No_guest_gathers_all_students_of_a_room()
    {
        string version = Guid.NewGuid().ToString();
        var ann = await rooms.Enter("Ann", version);
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        var ben = await rooms.Enter("Ben", version);
        await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        await ben.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(2, 100), 2, LookRecord.Avatar, [], State));
        for (int i = 1; i <= 15; i++)
        {
            Assert.Equal(None, await Take(ann, 1, 0, i));
        }

        // Those who are far away stay there once some are with him.
        for (int i = 1; i <= 15; i++)
        {
            Assert.Equal(i < 10 ? None : NotYours, await Take(ben, 2, 2, i));
        }

        var cleo = await rooms.Enter("Cleo", version);
        await cleo.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        Assert.Equal(5, (await cleo.Joined).Objects.Count(static o => o is { Owner: 2, Template: MapThings.Student }));

        static Task<RoomRefusal> Take(RawClient who, int number, int owner, int student) => who.Ask(
            nameof(IRoomsHub.CreateObject),
            new ObjectRow(ObjectIds.Of(number, student), owner, MapThings.Student, Values.Pack([$"Student {student}"]),
                new ObjectState(new Vector3(student < 10 ? student : 900f, 0f, 0f), Quaternion.Identity).ToBytes()));
    }

    [Fact]
    public async Task Guests_bring_few_students_along_and_lead_nobody_away_who_follows_somebody()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, bea, cora) = (await rooms.Enter("Ann", version), await rooms.Enter("Bea", version), await rooms.Enter("Cora", version));
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        await bea.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        await cora.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        int made = 1;
        byte[] calm = new ObjectState(Vector3.Zero, Quaternion.Identity).ToBytes(), follows = new ObjectState(Vector3.Zero, Quaternion.Identity, new byte[] { 1 }).ToBytes();
        await bea.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(2, 1), 2, LookRecord.Avatar, [], calm));
        await cora.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(3, 1), 3, LookRecord.Avatar, [], calm));
        Assert.Equal(None, await Take(ann, 1, 0, "Mia", calm));
        Assert.Equal(None, await Take(bea, 2, 2, "Mia", calm));
        Assert.Equal(None, await Take(cora, 3, 3, "Mia", follows));
        Assert.Equal(NotYours, await Take(bea, 2, 2, "Mia", calm));
        Assert.Equal(None, await Take(ann, 1, 1, "Mia", calm));

        for (int i = 0; i < 6; i++)
        {
            Assert.Equal(i < 4 ? None : TooMuch, await Take(bea, 2, 2, $"Stranger {i}", calm));
        }

        await ann.Ask(nameof(IRoomsHub.ChangeRoom), new RoomChange(Values.PackTable(new Dictionary<string, object?> { [RoomKeys.NoBuilding] = true }), null, null));
        Assert.Equal(NotMaster, await Take(cora, 3, 3, "Somebody", calm));
        Assert.Equal(None, await Take(cora, 3, 3, "Mia", calm));

        Task<RoomRefusal> Take(RawClient who, int number, int owner, string student, byte[] state) =>
            who.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(number, ++made), owner, MapThings.Student, Values.Pack([student]), state));
    }

    [Fact]
    public async Task Nobody_comes_and_goes_all_the_time()
    {
        string version = Guid.NewGuid().ToString();
        await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Create), Request("Room"));
        var pip = await rooms.Enter("Pip", version);
        int came = 0;
        for (int i = 0; i < 90; i++)
        {
            came += await pip.Ask(nameof(IRoomsHub.Join), "Room", "", true) == None ? 1 : 0;
            await pip.Ask(nameof(IRoomsHub.Leave));
        }

        Assert.InRange(came, 30, 70);

        // Each time somebody takes up their place the whole room is told to them.
        RawClient[] tim = [await rooms.Enter("Tim", version), await rooms.Enter("Tim", version)];
        await tim[0].Ask(nameof(IRoomsHub.Join), "Room", "", true);
        long seat = (await tim[0].Joined).Seat;
        came = 0;
        for (int i = 1; i < 90; i++)
        {
            came += await tim[i % 2].Ask(nameof(IRoomsHub.Rejoin), "Room", seat, 0L) == None ? 1 : 0;
        }

        Assert.InRange(came, 30, 70);
    }

    [Fact]
    public async Task Who_comes_and_goes_uses_up_no_numbers_of_others()
    {
        string version = Guid.NewGuid().ToString();
        rooms.NoteOpened("Ann", version, "Room");
        Assert.Equal(None, await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Reopen), Request("Room"),
            new Dictionary<long, int> { [rooms.Account("Ann")] = 1 }, ObjectIds.MostPlayers));
        var ben = await rooms.Enter("Ben", version);
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        int his = (await ben.Joined).You;
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(his, 1), his, "ball", [], State)));
    }

    [Fact]
    public async Task In_a_room_that_was_opened_again_nobody_is_somebody_else()
    {
        string version = Guid.NewGuid().ToString();
        var players = new Dictionary<long, int> { [rooms.Account("Ann")] = 1, [rooms.Account("Ben")] = 2 };
        rooms.NoteOpened("Ben", version, "Room");
        rooms.NoteOpened("Ann", version, "Room");
        rooms.NoteOpened("Ben", "elsewhere", "Room");
        Assert.Equal(NotYours, await (await rooms.Enter("Ben", version)).Ask(nameof(IRoomsHub.Reopen), Request("Room"), players, 2));
        var ann = await rooms.Enter("Ann", version);
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Reopen), Request("Room"), players, 2));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Refill), DocumentKind.Things.Name, Array.Empty<byte>(), true));
        Assert.Equal(NoSuchPlayer, await (await rooms.Enter("Uma", version)).Ask(nameof(IRoomsHub.Return), "Room", 2));
        Assert.Equal(None, await (await rooms.Enter("Ben", version)).Ask(nameof(IRoomsHub.Return), "Room", 2));
    }

    [Fact]
    public async Task However_much_others_keep_in_a_room_a_newcomer_gets_an_avatar()
    {
        string version = Guid.NewGuid().ToString();
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        int rate = options.ByteRate;
        options.ByteRate = RoomLimits.KeptBytes;
        await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Create), Request("Room"));
        foreach (string name in (string[])["Gil", "Gus", "Gwen", "Gia"])
        {
            var greedy = await rooms.Enter(name, version);
            await greedy.Ask(nameof(IRoomsHub.Join), "Room", "", true);
            int kept = 0;
            foreach (int bytes in (int[])[47_000, 1000, 50])
            {
                while (await greedy.Ask(nameof(IRoomsHub.Call), CallTarget.Others.Code, 0, $"{kept++}", Values.Pack([new byte[bytes]]), true) == None)
                {
                }
            }
        }

        options.ByteRate = rate;
        var ben = await rooms.Enter("Ben", version);
        await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        int his = (await ben.Joined).You;
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(his, 1), his, "ball", Values.Pack([new byte[8000]]), State)));
    }

    [Fact]
    public async Task Who_comes_back_can_keep_no_more_in_the_room_than_before()
    {
        string version = Guid.NewGuid().ToString();
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        var (rate, place) = (options.ByteRate, options.KeepPlace);
        (options.ByteRate, options.KeepPlace) = (RoomLimits.KeptBytes, TimeSpan.Zero);
        var gil = await rooms.Enter("Gil", version);
        await gil.Ask(nameof(IRoomsHub.Create), Request("Room"));
        await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Join), "Room", "", true);
        int made = 0, most = await Fill();
        await gil.DisposeAsync();
        gil = await rooms.Enter("Gil", version);
        while (await gil.Ask(nameof(IRoomsHub.Return), "Room", 1) != None)
        {
            await Task.Delay(200, TestContext.Current.CancellationToken);
        }

        (options.ByteRate, options.KeepPlace) = (rate, place);
        for (int i = 1; i <= most; i++)
        {
            Assert.Equal(None, await gil.Ask(nameof(IRoomsHub.DestroyObject), ObjectIds.Of(1, i)));
        }

        Assert.Equal(most, await Fill());

        async Task<int> Fill()
        {
            int before = made;
            while (await gil.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(1, made + 1), 0, "ball", Values.Pack([new byte[47_000]]), State)) == None)
            {
                made++;
            }

            return made - before;
        }
    }

    [Fact]
    public async Task Some_guests_together_fill_nobodys_connection_and_silence_nobody()
    {
        string version = Guid.NewGuid().ToString();
        await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Create), Request("Room"));
        var ben = await rooms.Enter("Hope", version);
        await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        int told = 0;
        foreach (string name in (string[])["Hal", "Hans", "Hana", "Hugo"])
        {
            var greedy = await rooms.Enter(name, version);
            await greedy.Ask(nameof(IRoomsHub.Join), "Room", "", true);
            while (await Tell(greedy, 47_000) == None)
            {
                told++;
            }
        }

        Assert.InRange(told, 8, 25);
        Assert.Equal(None, await Tell(ben, 5000));

        static Task<RoomRefusal> Tell(RawClient who, int bytes) =>
            who.Ask(nameof(IRoomsHub.Call), CallTarget.Others.Code, 0, "RPC", Values.Pack([new byte[bytes]]), false);
    }

    [Fact]
    public async Task No_guest_takes_a_whole_land_away_at_once()
    {
        string version = Guid.NewGuid().ToString();
        var ann = await rooms.Enter("Ann", version);
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        Assert.Equal(None, await Edit(ann, 3000, 1));
        var ben = await rooms.Enter("Ben", version);
        await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        Assert.Equal(None, await Edit(ben, 100));
        Assert.Equal(TooFast, await Edit(ben, 3000));
        Assert.Equal(None, await Edit(ann, 1000, first: 2000));

        static Task<RoomRefusal> Edit(RawClient who, int count, byte? cube = null, int first = 0) => who.Ask(
            nameof(IRoomsHub.Edit), DocumentKind.Cubes.Name,
            DocumentEntry.Pack(Enumerable.Range(first, count).Select(i => new DocumentEntry(i, 0, cube is { } kind ? [kind] : []))));
    }

    [Fact]
    public async Task Rooms_of_one_network_fill_no_memory()
    {
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        long most = options.KeptOfNetwork;
        options.KeptOfNetwork = 1000;
        var ann = await rooms.Enter("Ann", Guid.NewGuid().ToString());
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        int built = 0;
        while (built < 100 && await Put(built, 1) == None)
        {
            built++;
            await Task.Delay(50, TestContext.Current.CancellationToken);
        }

        Assert.InRange(built, 1, 99);
        Assert.Equal(None, await Put(0));
        options.KeptOfNetwork = most;

        Task<RoomRefusal> Put(long number, params byte[] cube) =>
            ann.Ask(nameof(IRoomsHub.Edit), DocumentKind.Cubes.Name, DocumentEntry.Pack([new DocumentEntry(number, 0, cube)]));
    }

    [Fact]
    public async Task Nobody_can_use_up_what_all_share()
    {
        string version = Guid.NewGuid().ToString();
        var first = await rooms.Enter("Kai", version);
        Assert.Equal(RoomClosed, await first.Ask(nameof(IRoomsHub.Create), Request("Closed") with { Open = false }));
        Assert.Equal(None, await (await rooms.Enter("Uma", version)).Ask(nameof(IRoomsHub.Create), Request("Closed")));

        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        for (int i = 0; i < options.ConnectionsOfPlayer; i++)
        {
            await rooms.Enter("Kai", version);
        }

        // Whoever doesn't go when told to is cut off a moment later.
        await Assert.ThrowsAnyAsync<Exception>(async () =>
        {
            for (int i = 0; i < 50; i++)
            {
                await first.Ask(nameof(IRoomsHub.EnterLobby), version);
                await Task.Delay(100);
            }
        });

        int rate = options.RequestRate;
        options.RequestRate = 100_000;
        var (greedy, other) = (await rooms.Enter("Ida", version), await rooms.Enter("Lou", version));
        options.RequestRate = rate;
        await greedy.Ask(nameof(IRoomsHub.Create), Request("Shared"));
        await other.Ask(nameof(IRoomsHub.Join), "Shared", "", true);
        int most = options.RoomsOfNetwork;
        options.RoomsOfNetwork = 2;
        Assert.Equal(TooMuch, await (await rooms.Enter("Uma", "any other")).Ask(nameof(IRoomsHub.Create), Request("One more")));
        options.RoomsOfNetwork = most;
        var kept = await Task.WhenAll(Enumerable.Range(0, RoomLimits.KeptCallsOfPlayer + 1).Select(i => Keep(greedy, "RPC" + i)));
        Assert.Equal([TooMuch], kept.Where(static answer => answer != None));
        Assert.Equal(None, await Keep(other, "RPC"));
        Assert.Equal(None, await greedy.Ask(nameof(IRoomsHub.ForgetCalls), "RPC0", 1));
        Assert.Equal(None, await Keep(greedy, "RPC"));

        static Task<RoomRefusal> Keep(RawClient who, string name) => who.Ask(nameof(IRoomsHub.Call), CallTarget.All.Code, 0, name, Array.Empty<byte>(), true);
    }

    [Fact]
    public async Task Who_takes_no_notices_is_hung_up_on_before_they_fill_the_memory()
    {
        string version = Guid.NewGuid().ToString();
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        int rate = options.ByteRate;
        options.ByteRate = 100_000_000;
        var ann = await rooms.Enter("Ann", version);
        options.ByteRate = rate;
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));

        using var deaf = new ClientWebSocket();
        deaf.Options.SetRequestHeader("Authorization", "Bearer " + rooms.Token("Ben"));
        await deaf.ConnectAsync(new Uri(rooms.Server.Address.Replace("http", "ws") + IRoomsHub.Path), TestContext.Current.CancellationToken);
        await Say("""{"protocol":"json","version":1}""");
        await Say($$"""{"type":1,"target":"EnterLobby","arguments":["{{version}}"]}""");
        await Say("""{"type":1,"target":"Join","arguments":["Room","",true]}""");
        byte[] much = Values.Pack([new byte[RoomLimits.CallBytes - 100]]);
        while (await Tell() == NoSuchPlayer)
        {
            await Task.Delay(50, TestContext.Current.CancellationToken);
        }

        int told = 1;
        while (await Tell() == None && told < 1500)
        {
            told++;
        }

        Assert.InRange(told, 100, 1000);

        Task<RoomRefusal> Tell() => ann.Ask(nameof(IRoomsHub.Call), CallTarget.Player(2).Code, 0, "RPC", much, false);

        Task Say(string line) => deaf.SendAsync(Encoding.UTF8.GetBytes(line + '\u001e'), WebSocketMessageType.Text, true, TestContext.Current.CancellationToken);
    }

    [Fact]
    public async Task A_flood_is_held_back_and_nobody_comes_in_without_a_token()
    {
        var ann = await rooms.Enter("Ann", Guid.NewGuid().ToString());
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        var answers = await Task.WhenAll(Enumerable.Range(0, 1000).Select(_ =>
            ann.Ask(nameof(IRoomsHub.Call), CallTarget.All.Code, 0, "RPC_Flood", Array.Empty<byte>(), false)));
        Assert.InRange(answers.Count(a => a == None), 100, 600);
        Assert.All(answers, a => Assert.True(a is None or TooFast));

        // Each room that opens is written down.
        var restless = await rooms.Enter("Zoe", Guid.NewGuid().ToString());
        int opened = 0;
        for (int i = 0; i < 80; i++)
        {
            opened += await restless.Ask(nameof(IRoomsHub.Create), Request("Room")) == None ? 1 : 0;
            await restless.Ask(nameof(IRoomsHub.Leave));
        }

        Assert.InRange(opened, 50, 70);

        await using var stranger = new RawClient(rooms.Server.Address, null);
        await Assert.ThrowsAsync<HttpRequestException>(stranger.Start);
    }

    [Fact]
    public async Task Endless_names_keep_the_server_from_nobody()
    {
        var ann = await rooms.Enter("Ann", Guid.NewGuid().ToString());
        var clock = Stopwatch.StartNew();
        for (int i = 0; i < 10; i++)
        {
            Assert.Equal(BadWords, await ann.Ask(nameof(IRoomsHub.Create), Request(new string('n', 60_000))));
        }

        Assert.InRange(clock.Elapsed.TotalSeconds, 0, 3);
    }

    /// <summary>Ben rules Ann's room, for she has gone.</summary>
    private async Task<RawClient> RuleInsteadOfAnn(string version)
    {
        var ann = await rooms.Enter("Ann", version);
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Create), Request("Room")));
        var ben = await rooms.Enter("Ben", version);
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        await ann.Ask(nameof(IRoomsHub.Leave));
        return ben;
    }

    private static RoomRequest Request(string name) => new(name, 12, "", true, true, [], []);

    private static Task<RoomRefusal> Place(RawClient who, string thing, int first, int count) => who.Ask(
        nameof(IRoomsHub.Edit), DocumentKind.Things.Name,
        DocumentEntry.Pack(Enumerable.Range(first, count).Select(i => new DocumentEntry(i, 0, Encoding.UTF8.GetBytes($"{i:x12} {thing} at=0,0,0")))));

    /// <summary>A game that hears everything at once.</summary>
    public class Deaf : DispatchProxy
    {
        public Action<string> Hears { get; set; } = static _ => { };

        protected override object Invoke(MethodInfo? method, object?[]? arguments)
        {
            Hears(method!.Name);
            return Task.CompletedTask;
        }
    }
}
