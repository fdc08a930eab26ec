using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Pacing;

namespace Kobura.Server.Web.Actions;

/// <summary>Sets the account's password; who came in with the old one is logged out. Field: user_password. Reply: OK.</summary>
[ReadsOnly]
public sealed class ChangePassword(AccountBook accounts, Passwords passwords, Changes changes, Pace pace) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        if (!pace.Allows($"password {ask.Player.Id}", 5, 1, TimeSpan.FromMinutes(1)))
        {
            throw new Refusal("Please wait a minute");
        }

        string hash = passwords.Hash(ask.Text("user_password"), ask.Player.Name);
        return await changes.Make(ask.Player.Id, async () =>
        {
            ask.Player.PasswordHash = hash;
            await accounts.LogOutGuests(ask.Player, ask.Device!).ConfigureAwait(false);
            return Reply.Ok();
        }).ConfigureAwait(false);
    }
}
