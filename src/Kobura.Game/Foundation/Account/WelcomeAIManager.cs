/*
 * Gathers the player's days of play, missions, points and verification on one screen. Load shows a
 * spinner and starts Ask, which waits for the profile, sends all requests and then either fills
 * the screen or offers another try. Values that other screens use are stored on the way.
 * Afterwards EarnPoint and Verify update just their own part, without loading everything again.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Interface;

/// <summary>Greets the player: days of play, spins, missions and runes, and the way to a verified account.</summary>
[Screen("welcome")]
public sealed partial class WelcomeAIManager : SideMenu
{
    /// <summary>
    /// The count of points last shown, kept as a number so that EarnPoint can add to it.
    /// </summary>
    private int _owned;

    protected override string Title => "Welcome";

    protected override string Icon => "smile";

    protected override void OnBuilt()
    {
        _verify.Clicked = Verify;
        _earn.Clicked = EarnPoint;
        // First throws if no entry leads to "wheel", so Others has to contain one.
        _wheel.Clicked = () => Open(World, MenuDoor.Others.First(static d => d.Screen == "wheel"), this);
        Load();
    }

    private void Load()
    {
        _content.Visible = false;
        _state.Children.Clear();
        _state.Children.Add(new Spinner { Anchor = Anchor.Center });
        StartRoutine(Ask());
    }

    private IEnumerable<Wait> Ask()
    {
        // Null means that no answer has come yet. Either answer ends the wait, and the requests
        // below go out in both cases; their replies decide whether the screen can be filled.
        bool? came = null;
        AccountProfile.Ensure(this, isThere => came = isThere);
        yield return Wait.Until(() => came is not null);
        // All five requests start before the wait, so it lasts about as long as the slowest one
        // and not as long as their sum. Reading Result afterwards doesn't block.
        var days = WebApi.Ask("getIData");
        var missions = WebApi.Ask("getAccomplishedMissions");
        var progress = WebApi.Ask("amIverified");
        var secrets = WebApi.Ask("getSecrets");
        var points = WebApi.Ask("getRewardedPointsAndStats");
        yield return Wait.For(Task.WhenAll(days, missions, progress, secrets, points));
        // The |= only ever adds: once unlocked, the value stays true even if this reply doesn't
        // list it.
        SaveGame.Instance.newJSON.jsonConfig.UNLOCKED_CAP |= secrets.Result.Fields.Contains("CAPE");
        _state.Children.Clear();
        // Four replies have to be usable, and one failure sends the player to the retry notice.
        // The secrets aren't tested, so the screen still appears without them.
        if (Records.TryFromJson<PlayDays>(days.Result.Text) is { PlayStreak.Length: > 0 } played
            && Records.TryFromJson<VerificationProgress>(progress.Result.Text) is { textVerifyPlaytime.Length: > 0 } verified
            && missions.Result.Status is not ("" or "FAIL")
            && points.Result.IsOk && int.TryParse(points.Result[1], CultureInfo.InvariantCulture, out int owned))
        {
            Keep(played);
            // Has to be set before Show(played), which reads its length. "NONE" becomes an empty
            // array, so that the count is 0 and not 1.
            AllStaticMemberVariable.ACCOMPLISHED_MISSIONS = missions.Result.Text == "NONE" ? [] : missions.Result.Fields;
            Show(played);
            ShowPoints(owned);
            Show(verified);
            _content.Visible = true;
        }
        else
        {
            _state.Children.Add(BlankState.Failed("The server can't be reached.", Load));
        }
    }

    private static void Keep(PlayDays played)
    {
        AllStaticMemberVariable.MP_CLASS.SPINS_LEFT = played.SpinsLeft;
        // The record streak kept here is also what Skill reads to decide whether sharing photos is
        // earned.
        var kept = SaveGame.Instance.newJSON.jsonAI;
        (kept.rawPlayStreak, kept.rawPlayStreakRecord, kept.rawTotal) = (played.RawPlayStreak, played.RawPlayStreakRecord, played.RawTotal);
    }

    private void Show(PlayDays played)
    {
        _greeting.Text = AllStaticMemberVariable.MP_PLAYERS_USER_NAME;
        _streak.Text = played.PlayStreak;
        _record.Text = played.PlayStreakRecord;
        _total.Text = played.TotalTimesPlayed;
        _spins.Text = played.Spins;
        _nextSpins.Text = played.NextSpinsIn;
        _missions.Text = $"Missions: {AllStaticMemberVariable.ACCOMPLISHED_MISSIONS!.Length}";
        _runes.Text = $"Runes: {AllStaticMemberVariable.RUNES.TOTAL_RUNES}";
    }

    private void Show(VerificationProgress progress)
    {
        _verified.Text = progress.amIVerified ? "Your account is verified" : "Verify your account";
        _howTo.Text = progress.amIVerified ? "All rooms are open to you." : progress.textVerifyPlaytime;
        // One of three states applies: a verified account shows neither steps nor button, one that
        // is ready shows the button, and any other shows the steps.
        _steps.Visible = !progress.amIVerified && !progress.IsReady;
        _verify.Visible = !progress.amIVerified && progress.IsReady;
        // Cleared because this method runs again after Verify, which would otherwise double the
        // rows.
        _steps.Children.Clear();
        foreach (var (text, isDone) in new[] { ("Days", progress.xDaysOld), ("In a row", progress.xPlayStreak), ("Rune", progress.xRunes) })
        {
            _steps.Children.Add(new Row { Gap = 6f, Children = { new Icon(isDone ? "check" : "clock", 18f), new Label(text) } });
        }
    }

    private void ShowPoints(int count)
    {
        _owned = count;
        _points.Text = $"Points: {count}";
    }

    private void EarnPoint()
    {
        AudioManagerArchive.Instance.playAudioClick();
        // The point is requested only after the advert has been watched to the end, so leaving
        // early changes nothing.
        IAdverts.Usual.Show(World, () => this.Send("addRewardedPoint", _earn, _ =>
        {
            // Counted up here without asking for the total again: 4 becomes 5.
            ShowPoints(_owned + 1);
            AudioManagerArchive.Instance.playAudioSucess();
            Interface.Notice("You have earned a point", Roles.Success);
        }));
    }

    private void Verify()
    {
        AudioManagerArchive.Instance.playAudioClick();
        _verify.Enabled = false;
        WebApi.Ask(this, "verifyByPlaytime", null, reply =>
        {
            _verify.Enabled = true;
            // A reply with progress redraws the section, even if the account still isn't verified.
            // Without that text, the reply's message is shown as a failure and the section stays
            // as it was.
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
