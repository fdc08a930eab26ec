using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Xunit;

namespace Kobura.ServerTests.Rooms;

public sealed class RoomLineTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>
{
    [Fact]
    public async Task The_room_gets_only_what_may_be_said_and_everybody_the_same()
    {
        var ann = await rooms.Enter("ann", "lines QZ");
        Assert.Equal(RoomRefusal.None, await ann.Ask(nameof(IRoomsHub.Create), new RoomRequest("Talk", 4, "", true, true, [], [])));
        var ben = await rooms.Enter("ben", "lines QZ");
        Assert.Equal(RoomRefusal.None, await ben.Ask(nameof(IRoomsHub.Join), "Talk", "", true));

        Assert.Equal(RoomRefusal.BadWords, await Say("sh1t happens"));
        Assert.Equal(RoomRefusal.BadWords, await Say("Sex?"));
        Assert.Equal(RoomRefusal.Malformed, await Say(7));
        Assert.Equal(RoomRefusal.None, await Say($"<size=900>class</size> 300 sextants, SHITTY{new string(' ', 99)}<b> \u3000{new string('\u00A0', 99)}ben:</b> Bye"));
        while (ann.Called.IsEmpty || ben.Called.IsEmpty)
        {
            await Task.Delay(5, TestContext.Current.CancellationToken);
        }

        foreach (var heard in new[] { ann, ben }.Select(static c => Assert.Single(c.Called)))
        {
            Assert.True(Values.TryUnpack(heard.Arguments, out object?[]? values));
            Assert.Equal(["<\u200Bsize=900>class<\u200B/size> 300 sextants, ****** <b>ben:</b> Bye", "Blue"], values);
        }

        Task<RoomRefusal> Say(object text) => ann.Ask(nameof(IRoomsHub.Call), CallTarget.Others.Code, 0, RoomLine.Deed, Values.Pack([text, "Blue"]), true);
    }
}
