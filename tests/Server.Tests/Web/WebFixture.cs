/*
 * Runs a real server on a temporary folder and lets tests act as its players. Restart must have
 * run before Server is used: InitializeAsync calls it, and a test that makes its own fixture calls
 * it itself. Ask and Post go through HTTP, while Send hands a form straight to WebDesk. Change and
 * HoldChanges reach the database through scopes of the running server.
 */
using System.Data;
using System.Net;
using System.Security.Cryptography;
using System.Text.Json;
using Kobura.Server;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.SmallAvatars;
using Kobura.Server.Web;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Web;

/// <summary>
/// To test with PostgreSQL, set KOBURA_TEST_POSTGRES to a connection string without a database; each fixture makes its own and drops it.
/// </summary>
public sealed class WebFixture : IAsyncLifetime
{
    public const string QZ = "/api/qzVPS/mySQL_QZ_MarvostMultiplayerVPS.php";

    private static readonly string? PostgresServer = Environment.GetEnvironmentVariable("KOBURA_TEST_POSTGRES");

    private readonly HttpClient _http = new();

    public static bool IsPostgres => PostgresServer is not null;

    public string EditionPath { get; set; } = QZ;

    /// <summary>
    /// The last part of this path is also the name of the PostgreSQL database, so both are unique
    /// to a fixture and stay the same across restarts.
    /// </summary>
    public string Folder { get; } = Path.Combine(Path.GetTempPath(), "kobura-" + Guid.NewGuid().ToString("N"));

    public KoburaServer Server { get; private set; } = null!;

    public async ValueTask InitializeAsync() => await Restart();

    /// <summary>
    /// The old server ends before the new one opens the same folder and database, so accounts
    /// outlive a restart. Options don't: they are built afresh, and the change is applied last so
    /// that its values win.
    /// </summary>
    public async Task Restart(Action<ServerOptions>? change = null)
    {
        if (Server is not null)
        {
            await Server.DisposeAsync();
        }

        var options = new ServerOptions { Data = Folder, PlayerRate = 100_000, AddressRate = 100_000, AccountsPerHour = 1000 };
        options.Postgres = PostgresServer is null ? null : $"{PostgresServer};Database={Path.GetFileName(Folder)}";
        change?.Invoke(options);
        Server = await KoburaServer.StartAsync(options);
    }

    public async ValueTask DisposeAsync()
    {
        // The database is dropped through a context from the server's services, so this has to
        // come before the server is disposed.
        if (PostgresServer is not null)
        {
            using var scope = Server.Services.CreateScope();
            await scope.ServiceProvider.GetRequiredService<KoburaDb>().Database.EnsureDeletedAsync();
        }

        await Server.DisposeAsync();
        _http.Dispose();
        Directory.Delete(Folder, recursive: true);
    }

    /// <summary>Makes an account and returns the key of its device.</summary>
    public async Task<string> NewPlayer()
    {
        string device = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
        // The first request with a new device key makes the account, so the reply itself isn't
        // needed.
        await Profile(device);
        return device;
    }

    public async Task<JsonElement> Profile(string device) => JsonDocument.Parse(await Ask(device, "getBasicInformationV3")).RootElement;

    public async Task<string> Name(string device) => (await Profile(device)).GetProperty("userName").GetString()!;

    public Task Change(string device, Action<Player> change) => Change(device, (player, _) => change(player));

    public async Task Change(string device, Action<Player, KoburaDb> change)
    {
        using var scope = Server.Services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        // Devices are stored by the hash of their key, so the plain key can't be searched for.
        // SingleAsync throws if no player matches, or more than one.
        string key = DeviceKey.Hash(device)!;
        change(await db.Players.SingleAsync(p => db.Devices.Any(d => d.KeyHash == key && d.PlayerId == p.Id)), db);
        await db.SaveChangesAsync();
    }

    /// <summary>Lets the changes of these players wait until the result is disposed. With SQLite the changes of all players wait.</summary>
    public async Task<IDisposable> HoldChanges(params string[] devices)
    {
        // If the gate hands out an entry, that entry is the hold. If it returns null, the players
        // are locked one by one in a transaction instead.
        if (await Server.Services.GetRequiredService<ChangeGate>().Enter() is { } entered)
        {
            return entered;
        }

        var scope = Server.Services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        string[] keys = [.. devices.Select(static d => DeviceKey.Hash(d)!)];
        // The transaction is left uncommitted. Disposing the returned scope disposes the context
        // and so rolls the transaction back, which ends the hold.
        await db.Database.BeginTransactionAsync();
        foreach (long player in await db.Devices.Where(d => keys.Contains(d.KeyHash)).Select(static d => d.PlayerId).ToListAsync())
        {
            await db.Lock(player);
        }

        return scope;
    }

    public Task MarkVerified(string device) => Change(device, static p => p.Verified = true);

    /// <summary>The field "address" is also appended to the web address.</summary>
    public async Task<string> Ask(string? device, string func, params (string Name, string Value)[] fields)
    {
        using var response = await Post(device, func, fields);
        return await response.Content.ReadAsStringAsync();
    }

    public async Task<HttpResponseMessage> Post(string? device, string func, params (string Name, string Value)[] fields)
    {
        var form = fields.Select(static f => KeyValuePair.Create(f.Name, f.Value)).Append(new("version", "1.0.0"));
        if (device is not null)
        {
            // Fields are prepended in reverse, so the form begins with func, then user_phone_id if
            // there is a device, then the test's fields, and ends with version.
            form = form.Prepend(new("user_phone_id", device));
        }

        form = form.Prepend(new("func", func));

        // Without such a field the default tuple has a null value, which adds nothing to the
        // address. A value is added as it stands, so a query has to bring its own question mark.
        string query = fields.FirstOrDefault(static f => f.Name == "address").Value;
        return await _http.PostAsync(Server.Address + EditionPath + query, new FormUrlEncodedContent(form));
    }

    internal async Task<(int Status, string Reply)> Send(IFormCollection form, string from = "127.0.0.1")
    {
        await using var scope = Server.Services.CreateAsyncScope();
        var http = new DefaultHttpContext { RequestServices = scope.ServiceProvider };
        (http.Request.ContentType, http.Request.Scheme, http.Request.Host) = ("application/x-www-form-urlencoded", "http", new HostString("localhost"));
        (http.Request.ContentLength, http.Connection.RemoteIpAddress) = (0, IPAddress.Parse(from));
        // The form is set ready-made, so no body has to be read or parsed, and a test can pass
        // forms that an HTTP client wouldn't build.
        http.Features.Set<IFormFeature>(new FormFeature(form));
        http.Features.Set<IHttpMaxRequestBodySizeFeature>(new AnySize());
        string reply = await scope.ServiceProvider.GetRequiredService<WebDesk>().Answer(http, "QZ");

        // Sending the reply to a slow player must not hold one of the few connections to the database.
        Assert.Equal(ConnectionState.Closed, scope.ServiceProvider.GetRequiredService<KoburaDb>().Database.GetDbConnection().State);
        return (http.Response.StatusCode, reply);
    }

    /// <summary>
    /// Stores whatever limit is set and enforces none. A DefaultHttpContext has no such feature of
    /// its own.
    /// </summary>
    private sealed class AnySize : IHttpMaxRequestBodySizeFeature
    {
        public bool IsReadOnly => false;

        public long? MaxRequestBodySize { get; set; }
    }
}
