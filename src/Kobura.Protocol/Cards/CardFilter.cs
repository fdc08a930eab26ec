namespace Kobura.Protocol.Cards;

/// <summary>Messages contain these names.</summary>
public enum CardFilter
{
    AllVisibleCards,
    AllMyCards,
    MyDeck,
    MarkedForTrade,
    InTrade,
}
