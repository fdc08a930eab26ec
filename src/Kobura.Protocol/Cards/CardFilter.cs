namespace Kobura.Protocol.Cards;

/// <summary>Which cards of the collection are wanted. Sent by name.</summary>
public enum CardFilter
{
    AllVisibleCards,
    AllMyCards,
    MyDeck,
    MarkedForTrade,
    InTrade,
}
