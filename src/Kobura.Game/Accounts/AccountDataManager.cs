/*
 * Shows the player's account and sends changes to the server. Load fetches the profile and
 * ShowProfile fills the fields from it. Name, password, e-mail and gender all go through Change,
 * which sends one request and updates the local state only in the success callback. Logging out
 * and deleting the account send their own requests and then restart the game.
 */
using Kobura.Engine;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Accounts;

[Screen("account")]
[MenuDoor("Account", "person", "Your name and how the server knows you", Order = 30, Group = MenuGroup.You)]
public sealed partial class AccountDataManager : SideMenu
{
    private bool _isForName;

    protected override string Title => "Account";

    protected override string Icon => "person";

    public static void OpenName(World world, SideMenu from)
    {
        Open(world, MenuDoor.FindMoreMenuEntry("account"), from);
        // The flag is read when the profile has come, not when the screen is built. WriteName then
        // puts the cursor in the name field.
        world.Interface.Screen<AccountDataManager>()?._isForName = true;
    }

    protected override void OnBuilt()
    {
        _changeName.Clicked = ChangeName;
        _name.Entered = _ => ChangeName();
        _changePassword.Clicked = ChangePassword;
        _password.Entered = _ => ChangePassword();
        _changeEmail.Clicked = ChangeEmail;
        _email.Entered = _ => ChangeEmail();
        Load();
    }

    private void Load()
    {
        // The fields stay hidden until a profile is there, because the change methods read
        // basicUser without a null check.
        _content.Visible = false;
        _state.Children.Clear();
        _state.Children.Add(new Spinner { Anchor = Anchor.Center });
        AccountProfile.Load(this, came =>
        {
            _state.Children.Clear();
            _content.Visible = came;
            if (came)
            {
                ShowProfile();
                if (_isForName)
                {
                    WriteName();
                }
            }
            else
            {
                // Load is handed on so that it can be run again; it starts by clearing this
                // message.
                _state.Children.Add(BlankState.Failed(Load));
            }
        });
    }

    private void ShowProfile()
    {
        // Not null here: AccountProfile.Load stores the profile before it reports success.
        var profile = AllStaticMemberVariable.basicUser!;
        _name.SetSilently(profile.userName);
        _email.SetSilently(profile.user_email);
        // An empty address gives the bare label. Otherwise "1" means confirmed, and any other
        // value counts as not confirmed.
        _emailState.Text = profile.user_email.Length == 0 ? "E-mail" : profile.confirmed == "1" ? "E-mail, confirmed" : "E-mail, not confirmed yet";
        _emailPart.Visible = profile.serverSendsMail;
        _number.Text = $"Account number: {profile.accountNumber}";
        ShowGender(profile.gender);
    }

    /// <summary>
    /// Any other value, such as an empty one, leaves both buttons unselected.
    /// </summary>
    private void ShowGender(string gender) => (_girl.Selected, _boy.Selected) = (gender == "female", gender == "male");

    private void ChangeName()
    {
        string name = _name.Text.Trim();
        // An unchanged name sends nothing and selects the text for typing instead. " Mia " is
        // trimmed first, so it counts as unchanged for Mia.
        if (name == AllStaticMemberVariable.basicUser!.userName)
        {
            WriteName();
            return;
        }

        // Both copies of the name must change together. BasicInformationMapper compares
        // MP_PLAYERS_USER_NAME with the next profile, and an outdated name there would look like
        // another account and reset runes, skills and dragons.
        Change(
            "changeUsername", _changeName, [new("user_name", name)], "Username has been updated",
            () => AllStaticMemberVariable.basicUser!.userName = AllStaticMemberVariable.MP_PLAYERS_USER_NAME = name);
    }

    private void WriteName()
    {
        Interface.Focus(_name);
        _name.Select(0, _name.Text.Length);
    }

    /// <summary>
    /// Sent exactly as typed, because spaces may belong to a password, whereas name and e-mail are
    /// trimmed. The field is emptied after success.
    /// </summary>
    private void ChangePassword() => Change(
        "changePassword", _changePassword, [new("user_password", _password.Text)], "Password has been updated", () => _password.Text = "");

    /// <summary>
    /// Nothing is stored locally on success; the address in basicUser stays until a profile is
    /// loaded again.
    /// </summary>
    private void ChangeEmail() =>
        Change("changeEmail", _changeEmail, [new("user_email", _email.Text.Trim())], "Open the link that we sent you", static () => { });

    /// <summary>
    /// The buttons are set from the new value only after the server has agreed, and the same value
    /// goes into basicUser so that a later ShowProfile shows it.
    /// </summary>
    private void ChangeGender(string gender) =>
        Change("changeGender", _genders, [new("user_sex", gender)], "Gender has been updated", () =>
        {
            AllStaticMemberVariable.basicUser!.gender = gender;
            ShowGender(gender);
            Interface.Notice("Your hair and clothes stay until you change them");
        });

    /// <summary>
    /// The pressed widget serves both as the lock against a repeated request and as the widget
    /// handed to Send. The done action runs before the sound and the notice, so the state is
    /// already new when the player hears of it.
    /// </summary>
    private void Change(string func, Widget pressed, ExtraParam[] fields, string success, Action done)
    {
        // Enter in a field must not send a second request.
        if (!pressed.IsUsable)
        {
            return;
        }

        // The status text is compared letter by letter, so its spelling must stay as it is. For
        // any other status the function returns null and supplies no message of its own.
        this.Send(func, pressed, _ =>
        {
            done();
            AudioManagerArchive.Instance.playAudioSucess();
            Interface.Notice(success, Roles.Success);
            AdsEngine.ShowAd();
        }, fields, static status => status == "USERNAME_ALRADY_EXISTS" ? "Username already exists" : null);
    }

    private static void Reload()
    {
        Restart.Go();
    }

    private void LogIn()
    {
        Interface.Open<LogInDialog>();
    }

    private void LogOut()
    {
        Interface.Ask("Log out?", "You can return with your name and password.", "Log out", () =>
            this.Send("logmeout", _leaving, static _ => Restart.Go(), asker: SaveGame.Instance));
    }

    /// <summary>
    /// The two ways to delete differ only in keepsFiles: "Delete" also resets the save game on this
    /// machine, while "Only the account" leaves it. "Cancel" has no action here.
    /// </summary>
    private void Delete() => Interface.Open<QuestionDialog>(d =>
    {
        (d.Title, d.Text) = (
            "Delete your account?",
            "Everything that belongs to it is lost for good, here and on the server. Letters stay with those who got them.\n\n"
            + "All accounts share what is on this machine: photos, looks, progress and what was built. Keep it if you have another account, or somebody else plays here.");
        (d.Yes, d.OnYes, d.Other, d.OnOther, d.No, d.IsDestructive) = ("Delete", () => Delete(keepsFiles: false), "Only the account", () => Delete(keepsFiles: true), "Cancel", true);
    });

    /// <summary>
    /// The save game is reset in the callback and not before sending, so a request that fails costs
    /// the player no local data. The restart comes after the reset.
    /// </summary>
    private void Delete(bool keepsFiles) => this.Send("deleteAccount", _leaving, _ =>
    {
        if (!keepsFiles)
        {
            SaveGame.Instance.resetJSON();
        }

        Restart.Go();
    }, asker: SaveGame.Instance);
}
