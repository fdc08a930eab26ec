namespace Kobura.Protocol.Cards;

/// <summary>Sent by name.</summary>
public enum CardFilter
{
    AllVisibleCards,
    AllMyCards,
    MyDeck,
    MarkedForTrade,
    InTrade,
}
