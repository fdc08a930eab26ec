using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>Puts a card into the player's deck or takes it out. Field: "toggleCardId". Reply: OK†1 or 0.</summary>
public sealed class UpdadeToggleCard(CardCollection cards) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        Reply.Ok(await cards.ToggleInDeck(ask.Player.Id, ask.Text("toggleCardId")) ? "1" : "0");
}
