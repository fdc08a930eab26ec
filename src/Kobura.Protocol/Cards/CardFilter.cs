namespace Kobura.Protocol.Cards;

/// <summary>A filter for the cards of a collection. Sent by name.</summary>
public enum CardFilter
{
    AllVisibleCards,
    AllMyCards,
    MyDeck,
    MarkedForTrade,
    InTrade,
}
