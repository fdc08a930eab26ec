using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;

namespace Kobura.Server;

public sealed class KoburaServer : IAsyncDisposable
{
    private const int MostLockWaitMilliseconds = 5000;

    private readonly WebApplication _app;
    private readonly DataHold? _hold;

    private readonly ServerOptions _options;

    private KoburaServer(WebApplication app, ServerOptions options, DataHold? hold)
    {
        (_app, _options, _hold) = (app, options, hold);
        Address = app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First();
        hold?.Publish(Address);
    }

    /// <summary>Has no slash at the end.</summary>
    public string Address { get; }

    /// <summary>New name of a damaged or outdated database that the server replaced; null for none.</summary>
    public string? ReplacedDatabase { get; private init; }

    /// <summary>Time of the copy that replaced the database; null for none.</summary>
    public DateTime? CopyTime { get; private init; }

    public IServiceProvider Services => _app.Services;

    /// <summary>Returns when the server answers. Throws if it can't listen or open its data.</summary>
    public static async Task<KoburaServer> StartAsync(ServerOptions options, TimeProvider? time = null)
    {
        // Another program may have the folder's lock file open for a moment.
        for (long start = Environment.TickCount64; ; await Task.Delay(100))
        {
            if (await TryStartAsync(options, time) is { } server)
            {
                return server;
            }

            if (Environment.TickCount64 - start > MostLockWaitMilliseconds)
            {
                throw new IOException($"Another server uses the data in {options.Data}");
            }
        }
    }

    /// <summary>Null if another program uses the data folder.</summary>
    internal static async Task<KoburaServer?> TryStartAsync(ServerOptions options, TimeProvider? time = null)
    {
        // Several servers can share a PostgreSQL database and the folder with their keys, so the folder isn't locked then.
        PrivateFolder.Make(options.Data, isOurs: true);
        var hold = options.Postgres is null ? DataHold.TryTake(options.Data) : null;
        if (hold is null && options.Postgres is null)
        {
            return null;
        }

        WebApplication? app = null;
        try
        {
            var restored = options.Postgres is null ? DailyCopy.Restore(options.Data) : null;
            (app, string? earlier) = await Run(options, time ?? TimeProvider.System);
            return new KoburaServer(app, options, hold) { ReplacedDatabase = earlier ?? restored?.Aside, CopyTime = restored?.Copied };
        }
        catch
        {
            // The app ends first: as soon as the folder is free, another server may open the database.
            if (app is not null)
            {
                await app.StopAsync();
                await app.DisposeAsync();
            }

            options.CloseDatabase();
            hold?.Dispose();
            throw;
        }
    }

    public Task WaitForShutdownAsync() => _app.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        await _app.StopAsync();
        await _app.DisposeAsync();
        _options.CloseDatabase();
        _hold?.Dispose();
    }

    private static async Task<(WebApplication App, string? Aside)> Run(ServerOptions options, TimeProvider time)
    {
        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });

        // The filtered errors of the database and of the start are also thrown as exceptions.
        builder.Logging.SetMinimumLevel(LogLevel.Warning).AddFilter("Microsoft.AspNetCore.DataProtection", LogLevel.Error)
            .AddFilter("Microsoft.AspNetCore.Server.Kestrel", LogLevel.Error).AddFilter("Microsoft.EntityFrameworkCore", LogLevel.Critical)
            .AddFilter("Microsoft.Extensions.Hosting", LogLevel.None);
        builder.Services.AddSingleton(options);
        builder.Services.AddSingleton(time);
        builder.Services.AddDatabase(options);
        builder.Services.AddWebActions(options);
        var parts = ServerParts.TypesOf<IServerPart>().Select(static type => (IServerPart)Activator.CreateInstance(type)!).ToList();
        parts.ForEach(part => part.AddServices(builder.Services, options));
        builder.WebHost.UseUrls(options.Urls.Split(';'));
        builder.WebHost.UseKestrelHttpsConfiguration().ConfigureKestrel(kestrel => kestrel.Configure(options));
        builder.Services.Configure<HostOptions>(static host => host.ShutdownTimeout = TimeSpan.FromSeconds(5));

        var app = builder.Build();

        // Requests wait during the start, as the tables may be half updated.
        var database = new Lazy<Task<string?>>(() => Task.Run(() => app.Services.PrepareDatabase(parts)));
        app.Use(async (http, next) =>
        {
            await database.Value.WaitAsync(http.RequestAborted);
            await next(http);
        });
        app.UseProxies(options);
        app.UseRateLimiter();
        app.UseAuthentication();
        app.UseAuthorization();
        app.MapWebActions();
        parts.ForEach(part => part.Map(app));

        try
        {
            await Task.WhenAll(
                database.Value,
                Task.Run(() => app.Services.GetRequiredService<SigningKey>().Open()),
                app.StartAsync());
            return (app, await database.Value);
        }
        catch
        {
            await app.DisposeAsync();
            throw;
        }
    }
}
