using System.Diagnostics;
using System.Reflection;
using Kobura.Protocol.Looks;
using Kobura.Protocol.Rooms;
using Kobura.Server.Data;
using Kobura.Server.Pacing;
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
        rooms.Server.Services.GetRequiredService<RoomsOptions>().VisitorsOfNetwork = 4;
        var noa = await rooms.Enter("Noa", version);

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

    [Fact]
    public async Task New_accounts_shut_no_verified_player_out()
    {
        string version = Guid.NewGuid().ToString();
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        var (visitors, open) = (options.MostVisitors, options.RoomsOfLobby);
        rooms.Verify("Lea");
        await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Create), Room("Ann"));
        (options.MostVisitors, options.RoomsOfLobby) = (1, 1);
        Assert.Equal(RoomRefusal.ServerFull, await Open("Ben"));
        Assert.Equal(RoomRefusal.None, await Open("Lea"));
        options.MostVisitors = visitors;
        Assert.Equal(RoomRefusal.TooMuch, await Open("Ben"));
        options.RoomsOfLobby = open;

        async Task<RoomRefusal> Open(string name)
        {
            await using var client = new RawClient(rooms.Server.Address, rooms.Token(name));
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
        var room = (Room)typeof(Visitor).GetProperty("Room", BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(visitors[0])!;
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
            string name = $"Crowd {number}";
            var player = new Player { Id = 2_000_000 + number, Name = name, NameKey = name };
            var client = DispatchProxy.Create<IRoomsClient, RefusalTests.Deaf>();
            var who = new Visitor(player, client, static () => { }, new RoomsOptions(), TimeProvider.System, new Pace(TimeProvider.System))
            {
                Network = name,
                Unsent = new Unsent(),
            };
            Assert.Equal(RoomRefusal.None, all.EnterLobby(who, version));
            Assert.Equal(RoomRefusal.None, number == 1
                ? all.Create(who, Requests.Request("Room") with { PlayerLimit = RoomLimits.Players })
                : all.Join(who, "Room", "", hasTorch: true));
            return who;
        }
    }
}
