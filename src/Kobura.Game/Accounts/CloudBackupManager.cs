/*
 * Lets the player copy the whole save to the server, bring the latest or the previous copy back,
 * or undo such a replacement from files kept on this machine. OnBuilt wires the buttons and asks
 * the server how old its copies are. Upload sends the save and then asks again. Download and the
 * undo rows both go through AskWhatStays, which settles what becomes of the shared things, and end
 * in Begin, which reports the result and restarts the game. The transfer buttons are off while a
 * request runs, so two transfers started here can't overlap.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Start;
using Kobura.Protocol.Accounts;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Accounts;

[Screen("backup")]
[MenuDoor("Back-up", "cloud", "A copy of everything on your server", Order = 80)]
public sealed partial class CloudBackupManager : SideMenu
{
    private const float TransferTimeoutSeconds = 60f;

    private const float NoticeSeconds = 1.5f;

    protected override string Title => "Back-up";

    protected override string Icon => "cloud";

    protected override bool IsShort => true;

    protected override void OnBuilt()
    {
        _update.Clicked = () => Interface.Ask(
            "Back up now?", "The copy on the server is replaced by all that you have now.", "Back up", Upload, "Not now");
        _load.Clicked = () => AskToLoad(isBefore: false);
        _loadPreviousCopy.Clicked = () => AskToLoad(isBefore: true);
        _undo.Children.Set(SaveGame.ReplacedFiles.Select(UndoRow));
        AskForLast();
    }

    private void AskToLoad(bool isBefore) => Interface.Ask(
        "Bring the back-up back?", "All that you have now on this machine is replaced by it.", "Bring it back", () => Download(isBefore), "Keep what I have", destroys: true);

    /// <summary>
    /// The text of the file is read here just to decide whether to ask about shared things; a file
    /// that can't be read counts as empty for that. GoBackTo gets the file's name, not this text.
    /// </summary>
    private void AskToUndo(string file) => Interface.Ask(
        "Back to what was here before?", "You have again what you had when you brought a back-up back.", "Go back",
        () => AskWhatStays(
            GameState.Storage.TryReadText(file) ?? "",
            keeps => Begin(SaveGame.Instance.GoBackTo(file, keeps), "All is as it was before. The game starts anew with it.")),
        "Not now", destroys: true);

    /// <summary>
    /// Passes on whether the player's own shared things stay: false replaces them, true keeps them.
    /// A back-up without other shared files needs no question and goes on with false. "Cancel"
    /// never calls done, so the save stays untouched.
    /// </summary>
    private void AskWhatStays(string backup, Action<bool> done)
    {
        if (!SaveGame.HasOtherSharedFiles(backup))
        {
            done(false);
            return;
        }

        Interface.Open<QuestionDialog>(d =>
        {
            (d.Title, d.Text) = ("Replace what you have made, too?", "All games share lands, worlds, poses and handmade things. Yours may be newer than the back-up.");
            (d.Yes, d.OnYes, d.Other, d.OnOther, d.No, d.IsDestructive) = ("Replace them", () => done(false), "Keep mine", () => done(true), "Cancel", true);
        });
    }

    private void AskForLast()
    {
        Show(new Spinner { Size = 24f });
        WebApi.Ask(this, "getSafeGamePreview", null, reply =>
        {
            // A usable reply has at least two fields and no "FAIL". Otherwise the transfer buttons
            // stay off until "Try again" gets one. Field 1 is the age of the last copy, field 2
            // that of the one before it.
            bool isKnown = reply.Fields.Length > 1 && reply.Status != "FAIL";
            Show(isKnown ? new Label(TextOf(reply)) { Name = "last", Bold = true } : Trouble(reply));
            _previousCopyRow.Visible = Seconds(reply[2]) > 0;
            _previousCopyDate.Text = Dates.DayAndTime(DateTime.Now.AddSeconds(-Seconds(reply[2])));
            EnableButtons(isKnown);
        });
    }

    /// <summary>
    /// The server tells ages in seconds, not dates, so its time zone doesn't matter: 3600 received
    /// at 15:00 shows as 14:00. Without an age above zero the reply's status is shown instead.
    /// </summary>
    private static string TextOf(ApiReply reply) =>
        Seconds(reply[1]) is > 0 and var seconds ? $"Last back-up: {Dates.DayAndTime(DateTime.Now.AddSeconds(-seconds))}" : reply.Status;

    /// <summary>
    /// What can't be read as a number becomes 0, which the callers take as "there is no such copy".
    /// </summary>
    private static long Seconds(string field) => long.TryParse(field, CultureInfo.InvariantCulture, out long seconds) ? seconds : 0;

    private Row Trouble(ApiReply reply)
    {
        string text = reply.Status == "FAIL" ? reply.Message : BlankState.NoServerText;
        return new Row { Gap = 12f, Children = { new Label(text) { Grow = 1f }, new Button("Try again", AskForLast) { Name = "again" } } };
    }

    private void Upload()
    {
        string all = SaveGame.Instance.giveMeJSONasStringEncrypted();
        // Checked before anything is sent, so a save that is too long costs no transfer. One of
        // exactly the greatest length still goes.
        if (all.Length > BackUpRules.MostSaveCharacters)
        {
            Fail("This is too much for a back-up. Delete kept animations that you don't need any more");
            return;
        }

        EnableButtons(false);
        WebApi.Ask(this, "updateBackup", [new("user_safe_game", all)], reply =>
        {
            EnableButtons(true);
            if (reply.IsOk)
            {
                AudioManagerArchive.Instance.playAudioSucess();
                Interface.Notice("Back-up has been successfully updated!", Roles.Success);
                AskForLast();
            }
            else
            {
                Fail(reply.Status == "FAIL" ? reply.Message : reply.Text);
            }
        }, timeoutSeconds: TransferTimeoutSeconds);
    }

    private void Download(bool isBefore)
    {
        EnableButtons(false);
        WebApi.Ask(this, "loadBackup", isBefore ? [new("before", "1")] : null, reply =>
        {
            EnableButtons(true);
            // This must come before the other cases: "empty" is neither blank nor a "FAIL", so it
            // would otherwise be handed to replaceJSON as if it were a save.
            if (reply.Text == "empty")
            {
                Fail("There is no back-up yet. Nothing was changed.");
            }
            else if (reply.Text.Length == 0 || reply.Status == "FAIL")
            {
                Fail(reply.Message);
            }
            else
            {
                AskWhatStays(reply.Text, keeps => Begin(SaveGame.Instance.replaceJSON(reply.Text, keeps), "Your back-up is here. The game starts anew with it."));
            }
        }, timeoutSeconds: TransferTimeoutSeconds);
    }

    /// <summary>
    /// The save has already been replaced, or not, when this runs, as the caller works out isBack
    /// first. What is left is to tell the player and to restart.
    /// </summary>
    private void Begin(bool isBack, string news)
    {
        if (!isBack)
        {
            Fail("The back-up can't be brought back. Nothing was changed.");
            return;
        }

        AudioManagerArchive.Instance.playAudioSucess();
        Interface.Notice(news, Roles.Success);
        // Nothing turns the buttons on again, so no transfer or undo can begin in the short time
        // before the scene changes.
        EnableButtons(false);
        _undo.Enabled = false;
        StartRoutine(StartAnew());
    }

    private static IEnumerable<Wait> StartAnew()
    {
        yield return Wait.RealSeconds(NoticeSeconds);
        LoadingScene.Go(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());
    }

    private void Fail(string why)
    {
        AudioManagerArchive.Instance.playEffectError();
        Interface.Notice(why.Length > 0 ? why : ApiReply.GeneralError, Roles.Failure);
    }

    private void EnableButtons(bool on) => _update.Enabled = _load.Enabled = _loadPreviousCopy.Enabled = on;

    private void Show(Widget state)
    {
        _state.Children.Clear();
        _state.Children.Add(state);
    }
}
