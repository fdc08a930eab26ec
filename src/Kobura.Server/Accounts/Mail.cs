using System.Net;
using System.Net.Mail;
using Kobura.Server.Web;

namespace Kobura.Server.Accounts;

/// <summary>Sends mail through the server or into the folder of <see cref="ServerOptions.Mail"/>.</summary>
public sealed class Mail(ServerOptions options, ILogger<Mail> log)
{
    /// <summary>Refuses when this server sends no mail, or could not send this one.</summary>
    public async Task Send(string to, string subject, string text)
    {
        using var client = Client();
        using var message = new MailMessage(options.MailFrom, to, subject, text);
        try
        {
            await client.SendMailAsync(message).ConfigureAwait(false);
        }
        catch (SmtpException e)
        {
            log.LogError("Mail can't be sent: {Status}", e.StatusCode);
            throw new Refusal("The mail could not be sent, please try again later");
        }
    }

    public void CheckIsOn()
    {
        if (options.Mail is null)
        {
            throw new Refusal("This server sends no e-mail");
        }
    }

    private SmtpClient Client()
    {
        string to = options.Mail!;
        if (Path.IsPathRooted(to))
        {
            PrivateFolder.Make(to, isOurs: false);
            return new SmtpClient { DeliveryMethod = SmtpDeliveryMethod.SpecifiedPickupDirectory, PickupDirectoryLocation = to };
        }

        var server = new Uri("smtp://" + to);
        return new SmtpClient(server.Host, server.IsDefaultPort ? 587 : server.Port)
        {
            EnableSsl = true,
            Credentials = options.MailUser is { } user ? new NetworkCredential(user, options.MailPassword) : null,
        };
    }
}
