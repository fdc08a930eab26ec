/*
 * Trades cards through requests to the server. Begin shows an empty form, then asks for the trades
 * and for the cards marked for trade, whose replies may come in either order. _shownTrade decides
 * what Send reports: null means a new trade with _partner, otherwise the fields come from the
 * shown trade. After a success Done empties the form and loads both lists again; a refusal loads
 * only the trades.
 */
using Kobura.Engine;
using Kobura.Game.Social;
using Kobura.Protocol.Cards;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Cards;

/// <summary>
/// Swaps a card with another player. One player opens the trade and offers a card, the other answers with a card, and the first one confirms.
/// </summary>
internal sealed partial class TCG_ManagerTrade
{
    private List<TCG_JSONTrade> _trades = [];
    private List<TCG_JSONCard> _marked = [];

    /// <summary>Null for a new trade.</summary>
    private TCG_JSONTrade? _shownTrade;
    /// <summary>
    /// Send reads it only for a new trade, as a shown trade names both players itself.
    /// </summary>
    private ListedPlayer? _partner;

    public override void Begin()
    {
        ShowForm(null);
        LoadTradesAndCards();
    }

    private void LoadTradesAndCards()
    {
        getTrades();
        getMarkedForTrade();
    }

    private void getTrades() => TCG_Service.Post(Canvas, "getMyTrades", reply =>
    {
        var got = Records.TryFromJson<TCG_JSONTrades>(reply.Text);
        _trades = got?.jsonTCGTrades ?? [];
        // The reply brings new objects, so the open trade is found again by its id. One that is
        // missing from the new list leaves the form as it is.
        if (_shownTrade is not null && _trades.Find(t => t.id == _shownTrade.id) is { } now && now != _shownTrade)
        {
            // If the other player has changed the card, the next click must not accept it unseen.
            ShowForm(now.card_id_other_player == _shownTrade.card_id_other_player ? now : null);
        }

        // An unreadable reply empties _trades too, so got has to tell a failure from a player
        // without trades.
        ShowTrades(got is null ? BlankState.Failed("The trades can't be had now.", getTrades)
            : _trades.Count == 0 ? new BlankState("friendship", "No trades yet", "Mark a double for trade, then offer it to somebody.") : null);
    });

    private void getMarkedForTrade() => TCG_Service.Post(Canvas, "loadMarkedForTrade", reply =>
    {
        // Kept as an id, since the reply replaces the card objects.
        string? picked = Card?.id;
        _marked = Records.TryFromJson<TCG_JSONCards>(reply.Text)?.jsonTCGCards ?? [];
        FillCards(picked);
    }, new ExtraParam("filterValue", nameof(CardFilter.MarkedForTrade)));

    private void OnClick_TradeAction_NewTrade()
    {
        ShowForm(null);
        getMarkedForTrade();
    }

    private void initTrade(TCG_JSONTrade trade)
    {
        ShowForm(trade);
    }

    private void OnClick_TradeAction_Browse()
    {
        CanvasSearchUserAI.Choose(World, player =>
        {
            _partner = player;
            ShowPartner();
        });
    }

    private void OnClick_TradeAction_Start(Widget pressed)
    {
        // If the card is missing too, this check lets the click pass and Send complains about the
        // card, so one click gives one notice.
        if (_partner is null && Card is not null)
        {
            Canvas.Interface.Notice("Trade Partner cannot be empty", Roles.Failure);
            return;
        }

        Send(TradeStatuse.TRADE_START, pressed, needsCard: true);
    }

    private void Send(TradeStatuse status, Widget pressed, bool needsCard = false)
    {
        if (needsCard && Card is null)
        {
            Canvas.Interface.Notice("Card cannot be empty", Roles.Failure);
            return;
        }

        // The server gets the id of the other side: in an own trade that is user_id_other_player,
        // in somebody else's it is user_id_mine.
        bool isMine = _shownTrade?.is_this_my_trade.Length > 0;
        string partner = _shownTrade is null ? $"{_partner?.Id}" : isMine ? _shownTrade.user_id_other_player : _shownTrade.user_id_mine;
        // Empty text stands for what doesn't apply, such as the id of a new trade or the own card
        // in a step that needs none.
        ExtraParam[] fields =
        [
            new("tradeSTATUS", status.ToString()), new("cardIdMine", needsCard ? Card!.id : ""), new("tradeName", _shownTrade?.trade_name ?? _name.Text.Trim()),
            new("tradeUserId", partner), new("tradeId", _shownTrade?.id ?? ""), new("cardIdOther", _shownTrade?.card_id_other_player ?? ""),
        ];
        Canvas.Send("tradeCard", pressed, _ => Done(status == TradeStatuse.TRADE_FINALIZED), fields, _ =>
        {
            // The server has refused, probably because the other player has changed the trade.
            getTrades();
            return null;
        });
    }

    private void OnClick_TradeAction_Delete(Widget pressed)
    {
        // Needs a shown trade, as the id is taken from it.
        Canvas.Send("deleteTrade", pressed, _ => Done(), [new("tradeId", _shownTrade!.id)]);
    }

    private void Done(bool isSwapped = false)
    {
        if (isSwapped)
        {
            TCG_Manager.doUnlocksCardExpSounde();
            Canvas.Interface.Notice("The cards are swapped", Roles.Success);
        }

        ShowForm(null);
        LoadTradesAndCards();
    }
}
