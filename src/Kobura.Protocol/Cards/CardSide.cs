namespace Kobura.Protocol.Cards;

/// <summary>A side of a card.</summary>
public enum CardSide
{
    TOP,
    RIGHT,
    DOWN,
    LEFT,
}
