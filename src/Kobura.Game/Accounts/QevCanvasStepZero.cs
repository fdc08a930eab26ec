using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Accounts;

/// <summary>
/// The way into edition QEV: terms, then the profile. This edition keeps the profile as it came and spreads none of its
/// rights and unlocks over the global state.
/// </summary>
[Screen("qev-start")]
public sealed partial class QevCanvasStepZero : Screen
{
    /// <summary>Told once, when it is known who plays.</summary>
    public Action? Ready { get; set; }

    /// <summary>There is nothing to go back to.</summary>
    protected override void OnBack() { }

    protected override void OnStart()
    {
        StartRoutine(Begin());
        StartRoutine(OfferToSkip());
    }

    private IEnumerable<Wait> OfferToSkip()
    {
        yield return Wait.RealSeconds(MainRegistrationCanvas.SkipAfter);
        _ways.Visible = true;
    }

    private IEnumerable<Wait> Begin()
    {
        yield return Wait.Run(TermsDialog.Ensure(this));
        yield return Wait.Run(AccountProfile.Insist(World, Take, status => _status.Text = status));
    }

    private void Take(BasicUser profile)
    {
        AllStaticMemberVariable.basicUser = profile;
        AllStaticMemberVariable.MP_PLAYERS_USER_NAME = profile.userName;
        if (profile.latestVersionMsg == "UPDATE_GAME")
        {
            _status.Text = "A new Update is available . . . ";
            (_spinner.Visible, _ways.Visible) = (false, true);
            MainRegistrationCanvas.ExplainUpdate(Interface);
            return;
        }

        Proceed();
    }

    private void Proceed()
    {
        AudioManagerArchive.Instance.playCinematic();
        Close();
        Ready?.Invoke();
    }
}
