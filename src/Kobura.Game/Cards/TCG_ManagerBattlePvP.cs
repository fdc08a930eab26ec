/*
 * Sends this player's cards to the server and polls it for the turns of both sides. Turns from
 * either source pass through Take, which plays each id once. The polling ends when the server
 * reports the end of the game, after closing the play and starting the reward.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Cards;
using Kobura.Stage;

namespace Kobura.Game.Cards;

/// <summary>Exchanges the moves of a battle between two players with the server.</summary>
public sealed class TCG_ManagerBattlePvP : Manager<TCG_ManagerBattlePvP>
{
    private const float PollSeconds = 5f, TheirTurnPollSeconds = 0.8f;

    /// <summary>
    /// The ids of turns already taken. Put accepts its answer only if it is the next one: with 1 to
    /// 3 known, 4 is played at once, while 5 is left to the poll.
    /// </summary>
    private readonly SortedSet<int> _pvpGameIds = [];
    private Routine? _polling;
    private double _turnEnd;
    private bool _isReminded;

    /// <summary>
    /// Rounds up and stops at zero: 2.3 seconds left read as 3, and a time already past reads as 0.
    /// </summary>
    public int TurnSecondsLeft => Math.Max(0, (int)Math.Ceiling(_turnEnd - World.Time.RealNow));

    /// <summary>
    /// Call it after initGamePvP. A turn taken without a board would have its id recorded but place
    /// no card, and it wouldn't be tried again.
    /// </summary>
    public void init()
    {
        _pvpGameIds.Clear();
        _isReminded = false;
        stopPolling();
        _polling = StartRoutine(Poll());
    }

    public void stopPolling() => _polling?.Stop();

    public bool putNewPVPGameIdIn(int id) => _pvpGameIds.Add(id);

    internal void Put(int card, int slot)
    {
        TCG_Service.Post(this, "putCardInPos", reply =>
        {
            if (Records.TryFromJson<TCG_JSONTurn>(reply.Text) is not { } turn)
            {
                TCG_ManagerBattlePvEorPvP.Instance.ShowFailure(reply);
                // Chooses the card again, as the click had cleared the choice. Select ignores it
                // if a poll has put it on the board meanwhile.
                TCG_ManagerBattle.Instance.Select(card);
            }
            else if (turn.status != "OK")
            {
                World.Interface.Notice(turn.statusMsg, Roles.Notice);
            }
            else if (turn.id == _pvpGameIds.Count + 1)
            {
                // Otherwise an earlier move is missing, and the next poll returns both.
                Take(turn);
            }
        }, new("position", Text(slot)), new("cardIndex", Text(card)));

        static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
    }

    private void Take(TCG_JSONTurn turn)
    {
        if (putNewPVPGameIdIn(turn.id))
        {
            _turnEnd = World.Time.RealNow + turn.dateDiffinSeconds;
            TCG_ManagerBattle.Instance.Play(turn);
        }
    }

    private IEnumerable<Wait> Poll()
    {
        while (true)
        {
            var asked = TCG_Service.Load<TCG_JSONTurns>("statusBattle", new ExtraParam("statusBattle", ""));
            yield return Wait.For(asked);
            if (asked is { IsCompletedSuccessfully: true, Result: { isGameOver.Length: > 0 } turns })
            {
                // Turns are played before the check for the end, because Play sets whose turn it
                // is and would undo the NONE that End sets.
                turns.jsonTCGGameTurns.ForEach(Take);
                // Replaces the ends that Take worked out from the single turns, and corrects the
                // clock even if no turn is new.
                _turnEnd = World.Time.RealNow + turns.secondsLeft;
                if (turns.isGameOver == TCG_JSONTurns.Yes)
                {
                    TCG_ManagerBattle.Instance.End("<color=red>Game is over. Calculating Winner</color>");
                    TCG_ManagerBattleReward.Instance.showPvPReward();
                    yield break;
                }

                RemindOfTurn();
            }

            double last = World.Time.RealNow;
            // The interval is read anew during the wait. If the player's own card passes the turn
            // 2 seconds after a poll, the limit drops from 5 to 0.8 seconds and the next poll
            // starts at once.
            yield return Wait.Until(() =>
                World.Time.RealNow - last >= (TCG_ManagerBattle.Instance.CanIPlayACard == TCG_ManagerBattle.WhoseTurn.THEIR_PVP ? TheirTurnPollSeconds : PollSeconds));
        }
    }

    /// <summary>
    /// Gives one notice per turn of the player while the canvas is closed. The flag is reset once a
    /// poll finds that the turn isn't the player's.
    /// </summary>
    private void RemindOfTurn()
    {
        if (TCG_ManagerBattle.Instance.CanIPlayACard != TCG_ManagerBattle.WhoseTurn.MINE_PVP)
        {
            _isReminded = false;
        }
        else if (TCG_Manager.Instance.Canvas is null && !_isReminded)
        {
            _isReminded = true;
            World.Interface.Notice("It's your turn in the card battle", Roles.Notice);
        }
    }
}
