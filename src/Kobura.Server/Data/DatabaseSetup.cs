using Microsoft.Data.Sqlite;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Diagnostics;
using Npgsql;
using SQLitePCL;

namespace Kobura.Server.Data;

internal static class DatabaseSetup
{
    private const int UsualPool = 90;

    private static readonly TimeSpan RoomNamesStay = TimeSpan.FromDays(30);

    public static void AddDatabase(this IServiceCollection services, ServerOptions options)
    {
        if (options.Postgres is null)
        {
            CountNoMemory();
        }

        services.AddDbContextPool<KoburaDb>(db => Configure(db, options));
        services.AddScoped<Changes>();
        services.AddSingleton<ChangeGate>();
    }

    /// <summary>Brings the database to the latest schema. Returns the name under which an earlier one is kept, if it can't be brought there.</summary>
    public static string? PrepareDatabase(this IServiceProvider services, IEnumerable<IServerPart> parts)
    {
        using var scope = services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        if (db.Database.IsSqlite())
        {
            // Whatever a killed server left half written is taken back with this: looking for the tables only reads, and then fails.
            db.Database.OpenConnection();
            db.Database.ExecuteSqlRaw("SELECT COUNT(*) FROM sqlite_master");
            db.Database.CloseConnection();
        }

        string? aside = EarlierDatabase.TakeOver(db);
        if (aside is not null)
        {
            services.GetRequiredService<ILogger<KoburaDb>>().LogWarning(
                "The database is of an earlier version that this one can't read. It is kept as {Name}, and all players begin anew", aside);
        }

        if (db.Database.GetPendingMigrations().Any())
        {
            if (db.Database.IsSqlite())
            {
                // Left by a server that was killed while it did this; the data folder is ours alone.
                db.Database.ExecuteSqlRaw("DROP TABLE IF EXISTS \"__EFMigrationsLock\"");
            }

            db.Database.Migrate();
        }

        if (db.Database.IsSqlite())
        {
            db.Database.ExecuteSqlRaw("PRAGMA journal_mode=WAL");
        }

        PassLostNumbers(db);
        var old = DateTime.UtcNow - RoomNamesStay;
        db.RoomNames.Where(r => r.Given < old).ExecuteDelete();
        foreach (var part in parts)
        {
            part.Prepare(scope.ServiceProvider);
        }

        return aside;
    }

    /// <summary>
    /// This may be an old copy that somebody has put back. Accounts that have been made since are lost, but games know them by their numbers, as friends or as
    /// blocked, and settings as administrators: nobody new gets one of those. It is enough as long as fewer than one a minute are made.
    /// </summary>
    private static void PassLostNumbers(KoburaDb db)
    {
        if (db.Players.OrderByDescending(static p => p.Created).Select(static p => new { p.Id, p.Created }).FirstOrDefault() is not { } newest)
        {
            return;
        }

        long last = newest.Id + (long)(DateTime.UtcNow - newest.Created).TotalMinutes;
        if (db.Database.IsSqlite())
        {
            db.Database.ExecuteSql($"UPDATE sqlite_sequence SET seq = MAX(seq, {last}) WHERE name = 'Players'");
        }
        else
        {
            db.Database.ExecuteSql($"""SELECT setval(s, GREATEST(nextval(s), {last})) FROM (SELECT pg_get_serial_sequence('"Players"', 'Id')::regclass AS s) AS numbers""");
        }
    }

    /// <summary>
    /// SQLite counts the memory that it takes, and all who read wait for that one count: some who look for names among many would hold up everybody.
    /// It can be told so only before its first use.
    /// </summary>
    private static void CountNoMemory()
    {
        Batteries_V2.Init();
        raw.sqlite3_config(raw.SQLITE_CONFIG_MEMSTATUS, 0);
    }

    private static void Configure(DbContextOptionsBuilder db, ServerOptions options)
    {
        // The migrations name no column types, so one set of them serves both databases.
        db.ConfigureWarnings(static warnings => warnings.Ignore(RelationalEventId.PendingModelChangesWarning));
        if (options.Postgres is { } connection)
        {
            // As it comes, PostgreSQL gives a usual user 97 connections, but the library would open 100.
            var pool = new NpgsqlConnectionStringBuilder(connection);
            pool.MaxPoolSize = pool.MaxPoolSize == new NpgsqlConnectionStringBuilder().MaxPoolSize ? UsualPool : pool.MaxPoolSize;
            db.UseNpgsql(pool.ConnectionString);
            return;
        }

        var file = new SqliteConnectionStringBuilder { DataSource = Path.Combine(options.Data, "kobura.db"), ForeignKeys = true };
        db.UseSqlite(file.ConnectionString);
        if (!options.OldestIsAdmin)
        {
            // The owner's game forgets what it has earned as soon as its own server has it: there even a power cut takes nothing.
            db.AddInterceptors(new SqliteSpeed());
        }
    }
}
