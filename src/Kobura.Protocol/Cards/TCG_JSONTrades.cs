/*
 * Wraps a list of card trades, which begins empty.
 */
namespace Kobura.Protocol.Cards;

public sealed record TCG_JSONTrades
{
    public List<TCG_JSONTrade> jsonTCGTrades { get; set; } = [];
}
