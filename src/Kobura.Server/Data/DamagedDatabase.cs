using Microsoft.Data.Sqlite;

namespace Kobura.Server.Data;

/// <summary>
/// A home server's database of which some can't be read any more. A new one takes its place with all that still can be, and with what the
/// <see cref="SpareDatabase"/> has of the rest.
/// </summary>
internal static class DamagedDatabase
{
    private const string Mark = "damaged";

    /// <summary>SQLite's numbers for "damaged", "no database at all" and a part of the disk that can't be read.</summary>
    private const int Corrupt = 11, NotADatabase = 26, Unreadable = 266;

    /// <summary>Parts of a table that are looked at in vain. A row that can't be read takes two, and one beside it may be sound.</summary>
    private const int MostInVain = 100_000;

    /// <summary>No table has a row with a higher number.</summary>
    private const long LastRow = 1L << 40;

    public static bool Is(Exception? e) => e is SqliteException { SqliteErrorCode: Corrupt or NotADatabase };

    /// <summary>To be mended when the server starts again: until then players go on with what can be read.</summary>
    public static void Note(string data)
    {
        try
        {
            File.WriteAllText(Path.Combine(data, Mark), "");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Whoever comes upon it next says so again.
        }
    }

    public static bool IsNoted(string data) => File.Exists(Path.Combine(data, Mark));

    /// <summary>
    /// Puts a sound database in its place, which nobody may use meanwhile. Returns the name under which the damaged one is kept, and of which time
    /// is what was missing, if anything was; null, and all stays as it is, if hardly anything can be read or one was mended today already.
    /// </summary>
    public static (string Aside, DateTime? Missing)? Mend(string data)
    {
        string database = Path.Combine(data, SpareDatabase.Database), spare = SpareDatabase.In(data), made = database + ".new";
        string aside = $"kobura-damaged-{DateTime.UtcNow:yyyyMMdd}.db";
        if (File.Exists(Path.Combine(data, aside)))
        {
            return null;
        }

        CheckRoom(data, database);

        // Without a copy it is missing as on the day on which there was nothing yet.
        DateTime lastWhole = File.Exists(spare) ? File.GetLastWriteTimeUtc(spare) : File.GetCreationTimeUtc(database);
        bool hasGaps = false;
        try
        {
            File.Delete(made);
            using (var db = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = made, Pooling = false, ForeignKeys = false }.ConnectionString))
            {
                db.Open();
                db.Run("PRAGMA journal_mode=MEMORY");
                db.Run("ATTACH $file AS old", ("$file", database));
                db.Run("PRAGMA old.wal_checkpoint(TRUNCATE)");
                db.Run("ATTACH $file AS spare", ("$file", File.Exists(spare) ? spare : ":memory:"));
                db.List("SELECT sql FROM old.sqlite_master WHERE sql IS NOT NULL AND name NOT LIKE 'sqlite_%' ORDER BY type DESC").ForEach(sql => db.Run(sql));
                foreach (string table in db.List("SELECT name FROM main.sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%'"))
                {
                    hasGaps |= !db.Take(table);
                }

                // Nobody gets the number of an account that is lost.
                db.Try(
                    """
                    DELETE FROM main.sqlite_sequence WHERE name IN (SELECT name FROM old.sqlite_sequence);
                    INSERT INTO main.sqlite_sequence SELECT name, seq FROM old.sqlite_sequence
                    """);
                if (hasGaps)
                {
                    db.LetGoOfLost();
                }
            }

            // What the damaged one has there would be taken for changes of the new one.
            if (File.Exists(database + "-wal"))
            {
                return null;
            }

            SpareDatabase.Flush(made);
            Patience.Try(() => File.Replace(made, database, Path.Combine(data, aside)));
        }
        catch (SqliteException e) when (Is(e))
        {
            return null;
        }
        finally
        {
            File.Delete(made);
        }

        File.Delete(Path.Combine(data, Mark));
        return (aside, hasGaps ? lastWhole : null);
    }

    /// <summary>It is tried again and again: that mustn't fill the disk each time.</summary>
    private static void CheckRoom(string data, string database)
    {
        try
        {
            if (new DriveInfo(Path.GetFullPath(data)).AvailableFreeSpace / 2 < new FileInfo(database).Length)
            {
                throw new IOException($"{database} is damaged, and the disk has no room to mend it");
            }
        }
        catch (ArgumentException)
        {
            // Folders of other machines don't tell.
        }
    }

    /// <summary>Fills a table. False if some of it couldn't be read.</summary>
    private static bool Take(this SqliteConnection db, string table)
    {
        int inVain = 0;
        long last = LastRow;

        // Where no row at all can be found, the search would take very long.
        bool isReadable = db.Try($"""SELECT MAX(rowid) FROM old."{table}" """, found => last = found as long? ?? 0)
            || Enumerable.Range(0, 40).Any(i => db.Try($"""SELECT rowid FROM old."{table}" NOT INDEXED WHERE rowid >= {1L << i} LIMIT 1"""));
        if (isReadable && Copy(0, last))
        {
            return true;
        }

        string columns = string.Join(", ", db.List(
            $"SELECT '\"' || name || '\"' FROM pragma_table_info('{table}', 'main') WHERE name IN (SELECT name FROM pragma_table_info('{table}', 'spare'))"));
        if (columns.Length > 0)
        {
            db.Try($"""INSERT OR IGNORE INTO main."{table}" ({columns}) SELECT {columns} FROM spare."{table}" """);
        }

        return false;

        bool Copy(long from, long to)
        {
            if (db.Try($"""INSERT OR IGNORE INTO main."{table}" SELECT * FROM old."{table}" NOT INDEXED WHERE rowid BETWEEN {from} AND {to}"""))
            {
                return true;
            }

            if (from < to && inVain++ < MostInVain)
            {
                long middle = from + ((to - from) / 2);
                Copy(from, middle);
                Copy(middle + 1, to);
            }

            return false;
        }
    }

    /// <summary>What belongs to a record that is lost goes as if that had been deleted.</summary>
    private static void LetGoOfLost(this SqliteConnection db)
    {
        while (db.List(
            """
            SELECT DISTINCT CASE WHEN k.on_delete = 'SET NULL' THEN 'UPDATE "' || c."table" || '" SET "' || k."from" || '" = NULL' ELSE 'DELETE FROM "' || c."table" || '"' END
                || ' WHERE rowid = ' || c.rowid
            FROM pragma_foreign_key_check AS c JOIN pragma_foreign_key_list(c."table") AS k ON k.id = c.fkid
            """) is { Count: > 0 } deeds)
        {
            deeds.ForEach(deed => db.Run(deed));
        }
    }

    /// <summary>False if what it reads is damaged.</summary>
    private static bool Try(this SqliteConnection db, string sql, Action<object?>? found = null)
    {
        try
        {
            object? first = db.Run(sql);
            found?.Invoke(first);
            return true;
        }
        catch (SqliteException e) when (Is(e) || e.SqliteExtendedErrorCode == Unreadable)
        {
            return false;
        }
    }

    private static object? Run(this SqliteConnection db, string sql, params (string Name, string Value)[] values)
    {
        using var command = db.CreateCommand();
        command.CommandText = sql;
        Array.ForEach(values, v => command.Parameters.AddWithValue(v.Name, v.Value));
        return command.ExecuteScalar();
    }

    private static List<string> List(this SqliteConnection db, string sql)
    {
        using var command = db.CreateCommand();
        command.CommandText = sql;
        using var reader = command.ExecuteReader();
        List<string> found = [];
        while (reader.Read())
        {
            found.Add(reader.GetString(0));
        }

        return found;
    }
}
