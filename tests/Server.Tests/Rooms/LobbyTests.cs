/*
 * Checks what the list of rooms in the lobby tells a player, and that a host's block keeps a
 * player out of the room. The list arrives as messages that RawClient gathers in RoomsEverListed,
 * some time after the request that caused them. The tests therefore poll that dictionary until the
 * expected row is there. A row that never comes ends the test through its timeout, which cancels
 * the token given to Task.Delay.
 */
using System.Diagnostics;
using Kobura.Protocol.Rooms;
using Kobura.Server;
using Kobura.Server.Rooms;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Rooms;

public sealed class LobbyTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>
{
    [Fact(Timeout = 30_000)]
    public async Task The_list_marks_rooms_with_buildings_of_the_host()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben, visitor) = (await rooms.Enter("Ann", version), await rooms.Enter("Ben", version), await rooms.Enter("Cleo", version));
        await ann.Ask(nameof(IRoomsHub.Create), new RoomRequest("Room", 4, "", true, true, [], []));
        await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true);
        // Ben's cube stays in the room until the end. If cubes of guests counted, the mark would
        // remain after Ann has removed hers, and the second wait would never end.
        await Build(ben, 1, isGone: false);
        await Build(ann, 2, isGone: false);
        await WaitForMark(true);
        await Build(ann, 2, isGone: true);
        await WaitForMark(false);

        static async Task Build(RawClient who, long number, bool isGone) => Assert.Equal(
            RoomRefusal.None, await who.Ask(nameof(IRoomsHub.Edit), DocumentKind.Cubes.Name, DocumentEntry.Pack([new DocumentEntry(number, 0, isGone ? [] : [1])])));

        async Task WaitForMark(bool expected)
        {
            // While the room isn't listed yet the left side is null, which differs from true and
            // from false, so both waits go on until there is a row.
            while (visitor.RoomsEverListed.GetValueOrDefault("Room")?.HasGround != expected)
            {
                await Task.Delay(5, TestContext.Current.CancellationToken);
            }
        }
    }

    /// <summary>
    /// The two cases are the extremes: as many properties as a room may have, none of them listed,
    /// and a single listed property whose value alone has MostListedPropertyBytes letters. In both,
    /// the title comes on top.
    /// </summary>
    [Theory(Timeout = 30_000)]
    [InlineData(RoomLimits.MostProperties, 0)]
    [InlineData(1, RoomLimits.MostListedPropertyBytes)]
    public async Task A_moderators_title_always_fits_into_the_list(int properties, int letters)
    {
        string version = Guid.NewGuid().ToString();
        string[] keys = [.. Enumerable.Range(0, properties).Select(static i => $"key {i}")];
        byte[] all = Values.PackTable(keys.Select(key => KeyValuePair.Create(key, (object?)new string('a', letters))));
        await (await rooms.Enter("Ann", version)).Ask(nameof(IRoomsHub.Create), new RoomRequest("Ben cries at night", 4, "", true, true, all, letters > 0 ? keys : []));
        var (moderator, visitor) = (await rooms.Enter("Mo", version, "Moderator"), await rooms.Enter("Dan", version));
        await moderator.Ask(nameof(IRoomsHub.Join), "Ben cries at night", "", true);
        byte[] title = Values.PackTable(new Dictionary<string, object?> { [RoomKeys.Title] = HarmlessTitle.Make(Random.Shared) });
        Assert.Equal(RoomRefusal.None, await moderator.Ask(nameof(IRoomsHub.ChangeRoom), new RoomChange(title, null, null)));
        // The listed bytes must equal the table with nothing but the title, so in the second case
        // the long property has to give way to it.
        while (visitor.RoomsEverListed.GetValueOrDefault("Ben cries at night")?.Properties.SequenceEqual(title) != true)
        {
            await Task.Delay(5, TestContext.Current.CancellationToken);
        }
    }

    [Fact(Timeout = 30_000)]
    public async Task The_list_leaves_out_rooms_of_blocked_players()
    {
        string version = Guid.NewGuid().ToString();
        // The first player blocks the second one. This comes before Una connects, so it holds for
        // both of her clients.
        rooms.Block("Una", "Rex");
        var early = await rooms.Enter("Una", version);
        // Rex creates his room before Ann creates hers. Ann's room is the one to wait for: once it
        // is listed, the other would be expected too.
        foreach (var (host, name) in new[] { ("Rex", "Una is silly"), ("Ann", "Room") })
        {
            await (await rooms.Enter(host, version)).Ask(nameof(IRoomsHub.Create), new RoomRequest(name, 4, "", true, true, [], []));
        }

        // The early client gets the changes of the list, the late one the whole list.
        var late = await rooms.Enter("Una", version);
        while (!early.RoomsEverListed.ContainsKey("Room") || !late.RoomsEverListed.ContainsKey("Room"))
        {
            await Task.Delay(5, TestContext.Current.CancellationToken);
        }

        // RoomsEverListed never forgets a room, so one that was listed only for a moment would
        // also be counted here.
        Assert.Equal((1, 1), (early.RoomsEverListed.Count, late.RoomsEverListed.Count));
    }

    [Fact]
    public async Task Players_whom_the_host_has_blocked_cant_join()
    {
        string version = Guid.NewGuid().ToString();
        rooms.Block("Vera", "Bill");
        var (bill, vera, ben) = (await rooms.Enter("Bill", version), await rooms.Enter("Vera", version), await rooms.Enter("Ben", version));
        await vera.Ask(nameof(IRoomsHub.Create), Requests.Request("Hers"));
        // Ben joins with the same request, which shows that Bill is refused because of the block
        // and not because of the room.
        Assert.Equal((RoomRefusal.PutOut, RoomRefusal.None), (await Join(bill), await Join(ben)));

        static Task<RoomRefusal> Join(RawClient who) => who.Ask(nameof(IRoomsHub.Join), "Hers", "", true);
    }
}
