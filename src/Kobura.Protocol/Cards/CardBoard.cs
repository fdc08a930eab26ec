/*
 * Applies moves to a board and keeps the score. Put asks CanPut, stores the card in its slot, gets
 * its bonus from SlotSurprises, then compares it with the neighbours from Around and turns the
 * weaker ones over to the mover. Hands and slots hold the same card objects, so a change of owner
 * shows in both. ComputerPlayer uses the same geometry to plan its moves.
 */
namespace Kobura.Protocol.Cards;

/// <summary>
/// A board of three by three slots, numbered from 1 by rows, with the hands of two sides. A card captures each neighbour of the other
/// side whose facing value is lower. The board doesn't check whose turn it is.
/// </summary>
public sealed class CardBoard
{
    public const int Slots = 9, HandSize = 5;

    private const int Columns = 3;

    private readonly BoardCard?[] _slots = new BoardCard?[Slots];

    public CardBoard(IEnumerable<TCG_JSONCard> mine, IEnumerable<TCG_JSONCard> theirs, IReadOnlyList<SurpriseType> surprises)
    {
        Mine = [.. mine.Select(static (c, i) => new BoardCard(c, i, isMine: true))];
        Theirs = [.. theirs.Select(static (c, i) => new BoardCard(c, i, isMine: false))];
        Surprises = surprises;
    }

    /// <summary>The first side's hand. Played cards stay in the list.</summary>
    public IReadOnlyList<BoardCard> Mine { get; }

    public IReadOnlyList<BoardCard> Theirs { get; }

    public IReadOnlyList<SurpriseType> Surprises { get; }

    /// <summary>
    /// Starts at 5 because unplayed cards count for their owner. A capture moves one point, so both
    /// scores add up to 10.
    /// </summary>
    public int MyPoints { get; private set; } = HandSize;

    public int TheirPoints => (2 * HandSize) - MyPoints;

    public bool IsFull => Array.TrueForAll(_slots, static c => c is not null);

    public BoardCard? this[int slot] => _slots[slot - 1];

    /// <summary>
    /// The order matters: ComputerPlayer picks from these slots by dice, so another order changes
    /// replayed battles. Slot 6 has column 2 and yields 3, 5 and 9.
    /// </summary>
    public static IEnumerable<(int Slot, CardSide Side)> Around(int slot)
    {
        int column = (slot - 1) % Columns;
        if (slot > Columns)
        {
            yield return (slot - Columns, CardSide.TOP);
        }

        if (column > 0)
        {
            yield return (slot - 1, CardSide.LEFT);
        }

        if (column < Columns - 1)
        {
            yield return (slot + 1, CardSide.RIGHT);
        }

        if (slot <= Slots - Columns)
        {
            yield return (slot + Columns, CardSide.DOWN);
        }
    }

    /// <summary>
    /// Relies on the clockwise order of CardSide: LEFT is 3, and (3 + 2) % 4 gives 1, which is
    /// RIGHT.
    /// </summary>
    public static CardSide Opposite(CardSide side) => (CardSide)(((int)side + 2) % 4);

    /// <summary>
    /// The range test must come first, since the indexer throws outside 1 to 9. Slot 0 marks a card
    /// that isn't on the board; an index outside the hand gives null and fails.
    /// </summary>
    public bool CanPut(bool isMine, int index, int slot) =>
        slot is > 0 and <= Slots && this[slot] is null && (isMine ? Mine : Theirs).ElementAtOrDefault(index) is { Slot: 0 };

    public BoardMove? Put(bool isMine, int index, int slot)
    {
        if (!CanPut(isMine, index, slot))
        {
            return null;
        }

        var card = (isMine ? Mine : Theirs)[index];
        var surprise = Surprises[slot - 1];
        _slots[slot - 1] = card;
        (card.Slot, card.Bonus) = (slot, SlotSurprises.BonusOf(card.Card, surprise));
        // Only direct neighbours of the new card are compared, and a tie captures nothing.
        // Captured cards don't capture further.
        var captured = (from near in Around(slot)
                        let other = this[near.Slot]
                        where other is not null && other.IsMine != isMine && other.getValue(Opposite(near.Side)) < card.getValue(near.Side)
                        select other).ToList();
        captured.ForEach(c => c.IsMine = isMine);
        MyPoints += isMine ? captured.Count : -captured.Count;
        return new BoardMove(card, surprise, captured);
    }
}
