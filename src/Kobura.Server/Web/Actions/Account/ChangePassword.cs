using Kobura.Protocol.Social;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Pacing;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Sets the account's password; who came in with the old one is logged out. Fields: user_password; old_password, without which the old one still opens the account on
/// this device for a week. Reply: OK.
/// </summary>
[ReadsOnly]
public sealed class ChangePassword(AccountBook accounts, Passwords passwords, Letters letters, Changes changes, Pace pace) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        // Most children choose a weak one first, some several. That is no guess at the old one, after a few of which they would have to wait.
        string chosen = ask.Text("user_password");
        Passwords.Check(chosen, await accounts.ReadOf(ask.Player.Id).ConfigureAwait(false));
        bool isKnown = await accounts.Knows(ask, passwords).ConfigureAwait(false);
        string hash = passwords.Hash(chosen);

        // Or the answer was lost, and they choose it once more.
        bool isStrange = !isKnown && ask.Player.PasswordHash is { } last && !passwords.IsRight(last, chosen);
        return await changes.Make(ask.Player.Id, async () =>
        {
            if (await accounts.Find(ask.Device!).ConfigureAwait(false) != ask.Player.Id)
            {
                // The owner was faster, and the device is logged out.
                throw new Refusal(AccountBook.Wait);
            }

            await accounts.ChoosePassword(ask.Player, hash, ask.Device!, isKnown).ConfigureAwait(false);
            if (isStrange && pace.Allows($"strange password of {ask.Player.Id}", 3, 3, TimeSpan.FromDays(1)))
            {
                // Else a classmate at the open game would have the account in a week, before the owner notices anything.
                await letters.Send(
                    ask.Player.Id, null, Letter.Warning,
                    "Somebody has chosen another password here, without the old one. If it wasn't you, choose your own again under \"Account\" within a week.")
                    .ConfigureAwait(false);
            }

            return Reply.Ok();
        }).ConfigureAwait(false);
    }
}
