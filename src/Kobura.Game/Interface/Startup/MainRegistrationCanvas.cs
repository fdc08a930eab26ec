using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Interface;

/// <summary>
/// Finds out who plays before the start menu opens: terms, then the profile from the server. While the server can't be
/// reached it tries again with growing pauses and offers to go on with what this machine remembers.
/// </summary>
[Screen("account-start")]
public sealed partial class MainRegistrationCanvas : Screen
{
    private const float SkipAfter = 20f;
    private const float LongestPause = 30f;
    private bool _done;

    /// <summary>Told once for each visit, when it is known who plays.</summary>
    public Action? Ready { get; set; }

    /// <summary>There is nothing to go back to.</summary>
    protected override void OnBack() { }

    protected override void OnBuilt()
    {
        _skip.Clicked = OnClick_SkipProfileCheck;
        _update.Clicked = static () => GameState.World.Interface.Tell(
            "A new version", "Get the new version where you got this one. Your look and progress stay on this machine.");
    }

    protected override void OnStart()
    {
        StartRoutine(Connect());
        StartRoutine(OfferToSkip());
    }

    /// <summary>Goes on with the account that was there at the last start.</summary>
    public void OnClick_SkipProfileCheck()
    {
        AudioManagerArchive.Instance.playAudioClick();
        var account = SaveGame.Instance.newJSON.jsonAccount;
        AllStaticMemberVariable.MP_PLAYERS_USER_NAME =
            account.USER_NAME == JSONAccount.Blank ? AllStaticMemberVariable.MP_PLAYERS_USER_NAME : account.getUserName();
        AllStaticMemberVariable.PLAYER_LOYALTY = account.LOYALTY_POINTS;
        AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED = account.LOYALTY_POINTS_TOTAL_COLLECTED;
        Proceed();
    }

    private IEnumerable<Wait> Connect()
    {
        _status.Text = AllStaticMemberVariable.BUILD_QUESSA_QZ ? "Connecting . . . " : "Checking Connection . . . ";
        if (!SaveGame.Instance.getUserAgreedToTermsAndPrivacy())
        {
            bool agreed = false;
            Root.Visible = false;
            Interface.Open<TermsDialog>(d => d.Agreed = () => agreed = true);
            yield return Wait.Until(() => agreed);
            Root.Visible = true;
            SaveGame.Instance.userAgreedToTermsAndPrivacy();
        }

        if (AllStaticMemberVariable.basicUser is not null)
        {
            Proceed();
        }

        // The own server of this game may still be starting.
        double patience = World.Time.RealNow + 10d;
        yield return Wait.Until(() => GameState.ServerAddress.Length > 0 || World.Time.RealNow > patience);
        for (float pause = 2f; ; pause = MathF.Min(pause * 1.6f, LongestPause))
        {
            var asked = WebApi.Ask("getBasicInformationV3");
            yield return Wait.For(asked);
            if (Records.TryFromJson<BasicUser>(asked.Result.Text) is { userName.Length: > 0 } profile)
            {
                Take(profile);
                yield break;
            }

            _status.Text = "Something went wrong - trying again";
            yield return Wait.RealSeconds(pause);
            _status.Text = "re-connecting . . .";
        }
    }

    private void Take(BasicUser profile)
    {
        BasicInformationMapper.mapBasicUser(profile);
        AllStaticMemberVariable.basicUser = profile;
        if (profile.latestVersionMsg == "UPDATE_GAME")
        {
            _status.Text = "A new Update is available . . . ";
            _update.Visible = true;
            return;
        }

        _status.Text = "Welcome " + profile.userName;
        Proceed();
    }

    private void Proceed()
    {
        if (_done)
        {
            return;
        }

        _done = true;
        AudioManagerArchive.Instance.playCinematic();
        QuessaStatistics.Instance.postGeneral("Lobby");
        Root.Visible = false;
        Ready?.Invoke();
    }

    private IEnumerable<Wait> OfferToSkip()
    {
        yield return Wait.RealSeconds(SkipAfter);
        _skip.Visible = true;
    }
}
