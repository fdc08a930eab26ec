using Kobura.Engine;
using Kobura.Server;
using Kobura.Stage;

namespace Kobura;

/// <param name="folder">Data folder that all windows of the game share.</param>
/// <param name="own">This window's own folder.</param>
internal sealed class HomeServer(string folder, string own, Log log) : IDisposable
{
    private static readonly TimeSpan RetryPause = TimeSpan.FromSeconds(5);

    private readonly CancellationTokenSource _end = new();
    private Task<SharedServer?>? _server;

    public void Start() => _server ??= Task.Run(Open);

    public void Dispose()
    {
        _end.Cancel();

        if (_server is { } starting && starting.Wait(TimeSpan.FromSeconds(5)) && starting.Result is { } server)
        {
            server.DisposeAsync().AsTask().Wait(TimeSpan.FromSeconds(5));
        }
    }

    /// <summary>
    /// Tries until the server opens or the game ends. Another version of the game may be using the data, or a virus scanner may be reading it.
    /// </summary>
    private async Task<SharedServer?> Open()
    {
        for (bool isFirst = true; !_end.IsCancellationRequested; isFirst = false)
        {
            try
            {
                if (await OpenNow() is { } server)
                {
                    return server;
                }
            }
            catch (Exception e)
            {
                if (isFirst)
                {
                    log.Error("The game's own server can't start yet; you play without one until it can", e);
                }
            }

            await Task.Delay(RetryPause, _end.Token).ContinueWith(static _ => { });
        }

        return null;
    }

    private async Task<SharedServer?> OpenNow()
    {
        var server = await Open(folder) ?? await Open(own);
        if (server is null)
        {
            log.WarnOnce("Another version of the game uses your data; you play without a server until it is closed");
        }
        else if (server.ReplacedDatabase is { } aside)
        {
            (GameState.RestoredBackupTime, GameState.UnreadableDataName) = (server.CopyTime, aside);
            log.Warn($"The own server's data can't be read and is kept as {aside}; its players {(server.CopyTime is { } day ? $"have what they had on {day:u}" : "begin anew")}");
        }

        return server;
    }

    private static Task<SharedServer?> Open(string folder) => SharedServer.Open(
        // The server's players sit at this machine, so they needn't play for days to be verified.
        new ServerOptions { Data = Path.Combine(folder, "server"), OldestIsAdmin = true, DaysToVerify = 0 },
        static address => (GameState.IsServerHere, GameState.ServerAddress) = (true, address));
}
