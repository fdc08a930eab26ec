/*
 * Shows how a battle ended and fetches its reward. Against the computer, Claim sends a message
 * through the Outbox, and the answer reaches Take by way of Paid, perhaps before the end is shown.
 * Between players, showPvPReward asks the server directly and learns the outcome from the reply.
 * Both share Begin, which waits, sets Outcome and runs the request. Clear resets all this before
 * another battle, as init offers no new choice while Outcome is set.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Protocol.Cards;
using Kobura.Stage;

namespace Kobura.Game.Cards;

public sealed class TCG_ManagerBattleReward : Manager<TCG_ManagerBattleReward>
{
    private const float ResultDelaySeconds = 1.5f, JingleDelaySeconds = 1.4f;

    [Listed]
    private static readonly OutboxAnswer Paid = new("getRewards", static (_, battle, reply) => Instance.Take(battle, reply));

    private Routine? _steps;
    private Action? _ask;
    private bool _isAsking, _hasFailed;

    public GameOverStatus? Outcome { get; private set; }

    /// <summary>Only for battles against the computer.</summary>
    public TCG_JSONReward? Reward { get; private set; }

    /// <summary>Only for battles between players.</summary>
    public string Text { get; private set; } = "";

    /// <summary>
    /// Against the computer, this holds while the reward is missing and the Outbox finds the server
    /// away, so it passes by itself. Between players, the last reply decides.
    /// </summary>
    public bool HasFailed => _hasFailed || (!IsForPlayers && Reward is null && Outbox.Instance.IsServerAway);

    /// <summary>Whether the player has collected the experience.</summary>
    public bool collect { get; set; }

    /// <summary>
    /// Rests on the order of GameOverStatus, where the outcomes between players start at DRAW_PVP.
    /// A null Outcome gives false.
    /// </summary>
    public bool IsForPlayers => Outcome >= GameOverStatus.DRAW_PVP;

    /// <summary>Called at the player's last card, as the player may close the game before the battle is over.</summary>
    internal static void Claim(GameOverStatus winner)
    {
        // The values are read now, since destroyBattleAll clears the secret and the log. The
        // winner's enum name goes into both the field and the hash, so renaming a member changes
        // what the server receives.
        string winnerName = winner.ToString(), secret = TCG_ManagerBattle.Instance.RewardSecret;
        Outbox.Instance.Send(
            "getRewards",
            new("secretKey", secret), new("opponentKey", TCG_ManagerBattle.Instance.OpponentKey), new("gameLog", TCG_ManagerBattle.Instance.GameLog),
            new("winner", winnerName), new("hashai", AllStaticMemberVariable.GetMD5Hash(secret + winnerName)));
    }

    /// <summary>Shows the reward of a battle against the computer.</summary>
    public void showParentManager(GameOverStatus winner) => Begin(winner, Outbox.Instance.SendNow);

    /// <summary>
    /// DRAW_PVP only marks the battle as one between players until the reply brings the real
    /// outcome. Steps therefore plays no sound for it.
    /// </summary>
    public void showPvPReward() => Begin(GameOverStatus.DRAW_PVP, () => Ask("getRewardsPVP", reply =>
    {
        GameOverStatus? outcome = reply.Status switch
        {
            "VICTORY" => GameOverStatus.PLAYER_PVP_WON,
            "LOSE" => GameOverStatus.PLAYER_PVP_LOSE,
            "DRAW" => GameOverStatus.DRAW_PVP,
            _ => null,
        };
        if (outcome is not { } ended)
        {
            // Makes Ask record a failure, while _ask stays set for AskAgain.
            return false;
        }

        (Outcome, Text) = (ended, reply.Message);
        Sound(ended);
        if (TCG_Manager.Instance.Canvas is null)
        {
            World.Interface.Notice(Text, Roles.Notice);
        }

        return true;
    }));

    public void AskAgain() => _ask?.Invoke();

    public void OnClick_Hide()
    {
        // Outcome and the board must both be gone before OnClick_MenuBattle, or init would return
        // without offering a new battle.
        Clear();
        TCG_ManagerBattle.Instance.destroyBattleAll();
        TCG_Manager.Instance.Load();
        TCG_Manager.Instance.OnClick_MenuBattle();
    }

    internal void PlayAgain()
    {
        Clear();
        TCG_Manager.Instance.Load();
        TCG_ManagerBattle.Instance.PlayAgain();
    }

    internal void Clear()
    {
        _steps?.Stop();
        (Outcome, Reward, Text, _hasFailed, collect, _isAsking, _ask) = (null, null, "", false, false, false, null);
    }

    private void Take(OutboxMessage battle, ApiReply reply)
    {
        // The Outbox may deliver the claim of an earlier battle late. The secret tells them apart,
        // so such an answer leaves the current Reward alone.
        if (battle["secretKey"] == TCG_ManagerBattle.Instance.RewardSecret)
        {
            Reward = Records.TryFromJson<TCG_JSONReward>(reply.Text) is { experiences_limit: > 0 } got ? got : null;
        }

        if (TCG_Manager.Instance.Canvas is not { } cards)
        {
            return;
        }

        // With a reward but no outcome yet, neither branch runs: the reward waits in its property
        // until Begin picks it up.
        if (Outcome is not null)
        {
            cards.RenewBattlePage();
        }
        else if (Reward is null)
        {
            // An earlier battle's reward has changed the account.
            TCG_Manager.Instance.Load();
        }
    }

    private void Begin(GameOverStatus outcome, Action ask)
    {
        // The reward can arrive before the board shows the end.
        var reward = Reward;
        Clear();
        Reward = reward;
        _steps = StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            yield return Wait.RealSeconds(ResultDelaySeconds);
            // Stays null for the first 1.5 seconds, which is how Take knows that the end isn't on
            // show yet.
            Outcome = outcome;
            _ask = ask;
            if (!IsForPlayers)
            {
                Sound(outcome);
            }

            ask();
            TCG_Manager.Instance.Canvas?.RenewBattlePage();
        }
    }

    private void Sound(GameOverStatus outcome)
    {
        switch (outcome)
        {
            case GameOverStatus.DRAW or GameOverStatus.DRAW_PVP:
                TCG_Manager.doDrawSound();
                break;
            case GameOverStatus.AI_WON or GameOverStatus.PLAYER_PVP_LOSE:
                TCG_Manager.doLoseSound();
                break;
            // Every outcome not named above counts as a victory, so a new kind of defeat or draw
            // needs its own case.
            default:
                TCG_Manager.doVictorySound();
                // Runs apart from _steps, so Clear doesn't stop the jingle.
                StartRoutine(Later());
                break;
        }

        static IEnumerable<Wait> Later()
        {
            yield return Wait.RealSeconds(JingleDelaySeconds);
            TCG_Manager.doVictoryJingleSound();
        }
    }

    private void Ask(string func, Func<ApiReply, bool> take, params ExtraParam[] fields)
    {
        if (_isAsking)
        {
            return;
        }

        (_isAsking, _hasFailed) = (true, false);
        TCG_Service.Post(this, func, reply =>
        {
            // Clear resets the flag, so a reply that then finds it false changes nothing.
            if (_isAsking)
            {
                (_isAsking, _hasFailed) = (false, !take(reply));
                TCG_Manager.Instance.Canvas?.RenewBattlePage();
            }
        }, fields);
    }
}
