using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// A card of the player, or one in the player's trades. Field: "cardId". Reply: <see cref="Protocol.Cards.TCG_JSONCards"/>, empty for no card.
/// </summary>
[ReadsOnly]
public sealed class LoadCardById(CardTrades trades) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Record(await trades.Card(ask.Player.Id, ask.Text("cardId")));
}
