namespace Kobura.Protocol.Cards;

/// <summary>A card in a battle: whose it is now, and its sides after the surprise that it met.</summary>
public sealed class BoardCard(TCG_JSONCard card, int index, bool isMine)
{
    /// <summary>What stands on it; nothing as long as the server hides it.</summary>
    public TCG_JSONCard Card { get; private set; } = card;

    /// <summary>Its place in the hand that it came from, from 0.</summary>
    public int Index => index;

    /// <summary>It came from the first side's hand.</summary>
    public bool CameFromMine { get; } = isMine;

    /// <summary>The first side has it now.</summary>
    public bool IsMine { get; internal set; } = isMine;

    /// <summary>The slot where it lies, from 1; 0 while it is in the hand.</summary>
    public int Slot { get; internal set; }

    /// <summary>What the slot's surprise added to each side.</summary>
    public int Bonus { get; internal set; }

    /// <summary>The computer has taken it up.</summary>
    internal bool IsPlayed { get; set; }

    /// <summary>Tells what stands on a card that was hidden until it is played.</summary>
    public void Uncover(TCG_JSONCard seen) => Card = seen;

    public int getValue(CardSide relevantPos) => Bonus + relevantPos switch
    {
        CardSide.TOP => Card.value_top,
        CardSide.RIGHT => Card.value_right,
        CardSide.DOWN => Card.value_down,
        _ => Card.value_left,
    };

    /// <summary>The weakest side; among equals the first from the top on clockwise.</summary>
    public CardSide findLowestField() => Enum.GetValues<CardSide>().MinBy(getValue);
}
