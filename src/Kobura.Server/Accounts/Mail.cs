/*
 * Sends plain-text mails by SMTP or, if the mail setting is a rooted path, writes them into that
 * folder as .eml files. CheckIsOn has to come before Send, which itself checks neither that mail
 * is set up nor that a pause is running. A delivery that times out starts the pause, so later
 * checks refuse at once instead of waiting again.
 */
using Kobura.Server.Web;
using MailKit.Net.Smtp;
using MailKit.Security;
using MimeKit;

namespace Kobura.Server.Accounts;

public sealed class Mail(ServerOptions options, ILogger<Mail> log)
{
    private const string NotSent = "The mail could not be sent, please try again later";

    private const int PauseAfterTimeoutMilliseconds = 60_000;

    private const int UsualPort = 587, TlsPort = 465;

    /// <summary>
    /// Counted in Environment.TickCount64, so setting the clock doesn't shift it; 0 means no
    /// timeout yet.
    /// </summary>
    private long _pauseEnds;

    /// <summary>
    /// One limit for the whole delivery: connecting, logging in and sending share it.
    /// </summary>
    public TimeSpan Timeout { get; set; } = TimeSpan.FromSeconds(10);

    public async Task Send(string to, string subject, string text)
    {
        using var limit = new CancellationTokenSource(Timeout);
        try
        {
            using var message = new MimeMessage { Subject = subject, Body = new TextPart("plain") { Text = text } };
            message.From.Add(MailboxAddress.Parse(options.MailFrom));
            message.To.Add(MailboxAddress.Parse(to));
            await Deliver(message, limit.Token);
        }
        catch (OperationCanceledException)
        {
            log.LogError("Mail can't be sent: {Server} doesn't answer", options.Mail);
            _pauseEnds = Environment.TickCount64 + PauseAfterTimeoutMilliseconds;
            throw new Refusal(NotSent);
        }
        catch (Exception e)
        {
            // Such errors start no pause, so the next mail is tried at once.
            log.LogError("Mail can't be sent: {Reason}", e.Message);
            throw new Refusal(NotSent);
        }
    }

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

    private async Task Deliver(MimeMessage message, CancellationToken end)
    {
        string to = options.Mail!;
        if (Path.IsPathRooted(to))
        {
            PrivateFolder.Make(to, isOurs: false);
            await message.WriteToAsync(Path.Combine(to, $"{Guid.NewGuid():N}.eml"), end);
            return;
        }

        var server = new Uri("smtp://" + to);
        // Without a port, "host" gets 587 and must offer STARTTLS, or connecting fails before the
        // password is sent; "host:465" uses TLS from the start.
        int port = server.IsDefaultPort ? UsualPort : server.Port;
        using var client = new SmtpClient();
        await client.ConnectAsync(server.Host, port, port == TlsPort ? SecureSocketOptions.SslOnConnect : SecureSocketOptions.StartTls, end);
        if (options.MailUser is { } user)
        {
            await client.AuthenticateAsync(user, options.MailPassword ?? "", end);
        }

        await client.SendAsync(message, end);
        await client.DisconnectAsync(quit: true, end);
    }
}
