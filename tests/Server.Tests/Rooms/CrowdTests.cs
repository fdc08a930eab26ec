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
}
