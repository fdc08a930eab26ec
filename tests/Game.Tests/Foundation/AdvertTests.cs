/*
 * Checks when AdsEngine brings up the screen named "notice" and when it holds back. World.Run
 * moves the game's clock on, so a test first has to pass LeastPauseSeconds before a notice can
 * come. The theory sets the global flags that decide who sees breaks, then reaches AdsEngine
 * through its click counter.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Accounts;
using Xunit;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.GameTests.Foundation;

public sealed class AdvertTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_break_comes_seldom_and_does_not_interrupt_the_player()
    {
        AdsEngine.showADS_Engine();
        AdsEngine.showADS_Engine();
        Assert.False(IsShown);

        _game.World.Run((float)AdsEngine.LeastPauseSeconds + 1f, 0.1f);
        AdsEngine.showADS_Engine();
        Assert.True(IsShown);
        // The notice is found by name, yet Top stays null, so it does not count as the screen the
        // player is in.
        Assert.Null(_game.World.Interface.Top);
        _game.World.Run(20f, 0.1f);
        // Twenty seconds later the first notice has gone, and a new call brings no second one
        // because the pause has begun again.
        AdsEngine.showADS_Engine();
        Assert.False(IsShown);
    }

    [Theory]
    [InlineData(false, false, "1", true)]
    [InlineData(true, false, "1", false)]
    [InlineData(false, true, "1", false)]
    [InlineData(false, false, "3", false)]
    public void Players_free_of_breaks_see_none(bool restricted, bool isFree, string type, bool comes)
    {
        (TRICK_IS_ACTIVATED, IS_ADFREE, AD_TYPE, skipAdsOnce) = (restricted, isFree, type, false);
        _game.World.Run((float)AdsEngine.LeastPauseSeconds + 1f, 0.1f);
        int clicks = 5;
        // The limit is 7: this call takes the count from 5 to 6 and shows nothing, the next
        // reaches 7. The count then returns to 0 even for players who see no notice.
        AdsEngine.CountClick(ref clicks, 7);
        Assert.False(IsShown);
        AdsEngine.CountClick(ref clicks, 7);
        Assert.Equal((comes, 0), (IsShown, clicks));
    }

    private bool IsShown => _game.World.Interface.Find("notice") is not null;
}
