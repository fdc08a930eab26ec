using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>A card of the player's, or one of a trade. Field: cardId. Reply: a <see cref="Protocol.Cards.TCG_JSONCards"/> with it alone, or with none.</summary>
[ReadsOnly]
public sealed class LoadCardById(CardTrades trades) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Record(await trades.Card(ask.Player.Id, ask.Text("cardId")));
}
