using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// A page of the opponents that the computer plays. Fields: "page", from 1; "limit". Reply: <see cref="Protocol.Cards.TCG_JSONOpponents"/>.
/// </summary>
public sealed class LoadAllOpponents(ComputerTable table) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        Reply.Record(await table.Opponents(ask.Player.Id, ask.Number("page", 1, 1000), ask.Number("limit", 1, LoadAllCards.MostEntriesPerPage)));
}
