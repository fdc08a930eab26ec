using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Kobura.Engine;

/// <summary>
/// The game's own folder on this machine. Paths are relative to it, with "/" between names; a path that would leave
/// it is refused. A file is written aside and then swapped in, so that after a crash at any instant either the old or
/// the new text is there, whole. While somebody else has the file open, reading and writing try again for some seconds: what
/// the game writes by itself belongs on a worker. Once the storage is disposed, a write gets an <see cref="ObjectDisposedException"/>.
/// </summary>
public sealed class PrivateStorage : IDisposable
{
    private const string Aside = ".new";

    /// <summary>Keeps the folder for one game. Scanners and back-ups hold it for a while, too.</summary>
    private const string Lock = "in-use";

    /// <summary>Names the process that plays here, until it is about to end.</summary>
    private const string Player = "played-by";

    /// <summary>How long a start waits for a lock that no running game holds.</summary>
    private static readonly TimeSpan Longest = TimeSpan.FromSeconds(20);

    /// <summary>In bytes; disks take 255, and marks such as "new" come behind. A letter has up to four.</summary>
    public const int LongestName = 240;

    /// <summary>What Windows keeps for devices, whatever ending stands behind it.</summary>
    private static readonly string[] Devices = ["CON", "PRN", "AUX", "NUL", .. Enumerable.Range(1, 9).SelectMany(static i => new[] { $"COM{i}", $"LPT{i}" })];

    private readonly FileStream _lock;

    // Entered by all writers, and alone by the one that ends it.
    private readonly ReaderWriterLockSlim _end = new();

    private readonly ConcurrentDictionary<string, Lock> _writers = [];

    private PrivateStorage(string root, FileStream hold)
    {
        Root = root;
        _lock = hold;
    }

    public string Root { get; }

    public bool IsOpen { get; private set; } = true;

    /// <summary>Whether the disk didn't take the last thing that the game wrote by itself.</summary>
    public bool LacksRoom { get; private set; }

    /// <summary>
    /// The folder that was chosen for the game, or one in it if other things lie there: the game deletes files that have the names of its own.
    /// </summary>
    /// <param name="own">The name of the one in it.</param>
    /// <param name="files">Patterns of files by which the game knows a folder of its own, such as a copy that lacks empty files.</param>
    public static string In(string named, string own, params string[] files) =>
        !Directory.Exists(named) || !Directory.EnumerateFileSystemEntries(named).Any() || files.Append(Lock).Append(Player).Any(f => Directory.EnumerateFiles(named, f).Any())
            ? named : Path.Combine(named, own);

    /// <summary>
    /// Opens a folder for this process alone; while another game uses it, the next free one beside it is taken ("name-2", "name-3"), so that a second
    /// window is a second player. It waits for a game that is about to end, so that a quick restart is the same player.
    /// </summary>
    public static PrivateStorage Open(string root)
    {
        root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(root));
        var waited = Stopwatch.StartNew();
        for (int i = 1; ;)
        {
            string folder = i == 1 ? root : $"{root}-{i}";
            Directory.CreateDirectory(folder);
            try
            {
                var storage = new PrivateStorage(folder, new FileStream(
                    Path.Combine(folder, Lock), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
                using var player = Process.GetCurrentProcess();
                storage.TryWriteText(Player, Mark(player));
                return storage;
            }
            catch (IOException) when (i < 16 && IsPlayedIn(folder))
            {
                i++;
            }
            catch (IOException) when (waited.Elapsed < Longest)
            {
                Thread.Sleep(50);
            }
        }
    }

    /// <summary>Has a game that starts from now on wait until this one has gone, instead of taking another folder.</summary>
    public void Leave()
    {
        try
        {
            Delete(Player);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // It ends all the same.
        }
    }

    /// <summary>
    /// True for a name of a file or folder that is safe everywhere: no separators, no dot or space at the end, not too long,
    /// and none that a device or a file being written has.
    /// </summary>
    public static bool IsSafeName(string? name) =>
        !string.IsNullOrWhiteSpace(name)
        && Encoding.UTF8.GetByteCount(name) <= LongestName
        && !name.EndsWith(Aside, StringComparison.OrdinalIgnoreCase)
        && name[^1] is not ('.' or ' ')
        && !Devices.Contains(name.Split('.')[0].Trim(), StringComparer.OrdinalIgnoreCase)
        && name.IndexOfAny(['/', '\\', ':', '*', '?', '"', '<', '>', '|', '\0']) < 0
        && !name.Any(char.IsControl);

    public string FullPath(string path)
    {
        string full = Path.GetFullPath(Path.Combine(Root, path));

        // A drive's root ends with a separator.
        if (full != Root && !full.StartsWith(Path.EndsInDirectorySeparator(Root) ? Root : Root + Path.DirectorySeparatorChar, StringComparison.Ordinal))
        {
            throw new ArgumentException($"\"{path}\" lies outside the game's folder");
        }

        return full;
    }

    public bool Exists(string path) => File.Exists(FullPath(path));

    /// <summary>The file's text, or null if there is no such file.</summary>
    public string? ReadText(string path) => ReadBytes(path) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    public byte[]? ReadBytes(string path)
    {
        using var file = OpenRead(path);
        if (file is null)
        {
            return null;
        }

        byte[] bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return bytes;
    }

    /// <summary>A file that is better read bit by bit, or null if there is no such file. It bars nobody meanwhile, so that a save can replace it.</summary>
    public FileStream? OpenRead(string path)
    {
        string full = FullPath(path);
        return File.Exists(full) ? Retry.Try(() => Read(full)) : null;
    }

    /// <summary>
    /// Keeps a file open, so that no other program can lock it until it is let go. False while another program has locked it. There may be no
    /// such file.
    /// </summary>
    public bool TryHold(string path, out IDisposable? held)
    {
        string full = FullPath(path);
        held = null;
        try
        {
            held = File.Exists(full) ? Read(full) : null;
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>The same for what the game can do without: null also if it can't be read.</summary>
    public string? TryReadText(string path)
    {
        try
        {
            return ReadText(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    public void WriteText(string path, string text) => WriteBytes(path, Encoding.UTF8.GetBytes(text));

    /// <summary>Replaces the file as a whole. On a full disk the old file stays and the error reaches the caller.</summary>
    public void WriteBytes(string path, byte[] bytes) => Write(path, bytes, static (file, all) => file.Write(all));

    /// <summary>The same for a file that is better written bit by bit.</summary>
    public void Write<T>(string path, T content, Action<Stream, T> write)
        where T : allows ref struct
    {
        string full = FullPath(path);
        lock (WriterOf(full))
        {
            Replace(full, content, write);
            LacksRoom = false;
        }
    }

    /// <summary>The same without an error: false if the disk doesn't take it. The player is told, see <see cref="LacksRoom"/>.</summary>
    public bool TryWriteBytes(string path, byte[] bytes)
    {
        try
        {
            WriteBytes(path, bytes);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LacksRoom = true;
            return false;
        }
    }

    public bool TryWriteText(string path, string text) => TryWriteBytes(path, Encoding.UTF8.GetBytes(text));

    /// <summary>Gives a file another name, which must be free.</summary>
    public void Move(string path, string to)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(FullPath(to))!);
        Retry.Try(() => File.Move(FullPath(path), FullPath(to)));
    }

    /// <summary>Deletes a file, if it is there.</summary>
    public void Delete(string path)
    {
        string full = FullPath(path);
        lock (WriterOf(full))
        {
            if (File.Exists(full))
            {
                Retry.Try(() => File.Delete(full));
            }
        }
    }

    public void DeleteFolder(string folder)
    {
        string full = FullPath(folder);
        if (full != Root && Directory.Exists(full))
        {
            Retry.Try(() => Directory.Delete(full, recursive: true));
        }
    }

    /// <summary>Names of the files directly in a folder, in order; none if there is no such folder.</summary>
    public IReadOnlyList<string> Files(string folder, string pattern = "*")
    {
        string full = FullPath(folder);
        return !Directory.Exists(full)
            ? []
            : [.. Directory.EnumerateFiles(full, pattern).Select(f => Path.GetFileName(f))
                .Where(static f => !f.EndsWith(Aside, StringComparison.Ordinal)).Order(StringComparer.Ordinal)];
    }

    /// <summary>Deletes the oldest files of a folder beyond a number of files or bytes. Other players can send ever new files of the largest size.</summary>
    /// <param name="stays">Tells which files are kept, however old; null for none.</param>
    public void KeepNewest(string folder, int most, Func<string, bool>? stays = null, long mostBytes = 250_000_000)
    {
        long bytes = 0;
        foreach (var old in Files(folder).Where(f => stays?.Invoke(f) != true).Select(f => new FileInfo(Path.Combine(FullPath(folder), f)))
            .OrderByDescending(static f => f.LastWriteTimeUtc).Where((f, i) => (bytes += f.Exists ? f.Length : 0) > mostBytes || i >= most))
        {
            Delete(old.FullName);
        }
    }

    /// <summary>Moves a damaged file out of the way, kept for a later look, and returns its new name.</summary>
    public string PutAside(string path)
    {
        string full = FullPath(path);
        int i = 1;
        while (File.Exists($"{full}.damaged-{i}"))
        {
            i++;
        }

        Retry.Try(() => File.Move(full, $"{full}.damaged-{i}"));
        return Path.GetFileName($"{full}.damaged-{i}");
    }

    private Lock WriterOf(string full) => _writers.GetOrAdd(full, static _ => new());

    private void Replace<T>(string full, T content, Action<Stream, T> write)
        where T : allows ref struct
    {
        _end.EnterReadLock();
        try
        {
            ObjectDisposedException.ThrowIf(!IsOpen, this);
            Directory.CreateDirectory(Path.GetDirectoryName(full)!);
            var aside = Retry.Try(() => new FileStream(full + Aside, ForOwner()));
            try
            {
                using (aside)
                {
                    write(aside, content);
                    aside.Flush(flushToDisk: true);
                }
            }
            catch (IOException)
            {
                // Half of it would take the room that smaller files still find.
                File.WriteAllBytes(full + Aside, []);
                throw;
            }

            Retry.Try(() => File.Move(full + Aside, full, overwrite: true));
        }
        finally
        {
            _end.ExitReadLock();
        }
    }

    private static FileStream Read(string full) => new(full, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);

    /// <summary>Whether the game that has marked the folder still runs. A game that was killed has left its mark, too.</summary>
    private static bool IsPlayedIn(string folder)
    {
        try
        {
            using var mark = new StreamReader(Read(Path.Combine(folder, Player)));
            string text = mark.ReadToEnd();
            using var player = Process.GetProcessById(int.Parse(text.Split(' ')[0], CultureInfo.InvariantCulture));
            return Mark(player) == text;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException or OverflowException
            or ArgumentException or InvalidOperationException)
        {
            return false;
        }
    }

    /// <summary>The system uses a process number again, but hardly for another game.</summary>
    private static string Mark(Process player) => $"{player.Id} {player.ProcessName}";

    /// <summary>Other users of the machine can't read what is written: the player's key is among it.</summary>
    private static FileStreamOptions ForOwner()
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        return options;
    }

    public void Dispose()
    {
        _end.EnterWriteLock();
        try
        {
            if (IsOpen)
            {
                Leave();
            }

            IsOpen = false;
            _lock.Dispose();
        }
        finally
        {
            _end.ExitWriteLock();
        }
    }
}
