namespace Kobura.Protocol.Cards;

/// <summary>A card in a battle: whose it is now, and its sides after the surprise that it met.</summary>
public sealed class BoardCard(TCG_JSONCard card, int index, bool isMine)
{
    public TCG_JSONCard Card => card;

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

    public int getValue(CardSide relevantPos) => Bonus + relevantPos switch
    {
        CardSide.TOP => card.value_top,
        CardSide.RIGHT => card.value_right,
        CardSide.DOWN => card.value_down,
        _ => card.value_left,
    };

    /// <summary>The weakest side; among equals the first from the top on clockwise.</summary>
    public CardSide findLowestField() => Enum.GetValues<CardSide>().MinBy(getValue);
}
