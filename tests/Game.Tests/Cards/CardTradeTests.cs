/*
 * Tests the trade screen of the card game against scripted server answers. Web.Replies holds what
 * the server says to a function name, and Web.Delays holds such an answer back until a task ends.
 * A test sets the replies, opens the canvas through TCG_Manager, clicks controls by name and lets
 * the world run so that answers can arrive. xUnit makes a new instance for a test method, so
 * worlds and replies aren't shared between tests.
 */
using System.Text.Json;
using Kobura.Engine;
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
    public void Typed_text_stays_when_news_of_a_battle_arrives()
    {
        // The battle check stays unanswered until this source completes, so the text below is
        // surely typed before the news arrives.
        var answers = new TaskCompletionSource();
        _game.Web.Delays["checkForMePVP"] = answers.Task;
        _game.Web.Replies["checkForMePVP"] = "OK_PVP_NOT_FOUND††1†1";
        TCG_Manager.Instance.OnClick_ShowCanvas();
        Assert.True(_game.World.Interface.Click("cards-Trade"));
        _game.World.Interface.Find<TextField>("trade-name")!.Text = "Yours for mine";
        answers.SetResult();
        // CanChoose marks that the answer has been handled. The extra 0.2 seconds give a rebuilt
        // screen the time to wipe the field, if it were going to.
        Assert.True(_game.World.RunUntil(static () => TCG_ManagerBattlePvEorPvP.Instance.CanChoose, 5f));
        _game.World.Run(0.2f);
        Assert.Equal("Yours for mine", _game.World.Interface.Find<TextField>("trade-name")!.Text);
    }

    [Fact]
    public void The_picked_card_is_offered_also_when_others_have_gone_from_the_list_meanwhile()
    {
        var screens = _game.World.Interface;
        Marked("cat", "dragon", "fox");
        TCG_Manager.Instance.OnClick_ShowCanvas();
        Assert.True(screens.Click("cards-Trade"));
        _game.World.Run(0.2f);
        Marked("dragon", "fox");
        Assert.True(screens.Click("new-trade"));
        // Index 2 is the fox in the list of three that was loaded first. Once the shorter list is
        // in, the fox stands at 1, so the choice has to follow the card and not its number.
        screens.Find<DropDown>("trade-card")!.Index = 2;
        _game.World.Run(0.2f);
        Assert.Equal(1, screens.Find<DropDown>("trade-card")!.Index);

        void Marked(params string[] cards) => _game.Web.Replies["loadMarkedForTrade"] = JsonSerializer.Serialize(
            new TCG_JSONCards { jsonTCGCards = [.. cards.Select(static c => new TCG_JSONCard { id = c, card_name = c, card_key = c })] });
    }

    [Fact]
    public void A_double_click_does_not_accept_a_card_that_the_partner_has_just_changed()
    {
        var screens = _game.World.Interface;
        Offers("1-other-dragon");
        _game.Web.Replies["tradeCard"] = "FAIL†Your partner offers another card now";
        TCG_Manager.Instance.OnClick_ShowCanvas();
        Assert.True(screens.Click("cards-Trade"));
        _game.World.Run(0.2f);
        Assert.True(screens.Click("trade 1"));
        // The offer changes after the trade was opened, so the first click on finalize-trade is
        // made with the dragon still on show.
        Offers("1-other-cat");
        Assert.True(screens.Click("finalize-trade"));
        _game.World.Run(0.2f);
        // The refusal has to take the button away, or a second click would accept a card that the
        // player hasn't looked at.
        Assert.Null(screens.Find("finalize-trade"));

        Assert.True(screens.Click("trade 1"));
        Assert.True(screens.Click("finalize-trade"));
        _game.World.Run(0.2f);
        // After the trade is opened again, the request names the cat. The id that is sent comes
        // from the offer as last shown.
        Assert.Equal("1-other-cat", _game.Web.Requests.Last(static a => a["func"] == "tradeCard")["cardIdOther"]);

        void Offers(string card) => _game.Web.Replies["getMyTrades"] = JsonSerializer.Serialize(new TCG_JSONTrades
        {
            jsonTCGTrades = [new() { id = "1", trade_name = "Swap", is_this_my_trade = "1", trade_status = nameof(TradeStatuse.TRADE_ACCEPTED), card_id_other_player = card }],
        });
    }
}
