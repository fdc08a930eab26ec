using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Rooms;
using Kobura.Server.Web;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;

namespace Kobura.Server;

/// <summary>The game's server: web actions and rooms. A game or a test starts it inside itself, or it runs alone.</summary>
public sealed class KoburaServer : IAsyncDisposable
{
    private readonly WebApplication _app;

    private KoburaServer(WebApplication app)
    {
        _app = app;
        Address = app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First();
    }

    /// <summary>Address to send requests to, without a slash at the end.</summary>
    public string Address { get; }

    /// <summary>The running parts, for tests and for those who start the server inside a program.</summary>
    public IServiceProvider Services => _app.Services;

    /// <summary>Returns when the server answers; throws if it can't listen or open its data.</summary>
    public static async Task<KoburaServer> StartAsync(ServerOptions options)
    {
        Directory.CreateDirectory(options.Data);
        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });

        // What these tell comes again as an exception, where it is known whether it matters.
        builder.Logging.SetMinimumLevel(LogLevel.Warning).AddFilter("Microsoft.AspNetCore.DataProtection", LogLevel.Error)
            .AddFilter("Microsoft.Extensions.Hosting", LogLevel.None).AddFilter("Microsoft.EntityFrameworkCore.Database.Connection", LogLevel.None);
        builder.Services.AddSingleton(options);
        builder.Services.AddDatabase(options);
        builder.Services.AddWebActions();
        var parts = ServerParts.Of<IServerPart>().Select(static type => (IServerPart)Activator.CreateInstance(type)!).ToList();
        parts.ForEach(part => part.AddServices(builder.Services, options));
        builder.WebHost.UseUrls(options.Urls.Split(';'));
        builder.WebHost.UseKestrelHttpsConfiguration().ConfigureKestrel(kestrel => kestrel.Protect(options));
        builder.Services.Configure<HostOptions>(static host => host.ShutdownTimeout = TimeSpan.FromSeconds(5));

        var app = builder.Build();
        app.UseAuthentication();
        app.UseAuthorization();
        app.MapWebActions();
        parts.ForEach(part => part.Map(app));

        try
        {
            await Task.WhenAll(
                Task.Run(() => app.Services.PrepareDatabase(options, parts)),
                Task.Run(() => app.Services.GetRequiredService<SigningKey>().Open()),
                app.StartAsync()).ConfigureAwait(false);
            return new KoburaServer(app);
        }
        catch
        {
            await app.DisposeAsync().ConfigureAwait(false);
            throw;
        }
    }

    /// <summary>Waits until the process is asked to end.</summary>
    public Task WaitForShutdownAsync() => _app.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        await _app.StopAsync().ConfigureAwait(false);
        await _app.DisposeAsync().ConfigureAwait(false);
    }
}
