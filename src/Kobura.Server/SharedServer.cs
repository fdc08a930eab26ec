/*
 * Runs a server on the shared data, or follows the one that another process already runs there.
 * Open tries to start its own server and otherwise reports the other's address and leaves
 * WatchOtherServer running. That loop keeps trying to start until it succeeds, and reports each
 * address change through the callback. DisposeAsync ends the loop before it stops a server of its
 * own.
 */
using Microsoft.Data.Sqlite;

namespace Kobura.Server;

/// <summary>The server of all games on this machine that share the data. When the game that runs it ends, another one takes over.</summary>
public sealed class SharedServer : IAsyncDisposable
{
    private static readonly TimeSpan StartTimeout = TimeSpan.FromSeconds(20), CheckInterval = TimeSpan.FromSeconds(1), FailurePause = TimeSpan.FromSeconds(3);

    private readonly CancellationTokenSource _end = new();
    private readonly ServerOptions _options;
    private readonly Action<string> _addressChanged;
    private KoburaServer? _ownServer;
    private Task _watch = Task.CompletedTask;

    private SharedServer(ServerOptions options, Action<string> moved) => (_options, _addressChanged) = (options, moved);

    public string? ReplacedDatabase => _ownServer?.ReplacedDatabase;

    public DateTime? CopyTime => _ownServer?.CopyTime;

    /// <param name="moved">Called with the server's address, and with each new address.</param>
    public static async Task<SharedServer?> Open(ServerOptions options, Action<string> moved)
    {
        var shared = new SharedServer(options, moved);
        // TickCount64 counts on evenly when somebody changes the machine's clock.
        long start = Environment.TickCount64;
        while (!await shared.TryStart())
        {
            if (DataHold.Find(options.Data) is { } found)
            {
                if (!found.IsSameBuild)
                {
                    // Null tells the caller that a different build holds the data. Neither a
                    // server nor a watch is running then, so there is nothing to dispose.
                    return null;
                }

                moved(found.Address);
                shared._watch = shared.WatchOtherServer(found.Address);
                break;
            }

            if (Environment.TickCount64 - start > StartTimeout.TotalMilliseconds)
            {
                throw new IOException($"The server that uses {options.Data} doesn't answer");
            }

            // Neither started nor found: the holder may still be starting or ending, so both are
            // tried again until the timeout.
            await Task.Delay(100);
        }

        return shared;
    }

    public async ValueTask DisposeAsync()
    {
        // The watch may be starting a server at this moment. Only after it has ended is _ownServer
        // final, and a server that it just started gets disposed too.
        await _end.CancelAsync();
        await _watch;
        if (_ownServer is not null)
        {
            await _ownServer.DisposeAsync();
        }

        _end.Dispose();
    }

    private async Task<bool> TryStart()
    {
        _ownServer = await KoburaServer.TryStartAsync(_options);
        if (_ownServer is not null)
        {
            _addressChanged(_ownServer.Address);
        }

        return _ownServer is not null;
    }

    private async Task WatchOtherServer(string address)
    {
        // The loop overwrites Urls in the caller's options object, so the configured value is kept
        // here.
        string anywhere = _options.Urls;
        bool hasFailed = false;
        try
        {
            while (_ownServer is null)
            {
                await Task.Delay(hasFailed ? FailurePause : CheckInterval, _end.Token);
                // A third process may have taken over first, at another address.
                if (DataHold.Find(_options.Data) is { IsSameBuild: true } other && other.Address != address)
                {
                    _addressChanged(address = other.Address);
                }

                // The first attempts use the old address, so that players can come back to where
                // they were. After a failure the configured one is used, with the longer pause,
                // for the rest of the loop.
                _options.Urls = hasFailed ? anywhere : address;
                try
                {
                    await TryStart();
                }
                catch (Exception e) when (e is IOException or UnauthorizedAccessException or SqliteException)
                {
                    // Another program may have the address now, or read the data for a moment.
                    hasFailed = true;
                }
            }
        }
        catch (OperationCanceledException)
        {
            // The game has ended.
        }
    }
}
