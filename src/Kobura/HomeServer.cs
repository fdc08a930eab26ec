using System.Net;
using System.Net.Sockets;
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
    private const int Port = 47120;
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
        string address = $"http://127.0.0.1:{Port}";
        KoburaServer? server = null;
        try
        {
            server = await IsTaken() ? null : await KoburaServer.StartAsync(new ServerOptions { Urls = address, Data = Path.Combine(folder, "server") });
        }
        catch (Exception e)
        {
            // Of two games that start together one comes first; the other finds its door open now.
            if (await IsTaken())
            {
                GameState.ServerAddress = address;
                return null;
            }

            log.Error("The game's own server can't start; you play without one", e);
            return null;
        }

        GameState.ServerAddress = address;
        return server;
    }

    private static async Task<bool> IsTaken()
    {
        using var door = new TcpClient();
        try
        {
            await door.ConnectAsync(IPAddress.Loopback, Port);
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }
}
