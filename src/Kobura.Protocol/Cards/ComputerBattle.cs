using System.Globalization;

namespace Kobura.Protocol.Cards;

/// <summary>
/// A battle against the computer. It depends only on the deal and the player's moves, so the server can replay it to find the winner.
/// </summary>
public sealed class ComputerBattle
{
    /// <summary>
    /// The server gives no reward for a shorter battle. The computer takes time for each of its cards, so no real battle is shorter.
    /// </summary>
    public static readonly TimeSpan ShortestBattle = TimeSpan.FromSeconds(10);

    private readonly TCG_JSONDeal _deal;
    private readonly Dice _dice;
    private readonly List<string> _moves = [];

    public ComputerBattle(TCG_JSONDeal deal)
    {
        _deal = deal;
        _dice = new Dice(deal.seed);
        Board = new CardBoard(deal.deckMine, deal.jsonTCGCards, SlotSurprises.Draw(_dice, deal.map_surprises));
        IsMyTurn = _dice.Next(100) > 50;
    }

    public CardBoard Board { get; }

    public bool IsMyTurn { get; private set; }

    public bool IsOver { get; private set; }

    /// <summary>The player's moves, each with the card's place in the hand, from 0, and the slot.</summary>
    public string gameLog => string.Join(' ', _moves);

    /// <summary>The result, known once the player has no move left; null before.</summary>
    public GameOverStatus? Settled => Replay(_deal, gameLog);

    public GameOverStatus getWinner() => Math.Sign(Board.MyPoints - Board.TheirPoints) switch
    {
        > 0 => GameOverStatus.PLAYER_WON,
        < 0 => GameOverStatus.AI_WON,
        _ => GameOverStatus.DRAW,
    };

    public BoardMove? Play(int index, int slot)
    {
        var move = IsMyTurn && !IsOver ? Board.Put(isMine: true, index, slot) : null;
        if (move is not null)
        {
            _moves.Add(string.Create(CultureInfo.InvariantCulture, $"{index}{slot}"));
            Next();
        }

        return move;
    }

    public BoardMove? Answer()
    {
        if (IsMyTurn || IsOver)
        {
            return null;
        }

        var move = ComputerPlayer.Move(Board, _dice);
        Next();
        IsOver |= move is null;
        return move;
    }

    public static GameOverStatus? Replay(TCG_JSONDeal deal, string gameLog)
    {
        var battle = new ComputerBattle(deal);
        foreach (string move in gameLog.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            battle.Answer();
            if (move.Length != 2 || battle.Play(move[0] - '0', move[1] - '0') is null)
            {
                return null;
            }
        }

        battle.Answer();
        return battle.IsOver ? battle.getWinner() : null;
    }

    private void Next() => (IsMyTurn, IsOver) = (!IsMyTurn, Board.IsFull);
}
