using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Server;

namespace Kobura;

/// <summary>
/// The server that comes with the game, for who names no other. It starts beside the first picture. A second game on the
/// same machine finds the first one's server and plays on it.
/// </summary>
internal sealed class HomeServer(string folder, Log log) : IDisposable
{
    private const string Address = "http://127.0.0.1:47120";
    private Task<KoburaServer?>? _server;

    public void Start() => _server ??= Task.Run(Open);

    public void Dispose()
    {
        if (_server is { } starting && starting.GetAwaiter().GetResult() is { } server)
        {
            server.DisposeAsync().AsTask().Wait(TimeSpan.FromSeconds(5));
        }
    }

    private async Task<KoburaServer?> Open()
    {
        KoburaServer? server = null;
        try
        {
            server = await KoburaServer.StartAsync(new ServerOptions { Urls = Address, Data = Path.Combine(folder, "server") });
        }
        catch (IOException)
        {
            // Another game on this machine has the door already.
        }
        catch (Exception e)
        {
            log.Error("The game's own server can't start; you play without one", e);
            return null;
        }

        GameState.ServerAddress = Address;
        return server;
    }
}
