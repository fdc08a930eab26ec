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
}
