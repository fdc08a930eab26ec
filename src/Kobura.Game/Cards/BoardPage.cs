/*
 * Plays a card battle on screen: key presses become calls on TCG_ManagerBattle, and that manager's
 * events become moving and turning cards. Begin subscribes to the events and End must undo it, as
 * the manager is a shared instance that would otherwise go on calling a closed page. Move gives
 * its animations times on the real-time clock, some of them in the future, and Follow reads points
 * and removes ended clashes by the same clock.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Cards;
using static Kobura.Game.Cards.TCG_ManagerBattle;

namespace Kobura.Game.Cards;

internal sealed partial class BoardPage : CardPage
{
    private const int TickingSeconds = 5;

    private readonly Dictionary<BoardCard, TCG_CardListing> _cards = [];
    private readonly List<Clash> _clashes = [];

    // The computer's card has a slot as soon as it is taken up, but is drawn in the hand until it moves.
    private readonly Dictionary<BoardCard, int> _drawnSlots = [];
    private readonly TCG_ManagerBattle _battle = TCG_ManagerBattle.Instance;

    private int _lastSeconds;

    public override bool HidesMenu => true;

    public override void Begin()
    {
        _battle.Moved += Move;
        _battle.Changed += Describe;
        Describe();
    }

    public override void End()
    {
        _battle.Moved -= Move;
        _battle.Changed -= Describe;
    }

    public override void Follow()
    {
        double now = World.Time.RealNow;
        // Counted from the frame that each card has at this moment, so the points change as a
        // captured card turns and not when the move arrives.
        int mine = _cards.Values.Count(c => c.FrameAt(now) == CardPaint.Mine);
        (_myPoints.Text, _theirPoints.Text) = ($"{mine}", $"{_cards.Count - mine}");
        _time.Text = _battle.CanIPlayACard is WhoseTurn.MINE_PVP or WhoseTurn.THEIR_PVP
            ? TCG_ManagerBattlePvP.Instance.TurnSecondsLeft is > 0 and var left ? $"{left} Seconds" : "Time is Up"
            : "";
        _clashes.RemoveAll(c => now > c.Until);
        int seconds = _battle.CanIPlayACard is WhoseTurn.MINE_PVP ? TCG_ManagerBattlePvP.Instance.TurnSecondsLeft : 0;
        // One tick for each new number from 5 down to 1, and only in the player's own turn, as
        // seconds is 0 otherwise.
        if (seconds != _lastSeconds && seconds is > 0 and <= TickingSeconds)
        {
            TCG_Manager.doTickSound();
        }

        _lastSeconds = seconds;
    }

    /// <summary>Keys 1 to 5 take up a card. The number pad stands for the slots of the board.</summary>
    public override bool Press(KeyPress key)
    {
        if (key.Key is >= Key.Digit1 and <= Key.Digit5)
        {
            _battle.Select(key.Key - Key.Digit1);
            return true;
        }

        if (key.Key is >= Key.Keypad1 and <= Key.Keypad9)
        {
            int number = key.Key - Key.Keypad1;
            // The rows are flipped, because the pad counts from the bottom: key 7 has number 6 and
            // gives field 1, key 1 has number 0 and gives field 7.
            _battle.OnClick_SelectBattleField(((2 - (number / 3)) * 3) + (number % 3) + 1);
            return true;
        }

        return false;
    }

    private void Move(BoardMove move)
    {
        double now = World.Time.RealNow;
        var card = _cards[move.Card];
        card.SlideFrom(card.Area, now);
        _drawnSlots[move.Card] = move.Card.Slot;
        (card.Bonus, card.Clicked, card.IsPicked) = (move.Card.Bonus, null, false);
        if (card.IsFaceDown)
        {
            card.Show(move.Card.Card);
            // It turns over into the frame it already has, so the face appears but the owner's
            // colour stays.
            card.TurnOver(now, card.Frame);
        }

        // Moving cards are drawn above the others.
        Children.Remove(card);
        Children.Add(card);
        bool isMine = move.Card.CameFromMine;
        foreach (var (i, captured) in move.Captured.Index())
        {
            // Captured cards turn one after another: the first LandingSeconds from now, each
            // further one CaptureSeconds later.
            double when = now + LandingSeconds + (i * CaptureSeconds);
            _cards[captured].TurnOver(when, isMine ? CardPaint.Mine : CardPaint.Theirs);
            // The side on which the moved card meets the captured one. First throws if the
            // captured slot isn't among the neighbours.
            var side = CardBoard.Around(move.Card.Slot).First(a => a.Slot == captured.Slot).Side;
            _clashes.Add(new Clash(
                move.Card.Slot, captured.Slot,
                $"{CardPaint.if10ThenA(move.Card.getValue(side))} > {CardPaint.if10ThenA(captured.getValue(CardBoard.Opposite(side)))}", when - 0.1, isMine));
        }
    }

    /// <summary>Two numbers that were compared, shown between their cards for a moment.</summary>
    private sealed record Clash(int From, int To, string Text, double Since, bool IsMine)
    {
        public double Until => Since + 1.1;
    }
}
