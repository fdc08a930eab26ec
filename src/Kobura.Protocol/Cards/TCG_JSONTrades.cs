namespace Kobura.Protocol.Cards;

/// <summary>A player's trades, the latest first.</summary>
public sealed record TCG_JSONTrades
{
    public List<TCG_JSONTrade> jsonTCGTrades { get; set; } = [];
}
