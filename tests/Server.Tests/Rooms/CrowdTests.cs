using System.Diagnostics;
using System.Reflection;
using Kobura.Protocol.Looks;
using Kobura.Protocol.Rooms;
using Kobura.Server.Rooms;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Rooms;

public sealed class CrowdTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>
{
    [Fact]
    public async Task Where_a_network_has_too_many_connections_who_has_the_most_of_them_gives_way()
    {
        string version = Guid.NewGuid().ToString();
        var mia = await rooms.Enter("Mia", version);
        RawClient[] greedy = [await rooms.Enter("Zoe", version), await rooms.Enter("Zoe", version), await rooms.Enter("Zoe", version)];
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        int most = options.VisitorsOfNetwork;
        options.VisitorsOfNetwork = 4;
        var noa = await rooms.Enter("Noa", version);
        options.VisitorsOfNetwork = most;

        // Whoever doesn't go when told to is cut off a moment later.
        await Assert.ThrowsAnyAsync<Exception>(async () =>
        {
            for (int i = 0; i < 50; i++)
            {
                await Task.WhenAll(greedy.Select(Enter));
                await Task.Delay(100);
            }
        });
        Assert.Equal([RoomRefusal.None, RoomRefusal.None], await Task.WhenAll(Enter(mia), Enter(noa)));

        Task<RoomRefusal> Enter(RawClient who) => who.Ask(nameof(IRoomsHub.EnterLobby), version);
    }

    /// <param name="here">A letter for each connection, by the age of the accounts. Capitals are verified.</param>
    /// <param name="come">Those that come then.</param>
    /// <param name="go">Those that end. Who comes and takes nobody's place isn't let in.</param>
    [Theory]
    [InlineData("ABde", "f", "")]
    [InlineData("ABde", "cF", "ed")]
    [InlineData("AAcd", "b", "d")]
    [InlineData("ABccd", "e", "c")]
    [InlineData("ABcd", "c", "c")]
    [InlineData("BCD", "A", "D")]
    public void Where_a_network_has_too_many_accounts_made_for_it_put_out_nobody_else(string here, string come, string go)
    {
        var all = rooms.Server.Services.GetRequiredService<IRooms>();
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        string version = Guid.NewGuid().ToString(), gone = "";
        for (int i = 0; i < here.Length; i++)
        {
            var visitor = Letter(here[i]);
            Assert.Equal((RoomRefusal.None, RoomRefusal.None), (all.EnterLobby(visitor, version), all.Create(visitor, Requests.Request($"{i}"))));
        }

        int most = options.VisitorsOfNetwork;
        options.VisitorsOfNetwork = here.Length;
        var answers = come.Select(letter => all.EnterLobby(Letter(letter), version)).ToArray();
        options.VisitorsOfNetwork = most;
        Assert.Equal(go, gone);
        Assert.All(answers, answer => Assert.Equal(go.Length > 0 ? RoomRefusal.None : RoomRefusal.ServerFull, answer));

        // Whose connection it was can come back to their room.
        Assert.All(here, (_, i) => Assert.NotNull(all.Opened(version, $"{i}")));

        Visitor Letter(char letter) => Deaf.Visitor(3_000_000 + char.ToLowerInvariant(letter), version, char.IsUpper(letter), hears: notice =>
        {
            if (notice == nameof(IRoomsClient.SentAway))
            {
                gone += letter;
            }
        });
    }

    [Theory]
    [InlineData(2, 100)]
    [InlineData(4, 1)]
    public async Task Rooms_that_new_accounts_have_left_empty_give_way_to_who_opens_one(int ofLobby, int ofNetwork)
    {
        var all = rooms.Server.Services.GetRequiredService<IRooms>();
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        var usual = (options.RoomsOfLobby, options.RoomsOfNetwork, options.KeepPlace);
        string version = Guid.NewGuid().ToString();
        long account = rooms.Account("Sam");
        Visitor builder = Deaf.Visitor(4_000_001, version), sam = Deaf.Visitor(account, version), next = Deaf.Visitor(4_000_002, version);
        Assert.All([builder, sam, next], who => Assert.Equal(RoomRefusal.None, all.EnterLobby(who, version)));
        Assert.Equal((RoomRefusal.None, RoomRefusal.None), (all.Create(builder, Requests.Request("Built")), all.Create(sam, Requests.Request("Empty"))));
        Assert.Equal(RoomRefusal.None, RoomOf(builder).Edit(builder, DocumentKind.Cubes.Name, DocumentEntry.Pack([new DocumentEntry(1, 0, [1])])));

        (options.RoomsOfLobby, options.RoomsOfNetwork, options.KeepPlace) = (ofLobby, ofNetwork, TimeSpan.Zero);
        var whileTheyPlay = all.Create(next, Requests.Request("Next"));
        (builder.IsGone, sam.IsGone) = (true, true);
        for (int i = 0; i < 4; i++)
        {
            await Task.Delay(options.BatchEvery * 2, TestContext.Current.CancellationToken);
            all.Tick();
        }

        var whenTheyAreGone = all.Create(next, Requests.Request("Next"));
        (options.RoomsOfLobby, options.RoomsOfNetwork, options.KeepPlace) = usual;
        Assert.Equal((RoomRefusal.TooMuch, RoomRefusal.None), (whileTheyPlay, whenTheyAreGone));
        Assert.Equal((true, false), (all.Opened(version, "Built") is not null, all.Opened(version, "Empty") is not null));

        // Who was only cut off has the room again as it was.
        var back = await rooms.Enter("Sam", version);
        Assert.Equal(RoomRefusal.None, await back.Ask(nameof(IRoomsHub.Reopen), Requests.Request("Empty"), new Dictionary<long, int> { [account] = 1 }, 1));
    }

    [Fact]
    public async Task New_accounts_shut_no_verified_player_out()
    {
        // Those of other tests would count, too.
        await using var own = new RoomsFixture();
        await own.InitializeAsync();
        string version = Guid.NewGuid().ToString();
        var options = own.Server.Services.GetRequiredService<RoomsOptions>();
        int most = options.MostVisitors;
        own.Verify("Lea");
        await (await own.Enter("Ann", version)).Ask(nameof(IRoomsHub.Create), Room("Ann"));
        (options.MostVisitors, options.RoomsOfLobby) = (1, 1);
        Assert.Equal(RoomRefusal.ServerFull, await Open("Ben"));
        Assert.Equal(RoomRefusal.None, await Open("Lea"));
        options.MostVisitors = most;
        Assert.Equal(RoomRefusal.TooMuch, await Open("Ben"));

        async Task<RoomRefusal> Open(string name)
        {
            await using var client = new RawClient(own.Server.Address, own.Token(name));
            await client.Start();
            return await client.Ask(nameof(IRoomsHub.EnterLobby), version) is not RoomRefusal.None and var refusal ? refusal
                : await client.Ask(nameof(IRoomsHub.Create), Room(name));
        }

        static RoomRequest Room(string name) => new(name, 4, "", true, true, [], []);
    }

    [Fact]
    public async Task Who_goes_from_lobby_to_lobby_holds_up_nobody()
    {
        var pia = await rooms.Enter("Pia", Guid.NewGuid().ToString());
        var answers = await Task.WhenAll(Enumerable.Range(0, 150).Select(i => pia.Ask(nameof(IRoomsHub.EnterLobby), $"{i}")));
        Assert.Equal((RoomRefusal.None, RoomRefusal.TooFast), (answers[0], answers[^1]));
    }

    [Fact]
    public async Task A_room_full_of_things_holds_up_nobody()
    {
        const int Players = 60, Each = 290;
        var all = rooms.Server.Services.GetRequiredService<IRooms>();
        string version = Guid.NewGuid().ToString();
        var visitors = Enumerable.Range(1, Players).Select(Come).ToArray();
        var room = RoomOf(visitors[0]);
        int made = Each;
        Make(1, ++made, LookRecord.Avatar, []);
        TakeAgain();
        var empty = TakeAgain();
        for (int player = 1; player <= Players; player++)
        {
            for (int i = 1; i <= Each; i++)
            {
                Make(player, i, MapThings.Thing, Values.Pack([$"ball {player} {i}"]));
            }
        }

        Assert.InRange(TakeAgain() / empty, 0, 4);

        // Nor does who comes again and again fill the line.
        await Task.Delay(500, TestContext.Current.CancellationToken);
        int came = 0;
        var guest = Come(Players + 1);
        do
        {
            came++;
            room.Leave(guest);
        }
        while (all.Join(guest, "Room", "", hasTorch: true) == RoomRefusal.None);

        Assert.InRange(came, 10, 40);

        // The fastest of some goes: others work on this machine, too.
        TimeSpan TakeAgain() => Enumerable.Range(0, 30).Min(_ =>
        {
            long start = Stopwatch.GetTimestamp();
            for (int i = 0; i < 30; i++)
            {
                Make(1, ++made, MapThings.Thing, Values.Pack(["ball"]));
            }

            return Stopwatch.GetElapsedTime(start);
        });

        void Make(int player, int number, string template, byte[] data) =>
            Assert.Equal(RoomRefusal.None, room.CreateObject(visitors[player - 1], new ObjectRow(ObjectIds.Of(player, number), player, template, data, Requests.State)));

        Visitor Come(int number)
        {
            var who = Deaf.Visitor(2_000_000 + number, $"Crowd {number}");
            Assert.Equal(RoomRefusal.None, all.EnterLobby(who, version));
            Assert.Equal(RoomRefusal.None, number == 1
                ? all.Create(who, Requests.Request("Room") with { PlayerLimit = RoomLimits.Players })
                : all.Join(who, "Room", "", hasTorch: true));
            return who;
        }
    }

    private static Room RoomOf(Visitor who) => (Room)typeof(Visitor).GetProperty("Room", BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(who)!;
}
