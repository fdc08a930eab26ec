using Microsoft.Extensions.Configuration;

namespace Kobura.Server;

/// <summary>How a server runs. The defaults suit a game that starts one for itself.</summary>
public sealed class ServerOptions
{
    /// <summary>Where to listen, such as "http://0.0.0.0:5080". Port 0 takes a free one.</summary>
    public string Urls { get; set; } = "http://127.0.0.1:0";

    /// <summary>Folder of the database and the keys; made when missing.</summary>
    public string Data { get; set; } = "server-data";

    /// <summary>Connection string of a PostgreSQL database; without one the data is in a file in <see cref="Data"/>.</summary>
    public string? Postgres { get; set; }

    /// <summary>Certificate file (PFX) for the https addresses among <see cref="Urls"/>.</summary>
    public string? Certificate { get; set; }

    public string? CertificatePassword { get; set; }

    /// <summary>Mail server ("host" or "host:port", with TLS), or a folder to write mails to. Without it the server sends none.</summary>
    public string? Mail { get; set; }

    public string MailFrom { get; set; } = "kobura@localhost";

    public string? MailUser { get; set; }

    public string? MailPassword { get; set; }

    /// <summary>How browsers reach this server, for links in mails.</summary>
    public string PublicAddress { get; set; } = "http://127.0.0.1:5080";

    /// <summary>Numbers of the accounts that administrate, such as "1, 12". Players find theirs on the account screen.</summary>
    public string Admins { get; set; } = "";

    /// <summary>Numbers of the accounts that moderate.</summary>
    public string Moderators { get; set; } = "";

    /// <summary>Whether the first account administrates: on a server inside a game it belongs to who owns it.</summary>
    public bool OldestIsAdmin { get; set; }

    /// <summary>Clients below this version are asked to update.</summary>
    public string OldestVersion { get; set; } = "1.0";

    /// <summary>Actions a second that one player may send for long; ten times as many at once.</summary>
    public int PlayerRate { get; set; } = 20;

    /// <summary>Actions a second that one address may send for long; ten times as many at once.</summary>
    public int AddressRate { get; set; } = 200;

    /// <summary>New accounts that one address may make in an hour.</summary>
    public int AccountsPerHour { get; set; } = 100;

    /// <summary>
    /// Reads arguments such as "--urls http://0.0.0.0:5080 --data FOLDER", and environment variables such as
    /// KOBURA_POSTGRES, the place for secrets.
    /// </summary>
    public static ServerOptions FromArguments(string[] args)
    {
        var options = new ServerOptions { Urls = "http://127.0.0.1:5080" };
        new ConfigurationBuilder().AddEnvironmentVariables("KOBURA_").AddCommandLine(args).Build().Bind(options);
        return options;
    }
}
