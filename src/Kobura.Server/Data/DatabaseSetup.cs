using Microsoft.Data.Sqlite;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Diagnostics;

namespace Kobura.Server.Data;

internal static class DatabaseSetup
{
    private static readonly TimeSpan RoomNamesStay = TimeSpan.FromDays(30);

    public static void AddDatabase(this IServiceCollection services, ServerOptions options)
    {
        services.AddDbContextPool<KoburaDb>(db => Configure(db, options));
        services.AddScoped<Changes>();
        services.AddSingleton<ChangeGate>();
    }

    /// <summary>Brings the database to the latest schema.</summary>
    public static void PrepareDatabase(this IServiceProvider services, ServerOptions options, IEnumerable<IServerPart> parts)
    {
        using var scope = services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        db.Database.Migrate();
        if (db.Database.IsSqlite())
        {
            db.Database.ExecuteSqlRaw("PRAGMA journal_mode=WAL");
        }

        var old = DateTime.UtcNow - RoomNamesStay;
        db.RoomNames.Where(r => r.Given < old).ExecuteDelete();
        foreach (var part in parts)
        {
            part.Prepare(scope.ServiceProvider);
        }

        if (options.Admin is { } name)
        {
            db.Players.Where(p => p.NameKey == name.ToLowerInvariant()).ExecuteUpdate(set => set.SetProperty(p => p.Role, "Admin"));
        }
    }

    private static void Configure(DbContextOptionsBuilder db, ServerOptions options)
    {
        // The migrations name no column types, so one set of them serves both databases.
        db.ConfigureWarnings(static warnings => warnings.Ignore(RelationalEventId.PendingModelChangesWarning));
        if (options.Postgres is { } connection)
        {
            db.UseNpgsql(connection);
            return;
        }

        var file = new SqliteConnectionStringBuilder { DataSource = Path.Combine(options.Data, "kobura.db"), ForeignKeys = true };
        db.UseSqlite(file.ConnectionString).AddInterceptors(new SqliteSpeed());
    }
}
