using Microsoft.Data.Sqlite;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Data;

/// <summary>SQLite takes one writer at a time; waiting here is cheaper than being turned away by the file.</summary>
public sealed class ChangeGate(ServerOptions options) : IDisposable
{
    /// <summary>Bytes.</summary>
    private const long LongLog = 64_000_000;

    private const int BetweenLooks = 5000;

    // It waits for who read when it began. Others who took their places meanwhile can hold that up, but not the next time, since they know all changes.
    private static readonly string Begin = $"PRAGMA busy_timeout=300; {string.Concat(Enumerable.Repeat("PRAGMA wal_checkpoint(TRUNCATE); ", 5))}PRAGMA busy_timeout=0";

    private readonly SemaphoreSlim _one = new(1);
    private readonly string _log = Path.Combine(options.Data, "kobura.db-wal");
    private long _nextLook;

    public async Task<IDisposable?> Enter()
    {
        if (options.Postgres is not null)
        {
            return null;
        }

        await _one.WaitAsync().ConfigureAwait(false);
        return new Leave(_one);
    }

    /// <summary>
    /// SQLite begins its log of changes anew only while nobody reads. Where somebody always does it would grow until the disk is full, and stay as long: so
    /// once it is long this waits until those have ended who read now. For who has entered, after the change.
    /// </summary>
    public async Task ShortenLog(KoburaDb db)
    {
        if (options.Postgres is not null || Environment.TickCount64 < _nextLook || new FileInfo(_log) is not { Exists: true, Length: > LongLog })
        {
            return;
        }

        _nextLook = Environment.TickCount64 + BetweenLooks;
        try
        {
            await db.Database.ExecuteSqlRawAsync(Begin).ConfigureAwait(false);
        }
        catch (SqliteException)
        {
            // The change is saved all the same, and a later one tries it again.
        }
    }

    public void Dispose() => _one.Dispose();

    private sealed class Leave(SemaphoreSlim one) : IDisposable
    {
        public void Dispose() => one.Release();
    }
}
