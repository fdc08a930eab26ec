using System.Net;
using System.Net.Mail;
using Kobura.Server.Web;

namespace Kobura.Server.Accounts;

/// <summary>Sends mail through the server or into the folder of <see cref="ServerOptions.Mail"/>.</summary>
public sealed class Mail(ServerOptions options, ILogger<Mail> log)
{
    private const string NotSent = "The mail could not be sent, please try again later";

    /// <summary>Milliseconds.</summary>
    private const int Pause = 60_000;

    private long _pauseEnds;

    /// <summary>
    /// How long the mail server may take. After it was silent once, no mail is tried for a minute.
    /// </summary>
    public TimeSpan Longest { get; set; } = TimeSpan.FromSeconds(10);

    /// <summary>Refuses when this server sends no mail, or could not send this one.</summary>
    public async Task Send(string to, string subject, string text)
    {
        using var client = Client();
        using var message = new MailMessage(options.MailFrom, to, subject, text);
        using var limit = new CancellationTokenSource(Longest);
        try
        {
            await client.SendMailAsync(message, limit.Token).WaitAsync(limit.Token).ConfigureAwait(false);
        }
        catch (SmtpException e)
        {
            log.LogError("Mail can't be sent: {Status}", e.StatusCode);
            throw new Refusal(NotSent);
        }
        catch (OperationCanceledException)
        {
            log.LogError("Mail can't be sent: {Server} doesn't answer", options.Mail);
            _pauseEnds = Environment.TickCount64 + Pause;
            throw new Refusal(NotSent);
        }
    }

    /// <summary>Refuses when there is no use in trying.</summary>
    public void CheckIsOn()
    {
        if (options.Mail is null)
        {
            throw new Refusal("This server sends no e-mail");
        }

        if (Environment.TickCount64 < _pauseEnds)
        {
            throw new Refusal(NotSent);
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
