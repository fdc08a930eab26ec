using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Pacing;

namespace Kobura.Server.Web.Actions;

/// <summary>Sets the account's password. Field: user_password. Reply: OK.</summary>
[ReadsOnly]
public sealed class ChangePassword(Passwords passwords, Changes changes, Pace pace) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        if (!pace.Allows($"password {ask.Player.Id}", 5, 1, TimeSpan.FromMinutes(1)))
        {
            throw new Refusal("Please wait a minute");
        }

        string hash = passwords.Hash(ask.Text("user_password"));
        return await changes.Make(ask.Player.Id, () =>
        {
            ask.Player.PasswordHash = hash;
            return Task.FromResult(Reply.Ok());
        }).ConfigureAwait(false);
    }
}
