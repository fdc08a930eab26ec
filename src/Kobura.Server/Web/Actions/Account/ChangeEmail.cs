using System.Net.Mail;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;

namespace Kobura.Server.Web.Actions;

/// <summary>Sends a link to a new e-mail address. The address counts once the player has opened the link. Field: "user_email". Reply: OK.</summary>
[ReadsOnly]
public sealed class ChangeEmail(KoburaDb db, Mail mail, Changes changes, RateLimits rates, ServerOptions options, IServer server) : WebAction
{
    private const int AccountMailsPerDay = 5, NetworkMailsPerDay = 50;

    public override async Task<string> Run(Ask ask)
    {
        mail.CheckIsOn();
        string address = ask.Text("user_email", 100).ToLowerInvariant();
        if (!MailAddress.TryCreate(address, out var parsed) || parsed.Address != address || !parsed.Host.Contains('.') || parsed.Host.EndsWith('.'))
        {
            throw new Refusal("Double-check your email!");
        }

        var day = TimeSpan.FromDays(1);
        if (!rates.Allows($"mails of {ask.Player.Id}", AccountMailsPerDay, AccountMailsPerDay, day) || !rates.Allows($"mails from {ask.ClientNetwork}", NetworkMailsPerDay, NetworkMailsPerDay, day))
        {
            throw new Refusal("There were many mails today, try again tomorrow");
        }

        string here = options.PublicAddress?.TrimEnd('/') ?? server.Features.Get<IServerAddressesFeature>()!.Addresses.First();
        string code = EmailConfirmation.NewCode(ask.Player), link = EmailConfirmation.Link(here, code);

        // The mail doesn't contain the player's name, which could be an insult to its receiver.
        await mail.Send(
            address, "Confirm your e-mail address",
            $"Hello,\n\nopen this link to confirm your address for the account with the number {ask.Player.Id}:\n{link}\n\n"
            + "Your number stands on the account screen of the game. Is it another one? Then don't: somebody else has written your address.\n");

        // The earlier link stays valid until the new mail is sent.
        await changes.Make(ask.Player.Id, async () =>
        {
            await db.Entry(ask.Player).ReloadAsync();
            EmailConfirmation.StoreAddress(ask.Player, address, code);
            return true;
        });
        return Reply.Ok();
    }
}
