namespace Kobura.Protocol.Cards;

/// <summary>How far a trade is, and what a player wants done with it. Sent by name.</summary>
public enum TradeStatuse
{
    TRADE_START,
    TRADE_IN_PROGRESS,
    TRADE_ACCEPTED,
    TRADE_DECLINED,
    TRADE_FINALIZED,
    TRADE_CANCELLED,
}
