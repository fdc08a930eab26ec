/*
 * Hands the asking player's id to CardTrades.Of and writes the trades it returns as JSON.
 */
using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>The player's trades. Reply: <see cref="Protocol.Cards.TCG_JSONTrades"/>.</summary>
[ReadsOnly]
public sealed class GetMyTrades(CardTrades trades) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Record(await trades.Of(ask.Player.Id));
}
