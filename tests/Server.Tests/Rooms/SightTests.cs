/*
 * Checks who sees another player's objects, buildings and calls once that player is hidden or
 * blocked. Each test enters a lobby under a fresh version, and the joining order matters: the
 * creator is player 1 and the next to join is player 2, whom ActAsSecondPlayer makes create a
 * horse, wave and place a bench under one count. Knows asks whether a viewer has all three, and
 * Until polls, since the server's messages can arrive after its replies.
 */
using Kobura.Protocol.Rooms;
using Kobura.Server.Rooms;
using Microsoft.Extensions.DependencyInjection;
using Xunit;
using static Kobura.Protocol.Rooms.RoomRefusal;
using static Kobura.ServerTests.Rooms.Requests;

namespace Kobura.ServerTests.Rooms;

public sealed class SightTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>
{
    [Fact]
    public async Task A_hidden_player_disappears_only_for_the_player_who_hides_them()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben, cleo) = (await rooms.Enter("Ann", version), await rooms.Enter("Ben", version), await rooms.Enter("Cleo", version));
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Create), Request("Room")));
        // The tuple's parts run from left to right, so Ben becomes player 2 and Cleo player 3.
        Assert.Equal((None, None), (await ben.Ask(nameof(IRoomsHub.Join), "Room", "", true), await cleo.Ask(nameof(IRoomsHub.Join), "Room", "", true)));
        await ActAsSecondPlayer(ben, 1);
        // Cleo must have these things before she hides Ben, or the check that they vanish would
        // prove nothing.
        await Until(() => Knows(cleo, 1));

        Assert.Equal(None, await cleo.Ask(nameof(IRoomsHub.Hide), new[] { rooms.Account("Ben") }));
        await Until(() => IsSecondPlayerHidden(cleo) && cleo.Objects.IsEmpty && cleo.Built.IsEmpty);
        await ActAsSecondPlayer(ben, 2);
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.Call), 3, 0, "whisper", Values.Pack([]), false));
        // Sent last as a marker: a call to target 0 reaches Cleo even from a hidden player, so
        // when it arrives the missing whisper and wave aren't just late.
        Assert.Equal(None, await ben.Ask(nameof(IRoomsHub.Call), 0, 0, "start game", Values.Pack([]), false));
        await Until(() => cleo.Called.Any(static c => c.Name == "start game") && Knows(ann, 2));
        Assert.False(cleo.Objects.ContainsKey(HorseId(2)) || cleo.Built.ContainsKey(2) || cleo.Called.Any(static c => c.Name is "wave 2" or "whisper"));

        Assert.Equal(None, await cleo.Ask(nameof(IRoomsHub.Hide), Array.Empty<long>()));
        // Showing Ben again also brings what he did while hidden, so Cleo gets the second horse,
        // bench and wave too.
        await Until(() => !IsSecondPlayerHidden(cleo) && Knows(cleo, 1) && Knows(cleo, 2));

        // The host's game stores all buildings, so the host still gets those of hidden players.
        Assert.Equal(None, await ann.Ask(nameof(IRoomsHub.Hide), new[] { rooms.Account("Ben") }));
        await Until(() => ann.Objects.IsEmpty);
        Assert.Equal(None, await Place(ben, "bench", 3, 1));
        await Until(() => ann.Built.ContainsKey(3));
        Assert.True(ann.Built.ContainsKey(1));
    }

    [Fact]
    public async Task A_blocked_player_is_hidden_from_the_start_until_the_block_ends()
    {
        string version = Guid.NewGuid().ToString();
        var (dan, eve) = (await rooms.Enter("Dan", version), await rooms.Enter("Eve", version));
        Assert.Equal(None, await dan.Ask(nameof(IRoomsHub.Create), Request("Room")));
        Assert.Equal(None, await eve.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        await ActAsSecondPlayer(eve, 1);
        rooms.Block("Fay", "Eve");
        var fay = await rooms.Enter("Fay", version);
        Assert.Equal(None, await fay.Ask(nameof(IRoomsHub.Join), "Room", "", true));
        var room = await fay.Joined;
        Assert.True(Array.Find(room.Players, static p => p.Number == 2)!.IsHidden);
        // Eve has already made a horse and waved, so the empty lists show that joining leaves out
        // a hidden player's past too.
        Assert.Equal((0, 0), (room.Objects.Length, room.Calls.Length));

        var connections = rooms.Server.Services.GetRequiredService<Connections>();
        connections.Unblock(rooms.Account("Fay"), rooms.Account("Eve"));
        await Until(() => Knows(fay, 1));
        // Eve's account comes first this time, yet it's again Fay's view of her that loses
        // everything.
        connections.BlockGuest(rooms.Account("Eve"), rooms.Account("Fay"));
        await Until(() => IsSecondPlayerHidden(fay) && fay.Objects.IsEmpty && fay.Built.IsEmpty);
    }

    private static bool IsSecondPlayerHidden(RawClient viewer) => viewer.Players.GetValueOrDefault(2)?.IsHidden == true;

    private static int HorseId(int count) => ObjectIds.Of(2, count);

    /// <summary>
    /// The caller must be player 2, because the horse is created under that number.
    /// </summary>
    private static async Task ActAsSecondPlayer(RawClient who, int count)
    {
        Assert.Equal(None, await who.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(HorseId(count), 2, "rides/horse", [], StateAtOrigin)));
        Assert.Equal(None, await who.Ask(nameof(IRoomsHub.Call), -1, 0, $"wave {count}", Values.Pack([]), true));
        Assert.Equal(None, await Place(who, "bench", count, 1));
    }

    private static bool Knows(RawClient viewer, int count) =>
        viewer.Objects.ContainsKey(HorseId(count)) && viewer.Built.ContainsKey(count) && viewer.Called.Any(c => c.Name == $"wave {count}");

    /// <summary>
    /// Gives up after about 20 seconds (200 waits of 100 ms), then asks once more so that a timeout
    /// fails the test; the condition must therefore bear being asked repeatedly.
    /// </summary>
    private static async Task Until(Func<bool> holds)
    {
        for (int i = 0; i < 200 && !holds(); i++)
        {
            await Task.Delay(100);
        }

        Assert.True(holds());
    }
}
