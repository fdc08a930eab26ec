using Microsoft.Data.Sqlite;

namespace Kobura.Server.Data;

/// <summary>Copies the database file once a day. The last copy replaces a database that is damaged or missing at the server's start.</summary>
public sealed class DailyCopy(ServerOptions options, ILogger<DailyCopy> log) : BackgroundService
{
    private const string DatabaseFile = "kobura.db", CopyFile = "kobura-spare.db";

    private const int Corrupt = 11, NotADatabase = 26;

    /// <summary>Games may still know account numbers that were given out after the copy was made.</summary>
    private const int SkippedAccountNumbers = 1000;

    private static readonly TimeSpan MostCopyAge = TimeSpan.FromDays(1), FirstCheckDelay = TimeSpan.FromMinutes(1), CheckInterval = TimeSpan.FromHours(1);

    /// <summary>Null if the database is sound or new. Copied is null if there was no copy, so that players begin anew.</summary>
    public static (string Aside, DateTime? Copied)? Restore(string data)
    {
        string database = Path.Combine(data, DatabaseFile), copy = Path.Combine(data, CopyFile), made = database + ".new";
        bool isThere = new FileInfo(database) is { Exists: true, Length: > 0 };
        if (isThere ? IsSound(database) : !File.Exists(copy))
        {
            return null;
        }

        // Moves the database first. If the program ends after that, the next start continues here. An old log must not be applied to the copy.
        string aside = $"kobura-damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}.db";
        foreach (string part in (string[])["", "-wal", "-shm", "-journal"])
        {
            if (File.Exists(database + part))
            {
                Retry.Try(() => File.Move(database + part, Path.Combine(data, aside + part)));
            }
        }

        if (!File.Exists(copy))
        {
            return (aside, null);
        }

        Retry.Try(() => File.Copy(copy, made, overwrite: true));
        Run(made, $"UPDATE sqlite_sequence SET seq = seq + {SkippedAccountNumbers} WHERE name = 'Players'");
        Flush(made);
        Retry.Try(() => File.Move(made, database));
        return (aside, File.GetLastWriteTimeUtc(copy));
    }

    /// <summary>SQLite refuses to copy a damaged database; the last copy stays then.</summary>
    public static void Renew(string data)
    {
        string copy = Path.Combine(data, CopyFile), made = copy + ".new";
        try
        {
            File.Delete(made);
            Run(Path.Combine(data, DatabaseFile), $"VACUUM INTO '{made.Replace("'", "''", StringComparison.Ordinal)}'; PRAGMA wal_checkpoint(TRUNCATE)");
            Flush(made);
            File.Move(made, copy, overwrite: true);
        }
        finally
        {
            File.Delete(made);
        }
    }

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        // Checks each hour, since a wait for a whole day takes longer on a machine that sleeps.
        for (var wait = FirstCheckDelay; ; wait = CheckInterval)
        {
            await Task.Delay(wait, stoppingToken);
            try
            {
                if (DateTime.UtcNow - File.GetLastWriteTimeUtc(Path.Combine(options.Data, CopyFile)) > MostCopyAge)
                {
                    Renew(options.Data);
                }
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or SqliteException)
            {
                log.LogWarning(e, "The database can't be copied. If it is damaged, the next start of the server puts the last copy in its place");
            }
        }
    }

    private static bool IsSound(string database)
    {
        try
        {
            return Run(database, "PRAGMA quick_check") is "ok";
        }
        catch (SqliteException e) when (e.SqliteErrorCode is Corrupt or NotADatabase)
        {
            return false;
        }
    }

    private static object? Run(string database, string sql)
    {
        using var db = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = database, Pooling = false }.ConnectionString);
        db.Open();
        using var command = db.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
    }

    private static void Flush(string file)
    {
        using var written = File.OpenHandle(file, access: FileAccess.ReadWrite);
        RandomAccess.FlushToDisk(written);
    }
}
