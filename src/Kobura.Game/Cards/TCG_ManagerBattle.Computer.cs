using Kobura.Engine;
using Kobura.Protocol.Cards;

namespace Kobura.Game.Cards;

public sealed partial class TCG_ManagerBattle
{
    /// <summary>Seconds before the computer takes up a card, and seconds until that card lies on the board.</summary>
    private const float Thinks = 1f;

    /// <summary>Lets the computer comment and play a card. If the board is full, the battle ends.</summary>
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

        yield return Wait.RealSeconds(Thinks);
        if (duel.Answer() is { } move)
        {
            Picked = move.Card;
            Changed?.Invoke();
            yield return Wait.RealSeconds(Thinks - Landing);
            Picked = null;
            Show(move);

            // The player's turn begins once the computer's card lies on the board.
            yield return Wait.RealSeconds(Landing);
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
