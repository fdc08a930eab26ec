/*
 * Runs the computer's turn as a timed routine, started after each card of the player and after a
 * deal in which the computer begins. The turn is AI while it runs; afterwards the player may play,
 * or isGameFinished announces the winner and starts the reward.
 */
using Kobura.Engine;
using Kobura.Protocol.Cards;

namespace Kobura.Game.Cards;

public sealed partial class TCG_ManagerBattle
{
    private const float ThinkSeconds = 1f;

    private void nextSteps()
    {
        CanIPlayACard = WhoseTurn.AI;
        _opponentsTurn = StartRoutine(Steps(_duel!));
    }

    private IEnumerable<Wait> Steps(ComputerBattle duel)
    {
        if (!duel.IsOver)
        {
            Say(TheirName, "My Turn!");
        }

        yield return Wait.RealSeconds(ThinkSeconds);
        if (duel.Answer() is { } move)
        {
            ComputersCard = move.Card;
            Changed?.Invoke();
            // The card is shown for 1 - 0.4 = 0.6 seconds before it lands, so ThinkSeconds must
            // stay above LandingSeconds.
            yield return Wait.RealSeconds(ThinkSeconds - LandingSeconds);
            ComputersCard = null;
            Show(move);

            yield return Wait.RealSeconds(LandingSeconds);
            CanIPlayACard = WhoseTurn.MINE;
        }

        if (duel.IsOver)
        {
            isGameFinished(duel);
        }
        else
        {
            Changed?.Invoke();
        }
    }

    private void isGameFinished(ComputerBattle duel)
    {
        var winner = duel.getWinner();
        End(winner switch
        {
            GameOverStatus.PLAYER_WON => "<color=green>Congratulations, you won!</color>",
            GameOverStatus.AI_WON => "<color=red>Game Over you Lost</color>",
            _ => "It's a draw. The battle has ended",
        });
        TCG_ManagerBattleReward.Instance.showParentManager(winner);
    }
}
