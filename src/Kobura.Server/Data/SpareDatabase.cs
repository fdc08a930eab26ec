using Microsoft.Data.Sqlite;

namespace Kobura.Server.Data;

/// <summary>
/// A copy of a home server's database, of the last day on which all of it could be read. Nobody makes back-ups there, and accounts and what players keep
/// online lie nowhere else.
/// </summary>
internal static class SpareDatabase
{
    private const string Database = "kobura.db", Spare = "kobura-spare.db", Keys = "keys";

    /// <summary>The free room on the disk must be so many times what the copy takes: players need it for what they do.</summary>
    private const int Room = 10;

    private static readonly TimeSpan Fresh = TimeSpan.FromDays(1);

    /// <summary>Makes a new one once a day. What is damaged never takes the place of a good one: that throws.</summary>
    public static void Renew(string data)
    {
        string database = Path.Combine(data, Database), spare = Path.Combine(data, Spare), aside = spare + ".new";
        if ((DateTime.UtcNow - File.GetLastWriteTimeUtc(spare)).Duration() < Fresh
            || new DriveInfo(Path.GetFullPath(data)).AvailableFreeSpace / Room < new FileInfo(database).Length)
        {
            return;
        }

        try
        {
            File.Delete(aside);
            Copy(database, aside);
            File.Move(aside, spare, overwrite: true);
        }
        finally
        {
            File.Delete(aside);
        }
    }

    /// <summary>Somebody has deleted their account, which is still in there. The next start makes another one.</summary>
    public static void Forget(string data) => Patience.Try(() => File.Delete(Path.Combine(data, Spare)));

    /// <summary>Begins a data folder with the copy from one that was put aside. Returns when that was made, or null if there is none.</summary>
    public static DateTime? BringBack(string aside, string data)
    {
        string spare = Path.Combine(aside, Spare);
        if (!File.Exists(spare))
        {
            return null;
        }

        PrivateFolder.Make(data, isOurs: true);
        PrivateFolder.Make(Path.Combine(data, Keys), isOurs: true);
        foreach (string key in Directory.GetFiles(Path.Combine(aside, Keys)))
        {
            Patience.Try(() => File.Copy(key, Path.Combine(data, Keys, Path.GetFileName(key)), overwrite: true));
        }

        Patience.Try(() => File.Copy(spare, Path.Combine(data, Database), overwrite: true));
        return File.GetLastWriteTimeUtc(spare);
    }

    private static void Copy(string database, string to)
    {
        using (var from = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = database, Pooling = false }.ConnectionString))
        {
            from.Open();
            using var copy = from.CreateCommand();
            copy.CommandText = "VACUUM INTO $to";
            copy.Parameters.AddWithValue("$to", to);
            copy.ExecuteNonQuery();
        }

        using var written = new FileStream(to, FileMode.Open, FileAccess.ReadWrite);
        written.Flush(flushToDisk: true);
    }
}
