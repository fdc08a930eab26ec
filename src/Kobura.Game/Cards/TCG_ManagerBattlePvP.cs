using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Cards;
using Kobura.Stage;

namespace Kobura.Game.Cards;

/// <summary>
/// Follows a battle against a player on the server. Each move reaches the board once and in order, whether the server sends it as an
/// answer to the player's own move or on request.
/// </summary>
public sealed class TCG_ManagerBattlePvP : Manager<TCG_ManagerBattlePvP>
{
    /// <summary>Seconds between two requests to the server: usually, and while the other player's move is awaited.</summary>
    private const float Period = 5f, Awaiting = 0.8f;

    private readonly SortedSet<int> _pvpGameIds = [];
    private Routine? _polling;
    private double _until;
    private bool _isReminded;

    /// <summary>Seconds left in the present turn; not less than 0.</summary>
    public int SecondsLeft => Math.Max(0, (int)Math.Ceiling(_until - World.Time.RealNow));

    /// <summary>Starts to follow a battle that was just dealt. The server sends all its moves again.</summary>
    public void init()
    {
        _pvpGameIds.Clear();
        _isReminded = false;
        stopPolling();
        _polling = StartRoutine(Poll());
    }

    public void stopPolling() => _polling?.Stop();

    /// <summary>Marks a move as known. Gives false if it was known already.</summary>
    public bool putNewPVPGameIdIn(int id) => _pvpGameIds.Add(id);

    internal void Put(int card, int slot)
    {
        TCG_Service.Post(this, "putCardInPos", reply =>
        {
            if (Records.TryFromJson<TCG_JSONTurn>(reply.Text) is not { } turn)
            {
                // The card is still in the hand, and still chosen.
                TCG_ManagerBattlePvEorPvP.Instance.Tell(reply);
                TCG_ManagerBattle.Instance.Select(card);
            }
            else if (turn.status != "OK")
            {
                World.Interface.Notice(turn.statusMsg, Roles.Notice);
            }
            else if (turn.id == _pvpGameIds.Count + 1)
            {
                // A move that arrives too early is sent again with the next request, in order.
                Take(turn);
            }
        }, new("position", Text(slot)), new("cardIndex", Text(card)));

        static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
    }

    private void Take(TCG_JSONTurn turn)
    {
        if (putNewPVPGameIdIn(turn.id))
        {
            _until = World.Time.RealNow + turn.dateDiffinSeconds;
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
                turns.jsonTCGGameTurns.ForEach(Take);
                _until = World.Time.RealNow + turns.secondsLeft;
                if (turns.isGameOver == TCG_JSONTurns.Yes)
                {
                    TCG_ManagerBattle.Instance.End("<color=red>Game is over. Calculating Winner</color>");
                    TCG_ManagerBattleReward.Instance.showPvPReward();
                    yield break;
                }

                Remind();
            }

            double last = World.Time.RealNow;
            yield return Wait.Until(() =>
                World.Time.RealNow - last >= (TCG_ManagerBattle.Instance.CanIPlayACard == TCG_ManagerBattle.WhoseTurn.THEIR_PVP ? Awaiting : Period));
        }
    }

    /// <summary>Reminds the player of the turn, as its time also runs while the cards are closed.</summary>
    private void Remind()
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
