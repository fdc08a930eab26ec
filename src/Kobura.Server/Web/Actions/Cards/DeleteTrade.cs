using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>Takes back a trade that its partner hasn't accepted. Field: "tradeId". Reply: OK.</summary>
public sealed class DeleteTrade(CardTrades trades) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await trades.Delete(ask.Player.Id, ask.Text("tradeId"));
        return Reply.Ok();
    }
}
