/*
 * Sends room lines and opens rooms through raw clients against a running server, then checks the
 * replies, what the clients heard and which room names the database keeps. The tests share one
 * server through the fixture, so each enters a lobby under its own version text to stay apart from
 * the others. A refusal comes back as the reply, while calls and stored names can arrive later and
 * are awaited by polling.
 */
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Server;
using Kobura.Server.Data;
using Kobura.Server.Rooms;
using Kobura.ServerTests.Web;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using Xunit;

namespace Kobura.ServerTests.Rooms;

public sealed class RoomLineTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>
{
    [Fact]
    public async Task All_players_get_the_same_cleaned_line()
    {
        var ann = await rooms.Enter("ann", "lines QZ");
        Assert.Equal(RoomRefusal.None, await ann.Ask(nameof(IRoomsHub.Create), new RoomRequest("Talk", 4, "", true, true, [], [])));
        var ben = await rooms.Enter("ben", "lines QZ");
        Assert.Equal(RoomRefusal.None, await ben.Ask(nameof(IRoomsHub.Join), "Talk", "", true));

        Assert.Equal(RoomRefusal.BadWords, await Say("b1tch"));

        var log = new LogLines();
        rooms.Server.Services.GetRequiredService<ILoggerFactory>().AddProvider(log);
        Assert.Equal(RoomRefusal.Malformed, await Say(7));
        Assert.Contains($"Account {rooms.Account("ann")} sent \"{RoomLine.Deed}\" with nothing in it that others could use", log);
        // Covers several rules in one line: the size tags are broken up by a zero-width space
        // while b tags pass, 99 spaces shrink to one, and six stars replace the swear word, but
        // "class" and "sextants" stay.
        Assert.Equal(RoomRefusal.None, await Say($"<size=900>class</size> 300 sextants, SHITTY{new string(' ', 99)}<b>ben:</b> Bye"));
        while (ann.Called.IsEmpty || ben.Called.IsEmpty)
        {
            await Task.Delay(5, TestContext.Current.CancellationToken);
        }

        // Assert.Single also proves that the two refused lines didn't reach these players, and
        // that ann hears her own line although it's called to the others.
        foreach (var heard in new[] { ann, ben }.Select(static c => Assert.Single(c.Called)))
        {
            Assert.True(Values.TryUnpack(heard.Arguments, out object?[]? values));
            Assert.Equal(["<\u200Bsize=900>class<\u200B/size> 300 sextants, ****** <b>ben:</b> Bye", "Blue"], values);
        }

        Task<RoomRefusal> Say(object text) => ann.Ask(nameof(IRoomsHub.Call), CallTarget.Others.Code, 0, RoomLine.Deed, Values.Pack([text, "Blue"]), true);
    }

    [Fact]
    public async Task Lines_longer_than_the_text_field_are_refused()
    {
        var ida = await rooms.Enter("Ida", "long QZ");
        Assert.Equal(RoomRefusal.None, await ida.Ask(nameof(IRoomsHub.Create), new RoomRequest("Long", 4, "", true, true, [], [])));

        // "<3>" is no tag, so all its letters count.
        string full = string.Concat(Enumerable.Repeat("<3> ", RoomLine.MostLetters / 4))[..^1] + "!";
        // For a limit divisible by four, such as 100, 25 repeats make 100 characters; swapping the
        // last space for "!" keeps 100, and one more "!" exceeds it.
        Assert.Equal((RoomRefusal.None, RoomRefusal.Malformed), (await Say(full), await Say(full + "!")));

        Task<RoomRefusal> Say(string text) => ida.Ask(nameof(IRoomsHub.Call), CallTarget.Others.Code, 0, RoomLine.Deed, Values.Pack([text, "Blue"]), true);
    }

    [Fact]
    public async Task The_server_keeps_only_the_last_room_names_of_a_player()
    {
        // Both connections belong to one account: the second keeps "Fun" open while the first
        // opens and leaves 40 rooms.
        var (uma, there) = (await rooms.Enter("Uma", "names QZ"), await rooms.Enter("Uma", "names QZ"));
        Assert.Equal(RoomRefusal.None, await there.Ask(nameof(IRoomsHub.Create), new RoomRequest("Fun", 4, "", true, true, [], [])));
        for (int i = 1; i <= 40; i++)
        {
            Assert.Equal(RoomRefusal.None, await uma.Ask(nameof(IRoomsHub.Create), new RoomRequest($"Room {i}", 4, "", true, true, [], [])));
            await uma.Ask(nameof(IRoomsHub.Leave));
        }

        using var scope = rooms.Server.Services.CreateScope();
        var names = scope.ServiceProvider.GetRequiredService<KoburaDb>().RoomNames.Where(static r => r.Name.StartsWith("names QZ"));
        while (!names.Any(static r => r.Name.EndsWith("Room 40")))
        {
            await Task.Delay(20, TestContext.Current.CancellationToken);
        }

        // 41 rooms were opened in this lobby, and 30 names remain.
        Assert.Equal(30, names.Count());

        // "Fun" is no longer among these names, but the room is still open, so moderators can find the player who opened it.
        Assert.Equal(rooms.Account("Uma"), rooms.Server.Services.GetRequiredService<IRooms>().Opened("names QZ", "Fun")?.Creator);
    }
}
