using Kobura.Protocol.Cards;
using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>The player's cards that are marked for trade. Reply: <see cref="TCG_JSONCards"/>.</summary>
[ReadsOnly]
public sealed class LoadMarkedForTrade(CardCollection cards) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Record(await cards.Page(ask.Player.Id, CardFilter.MarkedForTrade, 1, LoadAllCards.MostEntriesPerPage));
}
