/*
 * Rebuilds a battle from the texts in its CardMatch: the constructor reads surprises and hands,
 * then puts every stored move on a new board. Put adds a move to the board, to Turns and to the
 * match's text alike, so that the next replay reaches the same position.
 */
using System.Globalization;
using Kobura.Protocol.Cards;

namespace Kobura.Server.Cards;

/// <summary>The board of a battle between players, after a replay of all moves. The first side is the battle's maker.</summary>
internal sealed class MatchPlay
{
    private readonly CardMatch _match;

    public MatchPlay(CardMatch match)
    {
        _match = match;
        Surprises = [.. Words(match.Surprises).Select(Enum.Parse<SurpriseType>)];
        (First, Second) = ([.. Words(match.FirstHand).Select(Card)], [.. Words(match.SecondHand).Select(Card)]);
        Board = new CardBoard(First, Second, Surprises);
        foreach (string move in Words(match.Moves))
        {
            // A move has the card, the slot and the time, such as "35@1735045200".
            var turn = new Turn(
                IsFirstsTurn, move[0] - '0', move[1] - '0',
                DateTimeOffset.FromUnixTimeSeconds(long.Parse(move.AsSpan(3), CultureInfo.InvariantCulture)).UtcDateTime);
            Board.Put(turn.IsFirst, turn.Card, turn.Slot);
            Turns.Add(turn);
        }
    }

    public CardBoard Board { get; }

    public List<Turn> Turns { get; } = [];

    public IReadOnlyList<TCG_JSONCard> First { get; }

    public IReadOnlyList<TCG_JSONCard> Second { get; }

    public IReadOnlyList<SurpriseType> Surprises { get; }

    /// <summary>
    /// Derived from the number of turns, so it must be read before a turn is added. If the second
    /// side begins, 0 turns give false and 1 turn gives true.
    /// </summary>
    public bool IsFirstsTurn => _match.FirstBegins == (Turns.Count % 2 == 0);

    public bool Put(int card, int slot, DateTime now)
    {
        bool isFirst = IsFirstsTurn;
        if (Board.Put(isFirst, card, slot) is null)
        {
            return false;
        }

        Turns.Add(new Turn(isFirst, card, slot, now));
        // The constructor reads card and slot as one digit each and the time from the fourth
        // character on. Trim removes the space before the first move.
        _match.Moves = string.Create(CultureInfo.InvariantCulture, $"{_match.Moves} {card}{slot}@{new DateTimeOffset(now).ToUnixTimeSeconds()}").Trim();
        return true;
    }

    private static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private static TCG_JSONCard Card(string key) => CardDesign.Find(key)?.ToCard() ?? new TCG_JSONCard { card_key = key };

    internal sealed record Turn(bool IsFirst, int Card, int Slot, DateTime At);
}
