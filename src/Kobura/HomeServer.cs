using System.Net;
using System.Net.Sockets;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Server;
using Microsoft.Data.Sqlite;

namespace Kobura;

/// <summary>
/// The server that comes with the game, for who names no other. It starts beside the first picture. A second game on the
/// same machine finds the first one's server and plays on it.
/// </summary>
internal sealed class HomeServer(string folder, Log log) : IDisposable
{
    private const int Port = 47120;

    /// <summary>SQLite's numbers for "damaged" and "no database at all".</summary>
    private const int Corrupt = 11, NotADatabase = 26;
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
            server = await IsTaken() ? null : await Start(new ServerOptions { Urls = address, Data = Path.Combine(folder, "server") });
        }
        catch (Exception e)
        {
            // Of two games that start together one comes first; the other soon finds its door open.
            for (int i = 0; i < 12; i++)
            {
                if (await IsTaken())
                {
                    GameState.ServerAddress = address;
                    return null;
                }

                await Task.Delay(250);
            }

            log.Error("The game's own server can't start; you play without one", e);
            return null;
        }

        GameState.ServerAddress = address;
        return server;
    }

    /// <summary>Nobody looks after this server: a database that can't be read is put aside, or it would never start again.</summary>
    private async Task<KoburaServer> Start(ServerOptions options)
    {
        try
        {
            return await KoburaServer.StartAsync(options);
        }
        catch (SqliteException e) when (e.SqliteErrorCode is Corrupt or NotADatabase)
        {
            SqliteConnection.ClearAllPools();
            string aside = $"{options.Data}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            Directory.Move(options.Data, aside);
            log.Warn($"The own server's data can't be read and is kept as {Path.GetFileName(aside)}; its players begin anew");
            return await KoburaServer.StartAsync(options);
        }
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
