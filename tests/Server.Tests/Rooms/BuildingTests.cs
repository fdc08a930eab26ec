/*
 * Checks over real connections which things a player may build in a room, how much of them, and
 * who may change or remove them. Each test takes a new GUID as its version, which keeps its room
 * apart from those of other tests on the shared server, so they can all use the name "Room". Ann
 * creates the room and is its host. Guests have to join before they build, because the answer to
 * an edit depends on who sends it and on what stands in the room already.
 */
using System.Diagnostics;
using System.Text;
using Kobura.Protocol.Accounts;
using Kobura.Protocol.Rooms;
using Kobura.Server.Accounts;
using Kobura.Server.Rooms;
using Microsoft.Extensions.DependencyInjection;
using Xunit;
using static Kobura.Protocol.Rooms.RoomRefusal;
using static Kobura.ServerTests.Rooms.Requests;

namespace Kobura.ServerTests.Rooms;

public sealed class BuildingTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>
{
    [Fact]
    public async Task In_larger_rooms_only_the_host_places_heavy_things_without_a_limit()
    {
        string version = Guid.NewGuid().ToString();
        var ann = await rooms.Enter("Ann", version);
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Create), Request("Room")));
        var ben = await rooms.Enter("Ben", version);
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true));

        // A windmill weighs 30.
        Assert.Equal(None, await Place(ben, "windmill", 1, 15));
        foreach (string name in (string[])["Cleo", "Dan", "Eve"])
        {
            Assert.Equal(None, await (await rooms.Enter(name, version)).Ask(nameof(IRoomsHub.Join), "Room", "", true));
        }

        // Ben now has 15 + 13 = 28 windmills, which weigh 840. Sending the same thirteen numbers
        // again replaces these things, so it must pass: counted twice, they would bring him to
        // 1230, while a single windmill under a new number is already refused at 870.
        Assert.Equal(None, await Place(ben, "windmill", 100, 13));
        Assert.Equal(None, await Place(ben, "windmill", 100, 13));
        Assert.Equal(TooHeavy, await Place(ben, "windmill", 200, 1));
        var options = rooms.Server.Services.GetRequiredService<RoomsOptions>();
        // The function gets the name of a setting and its usual value. It returns 0 for one name
        // and leaves other settings alone, and the request that was just refused then passes.
        options.Settings = new ServerSettings(static (name, usual) => name == "B_RESTRICTION_APPLIED" ? 0 : usual);
        Assert.Equal(None, await Place(ben, "windmill", 200, 1));
        // The options belong to the server that the tests of this class share, so the usual
        // settings have to come back.
        options.Settings = OwnerSettings.All;
        Assert.Equal(NoWater, await Place(ben, "GROUND_WATER", 300, 1));
        Assert.Equal(Malformed, await Place(ben, "volcano", 300, 1));
        // Fifty windmills weigh 1500, more than Ben was allowed, but Ann is the host.
        Assert.Equal(None, await Place(ann, "windmill", 1000, 50));
    }

    [Fact]
    public async Task One_guest_cant_use_up_the_places_for_all_things()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben, cleo) = (await rooms.Enter("Ann", version), await rooms.Enter("Ben", version), await rooms.Enter("Cleo", version));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Create), Request("Room")));
        foreach (var guest in (RawClient[])[ben, cleo])
        {
            Assert.Equal(None, await guest.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        }

        int placed = 0;
        // The loop ends with the first refused batch, so only accepted batches of 50 are counted.
        // The comparison below can hold only if a quarter of the entries is a multiple of 50.
        while (await Place(ben, "bench", 1 + placed, 50) == None)
        {
            placed += 50;
        }

        Assert.Equal(DocumentKind.Things.MostEntries / 4, placed);
        Assert.Equal((None, None), (await Place(cleo, "windmill", 2000, 20), await Place(ann, "windmill", 3000, 20)));
    }

    [Fact]
    public async Task A_removed_thing_belongs_to_the_player_who_places_it_again()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben, cleo) = (await rooms.Enter("Ann", version), await rooms.Enter("Ben", version), await rooms.Enter("Cleo", version));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Create), Request("Room")));
        Assert.All((RawClient[])[ben, cleo], guest => Assert.Equal(None, guest.Ask(nameof(IRoomsHub.Join), "Room", "", true).Result));
        // An entry without content removes the thing with its number. A tuple is computed from
        // left to right, so Ann takes the bench away after Ben has placed it.
        Assert.Equal((None, None), (await Place(ben, "bench", 1, 1), await TakeAway(ann)));
        // If number 1 still counted as Ben's, his removal would be answered with None.
        Assert.Equal((None, NotYours), (await Place(cleo, "bench", 1, 1), await TakeAway(ben)));

        static Task<RoomRefusal> TakeAway(RawClient who) =>
            who.Ask(nameof(IRoomsHub.Edit), DocumentKind.Things.Name, DocumentEntry.Pack([new DocumentEntry(1, 0, [])]));
    }

    [Fact]
    public async Task A_moderator_doesnt_have_the_hosts_rights()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, mod) = (await rooms.Enter("Ann", version), await rooms.Enter("Mod", version, "Moderator"));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Create), Request("Room")));
        Assert.Equal(None, await mod.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        Assert.Equal(None, await Place(ann, "windmill", 1, 1));
        Assert.Equal(NotYours, await mod.Ask(nameof(IRoomsHub.Edit), DocumentKind.Things.Name, DocumentEntry.Pack([new DocumentEntry(1, 0, [])])));
        byte[] other = Values.PackTable(new Dictionary<string, object?> { [RoomKeys.World] = 7L });
        Assert.Equal(NotMaster, await mod.Ask(nameof(IRoomsHub.ChangeRoom), new RoomChange(other, null, null)));
        Assert.Equal(NotMaster, await mod.Ask(nameof(IRoomsHub.PutOutAccount), rooms.Account("Ann")));
    }

    [Fact]
    public async Task The_weight_of_all_buildings_is_limited_even_for_the_host()
    {
        var ann = await rooms.Enter("Ann", Guid.NewGuid().ToString());
        await ann.Ask(nameof(IRoomsHub.Create), Request("Room"));
        Assert.Equal(None, await Build(0, 400, "windmill"));
        Assert.Equal(TooMuch, await Build(400, 400, "windmill"));
        byte[] gone = DocumentEntry.Pack(Enumerable.Repeat(new DocumentEntry(0, 0, []), 500));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Edit), DocumentKind.Things.Name, gone));
        // The 500 entries all remove thing 0, so the weight falls by 30 only once, to 399 * 30 =
        // 11970, and 400 more windmills are still too much. If each entry were deducted, 15000
        // would come off and this request would pass.
        Assert.Equal(TooMuch, await Build(400, 400, "windmill"));
        Assert.Equal(None, await Build(0, 400, "bench"));
        // Benches have replaced the windmills under the numbers 0 to 399, which makes their weight
        // available again.
        Assert.Equal(None, await Build(400, 400, "windmill"));

        // The text of an entry repeats its number as twelve hex digits, so thing 10 begins with
        // 00000000000a.
        Task<RoomRefusal> Build(int first, int count, string thing) => ann.Ask(
            nameof(IRoomsHub.Edit), DocumentKind.Things.Name,
            DocumentEntry.Pack(Enumerable.Range(first, count).Select(i => new DocumentEntry(i, 0, Encoding.UTF8.GetBytes($"{i:x12} {thing} at=0,0,0")))));
    }
}
