using Microsoft.Data.Sqlite;

namespace Kobura.Server;

/// <summary>The server of all games on this machine that share the data. When the game that runs it ends, another one takes over.</summary>
public sealed class SharedServer : IAsyncDisposable
{
    private static readonly TimeSpan Longest = TimeSpan.FromSeconds(20), Pause = TimeSpan.FromSeconds(1), AfterFailure = TimeSpan.FromSeconds(3);

    private readonly CancellationTokenSource _end = new();
    private readonly ServerOptions _options;
    private readonly Action<string> _moved;
    private KoburaServer? _own;
    private Task _watch = Task.CompletedTask;

    private SharedServer(ServerOptions options, Action<string> moved) => (_options, _moved) = (options, moved);

    /// <inheritdoc cref="KoburaServer.Aside"/>
    public string? Aside => _own?.Aside;

    /// <inheritdoc cref="KoburaServer.Copied"/>
    public DateTime? Copied => _own?.Copied;

    /// <summary>Null if a server of another build uses the data.</summary>
    /// <param name="moved">Called with the server's address, and with each new address.</param>
    public static async Task<SharedServer?> Open(ServerOptions options, Action<string> moved)
    {
        var shared = new SharedServer(options, moved);
        long start = Environment.TickCount64;
        while (!await shared.TryStart())
        {
            if (DataHold.Find(options.Data) is { } found)
            {
                if (!found.IsSameBuild)
                {
                    return null;
                }

                moved(found.Address);
                shared._watch = shared.TakeOver(found.Address);
                break;
            }

            if (Environment.TickCount64 - start > Longest.TotalMilliseconds)
            {
                throw new IOException($"The server that uses {options.Data} doesn't answer");
            }

            await Task.Delay(100);
        }

        return shared;
    }

    public async ValueTask DisposeAsync()
    {
        await _end.CancelAsync();
        await _watch;
        if (_own is not null)
        {
            await _own.DisposeAsync();
        }

        _end.Dispose();
    }

    private async Task<bool> TryStart()
    {
        _own = await KoburaServer.TryStartAsync(_options);
        if (_own is not null)
        {
            _moved(_own.Address);
        }

        return _own is not null;
    }

    private async Task TakeOver(string address)
    {
        string anywhere = _options.Urls;
        bool hasFailed = false;
        try
        {
            while (_own is null)
            {
                await Task.Delay(hasFailed ? AfterFailure : Pause, _end.Token);
                if (DataHold.Find(_options.Data) is { IsSameBuild: true } other && other.Address != address)
                {
                    _moved(address = other.Address);
                }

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
