/*
 * Holds the server's settings and reads them from the command line and the environment. The public
 * instance properties are themselves the list of options: FromArguments matches arguments to their
 * names, and Help prints those names with their descriptions. Defaults apply first, environment
 * variables replace them, and arguments replace both.
 */
using System.ComponentModel;
using System.Reflection;

namespace Kobura.Server;

/// <summary>
/// Renaming a property also renames its argument and its environment variable. A new one needs a
/// Description, or Help fails on the missing attribute.
/// </summary>
public sealed class ServerOptions
{
    /// <summary>
    /// Port 0 suits options made in code; FromArguments sets a fixed port instead, so that a server
    /// started by hand has a known address.
    /// </summary>
    [Description("Where to listen, such as http://0.0.0.0:5080; port 0 takes a free one")]
    public string Urls { get; set; } = "http://127.0.0.1:0";

    [Description("Folder of the database and the keys; made when missing")]
    public string Data { get; set; } = "server-data";

    [Description("Connection string of a PostgreSQL database; without one the data is in a file in the folder")]
    public string? Postgres { get; set; }

    [Description("Certificate file (PFX) for https addresses")]
    public string? Certificate { get; set; }

    [Description("Password of the certificate file")]
    public string? CertificatePassword { get; set; }

    [Description("Mail server (\"host\" or \"host:port\", with TLS), or a folder to write mails to; without it none are sent")]
    public string? Mail { get; set; }

    [Description("Sender of the mails")]
    public string MailFrom { get; set; } = "kobura@localhost";

    [Description("Name at the mail server")]
    public string? MailUser { get; set; }

    [Description("Password at the mail server")]
    public string? MailPassword { get; set; }

    [Description("How browsers reach this server, for links in mails, such as https://play.example.org")]
    public string? PublicAddress { get; set; }

    [Description("Addresses or networks of reverse proxies in front of this server, such as \"10.0.0.2, 10.1.0.0/16\"; the server takes the players' addresses from their headers")]
    public string TrustedProxies { get; set; } = "";

    [Description("Numbers of the accounts that administrate, such as \"1, 12\"; players find theirs on the account screen")]
    public string Admins { get; set; } = "";

    [Description("Numbers of the accounts that moderate")]
    public string Moderators { get; set; } = "";

    /// <summary>
    /// On the command line this needs its value too: "--oldestisadmin" alone is refused,
    /// "--oldestisadmin=true" works.
    /// </summary>
    [Description("\"true\" if the first account administrates, as on a server inside a game, where it belongs to the owner")]
    public bool OldestIsAdmin { get; set; }

    [Description("Days in a row that a player must have played before the account can be verified")]
    public int DaysToVerify { get; set; } = 3;

    [Description("Clients below this version are asked to update")]
    public string OldestVersion { get; set; } = "1.0";

    [Description("Actions a second that one player may send on average; ten times as many at once")]
    public int PlayerRate { get; set; } = 20;

    [Description("Actions a second that one address may send on average; ten times as many at once")]
    public int AddressRate { get; set; } = 200;

    [Description("New accounts that one address may make in an hour")]
    public int AccountsPerHour { get; set; } = 100;

    /// <summary>
    /// Names are padded to 20 characters so that the descriptions line up.
    /// </summary>
    public static string Help => string.Join('\n', [
        "Kobura.Server: web actions and rooms for the game",
        "",
        .. All.Select(static o => $"  --{o.Name.ToLowerInvariant(),-20}{o.GetCustomAttribute<DescriptionAttribute>()!.Description}"),
        "",
        "Each can also be an environment variable, such as KOBURA_POSTGRES: the place for secrets.",
    ]);

    /// <summary>
    /// Asking for instance properties only keeps the static Help from becoming an option.
    /// </summary>
    private static PropertyInfo[] All => typeof(ServerOptions).GetProperties(BindingFlags.Public | BindingFlags.Instance);

    /// <summary>
    /// Throws an ArgumentException for an unknown name, a missing value or one of the wrong type.
    /// When an option is given twice, the last one counts.
    /// </summary>
    public static ServerOptions FromArguments(string[] args)
    {
        Dictionary<string, string?> given = [];
        for (int i = 0; i < args.Length; i++)
        {
            // Splitting into two parts at most keeps further equals signs in the value:
            // "--postgres=Host=db" gives "--postgres" and "Host=db".
            string[] parts = args[i].Split('=', 2);
            var option = All.FirstOrDefault(o => parts[0].Equals("--" + o.Name, StringComparison.OrdinalIgnoreCase))
                ?? throw new ArgumentException($"Unknown option \"{parts[0]}\"; --help lists all");
            // Without an equals sign the next argument is the value, and ++i keeps the loop from
            // reading it as an option. A value that starts with two dashes therefore needs the
            // form with the equals sign.
            string value = parts.Length == 2 ? parts[1]
                : i + 1 < args.Length && !args[i + 1].StartsWith("--", StringComparison.Ordinal) ? args[++i]
                : throw new ArgumentException($"{parts[0]} needs a value");
            // Checking the type here, such as "abc" for a number, gives an error that names the
            // option as it was typed.
            given[option.Name] = TypeDescriptor.GetConverter(option.PropertyType).IsValid(value) ? value
                : throw new ArgumentException($"{parts[0]} can't be \"{value}\"");
        }

        var options = new ServerOptions { Urls = "http://127.0.0.1:5080" };
        // The order matters: the source added last wins, so arguments go after the environment.
        new ConfigurationBuilder().AddEnvironmentVariables("KOBURA_").AddInMemoryCollection(given).Build().Bind(options);
        return options;
    }
}
