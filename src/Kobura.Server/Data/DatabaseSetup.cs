using Microsoft.Data.Sqlite;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Diagnostics;
using Npgsql;
using SQLitePCL;

namespace Kobura.Server.Data;

internal static class DatabaseSetup
{
    private const int DefaultPoolSize = 90;

    private static readonly TimeSpan RoomNameLifetime = TimeSpan.FromDays(30);

    public static void AddDatabase(this IServiceCollection services, ServerOptions options)
    {
        if (options.Postgres is null)
        {
            TurnOffMemoryStatistics();
            services.AddHostedService<DailyCopy>();
        }

        services.AddDbContextPool<KoburaDb>(db => Configure(db, options));
        services.AddScoped<Changes>();
        services.AddSingleton<ChangeGate>();
    }

    /// <summary>Returns the name under which a database that can't be updated is kept; otherwise null.</summary>
    public static string? PrepareDatabase(this IServiceProvider services, IEnumerable<IServerPart> parts)
    {
        using var scope = services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        if (db.Database.IsSqlite())
        {
            // The first access makes SQLite undo the unfinished changes of a killed server.
            db.Database.OpenConnection();
            db.Database.ExecuteSqlRaw("SELECT COUNT(*) FROM sqlite_master");
            db.Database.CloseConnection();
        }

        string? aside = EarlierDatabase.TakeOver(db);
        if (db.Database.GetPendingMigrations().Any())
        {
            if (db.Database.IsSqlite())
            {
                // A killed server may have left this lock. No other server uses the data folder.
                db.Database.ExecuteSqlRaw("DROP TABLE IF EXISTS \"__EFMigrationsLock\"");
            }

            db.Database.Migrate();
        }

        if (db.Database.IsSqlite())
        {
            db.Database.ExecuteSqlRaw("PRAGMA journal_mode=WAL");
        }

        var old = DateTime.UtcNow - RoomNameLifetime;
        db.RoomNames.Where(r => r.Given < old).ExecuteDelete();
        foreach (var part in parts)
        {
            part.Prepare(scope.ServiceProvider);
        }

        return aside;
    }

    /// <summary>The statistics have one lock, which slows down all readers. Call this before the first use of SQLite.</summary>
    private static void TurnOffMemoryStatistics()
    {
        Batteries_V2.Init();
        raw.sqlite3_config(raw.SQLITE_CONFIG_MEMSTATUS, 0);
    }

    /// <summary>Closes the pooled connections. Until then Windows can't move or delete the file.</summary>
    public static void CloseDatabase(this ServerOptions options)
    {
        if (options.Postgres is null)
        {
            using var any = new SqliteConnection(SqliteFile(options));
            SqliteConnection.ClearPool(any);
        }
    }

    private static string SqliteFile(ServerOptions options) =>
        new SqliteConnectionStringBuilder { DataSource = Path.Combine(options.Data, "kobura.db"), ForeignKeys = true }.ConnectionString;

    private static void Configure(DbContextOptionsBuilder db, ServerOptions options)
    {
        // One set of migrations serves both databases. The library takes the differences between the databases for missing migrations.
        db.ConfigureWarnings(static warnings => warnings.Ignore(RelationalEventId.PendingModelChangesWarning));
        if (options.Postgres is { } connection)
        {
            // PostgreSQL allows a usual user 97 connections by default, but the library would open 100.
            var pool = new NpgsqlConnectionStringBuilder(connection);
            pool.MaxPoolSize = pool.MaxPoolSize == new NpgsqlConnectionStringBuilder().MaxPoolSize ? DefaultPoolSize : pool.MaxPoolSize;
            db.UseNpgsql(pool.ConnectionString);
            return;
        }

        db.UseSqlite(SqliteFile(options));
        if (!options.OldestIsAdmin)
        {
            // Faster, but a power cut can lose the last writes. The server inside a game, whose oldest player is its admin, must lose none:
            // the game deletes its own record of earnings once the server has confirmed them.
            db.AddInterceptors(new SqliteSpeed());
        }
    }
}
