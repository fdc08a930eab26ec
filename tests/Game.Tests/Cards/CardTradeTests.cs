using System.Text.Json;
using Kobura.Game;
using Kobura.Game.Cards;
using Kobura.Protocol.Cards;
using Xunit;

namespace Kobura.GameTests.Cards;

public sealed class CardTradeTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_double_click_never_swaps_for_the_card_that_the_partner_has_just_put_there_instead()
    {
        var screens = _game.World.Interface;
        Offers("1-other-dragon");
        _game.Web.Replies["tradeCard"] = "FAIL†Your partner offers another card now";
        TCG_Manager.Instance.OnClick_ShowCanvas();
        Assert.True(screens.Click("cards-Trade"));
        _game.World.Run(0.2f);
        Assert.True(screens.Click("trade 1"));
        Offers("1-other-cat");
        Assert.True(screens.Click("finalize-trade"));
        _game.World.Run(0.2f);
        Assert.Null(screens.Find("finalize-trade"));

        // Whoever looks at the new card can take it.
        Assert.True(screens.Click("trade 1"));
        Assert.True(screens.Click("finalize-trade"));
        _game.World.Run(0.2f);
        Assert.Equal("1-other-cat", _game.Web.Asked.Last(static a => a["func"] == "tradeCard")["cardIdOther"]);

        void Offers(string card) => _game.Web.Replies["getMyTrades"] = JsonSerializer.Serialize(new TCG_JSONTrades
        {
            jsonTCGTrades = [new() { id = "1", trade_name = "Swap", is_this_my_trade = "1", trade_status = nameof(TradeStatuse.TRADE_ACCEPTED), card_id_other_player = card }],
        });
    }
}
