/*
 * Checks that Purse.Buy takes over the points left after a purchase even if the component that
 * asked for it is destroyed before the answer comes.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Economy;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests.Foundation;

public sealed class PurseTests
{
    private sealed class Seller : Component;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_points_left_after_a_purchase_are_known_even_if_its_menu_has_closed(bool hasClosed)
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        // The third part of the reply is the number of points left, 17.
        game.Web.Replies["subtractLoyalty"] = "OK†Yours†17";
        var seller = game.World.Create("seller").Add<Seller>();
        bool isTold = false;
        Purse.Buy(seller, "subtractLoyalty", [], _ => isTold = true);
        if (hasClosed)
        {
            seller.Destroy();
        }

        Assert.True(game.World.RunUntil(static () => AllStaticMemberVariable.PLAYER_LOYALTY == 17));
        // The callback runs only if the seller still exists, whereas the points are updated in
        // both cases.
        Assert.Equal(!hasClosed, isTold);
    }
}
