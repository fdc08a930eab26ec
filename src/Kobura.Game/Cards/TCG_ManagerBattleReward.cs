using Kobura.Engine;
using Kobura.Protocol.Cards;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Cards;

/// <summary>What the last battle brought. The server pays by the moves; if it can't be reached, the player asks again.</summary>
public sealed class TCG_ManagerBattleReward : Manager<TCG_ManagerBattleReward>
{
    private const float Pause = 1.5f, Jingle = 1.4f;

    private const string Folder = "unpaid-battles";

    [Listed]
    private static readonly KeptFiles Kept = new(Folder, Place: ServerFiles.Shared);

    private Routine? _steps;
    private Action? _ask;
    private bool _isAsking;

    /// <summary>What proves the last battle against the computer.</summary>
    private ExtraParam[] _proof = [];

    /// <summary>How it ended, as the player has seen it; null while there is nothing to show.</summary>
    public GameOverStatus? Outcome { get; private set; }

    /// <summary>What it brought, after a battle against the computer.</summary>
    public TCG_JSONReward? Reward { get; private set; }

    /// <summary>What the server says about a battle between players.</summary>
    public string Text { get; private set; } = "";

    /// <summary>The server couldn't be asked.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>The player has taken the experience; the bars move.</summary>
    public bool collect { get; set; }

    public bool IsForPlayers => Outcome >= GameOverStatus.DRAW_PVP;

    /// <summary>Keeps the proof of the account's last battle until the server has paid for it.</summary>
    private static string File => ServerFiles.Shared($"{Folder}/{AllStaticMemberVariable.basicUser?.accountNumber ?? 0}");

    /// <summary>Notes what proves the battle against the computer, whose end the player's last card has settled. The game may be closed before it is seen.</summary>
    internal void Keep(GameOverStatus winner)
    {
        string winnerName = winner.ToString(), secret = TCG_ManagerBattle.Instance.Secret;
        _proof =
        [
            new("secretKey", secret), new("opponentKey", TCG_ManagerBattle.Instance.OpponentKey), new("gameLog", TCG_ManagerBattle.Instance.GameLog),
            new("winner", winnerName), new("hashai", AllStaticMemberVariable.GetMD5Hash(secret + winnerName)),
        ];
        GameState.Storage.TryWriteText(File, Records.ToJson(_proof));
    }

    /// <summary>After a battle against the computer.</summary>
    public void showParentManager(GameOverStatus winner) =>
        Begin(winner, () => Ask("getRewards", reply => IsPaid(reply, out var reward) && (Reward = reward) is not null, _proof));

    /// <summary>Asks for the reward of a battle that the player left before the server could pay. It stands in the bars of the booster page then.</summary>
    internal void AskForUnpaid()
    {
        if (Outcome is null && Records.TryFromJson<ExtraParam[]>(GameState.Storage.TryReadText(File)) is { } unpaid)
        {
            TCG_Service.Post(this, "getRewards", reply =>
            {
                if (IsPaid(reply, out _))
                {
                    TCG_Manager.Instance.Load();
                }
            }, unpaid);
        }
    }

    /// <summary>After a battle against a player.</summary>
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

    /// <summary>Asks for the reward once more. It is paid once only.</summary>
    public void Again() => _ask?.Invoke();

    /// <summary>The player has seen it: back to the battle menu.</summary>
    public void OnClick_Hide()
    {
        Clear();
        TCG_ManagerBattle.Instance.destroyBattleAll();
        TCG_Manager.Instance.Load();
        TCG_Manager.Instance.OnClick_MenuBattle();
    }

    /// <summary>The player wants another battle at once.</summary>
    internal void PlayAgain()
    {
        Clear();
        TCG_Manager.Instance.Load();
        TCG_ManagerBattle.Instance.PlayAgain();
    }

    /// <summary>Forgets it for a new battle.</summary>
    internal void Clear()
    {
        _steps?.Stop();
        (Outcome, Reward, Text, HasFailed, collect, _isAsking, _ask) = (null, null, "", false, false, false, null);
    }

    /// <summary>Whether the server has answered for good: it has paid, or it doesn't know the battle any more.</summary>
    private bool IsPaid(ApiReply reply, out TCG_JSONReward? reward)
    {
        reward = Records.TryFromJson<TCG_JSONReward>(reply.Text) is { experiences_limit: > 0 } got ? got : null;
        if (reply.IsHeard)
        {
            GameState.Storage.TryWriteText(File, "");
        }

        return reward is not null;
    }

    private void Begin(GameOverStatus outcome, Action ask)
    {
        Clear();
        _steps = StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            yield return Wait.RealSeconds(Pause);
            Outcome = outcome;
            _ask = ask;
            if (!IsForPlayers)
            {
                Sound(outcome);
            }

            ask();
            TCG_Manager.Instance.Canvas?.RenewBattle();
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
            default:
                TCG_Manager.doVictorySound();
                StartRoutine(Later());
                break;
        }

        static IEnumerable<Wait> Later()
        {
            yield return Wait.RealSeconds(Jingle);
            TCG_Manager.doVictoryJingleSound();
        }
    }

    private void Ask(string func, Func<ApiReply, bool> take, params ExtraParam[] fields)
    {
        if (_isAsking)
        {
            return;
        }

        (_isAsking, HasFailed) = (true, false);
        TCG_Service.Post(this, func, reply =>
        {
            if (_isAsking)
            {
                (_isAsking, HasFailed) = (false, !take(reply));
                TCG_Manager.Instance.Canvas?.RenewBattle();
            }
        }, fields);
    }
}
