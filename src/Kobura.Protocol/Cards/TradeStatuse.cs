namespace Kobura.Protocol.Cards;

/// <summary>The state of a trade, or a player's action on it. Sent by name.</summary>
public enum TradeStatuse
{
    TRADE_START,
    TRADE_IN_PROGRESS,
    TRADE_ACCEPTED,
    TRADE_DECLINED,
    TRADE_FINALIZED,
    TRADE_CANCELLED,
}
