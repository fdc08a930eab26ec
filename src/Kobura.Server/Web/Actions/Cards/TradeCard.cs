using System.Globalization;
using Kobura.Protocol.Cards;
using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Starts a trade, or answers, closes or cancels one. Field of all actions: tradeSTATUS, a <see cref="TradeStatuse"/>. TRADE_START also takes
/// cardIdMine, tradeName and tradeUserId, the partner's account; all other actions take tradeId. TRADE_ACCEPTED also takes cardIdMine, and
/// TRADE_FINALIZED cardIdOther, the partner's card that the player has seen. Reply: OK.
/// </summary>
public sealed class TradeCard(CardTrades trades) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        if (!Enum.TryParse<TradeStatuse>(ask.Text("tradeSTATUS"), out var wish))
        {
            throw new Refusal("Unknown action");
        }

        if (wish == TradeStatuse.TRADE_START)
        {
            long partner = long.TryParse(ask.Text("tradeUserId"), CultureInfo.InvariantCulture, out long id) ? id : 0;
            await trades.Start(ask.Player, ask.Text("cardIdMine"), ask.Optional("tradeName"), partner);
        }
        else
        {
            await trades.Act(ask.Player, ask.Text("tradeId"), wish, ask.Optional("cardIdMine"), ask.Optional("cardIdOther"));
        }

        return Reply.Ok();
    }
}
