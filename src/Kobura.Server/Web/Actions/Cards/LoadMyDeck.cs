using Kobura.Protocol.Cards;
using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>The five cards with which the player goes into a battle. Reply: <see cref="TCG_JSONCards"/>.</summary>
public sealed class LoadMyDeck(CardAccounts accounts, CardCollection cards) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await accounts.Of(ask.Player.Id);
        var hand = await cards.Hand(ask.Player.Id);
        return Reply.Record(new TCG_JSONCards
        {
            jsonTCGCards = [.. hand.Select(static c => CardCollection.Show(CardDesign.Find(c.Card)!, c))], totalElements = hand.Count, totalPages = 1,
        });
    }
}
