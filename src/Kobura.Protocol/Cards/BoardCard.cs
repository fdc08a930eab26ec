namespace Kobura.Protocol.Cards;

public sealed class BoardCard(TCG_JSONCard card, int index, bool isMine)
{
    /// <summary>The card's design and values; empty as long as the server hides them.</summary>
    public TCG_JSONCard Card { get; private set; } = card;

    /// <summary>The card's place in the hand that it came from, from 0.</summary>
    public int Index => index;

    public bool CameFromMine { get; } = isMine;

    public bool IsMine { get; internal set; } = isMine;

    /// <summary>The card's slot, from 1; 0 while it is in the hand.</summary>
    public int Slot { get; internal set; }

    public int Bonus { get; internal set; }

    internal bool IsPlayed { get; set; }

    public void Uncover(TCG_JSONCard seen) => Card = seen;

    public int getValue(CardSide relevantPos) => Bonus + relevantPos switch
    {
        CardSide.TOP => Card.value_top,
        CardSide.RIGHT => Card.value_right,
        CardSide.DOWN => Card.value_down,
        _ => Card.value_left,
    };

    public CardSide findLowestField() => Enum.GetValues<CardSide>().MinBy(getValue);
}
