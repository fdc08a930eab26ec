using Microsoft.Data.Sqlite;

namespace Kobura.Server.Data;

/// <summary>
/// A copy of a home server's database, of the last day on which all of it could be read. Nobody makes back-ups there, and accounts and what players keep
/// online lie nowhere else.
/// </summary>
internal static class SpareDatabase
{
    private const string Database = "kobura.db", Spare = "kobura-spare.db", Keys = "keys";

    private static readonly TimeSpan Fresh = TimeSpan.FromDays(1);

    /// <summary>Makes a new one once a day. What is damaged never takes the place of a good one: that throws.</summary>
    public static void Renew(string data)
    {
        string spare = Path.Combine(data, Spare), aside = spare + ".new";
        if ((DateTime.UtcNow - File.GetLastWriteTimeUtc(spare)).Duration() < Fresh)
        {
            return;
        }

        File.Delete(aside);
        using (var database = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = Path.Combine(data, Database), Pooling = false }.ConnectionString))
        {
            database.Open();
            using var copy = database.CreateCommand();
            copy.CommandText = "VACUUM INTO $aside";
            copy.Parameters.AddWithValue("$aside", aside);
            copy.ExecuteNonQuery();
        }

        using (var written = new FileStream(aside, FileMode.Open, FileAccess.ReadWrite))
        {
            written.Flush(flushToDisk: true);
        }

        File.Move(aside, spare, overwrite: true);
    }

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
}
