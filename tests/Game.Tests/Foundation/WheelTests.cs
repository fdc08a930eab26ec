/*
 * Checks that the wheel of fortune follows the server: the reply to spinWheel decides the slot,
 * the spins left and the text shown. Each test opens the screen through Open, which scripts a
 * player with slot 5 already won, then clicks and lets world time pass while the wheel turns.
 * Without a scripted spin reply, the spin counts as failed.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Accounts;
using Kobura.Game.Economy;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests.Foundation;

public sealed class WheelTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The first number after OK is the slot and the second the spins left: "OK†5†0" stops at 5 and
    /// shows "Spins: 0". Slot 5 is the one Open marks as won, hence the different result text.
    /// </summary>
    [Theory]
    [InlineData("OK†1†2†1†0†0", 1, "Picture frame 24", "Spins: 2")]
    [InlineData("OK†5†0†0†0†0", 5, "You have this one already", "Spins: 0")]
    [InlineData("OK†100†1†1†0†0", 100, "Picture frame 87", "Spins: 1")]
    public void The_wheel_stops_where_the_server_says(string reply, int slot, string result, string spins)
    {
        var screen = Open(spinsLeft: 3);
        _game.Web.Replies["spinWheel"] = reply;
        Assert.True(_game.World.Interface.Click("spin"));
        // One second is too short for the wheel to stop, so the button must still be blocked; six
        // more are enough.
        _game.World.Run(1f);
        Assert.False(screen.Find<Button>("spin").IsUsable);
        _game.World.Run(6f);
        Assert.Equal(slot, screen.Find<FortuneWheel>().CurrentSlot);
        Assert.Equal((result, spins), (screen.Find<Label>("result").Text, screen.Find<Label>("spins").Text));
        Assert.True(Wheels.Has(slot));
    }

    [Fact]
    public void A_failed_spin_leaves_everything_as_it_was()
    {
        var screen = Open(spinsLeft: 3);
        _game.World.Interface.Click("spin");
        _game.World.Run(1f);
        Assert.True(screen.Find<Button>("spin").IsUsable);
        Assert.Equal((1, "Spins: 3"), (screen.Find<FortuneWheel>().CurrentSlot, screen.Find<Label>("spins").Text));
    }

    [Fact]
    public void It_keeps_spinning_while_told_to_and_spins_are_left()
    {
        var screen = Open(spinsLeft: 2);
        _game.Web.Replies["spinWheel"] = "OK†1†1†1†0†0";
        screen.Find<Toggle>("keep-spinning").Value = true;
        _game.World.Interface.Click("spin");
        _game.World.Run(3f);
        // Swapped in after the first spin was answered and before the second is sent. It leaves 0
        // spins, which ends the series at two requests.
        _game.Web.Replies["spinWheel"] = "OK†2†0†1†0†0";
        _game.World.Run(20f);
        Assert.Equal(2, _game.Web.Requests.Count(static a => a["func"] == "spinWheel"));
        Assert.Equal("Spins: 0", screen.Find<Label>("spins").Text);
    }

    private WheelOfFortune Open(int spinsLeft)
    {
        _game.Web.Replies["getBasicInformationV3"] = """{"userName":"Mika"}""";
        // Builds 100 fields of "0" with a "1" at index 4, which is slot 5.
        _game.Web.Replies["getSpins"] = string.Join(ApiReply.Separator, Enumerable.Repeat("0", 100).Select((won, i) => i == 4 ? "1" : won));
        _game.Web.Replies["getRewardedPointsAndStats"] = $"OK†0†{spinsLeft}†0†0†0";
        var screen = _game.World.Interface.Open<WheelOfFortune>();
        _game.World.Run(1f);
        return screen;
    }
}
