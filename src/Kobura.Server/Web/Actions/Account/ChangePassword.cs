using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>Sets the account's password and logs out all other devices. Field: "user_password". Reply: OK.</summary>
public sealed class ChangePassword(AccountBook accounts, Passwords passwords) : WebAction
{
    private string _hash = "";

    public override void Prepare(Ask ask) => _hash = passwords.HashNew(ask.Text("user_password"));

    public override async Task<string> Run(Ask ask)
    {
        await accounts.ChoosePassword(ask.Player, _hash, ask.DeviceHash!);
        return Reply.Ok();
    }
}
