using Kobura.Protocol.Cards;
using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// A page of the game's cards. Fields: "page", from 1; "filterValue", a <see cref="CardFilter"/>; "limit". Reply: <see cref="TCG_JSONCards"/>.
/// </summary>
public sealed class LoadAllCards(CardAccounts accounts, CardCollection cards) : WebAction
{
    internal const int MostEntriesPerPage = 120;

    public override async Task<string> Run(Ask ask)
    {
        await accounts.Of(ask.Player.Id);
        var filter = Enum.TryParse<CardFilter>(ask.Optional("filterValue"), out var wanted) ? wanted : CardFilter.AllVisibleCards;
        return Reply.Record(await cards.Page(ask.Player.Id, filter, ask.Number("page", 1, 1000), ask.Number("limit", 1, MostEntriesPerPage)));
    }
}
