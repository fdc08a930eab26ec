using System.Net.Mail;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Pacing;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;

namespace Kobura.Server.Web.Actions;

/// <summary>Sets the e-mail address and sends a link there that confirms it. Field: user_email. Reply: OK.</summary>
[ReadsOnly]
public sealed class ChangeEmail(KoburaDb db, Mail mail, Changes changes, Pace pace, Efforts efforts, ServerOptions options, IServer server) : WebAction
{
    /// <summary>
    /// So many mails go to the same address at once, and then one a day: more than one person has accounts, and it can be a stranger's that somebody writes into all
    /// theirs.
    /// </summary>
    private const int Most = 4;

    public override async Task<string> Run(Ask ask)
    {
        mail.CheckIsOn();
        string address = ask.Text("user_email", 100);

        // With quotation marks one inbox would have any number of addresses.
        if (!MailAddress.TryCreate(address, out var parsed) || parsed.Address != address || !parsed.Host.Contains('.') || parsed.Host.EndsWith('.') || address.Contains('"'))
        {
            throw new Refusal("Double-check your email!");
        }

        const string Many = "There were many mails today, try again tomorrow";
        var day = TimeSpan.FromDays(1);
        string inbox = EmailConfirmation.Inbox(address);
        if (!pace.Allows($"mail from {ask.Address}", 20, 20, day))
        {
            efforts.Expect(ask, Many);
        }

        // Whoever uses up what a network may send leaves one to each who has played here before.
        if (!pace.Allows($"mail from {ask.Player.Id}", 5, 5, day)
            || (!pace.Allows($"any mail from {ask.Address}", 200, 200, day)
                && !pace.Allows($"own mail from {ask.Player.Id}", 1, 1, day))
            || !pace.Allows($"mails from {ask.Address} to {inbox}", Most, 1, day)

            // From elsewhere the owner still gets one.
            || (!pace.Allows($"mails to {inbox}", Most, 1, day) && !pace.Allows($"last mail from {ask.Address} to {inbox}", 1, 1, day * 7)))
        {
            throw new Refusal(Many);
        }

        string here = options.PublicAddress?.TrimEnd('/') ?? server.Features.Get<IServerAddressesFeature>()!.Addresses.First();
        string code = EmailConfirmation.NewCode(ask.Player), link = EmailConfirmation.Link(here, code);

        // Without the name: anybody could have whatever it says sent to any address. Whoever confirms one for a stranger can't be verified by it any more.
        await mail.Send(
            address, "Confirm your e-mail address",
            $"Hello,\n\nopen this link to confirm your address for the account with the number {ask.Player.Id}:\n{link}\n\n"
            + "Your number stands on the account screen of the game. Is it another one? Then don't: somebody else has written your address.\n")
            .ConfigureAwait(false);

        // Not before the mail is on its way: until then an earlier link holds.
        await changes.Make(ask.Player.Id, async () =>
        {
            // Another address can have come meanwhile. What is as it was before the mail would stay out: this code would confirm that one, whosever it is.
            await db.Entry(ask.Player).ReloadAsync().ConfigureAwait(false);
            EmailConfirmation.Await(ask.Player, address, code);
            return true;
        }).ConfigureAwait(false);
        return Reply.Ok();
    }
}
