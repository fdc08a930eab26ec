/*
 * Leads from the first choice on the battle page to a battle between players. init asks the server
 * whether such a battle already exists, and OnChecked then opens it, allows the choice or records
 * the failure. Creating and joining share OpenBattle, which passes the battle's key to
 * TCG_ManagerBattlePvPLoading on success.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Protocol.Cards;
using Kobura.Stage;

namespace Kobura.Game.Cards;

public sealed class TCG_ManagerBattlePvEorPvP : Manager<TCG_ManagerBattlePvEorPvP>
{
    /// <summary>
    /// Each flag admits one request of its kind at a time, and the reply's callback frees it again.
    /// </summary>
    private bool _canCheck = true, _isOpening;

    public enum Step
    {
        Choice,
        Players,
        Opponents,
    }

    public Step ShownStep { get; private set; }

    public bool CanChoose { get; private set; }

    public bool HasCheckFailed { get; private set; }

    public bool HasExperienceToWin { get; private set; }

    public bool HasCardToWin { get; private set; }

    public void init(bool keepsStep = false)
    {
        // A deal, a board or an outcome still on show owns the battle page, so neither the step
        // nor the check may disturb it.
        if (TCG_ManagerBattle.Instance.Board is not null || TCG_ManagerBattle.Instance.IsDealing || TCG_ManagerBattleReward.Instance.Outcome is not null)
        {
            return;
        }

        // The step survives only if the choice was already allowed. Otherwise the page starts at
        // Choice and stays locked until the check is answered.
        if (!keepsStep || !CanChoose)
        {
            (ShownStep, CanChoose) = (Step.Choice, false);
        }

        HasCheckFailed = false;
        if (_canCheck)
        {
            _canCheck = false;
            TCG_Service.Post(this, "checkForMePVP", OnChecked);
        }
    }

    public void setBattle(string keyInvite) => OnClick_JoinBattle(keyInvite);

    internal void Show(Step step)
    {
        ShownStep = step;
        TCG_Manager.Instance.Canvas?.RenewBattlePage();
    }

    internal void OnClick_PvP2(WinReward reward, string experience, bool isCovered)
    {
        // The server makes the key of a new battle and returns it in reply[1].
        OpenBattle("createPVP", static reply => reply[1], new("gloryType", reward.ToString()), new("experienceAmount", experience), new("coveredCard", isCovered ? "1" : "0"));
    }

    /// <summary>
    /// The key is kept trimmed and in capitals, so " ab12 " becomes "AB12", while the request
    /// carries it as entered.
    /// </summary>
    internal void OnClick_JoinBattle(string key) => OpenBattle("doesPVPexists", _ => key.Trim().ToUpperInvariant(), new ExtraParam("battlekey", key));

    internal void ShowFailure(ApiReply reply) => World.Interface.Notice(reply.Message.Length > 0 ? reply.Message : ApiReply.GeneralError, Roles.Failure);

    private void OpenBattle(string func, Func<ApiReply, string> keyOf, params ExtraParam[] fields)
    {
        if (_isOpening)
        {
            return;
        }

        _isOpening = true;
        TCG_Service.Post(this, func, reply =>
        {
            _isOpening = false;
            if (reply.IsOk)
            {
                TCG_ManagerBattlePvPLoading.Instance.init(keyOf(reply));
            }
            else
            {
                ShowFailure(reply);

                if (reply.IsHandled)
                {
                    // The battle may exist already, if an earlier answer was lost.
                    init(keepsStep: true);
                }
            }
        }, fields);
    }

    private void OnChecked(ApiReply reply)
    {
        _canCheck = true;
        (HasExperienceToWin, HasCardToWin) = (reply[2] == "1", reply[3] == "1");
        switch (reply.Status)
        {
            // Without a key in reply[1] this case doesn't match, and the check counts as failed.
            case "OK_PVP_FOUND_REDIRECTING" when reply[1].Length > 0:
                TCG_ManagerBattlePvPLoading.Instance.init(reply[1]);
                break;
            case "OK_PVP_NOT_FOUND":
                // Sends waiting claims for rewards now, as the server gives no reward for a battle once the next one is dealt.
                Outbox.Instance.SendNow();
                // The choice was open before this check, so the page isn't redrawn and the
                // player's step stays undisturbed.
                if (CanChoose)
                {
                    return;
                }

                CanChoose = true;
                break;
            default:
                HasCheckFailed = true;
                break;
        }

        TCG_Manager.Instance.Canvas?.RenewBattlePage();
    }
}
