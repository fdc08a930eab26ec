/*
 * Runs the welcome screen, which gathers points, spins, runes, loyalty and verification in one
 * place. Greet opens it from the start scene once, and OpenVerification opens it for its last
 * card. Building the screen wires the buttons and starts Load, whose routine Ask collects all
 * replies before the content is shown. The two static methods set flags on the screen after
 * opening it, and these steer the keyboard focus and the scrolling.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Accounts;

[Screen("welcome")]
[MenuDoor("Welcome", "smile", "Collect points, spin, take runes", Order = 10, Group = MenuGroup.Prizes)]
public sealed partial class WelcomeAIManager : SideMenu
{
    /// <summary>
    /// Read by Ask after its requests have finished, so it can still be set just after the screen
    /// was opened.
    /// </summary>
    private bool _showsVerification;
    private bool _isGreeting;

    protected override string Title => "Welcome";

    protected override string Icon => "smile";

    /// <summary>
    /// Points the focus at the start menu's Play button if the screen opened by itself; null gives
    /// no wish of its own.
    /// </summary>
    protected override Widget? FirstFocus => _isGreeting ? Interface.Find("Play") : null;

    /// <summary>
    /// Does nothing beyond the untold prize if the edition has no wheel or no basic user is known.
    /// The first call that gets past this check opens the screen; later ones only reload the
    /// progress, because iwasHere stays set.
    /// </summary>
    public static void Greet(Component startScene)
    {
        UntoldPrize.Tell(startScene);
        if (!EditionHas.WheelOfFortune || AllStaticMemberVariable.basicUser is null)
        {
            return;
        }

        if (AllStaticMemberVariable.iwasHere)
        {
            startScene.StartRoutine(PlayerProgress.Load(static _ => { }));
        }
        else
        {
            AllStaticMemberVariable.iwasHere = true;
            Open(startScene.World, MenuDoor.FindMoreMenuEntry("welcome"));

            // The welcome opens by itself, so the keyboard's focus stays at the start menu.
            var screens = startScene.World.Interface;
            screens.Screen<WelcomeAIManager>()?._isGreeting = true;
            // Opening may already have moved the focus, so it is put back by hand. If nothing has
            // focus, none is given.
            if (screens.Focused is not null && screens.Find("Play") is { } play)
            {
                screens.FocusByKey(play);
            }
        }
    }

    public static void OpenVerification(World world, SideMenu? from = null)
    {
        Open(world, MenuDoor.FindMoreMenuEntry("welcome"), from);
        world.Interface.Screen<WelcomeAIManager>()?._showsVerification = true;
    }

    protected override void OnBuilt()
    {
        _verify.Clicked = Verify;
        _extras.Clicked = () => Open(World, MenuDoor.FindMoreMenuEntry("extras"), this);
        _wheel.Clicked = () => Open(World, MenuDoor.FindMoreMenuEntry("wheel"), this);
        _toRunes.Clicked = () => Open(World, MenuDoor.FindMoreMenuEntry("runes"), this);
        _edit.Clicked = () => AccountDataManager.OpenName(World, this);
        _portrait.Children.Add(_avatar);
        // Both the picture and the button below it lead to the same page.
        _picture.Clicked = _portrait.Clicked = () => Open(World, MenuDoor.FindMoreMenuEntry("picture"), this);
        Load();
    }

    /// <summary>
    /// Also serves as the retry action of the failure message, so it has to reset everything: it
    /// hides old content and replaces the message with a spinner.
    /// </summary>
    private void Load()
    {
        _content.Visible = false;
        _state.Children.Clear();
        _state.Children.Add(new Spinner { Anchor = Anchor.Center });
        StartRoutine(Ask());
    }

    private IEnumerable<Wait> Ask()
    {
        // Three states: null while the profile is still being fetched, then true or false. The
        // wait ends on either; a missing profile is not handled here but shows up through the
        // replies below.
        bool? came = null;
        AccountProfile.Ensure(this, isThere => came = isThere);
        yield return Wait.Until(() => came is not null);
        // The requests are started without waiting for each one, so they overlap and the player
        // waits about as long as the slowest takes.
        var progress = WebApi.Ask("amIverified");
        var points = WebApi.Ask("getRewardedPointsAndStats");
        PlayDays? played = null;
        var loyalty = WebApi.Ask("getUsernameAndLoyaltyPoints");
        var runes = WebApi.Ask("getRuneTasks");
        // The picture isn't awaited and doesn't decide success; without one the avatar gets no
        // picture and frame 0.
        PlayerPicture.Load(this, came => (_avatar.Picture, _avatar.Frame) = (came?.Picture, came?.Frame ?? 0));
        yield return Wait.Run(PlayerProgress.Load(came => played = came));
        yield return Wait.For(Task.WhenAll(progress, points, loyalty, runes));
        _state.Children.Clear();
        // Everything checked here must be there, or the whole screen counts as failed. The text
        // length is tested because JSON of another shape could still give an object whose texts
        // are empty. The loyalty card comes last, so it is only filled when the other checks have
        // passed.
        if (played is not null
            && Records.TryFromJson<VerificationProgress>(progress.Result.Text) is { textVerifyPlaytime.Length: > 0 } verified
            && points.Result.IsOk && int.TryParse(points.Result[1], CultureInfo.InvariantCulture, out int owned)
            && _loyalty.Show(loyalty.Result))
        {
            Show(played);
            // Rune tasks are optional: an unreadable reply counts as 0 waiting and doesn't fail
            // the screen.
            ShowRunes(Records.TryFromJson<RuneTasks>(runes.Result.Text)?.Waiting ?? 0);
            _points.Text = $"Unlock points: {owned}";
            Show(verified);
            _content.Visible = true;
            if (_showsVerification)
            {
                // The card about verification is the last one.
                _content.ScrollToEnd();
            }
        }
        else
        {
            _state.Children.Add(BlankState.Failed(Load));
        }
    }

    private void Show(PlayDays played)
    {
        _greeting.Text = AllStaticMemberVariable.MP_PLAYERS_USER_NAME;
        // The value is a number of days kept as text: "1" gives "Played yesterday" and "5" gives
        // "Played 5 days ago". Empty and "0" get a neutral greeting.
        _played.Text = AllStaticMemberVariable.MP_CLASS.MP_LAST_TIME_PLAYED switch
        {
            "" or "0" => "Nice to have you here!",
            "1" => "Played yesterday",
            var days => $"Played {days} days ago",
        };
        _streak.Text = played.PlayStreak;
        _record.Text = played.PlayStreakRecord;
        _total.Text = played.TotalTimesPlayed;
        _spins.Text = played.Spins;
        _nextSpins.Text = played.NextSpinsIn;
    }

    private void ShowRunes(int waiting)
    {
        _runes.Text = $"Runes: {Runes.Total}/{Runes.CountInEdition}";
        _waitingRunes.Text = waiting == 0 ? "For what you have done" : $"Waiting for you: {waiting}";
        (_toRunes.Text, _toRunes.Role) = waiting == 0 ? ("See tasks", Roles.Button) : ("Take", Roles.Primary);
    }

    /// <summary>
    /// Switches the card between three forms. A verified player sees only the two texts; one who is
    /// ready gets the verify button; anyone else gets the list of steps. It also stores the result
    /// in basicUser, which must not be null here.
    /// </summary>
    private void Show(VerificationProgress progress)
    {
        AllStaticMemberVariable.basicUser!.af = progress.amIVerified;
        _verified.Text = progress.amIVerified ? "Your account is verified" : "Verify your account";
        _why.Visible = !progress.amIVerified;
        _howTo.Text = progress.amIVerified ? "All rooms are open to you." : progress.textVerifyPlaytime;
        _email.Visible = !progress.amIVerified && progress.verifyEmail;
        _email.Text = progress.textVerifyEmail;
        _steps.Visible = !progress.amIVerified && !progress.IsReady;
        _verify.Visible = !progress.amIVerified && progress.IsReady;
        // This method runs again after Verify, so the old rows must go first or they would appear
        // twice.
        _steps.Children.Clear();
        foreach (var (text, isDone) in new[] { ("Days", progress.xDaysOld), ("In a row", progress.xPlayStreak), ("Rune", progress.xRunes) })
        {
            _steps.Children.Add(new Row { Gap = 6f, Children = { new Icon(isDone ? "check" : "clock", 18f), new Label(text) } });
        }
    }

    private void Verify()
    {
        // Stays off until the reply comes, so a second click can't send the request twice.
        _verify.Enabled = false;
        WebApi.Ask(this, "verifyByPlaytime", null, reply =>
        {
            _verify.Enabled = true;
            // A readable reply redraws the card even if the account still isn't verified; the
            // message is shown only when no progress came back.
            if (Records.TryFromJson<VerificationProgress>(reply.Text) is { textVerifyPlaytime.Length: > 0 } progress)
            {
                Show(progress);
            }
            else
            {
                Interface.Notice(reply.Message, Roles.Failure);
            }
        });
    }
}
