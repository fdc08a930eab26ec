/*
 * Two routines start together: Connect asks for consent and fetches the profile, while OfferToSkip
 * shows a way out after a while. A known user, a choice to play offline and a fetched profile all
 * end in Proceed. Its work runs only once, guarded by _done: it hides this screen and calls Ready,
 * which opens the menu.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Start;

/// <summary>Identifies the player before the start menu opens: first the terms, then the profile from the server.</summary>
[Screen("account-start")]
public sealed partial class MainRegistrationCanvas : Screen
{
    internal const float SkipOfferSeconds = 20f;

    /// <summary>
    /// Keeps each step on screen long enough to be seen, even if its work takes no time.
    /// </summary>
    private const float LeastStepSeconds = 0.15f;
    private bool _done;

    public Action? Ready { get; set; }

    /// <summary>
    /// The player can't leave this screen by going back; the ways out lead through Proceed.
    /// </summary>
    protected override void OnBack() { }

    protected override void OnBuilt()
    {
        _skip.Clicked = OnClick_SkipProfileCheck;
        _update.Clicked = () => ExplainUpdate(Interface);
    }

    protected override void OnStart()
    {
        StartRoutine(Connect());
        StartRoutine(OfferToSkip());
    }

    public void OnClick_SkipProfileCheck()
    {
        // Connect checks this flag too, so a later visit goes on alone as soon as consent is
        // given.
        AccountProfile.HasChosenOffline = true;
        GoOnAlone();
    }

    private void GoOnAlone()
    {
        var account = SaveGame.Instance.newJSON.jsonAccount;
        // A blank name in the save keeps the player name that is already set.
        AllStaticMemberVariable.MP_PLAYERS_USER_NAME =
            account.USER_NAME == JSONAccount.Blank ? AllStaticMemberVariable.MP_PLAYERS_USER_NAME : account.getUserName();
        AllStaticMemberVariable.PLAYER_LOYALTY = account.LOYALTY_POINTS;
        AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED = account.LOYALTY_POINTS_TOTAL_COLLECTED;
        Proceed();
    }

    internal static void ExplainUpdate(UserInterface screens) => screens.Open("dialogs/update");

    private IEnumerable<Wait> Connect()
    {
        _status.Text = AllStaticMemberVariable.BUILD_QUESSA_QZ ? "Connecting . . . " : "Checking Connection . . . ";
        yield return Wait.Run(Show(StartStep.Start, StartStep.StandBy, StartStep.SaveGame));
        // Comes before both short cuts below, so neither a known user nor an offline player gets
        // past the terms.
        yield return Wait.Run(TermsDialog.EnsureConsent(this));
        if (AllStaticMemberVariable.basicUser is not null)
        {
            Proceed();
        }
        else if (AccountProfile.HasChosenOffline)
        {
            GoOnAlone();
        }

        // Also reached after the short cuts: the menu is then open already, the profile is still
        // fetched, and the later call of Proceed returns at once.
        yield return Wait.Run(Show(StartStep.Updates, StartStep.Profile));
        BasicUser? profile = null;
        yield return Wait.Run(AccountProfile.LoadUntilSuccess(World, came => profile = came, status =>
        {
            _status.Text = status;
            _step.Show(StartStep.Unreachable);
        }));
        // The callback above has set the profile by now, since the routine before ends only with
        // success.
        yield return Wait.Run(Take(profile!));
    }

    private IEnumerable<Wait> Take(BasicUser profile)
    {
        // Both values are read before AccountProfile.Take receives the profile, as they compare it
        // with the name from before.
        bool isNew = SaveGame.Instance.newJSON.jsonAccount.USER_NAME == JSONAccount.Blank;
        bool isKnown = profile.userName == AllStaticMemberVariable.MP_PLAYERS_USER_NAME;
        AccountProfile.Take(profile);
        // Stops without Proceed. The player goes on with the skip button, which therefore appears
        // here without its usual delay.
        if (profile.latestVersionMsg == "UPDATE_GAME")
        {
            _status.Text = "A new Update is available . . . ";
            _update.Visible = _skip.Visible = true;
            yield break;
        }

        _status.Text = profile.userName;
        yield return Wait.Run(isNew ? Show(StartStep.Account, StartStep.End, StartStep.Welcome) : Show(StartStep.End, StartStep.Welcome));
        Proceed();
        if (isNew && EditionHas.FooterMenu && !isKnown)
        {
            Interface.Notice($"You are \"{profile.userName}\" now. You can change your name under You, on the page Account.");
        }
    }

    private IEnumerable<Wait> Show(params StartStep[] steps)
    {
        // Editions without the footer menu show no steps and so don't wait either.
        foreach (var step in EditionHas.FooterMenu ? steps : [])
        {
            _step.Show(step);
            yield return Wait.RealSeconds(LeastStepSeconds);
        }
    }

    private void Proceed()
    {
        if (_done)
        {
            return;
        }

        // Set before Ready is called, so a call of Proceed from within it returns at once.
        _done = true;
        AudioManagerArchive.Instance.playCinematic();
        QuessaStatistics.Instance.postGeneral("Lobby");
        // The screen is hidden and not closed, as Connect may still have a profile to fetch and a
        // notice to show.
        Root.Visible = false;
        Ready?.Invoke();
        // Comes after Ready, when the menu has been opened. The name is cleared first, so the
        // player is told only once. A backup time means that an older state was restored; without
        // one the player has a new account.
        if (GameState.UnreadableDataName is { } aside)
        {
            GameState.UnreadableDataName = null;
            if (GameState.RestoredBackupTime is { } day)
            {
                Interface.Tell("Your account was damaged", $"It is as it was on {Dates.DayAndTime(day.ToLocalTime())}. What came after that couldn't be read any more.");
            }
            else
            {
                Interface.Tell("You have a new account", $"This version of the game can't read your earlier one. Nothing is deleted: it is kept as \"{aside}\".");
            }
        }
    }

    private IEnumerable<Wait> OfferToSkip()
    {
        yield return Wait.RealSeconds(SkipOfferSeconds);
        _skip.Visible = true;
    }
}
