using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Protocol.Cards;
using Kobura.Stage;

namespace Kobura.Game.Cards;

/// <summary>
/// The choice between the computer and another player. If a battle against a player already waits, that battle opens instead.
/// </summary>
public sealed class TCG_ManagerBattlePvEorPvP : Manager<TCG_ManagerBattlePvEorPvP>
{
    private bool _waitForCheck = true, _isGoing;

    /// <summary>The steps of the battle page while no battle runs.</summary>
    public enum Step
    {
        Choice,
        Players,
        Opponents,
    }

    public Step Shown { get; private set; }

    /// <summary>Whether the player can choose, as no other battle waits.</summary>
    public bool CanPlay { get; private set; }

    /// <summary>Whether the check for a waiting battle failed.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>Whether a victory still brings experience today.</summary>
    public bool HasExperience { get; private set; }

    public bool HasCard { get; private set; }

    /// <summary>Begins with the choice, unless a battle runs or its result still shows.</summary>
    /// <param name="keepsStep">Whether to return to the step that was open.</param>
    public void init(bool keepsStep = false)
    {
        if (TCG_ManagerBattle.Instance.Board is not null || TCG_ManagerBattle.Instance.IsDealing || TCG_ManagerBattleReward.Instance.Outcome is not null)
        {
            return;
        }

        if (!keepsStep || !CanPlay)
        {
            (Shown, CanPlay) = (Step.Choice, false);
        }

        HasFailed = false;
        if (_waitForCheck)
        {
            _waitForCheck = false;
            TCG_Service.Post(this, "checkForMePVP", Take);
        }
    }

    public void setBattle(string keyInvite) => OnClick_JoinBattle(keyInvite);

    internal void Show(Step step)
    {
        Shown = step;
        TCG_Manager.Instance.Canvas?.RenewBattle();
    }

    /// <summary>Opens a battle that other players can accept.</summary>
    internal void OnClick_PvP2(WinReward reward, string experience, bool isCovered)
    {
        Go("createPVP", static reply => reply[1], new("gloryType", reward.ToString()), new("experienceAmount", experience), new("coveredCard", isCovered ? "1" : "0"));
    }

    internal void OnClick_JoinBattle(string key) => Go("doesPVPexists", _ => key.Trim().ToUpperInvariant(), new ExtraParam("battlekey", key));

    internal void Tell(ApiReply reply) => World.Interface.Notice(reply.Message.Length > 0 ? reply.Message : ApiReply.Trouble, Roles.Failure);

    /// <summary>Opens a battle once the server agrees. Further clicks are ignored meanwhile.</summary>
    private void Go(string func, Func<ApiReply, string> keyOf, params ExtraParam[] fields)
    {
        if (_isGoing)
        {
            return;
        }

        _isGoing = true;
        TCG_Service.Post(this, func, reply =>
        {
            _isGoing = false;
            if (reply.IsOk)
            {
                TCG_ManagerBattlePvPLoading.Instance.init(keyOf(reply));
            }
            else
            {
                Tell(reply);

                if (reply.IsHeard)
                {
                    // The battle may already exist, if only the server's answer was lost.
                    init(keepsStep: true);
                }
            }
        }, fields);
    }

    private void Take(ApiReply reply)
    {
        _waitForCheck = true;
        (HasExperience, HasCard) = (reply[2] == "1", reply[3] == "1");
        switch (reply.Status)
        {
            case "OK_PVP_FOUND_REDIRECTING" when reply[1].Length > 0:
                TCG_ManagerBattlePvPLoading.Instance.init(reply[1]);
                break;
            case "OK_PVP_NOT_FOUND":
                // Sends waiting results first, as the server pays for no battle once the next one is dealt.
                Outbox.Instance.Hurry();
                if (CanPlay)
                {
                    return;
                }

                CanPlay = true;
                break;
            default:
                HasFailed = true;
                break;
        }

        TCG_Manager.Instance.Canvas?.RenewBattle();
    }
}
