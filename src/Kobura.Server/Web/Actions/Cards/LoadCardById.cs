using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>One card of the player or of a trade. Field: cardId. Reply: <see cref="Protocol.Cards.TCG_JSONCards"/>, empty if there is none.</summary>
[ReadsOnly]
public sealed class LoadCardById(CardTrades trades) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Record(await trades.Card(ask.Player.Id, ask.Text("cardId")));
}
