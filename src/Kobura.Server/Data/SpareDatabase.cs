using Microsoft.Data.Sqlite;

namespace Kobura.Server.Data;

/// <summary>
/// A copy of a home server's database, of the last day on which all of it could be read. Nobody makes back-ups there, and accounts and what players keep
/// online lie nowhere else.
/// </summary>
internal static class SpareDatabase
{
    public const string Database = "kobura.db";

    private const string Spare = "kobura-spare.db", Keys = "keys";

    /// <summary>The free room on the disk must be so many times what the copy takes: players need it for what they do.</summary>
    private const int Room = 10;

    private static readonly TimeSpan Fresh = TimeSpan.FromDays(1);

    public static string In(string data) => Path.Combine(data, Spare);

    /// <summary>Makes a new one once a day. What is damaged never takes the place of a good one: that throws.</summary>
    public static void Renew(string data)
    {
        string database = Path.Combine(data, Database), spare = In(data), aside = spare + ".new";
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

    /// <summary>
    /// Whether there is a copy and nothing else, such as after a scanner has taken the database away, or the repair of a disk. All players would begin anew,
    /// and a day later the copy would be gone, too.
    /// </summary>
    public static bool IsLeft(string data) => File.Exists(In(data)) && new FileInfo(Path.Combine(data, Database)) is not { Exists: true, Length: > 0 };

    /// <summary>Has a file on the disk before it takes the place of another one.</summary>
    public static void Flush(string file)
    {
        using var written = new FileStream(file, FileMode.Open, FileAccess.ReadWrite);
        written.Flush(flushToDisk: true);
    }

    /// <summary>
    /// Somebody has deleted their account, which is still in there. Another one is made soon. With accounts that have been made since, nobody does away with it.
    /// </summary>
    /// <param name="created">When that account was made.</param>
    public static void Forget(string data, DateTime created)
    {
        if (created < File.GetLastWriteTimeUtc(In(data)))
        {
            Patience.Try(() => File.Delete(In(data)));
        }
    }

    /// <summary>
    /// Puts a data folder aside and begins a new one with the copy and the keys from it. Returns when that was made, or null if there is none. All of
    /// it is ready before the folders change places: whoever ends the game meanwhile finds either.
    /// </summary>
    public static DateTime? BringBack(string data, string aside)
    {
        string spare = In(data), made = data + ".new", keys = Path.Combine(data, Keys);
        if (!File.Exists(spare))
        {
            Patience.Try(() => Directory.Move(data, aside));
            return null;
        }

        PrivateFolder.Make(made, isOurs: true);
        PrivateFolder.Make(Path.Combine(made, Keys), isOurs: true);

        // They may be lost, too: then the server makes others.
        foreach (string key in Directory.Exists(keys) ? Directory.GetFiles(keys) : [])
        {
            Patience.Try(() => File.Copy(key, Path.Combine(made, Keys, Path.GetFileName(key)), overwrite: true));
        }

        Patience.Try(() => File.Copy(spare, Path.Combine(made, Database), overwrite: true));
        Flush(Path.Combine(made, Database));
        Patience.Try(() => Directory.Move(data, aside));
        Patience.Try(() => Directory.Move(made, data));
        return File.GetLastWriteTimeUtc(In(aside));
    }

    /// <summary>Does the last step of <see cref="BringBack"/> if the game ended before it.</summary>
    public static void EndBringingBack(string data)
    {
        if (!Directory.Exists(data) && Directory.Exists(data + ".new"))
        {
            Patience.Try(() => Directory.Move(data + ".new", data));
        }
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

        Flush(to);
    }
}
