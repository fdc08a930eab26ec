using System.Globalization;
using Kobura.Protocol.Cards;
using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Opens a trade or takes it further. Fields: tradeSTATUS, a <see cref="TradeStatuse"/>; cardIdMine to start and accept; tradeName and
/// tradeUserId to start; tradeId for all others; cardIdOther, the card that the player saw, to swap. Reply: OK.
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
