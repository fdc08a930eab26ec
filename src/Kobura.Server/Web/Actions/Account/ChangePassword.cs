using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Pacing;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Sets the account's password; who came in with the old one is logged out. Fields: user_password; old_password, without which the old one still opens the account on
/// this device for a week. Reply: OK.
/// </summary>
[Allow(Who.Owner)]
[ReadsOnly]
[Slow]
public sealed class ChangePassword(AccountBook accounts, Passwords passwords, Changes changes) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        bool isKnown = await accounts.Knows(ask, passwords).ConfigureAwait(false);
        string hash = passwords.Hash(ask.Text("user_password"), ask.Player.Name);
        return await changes.Make(ask.Player.Id, async () =>
        {
            if (await accounts.Find(ask.Device!).ConfigureAwait(false) != ask.Player.Id)
            {
                // The owner was faster, and the device is logged out.
                throw new Refusal(AccountBook.Wait);
            }

            await accounts.ChoosePassword(ask.Player, hash, ask.Device!, isKnown).ConfigureAwait(false);
            return Reply.Ok();
        }).ConfigureAwait(false);
    }
}
