using Microsoft.Data.Sqlite;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Data;

/// <summary>
/// Takes over databases of earlier versions. Today's first migration replaces all earlier ones. A database with the last earlier migration
/// stays in use. An older database is put aside, and the server begins with an empty one.
/// </summary>
internal static class EarlierDatabase
{
    /// <summary>Its schema is that of today's first migration.</summary>
    private const string LastEarlierMigration = "20270101171038_NamesThenAndWhoWasHere";

    /// <summary>Returns the name under which a database that is too old is kept; null if there was none.</summary>
    public static string? TakeOver(KoburaDb db)
    {
        string first = db.Database.GetMigrations().First();
        var applied = db.Database.GetAppliedMigrations().ToList();
        if (applied.Count == 0 || applied.Contains(first))
        {
            return null;
        }

        if (!applied.Contains(LastEarlierMigration))
        {
            string name = $"kobura-earlier-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            return db.Database.IsSqlite() ? MoveFile(db, name + ".db") : MoveTables(db, name);
        }

        // Other servers that share the database may run this simultaneously, which is harmless.
        db.Database.ExecuteSql($"""UPDATE "__EFMigrationsHistory" SET "MigrationId" = {first} WHERE "MigrationId" = {LastEarlierMigration}""");
        db.Database.ExecuteSql($"""DELETE FROM "__EFMigrationsHistory" WHERE "MigrationId" < {first}""");
        return null;
    }

    private static string MoveFile(KoburaDb db, string name)
    {
        var connection = (SqliteConnection)db.Database.GetDbConnection();
        string file = connection.DataSource;
        string aside = Path.Combine(Path.GetDirectoryName(file)!, name);
        SqliteConnection.ClearPool(connection);
        foreach (string part in new[] { "-wal", "-shm", "" })
        {
            if (File.Exists(file + part))
            {
                Retry.Try(() => File.Move(file + part, aside + part));
            }
        }

        return name;
    }

    /// <summary>If one table can't be moved, none is.</summary>
    private static string MoveTables(KoburaDb db, string name)
    {
        var tables = db.Model.GetEntityTypes().Select(static type => type.GetTableName()).Append("__EFMigrationsHistory").Distinct();
        db.Database.ExecuteSqlRaw(string.Join('\n', tables.Select(table => $"""ALTER TABLE IF EXISTS "{table}" SET SCHEMA "{name}";""")
            .Prepend($"""CREATE SCHEMA "{name}";""")));
        return name;
    }
}
