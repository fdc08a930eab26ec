/*
 * Logs the player in to an existing account. After a good answer, Dress fetches the look last worn
 * there, and the game restarts so that everything begins with that account.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Accounts;

[Screen("log-in")]
public sealed partial class LogInDialog : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    protected override void OnBuilt()
    {
        _name.Entered = _ => _password.Focus();
        _password.Entered = _ => LogIn();
        _logIn.Clicked = LogIn;
    }

    protected override void OnShown() => _name.Focus();

    private void LogIn()
    {
        // The Enter key in the password field gets here without the button, so the button's state
        // must be checked to stop a second request.
        if (!_logIn.IsUsable)
        {
            return;
        }

        this.Send(
            "loginSurvival",
            _logIn,
            _ => Dress(_name.Text.Trim()),
            [new ExtraParam("user_name", _name.Text.Trim()), new ExtraParam("user_password", _password.Text)],
            static status => status == "WRONG_USERNAME_OR_PASSWORD" ? "Wrong username or password" : null,
            SaveGame.Instance);
    }

    private void Dress(string name) => WebApi.Ask(this, "getEquipment", [new("user_name", name)], reply =>
    {
        // If no look can be read, the present one stays. The restart follows either way, as the
        // login has already happened.
        if (EquippedKoburaTransfer.ReadBase64(reply.Text) is { } last)
        {
            AvatarStyle.Current.Keep(last.ToWorn());
            SaveGame.Instance.autoSaveReturn();
        }

        Restart.Go();
    });
}
