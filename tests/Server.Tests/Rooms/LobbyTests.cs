using Kobura.Protocol.Rooms;
using Kobura.Server.Rooms;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Rooms;

/// <summary>What the lobby's list tells of rooms.</summary>
public sealed class LobbyTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>
{
    [Fact(Timeout = 30_000)]
    public async Task It_says_where_the_host_has_built_something()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben, visitor) = (await rooms.Enter("Ann", version), await rooms.Enter("Ben", version), await rooms.Enter("Cleo", version));
        await ann.Ask(nameof(IRoomsHub.Create), new RoomRequest("Room", 4, "", true, true, [], []));
        await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        await Build(ben, 1, isGone: false);
        await Build(ann, 2, isGone: false);
        await Reads(true);
        await Build(ann, 2, isGone: true);
        await Reads(false);

        static async Task Build(RawClient who, long number, bool isGone) => Assert.Equal(
            RoomRefusal.None, await who.Ask(nameof(IRoomsHub.Edit), DocumentKind.Cubes.Name, DocumentEntry.Pack([new DocumentEntry(number, 0, isGone ? [] : [1])])));

        async Task Reads(bool expected)
        {
            while (visitor.Listed.GetValueOrDefault("Room")?.HasGround != expected)
            {
                await Task.Delay(5, TestContext.Current.CancellationToken);
            }
        }
    }

    [Fact(Timeout = 30_000)]
    public async Task One_network_fills_no_list_but_all_its_rooms_can_be_found_by_name()
    {
        string version = Guid.NewGuid().ToString();
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        int most = options.ListedOfNetwork;
        options.ListedOfNetwork = 2;
        foreach (string name in (string[])["Ann", "Ann 2", "Ben", "Cleo"])
        {
            await (await rooms.Enter(name.Split(' ')[0], version)).Ask(nameof(IRoomsHub.Create), new RoomRequest(name, 4, "", true, true, [], []));
        }

        options.ListedOfNetwork = most;
        var visitor = await rooms.Enter("Dan", version);
        while (!visitor.Listed.ContainsKey("Ben"))
        {
            await Task.Delay(5, TestContext.Current.CancellationToken);
        }

        Assert.Equal(["Ann 2", "Ben"], visitor.Listed.Keys.Order());
        Assert.Equal(RoomRefusal.None, await visitor.Ask(nameof(IRoomsHub.Join), "Cleo", "", true));
    }
}
