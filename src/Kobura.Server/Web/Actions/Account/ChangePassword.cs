using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Pacing;

namespace Kobura.Server.Web.Actions;

/// <summary>Sets the account's password; who came in with the old one is logged out. Field: user_password. Reply: OK.</summary>
[Allow(Who.Owner)]
[ReadsOnly]
[Slow]
public sealed class ChangePassword(AccountBook accounts, Passwords passwords, Changes changes, Pace pace) : WebAction
{
    private const string Wait = "Please wait a minute";

    public override async Task<string> Run(Ask ask)
    {
        // Who came in with the old one doesn't keep the owner from it.
        if (!pace.Allows($"password {ask.Device}", 5, 1, TimeSpan.FromMinutes(1)))
        {
            throw new Refusal(Wait);
        }

        string hash = passwords.Hash(ask.Text("user_password"), ask.Player.Name);
        return await changes.Make(ask.Player.Id, async () =>
        {
            if (await accounts.Find(ask.Device!).ConfigureAwait(false) != ask.Player.Id)
            {
                // The owner was faster, and the device is logged out.
                throw new Refusal(Wait);
            }

            ask.Player.PasswordHash = hash;
            await accounts.LogOutGuests(ask.Player, ask.Device!).ConfigureAwait(false);
            return Reply.Ok();
        }).ConfigureAwait(false);
    }
}
