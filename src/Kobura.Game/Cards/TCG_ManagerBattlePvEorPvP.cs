using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Protocol.Cards;
using Kobura.Stage;

namespace Kobura.Game.Cards;

/// <summary>The choice between the computer and another player.</summary>
public sealed class TCG_ManagerBattlePvEorPvP : Manager<TCG_ManagerBattlePvEorPvP>
{
    private bool _waitForCheck = true, _isGoing;

    public enum Step
    {
        Choice,
        Players,
        Opponents,
    }

    public Step Shown { get; private set; }

    public bool CanPlay { get; private set; }

    public bool HasFailed { get; private set; }

    public bool HasExperience { get; private set; }

    public bool HasCard { get; private set; }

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
                    // The battle may exist already, if an earlier answer was lost.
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
                // The server pays for no battle once the next one is dealt.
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
