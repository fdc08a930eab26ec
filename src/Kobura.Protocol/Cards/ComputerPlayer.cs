/*
 * Chooses and makes the computer's move. Move picks a card, then a slot for it, and hands both to
 * CardBoard.Put; it returns null if no card or no free slot is left. A slot that captures comes
 * first, then one whose surprise matches a badge of the card, then one at the edge. The number and
 * order of dice calls must stay as they are, or ComputerBattle.Replay no longer repeats the same
 * battle.
 */
namespace Kobura.Protocol.Cards;

public static class ComputerPlayer
{
    /// <summary>A weak side is safe where it points to the edge.</summary>
    private static readonly Dictionary<CardSide, int[]> EdgeSlots = new()
    {
        [CardSide.TOP] = [1, 3, 2],
        [CardSide.RIGHT] = [3, 6, 9],
        [CardSide.DOWN] = [7, 8, 9],
        [CardSide.LEFT] = [1, 4, 7],
    };

    public static BoardMove? Move(CardBoard board, Dice dice) =>
        highLightRandom(board, dice) is { } card && findNextPostion(board, card, dice) is > 0 and var slot ? board.Put(isMine: false, card.Index, slot) : null;

    /// <summary>Chooses a card. The last card of the hand waits until the others are gone.</summary>
    private static BoardCard? highLightRandom(CardBoard board, Dice dice)
    {
        if (board.Theirs.Count == 0)
        {
            return null;
        }

        // With five cards the dice gives 0 to 3. If that card is already played, the first
        // unplayed one replaces it, so place 4 comes up only when 0 to 3 are gone.
        var card = board.Theirs[dice.Next(Math.Max(1, board.Theirs.Count - 1))];
        card = card.IsPlayed ? board.Theirs.FirstOrDefault(static c => !c.IsPlayed) : card;
        // CardBoard doesn't set this mark itself, and the choice above depends on it.
        card?.IsPlayed = true;
        return card;
    }

    private static int findNextPostion(CardBoard board, BoardCard card, Dice dice)
    {
        if (findLowestEnemiesCardToDefeat(board, card, dice) is > 0 and var attack)
        {
            return attack;
        }

        var free = Enumerable.Range(1, CardBoard.Slots).Where(s => board[s] is null).ToList();
        var combos = free.Where(s => card.Card.hasX(board.Surprises[s - 1])).ToList();
        // For a weak TOP the slots 1, 3 and 2 are tried in that order, then the free ones from the
        // lowest; 0 means a full board.
        return combos.Count > 0 ? combos[dice.Next(combos.Count)]
            : EdgeSlots[card.findLowestField()].Concat(free).FirstOrDefault(free.Contains);
    }

    /// <summary>A slot from which the card captures one of the player's cards; 0 for none.</summary>
    private static int findLowestEnemiesCardToDefeat(CardBoard board, BoardCard card, Dice dice)
    {
        // The first enemy in slot order that can be beaten decides; the dice only chooses between
        // the free slots around it.
        for (int slot = 1; slot <= CardBoard.Slots; slot++)
        {
            if (board[slot] is not { IsMine: true } enemy)
            {
                continue;
            }

            // The card isn't placed yet, so the bonus of the slot under test is added here.
            // near.Side is the enemy's side, and the card attacks with the opposite one.
            var from = CardBoard.Around(slot)
                .Where(near => board[near.Slot] is null
                    && card.getValue(CardBoard.Opposite(near.Side)) + SlotSurprises.BonusOf(card.Card, board.Surprises[near.Slot - 1]) > enemy.getValue(near.Side))
                .Select(static near => near.Slot).ToList();
            if (from.Count > 0)
            {
                return from[dice.Next(from.Count)];
            }
        }

        return 0;
    }
}
