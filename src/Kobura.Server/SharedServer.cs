using Kobura.Server.Data;
using Microsoft.Data.Sqlite;

namespace Kobura.Server;

/// <summary>
/// The server of all games on this machine that use the same data. The first game starts it and the others play on it; when the
/// first ends, another takes over at the same address. A game of another build gets none.
/// </summary>
public sealed class SharedServer : IAsyncDisposable
{
    private static readonly TimeSpan Longest = TimeSpan.FromSeconds(20), Pause = TimeSpan.FromSeconds(1), AfterFailure = TimeSpan.FromSeconds(3);

    /// <summary>The start has enough to do.</summary>
    private static readonly TimeSpan UntilSpare = TimeSpan.FromMinutes(1), UntilNextLook = TimeSpan.FromHours(1);

    private readonly CancellationTokenSource _end = new();
    private readonly ServerOptions _options;
    private readonly Action<string> _moved;
    private readonly TimeSpan _untilSpare;
    private KoburaServer? _own;
    private Task _watch = Task.CompletedTask;

    private SharedServer(ServerOptions options, Action<string> moved, TimeSpan untilSpare) => (_options, _moved, _untilSpare) = (options, moved, untilSpare);

    /// <summary>The name under which the data is kept that this server can't read, if it found such.</summary>
    public string? Aside { get; private set; }

    /// <summary>When the copy was made that stands for what couldn't be read, if the data was damaged and there was one; null if players begin anew.</summary>
    public DateTime? Spare { get; private set; }

    /// <summary>Starts or finds the server; null if one of another build has the data.</summary>
    /// <param name="moved">Gets the server's address, and each new one.</param>
    /// <param name="untilSpare">After this time the data is copied, if that is due; null for the usual.</param>
    public static async Task<SharedServer?> Open(ServerOptions options, Action<string> moved, TimeSpan? untilSpare = null)
    {
        var shared = new SharedServer(options, moved, untilSpare ?? UntilSpare);
        long start = Environment.TickCount64;
        while (!await shared.TryStart().ConfigureAwait(false))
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

            await Task.Delay(100).ConfigureAwait(false);
        }

        return shared;
    }

    public async ValueTask DisposeAsync()
    {
        await _end.CancelAsync().ConfigureAwait(false);
        await _watch.ConfigureAwait(false);
        if (_own is not null)
        {
            await _own.DisposeAsync().ConfigureAwait(false);
        }

        _end.Dispose();
    }

    /// <summary>False while another server has the data.</summary>
    private async Task<bool> TryStart()
    {
        try
        {
            SpareDatabase.EndBringingBack(_options.Data);
            if (SpareDatabase.IsLeft(_options.Data))
            {
                using (var hold = DataHold.TryTake(_options.Data))
                {
                    if (hold is null)
                    {
                        return false;
                    }
                }

                BringBack();
            }
            else if (DamagedDatabase.IsNoted(_options.Data))
            {
                MendNoted();
            }

            _own = await KoburaServer.TryStartAsync(_options).ConfigureAwait(false);
        }
        catch (Exception e) when (DamagedDatabase.Is(e.GetBaseException()))
        {
            // Nobody looks after this server: a database that can't be read is put aside, or it would never start again.
            if (Mend() is not { } isMended)
            {
                return false;
            }

            if (!isMended)
            {
                BringBack();
            }

            _own = await KoburaServer.TryStartAsync(_options).ConfigureAwait(false);
        }

        if (_own is not null)
        {
            Aside ??= _own.Aside;
            _moved(_own.Address);
            _ = KeepSpare();
        }

        return _own is not null;
    }

    /// <summary>Players have what they had on the day of the copy.</summary>
    private void BringBack()
    {
        string damaged = $"{_options.Data}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
        Spare = SpareDatabase.BringBack(_options.Data, damaged);
        Aside = Path.GetFileName(damaged);
    }

    /// <summary>Players could go on with it yesterday, and can today.</summary>
    private void MendNoted()
    {
        try
        {
            Mend();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or SqliteException)
        {
            // Such as on a full disk.
        }
    }

    /// <summary>Null while another server has the data; false if it can't be mended.</summary>
    private bool? Mend()
    {
        using var hold = DataHold.TryTake(_options.Data);
        if (hold is null)
        {
            return null;
        }

        SqliteConnection.ClearAllPools();
        var mended = DamagedDatabase.Mend(_options.Data);
        if (mended?.Missing is { } missing)
        {
            (Aside, Spare) = (mended.Value.Aside, missing);
        }

        return mended is not null;
    }

    private async Task KeepSpare()
    {
        try
        {
            // Some only ever close their laptop.
            for (var wait = _untilSpare; ; wait = UntilNextLook)
            {
                await Task.Delay(wait, _end.Token).ConfigureAwait(false);
                SpareDatabase.Renew(_options.Data);
            }
        }
        catch (SqliteException e) when (DamagedDatabase.Is(e))
        {
            DamagedDatabase.Note(_options.Data);
        }
        catch (Exception e) when (e is OperationCanceledException or IOException or UnauthorizedAccessException or ArgumentException or SqliteException)
        {
            // The last one stays. Folders of other machines don't tell what room they have.
        }
    }

    private async Task TakeOver(string address)
    {
        string anywhere = _options.Urls;
        bool hasFailed = false;
        try
        {
            while (_own is null)
            {
                await Task.Delay(hasFailed ? AfterFailure : Pause, _end.Token).ConfigureAwait(false);
                if (DataHold.Find(_options.Data) is { IsSameBuild: true } other && other.Address != address)
                {
                    _moved(address = other.Address);
                }

                _options.Urls = hasFailed ? anywhere : address;
                try
                {
                    await TryStart().ConfigureAwait(false);
                }
                catch (Exception e) when (e is IOException or UnauthorizedAccessException or SqliteException)
                {
                    // Something else listens there by now, or reads the data for a moment, as scanners do.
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
