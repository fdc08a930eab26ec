using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>Puts a card into the player's deck or takes it out. Field: toggleCardId. Reply: OK.</summary>
public sealed class UpdadeToggleCard(CardCollection cards) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await cards.ToggleInDeck(ask.Player.Id, ask.Text("toggleCardId")).ConfigureAwait(false);
        return Reply.Ok();
    }
}
