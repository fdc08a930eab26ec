/*
 * Holds one battle at a time, with its board, turn, chosen card and chat. initGame asks the server
 * for a deal and creates a duel with the computer, while initGamePvP fills the same state for a
 * battle between players; both clear the former battle first. A chosen card goes either to the
 * local duel, which nextSteps continues, or to the server, whose turns come back through Play.
 * Show reports each move to the listeners and starts the routine that tells the captures.
 */
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Protocol.Cards;
using Kobura.Protocol.Social;
using Kobura.Stage;

namespace Kobura.Game.Cards;

/// <summary>The running battle against the computer or another player. It continues while the screen is closed.</summary>
public sealed partial class TCG_ManagerBattle : Manager<TCG_ManagerBattle>
{
    private const string Referee = "referee";

    internal const float LandingSeconds = 0.4f, CaptureSeconds = 0.3f;

    private readonly List<ChatLine> _chat = [];
    /// <summary>
    /// Set only against the computer. It stays null in a battle between players, so GameLog is
    /// empty there.
    /// </summary>
    private ComputerBattle? _duel;
    private Routine? _opponentsTurn;
    private TCG_JSONOpponent? _opponent;
    /// <summary>
    /// Marks the current battle for code that waits: it keeps the number and gives up once it
    /// differs. From 3, initGame reaches 4 through destroyBattleAll and takes 5 for its own deal.
    /// </summary>
    private int _dealNumber;

    /// <summary>
    /// The turn also tells the kind of battle: MINE and AI belong to the local duel, MINE_PVP and
    /// THEIR_PVP to the server's. With NONE no card can be played.
    /// </summary>
    public enum WhoseTurn
    {
        NONE,
        MINE,
        AI,
        MINE_PVP,
        THEIR_PVP,
    }

    internal event Action? Changed;

    internal event Action<BoardMove>? Moved;

    public WhoseTurn CanIPlayACard { get; private set; }

    /// <summary>Null until the cards are dealt.</summary>
    public CardBoard? Board { get; private set; }

    public bool IsDealing { get; private set; }

    public string TheirName { get; private set; } = "";

    /// <summary>Empty in a battle against a player.</summary>
    public string OpponentKey { get; private set; } = "";

    /// <summary>Null against the computer.</summary>
    public ListedPlayer? TheirPlayer { get; private set; }

    public string MyName { get; private set; } = "";

    public bool IsTheirHandFaceDown { get; private set; }

    /// <summary>
    /// An index into Board.Mine, or -1 if no card is chosen.
    /// </summary>
    public int SelectedIndex { get; private set; } = -1;

    /// <summary>
    /// Set only between the computer's choice and the landing of its card.
    /// </summary>
    internal BoardCard? ComputersCard { get; private set; }

    /// <summary>
    /// Goes out with the claim for the reward and later shows whether an answer belongs to this
    /// battle.
    /// </summary>
    internal string RewardSecret { get; private set; } = "";

    internal string GameLog => _duel?.gameLog ?? "";

    /// <summary>The latest line comes first.</summary>
    internal IReadOnlyList<ChatLine> Chat => _chat;

    public void initGame(TCG_JSONOpponent opponent)
    {
        destroyBattleAll();
        (IsDealing, _opponent) = (true, opponent);
        (OpponentKey, TheirName, TheirPlayer, IsTheirHandFaceDown) = (opponent.opponent_key, opponent.opponent_name, null, opponent.card_covered == 1);
        TCG_Manager.doInitGameSound();
        int deal = ++_dealNumber;
        TCG_Service.Post(this, "battleAI", reply =>
        {
            // A newer deal or destroyBattleAll has taken over, so these cards are dropped.
            if (deal != _dealNumber)
            {
                return;
            }

            // Must be cleared before a failed deal leads back to the menu, because init returns at
            // once while IsDealing is true.
            IsDealing = false;
            if (Records.TryFromJson<TCG_JSONDeal>(reply.Text) is not { deckMine.Count: > 0 } dealt)
            {
                World.Interface.Notice(reply.Message.Length > 0 ? reply.Message : "The cards can't be dealt now", Roles.Failure);
                TCG_Manager.Instance.logicOnClick_MenuBattle(initIt: true);
                return;
            }

            (_duel, RewardSecret) = (new ComputerBattle(dealt), dealt.secret);
            Board = _duel.Board;
            MyName = TCG_Manager.Instance.Account?.user_name_styled ?? "";
            Say(Referee, _duel.IsMyTurn ? "You begin. Choose one of your cards, then a field."
                : $"{TranslationManager.SignText(TheirName)} begins. Wait for the first card");
            if (_duel.IsMyTurn)
            {
                CanIPlayACard = WhoseTurn.MINE;
            }
            else
            {
                nextSteps();
            }

            TCG_Manager.Instance.Canvas?.RenewBattlePage();
        }, new ExtraParam("opponentKey", opponent.opponent_key));
        TCG_Manager.Instance.logicOnClick_MenuBattle(initIt: false);
    }

    internal void PlayAgain()
    {
        // destroyBattleAll keeps _opponent, so the same opponent can be dealt again after the
        // board is gone.
        if (_opponent is not null)
        {
            initGame(_opponent);
        }
    }

    public void initGamePvP(TCG_JSONFull full)
    {
        destroyBattleAll();
        // Accounts and decks come in a fixed order, and i_am tells which side this player has. If
        // it isn't Mine, both pairs are swapped, so Board.Mine holds this player's cards.
        bool isFirst = full.i_am == TCG_JSONTurn.Mine;
        var (mine, theirs) = isFirst ? (full.accountDataMine, full.accountDataTheir) : (full.accountDataTheir, full.accountDataMine);
        var (hand, other) = isFirst ? (full.deckMine, full.deckTheir) : (full.deckTheir, full.deckMine);
        (OpponentKey, TheirName, TheirPlayer, MyName, IsTheirHandFaceDown) = ("", theirs.user_name_styled, theirs.player, mine.user_name_styled, full.covered_cards == 1);
        Board = new CardBoard(hand.jsonTCGCards, other.jsonTCGCards, full.Surprises());
        CanIPlayACard = full.first_turn == TCG_JSONFull.MineFirst ? WhoseTurn.MINE_PVP : WhoseTurn.THEIR_PVP;
        TCG_Manager.doInitGameSound();
    }

    public void Select(int index)
    {
        // Slot 0 means that the card is still in the hand, as the fields count from 1. A card
        // already played, or an index outside the hand, changes nothing.
        if (Board is not null && Board.Mine.ElementAtOrDefault(index) is { Slot: 0 })
        {
            SelectedIndex = index;
            Changed?.Invoke();
        }
    }

    /// <summary>Plays the chosen card on a slot, numbered from 1.</summary>
    public void OnClick_SelectBattleField(int position)
    {
        // A field that CanPut refuses gives no notice and leaves the card chosen.
        if (CanIPlayACard is not (WhoseTurn.MINE or WhoseTurn.MINE_PVP))
        {
            World.Interface.Notice("Not your Turn", Roles.Notice);
        }
        else if (SelectedIndex < 0)
        {
            World.Interface.Notice("No Card Selected", Roles.Notice);
        }
        else if (Board!.CanPut(isMine: true, SelectedIndex, position))
        {
            // The choice is cleared before the card is played. Between players the turn stays
            // MINE_PVP until the server's turn arrives, so this keeps a second click from sending
            // the same card again.
            int card = SelectedIndex;
            SelectedIndex = -1;
            if (CanIPlayACard == WhoseTurn.MINE)
            {
                CanIPlayACard = WhoseTurn.AI;
                var move = _duel!.Play(card, position)!;
                // The claim reads the secret and the game log, so it has to go out while this duel
                // is still held.
                if (_duel.Settled is { } winner)
                {
                    TCG_ManagerBattleReward.Claim(winner);
                }

                Show(move);
                nextSteps();
            }
            else
            {
                TCG_ManagerBattlePvP.Instance.Put(card, position);
            }
        }
    }

    /// <summary>
    /// Puts a turn from the server on the board, for either side. The turn passes to the other side
    /// only if Put returns a move; otherwise nothing is shown and CanIPlayACard stays as it was.
    /// </summary>
    internal void Play(TCG_JSONTurn turn)
    {
        bool isMine = turn.i_am == TCG_JSONTurn.Mine;
        // Their card may still be covered here, so it takes the face the server sent before Put
        // plays it. An own turn, or one without a card, skips this.
        if (turn.card is not null && !isMine)
        {
            Board?.Theirs.ElementAtOrDefault(turn.card_pos)?.Uncover(turn.card);
        }

        if (Board?.Put(isMine, turn.card_pos, turn.slot_pos) is { } move)
        {
            CanIPlayACard = isMine ? WhoseTurn.THEIR_PVP : WhoseTurn.MINE_PVP;
            Show(move);
        }
    }

    /// <summary>
    /// Ends the play but keeps Board, so the last position can still be shown. Until
    /// destroyBattleAll runs, that board also keeps init from going back to the choice of a battle.
    /// </summary>
    internal void End(string? line = null)
    {
        (CanIPlayACard, SelectedIndex) = (WhoseTurn.NONE, -1);
        if (line is not null)
        {
            Say(Referee, line);
        }

        Changed?.Invoke();
    }

    /// <summary>
    /// Clears the battle without raising Changed, so the caller has to see to the redrawing.
    /// </summary>
    public void destroyBattleAll()
    {
        // The computer's routine is stopped here, while the capture routines aren't kept in a
        // field and end by themselves once the number below has changed.
        _opponentsTurn?.Stop();
        _dealNumber++;
        (_duel, Board, ComputersCard, SelectedIndex, RewardSecret, IsDealing, CanIPlayACard) = (null, null, null, -1, "", false, WhoseTurn.NONE);
        _chat.Clear();
    }

    private void Say(string sender, string text)
    {
        _chat.Insert(0, new ChatLine(sender, text));
        Changed?.Invoke();
    }

    private void Show(BoardMove move)
    {
        TCG_Manager.doCardPutSound();
        Moved?.Invoke(move);
        Changed?.Invoke();
        if (move.Captured.Count > 0)
        {
            StartRoutine(TellCaptures(move, move.Card.CameFromMine, _dealNumber));
        }
    }

    private IEnumerable<Wait> TellCaptures(BoardMove move, bool isMine, int deal)
    {
        // Waits for the card to land, then gives one sound and one line per captured card. With
        // two captures the lines come after 0.4 and 0.7 seconds.
        yield return Wait.RealSeconds(LandingSeconds);
        foreach (var _ in move.Captured)
        {
            // Checked before each line, as the battle can be cleared during a wait, and its words
            // must not enter the next chat.
            if (deal != _dealNumber)
            {
                yield break;
            }

            if (isMine)
            {
                TCG_Manager.doCarFlippedPositiveSound();
            }
            else
            {
                TCG_Manager.doCarFlippedNegativeSound();
            }

            // Another player never said these words, so the referee says them.
            Say(TheirPlayer is null ? TheirName : Referee, isMine ? "arrghh You're good" : "You lost a Point!");
            yield return Wait.RealSeconds(CaptureSeconds);
        }
    }
}
