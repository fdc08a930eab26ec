using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>Marks one of the player's cards for trade, or unmarks it. Field: "toggleCardId". Reply: OK†1 or 0.</summary>
public sealed class UpdateToggleTradeCard(CardCollection cards) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        Reply.Ok(await cards.ToggleForTrade(ask.Player.Id, ask.Text("toggleCardId")) ? "1" : "0");
}
