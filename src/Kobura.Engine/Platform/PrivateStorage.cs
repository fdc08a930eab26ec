using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Kobura.Engine;

/// <summary>
/// The game's own folder on this machine. Paths are relative to it and can't leave it. After a crash a file holds either its old or its new content.
/// While another program has a file open, reading and writing are repeated for some seconds, so automatic saves should run on a worker.
/// </summary>
public sealed class PrivateStorage : IDisposable
{
    private const string UnfinishedEnding = ".new";

    private const string LockFile = "in-use";

    private const string ProcessFile = "played-by";

    private static readonly TimeSpan LongestLockWait = TimeSpan.FromSeconds(20);

    // Disks allow 255, and endings such as ".new" are added.
    public const int MostNameBytes = 240;

    private static readonly string[] DeviceNames = ["CON", "PRN", "AUX", "NUL", .. Enumerable.Range(1, 9).SelectMany(static i => new[] { $"COM{i}", $"LPT{i}" })];

    private readonly FileStream _lockFile;

    // Writers hold the read lock. Disposing the storage takes the write lock.
    private readonly ReaderWriterLockSlim _disposeLock = new();

    private readonly ConcurrentDictionary<string, Lock> _fileLocks = [];

    private PrivateStorage(string root, FileStream hold)
    {
        Root = root;
        _lockFile = hold;
    }

    public string Root { get; }

    public bool IsOpen { get; private set; } = true;

    public bool HasWriteFailed { get; private set; }

    /// <summary>The folder that the player named. If it holds only files of other programs, the game gets a folder of its own inside it.</summary>
    /// <param name="files">Patterns of the files that show that a folder belongs to the game.</param>
    public static string ChooseFolder(string named, string own, params string[] files) =>
        !Directory.Exists(named) || !Directory.EnumerateFileSystemEntries(named).Any() || files.Append(LockFile).Append(ProcessFile).Any(f => Directory.EnumerateFiles(named, f).Any())
            ? named : Path.Combine(named, own);

    /// <summary>
    /// If the game already runs in the folder, this takes the next free one beside it ("name-2"), so that a second window is a second player. If that
    /// run is about to end, this waits for it, so that a quick restart is the same player.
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
                    Path.Combine(folder, LockFile), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
                using var player = Process.GetCurrentProcess();
                storage.TryWriteText(ProcessFile, Mark(player));
                return storage;
            }
            catch (IOException) when (i < 16 && IsPlayedIn(folder))
            {
                i++;
            }
            catch (IOException) when (waited.Elapsed < LongestLockWait)
            {
                Thread.Sleep(50);
            }
        }
    }

    /// <summary>Makes the next start of the game wait until this run has ended, instead of using another folder.</summary>
    public void AnnounceEnd()
    {
        try
        {
            Delete(ProcessFile);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The game ends in any case.
        }
    }

    public static bool IsSafeName(string? name) =>
        !string.IsNullOrWhiteSpace(name)
        && Encoding.UTF8.GetByteCount(name) <= MostNameBytes
        && !name.EndsWith(UnfinishedEnding, StringComparison.OrdinalIgnoreCase)
        && name[^1] is not ('.' or ' ')
        && !DeviceNames.Contains(name.Split('.')[0].Trim(), StringComparer.OrdinalIgnoreCase)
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

    /// <summary>Null if there is no such file.</summary>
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

    public FileStream? OpenRead(string path)
    {
        string full = FullPath(path);
        return File.Exists(full) ? Retry.Try(() => Read(full)) : null;
    }

    /// <summary>Keeps a file open, so that no other program can lock it. Also true if there is no such file.</summary>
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

    public void WriteBytes(string path, byte[] bytes) => Write(path, bytes, static (file, all) => file.Write(all));

    public void Write<T>(string path, T content, Action<Stream, T> write)
        where T : allows ref struct
    {
        string full = FullPath(path);
        lock (LockOf(full))
        {
            Replace(full, content, write);
            HasWriteFailed = false;
        }
    }

    public bool TryWriteBytes(string path, byte[] bytes)
    {
        try
        {
            WriteBytes(path, bytes);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            HasWriteFailed = true;
            return false;
        }
    }

    public bool TryWriteText(string path, string text) => TryWriteBytes(path, Encoding.UTF8.GetBytes(text));

    /// <summary>The new name must be free.</summary>
    public void Move(string path, string to)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(FullPath(to))!);
        Retry.Try(() => File.Move(FullPath(path), FullPath(to)));
    }

    public void Delete(string path)
    {
        string full = FullPath(path);
        lock (LockOf(full))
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

    public IReadOnlyList<string> Files(string folder, string pattern = "*")
    {
        string full = FullPath(folder);
        return !Directory.Exists(full)
            ? []
            : [.. Directory.EnumerateFiles(full, pattern).Select(f => Path.GetFileName(f))
                .Where(static f => !f.EndsWith(UnfinishedEnding, StringComparison.Ordinal)).Order(StringComparer.Ordinal)];
    }

    /// <param name="stays">Returns whether a file is kept, however old; null for none.</param>
    public void KeepNewest(string folder, int most, Func<string, bool>? stays = null, long mostBytes = 250_000_000)
    {
        long bytes = 0;
        foreach (var old in Files(folder).Where(f => stays?.Invoke(f) != true).Select(f => new FileInfo(Path.Combine(FullPath(folder), f)))
            .OrderByDescending(static f => f.LastWriteTimeUtc).Where((f, i) => (bytes += f.Exists ? f.Length : 0) > mostBytes || i >= most))
        {
            Delete(old.FullName);
        }
    }

    public string RenameDamaged(string path)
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

    private Lock LockOf(string full) => _fileLocks.GetOrAdd(full, static _ => new());

    private void Replace<T>(string full, T content, Action<Stream, T> write)
        where T : allows ref struct
    {
        _disposeLock.EnterReadLock();
        try
        {
            ObjectDisposedException.ThrowIf(!IsOpen, this);
            Directory.CreateDirectory(Path.GetDirectoryName(full)!);
            var aside = Retry.Try(() => new FileStream(full + UnfinishedEnding, PrivateFileOptions()));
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
                // An unfinished file would take the room that smaller files still need.
                File.WriteAllBytes(full + UnfinishedEnding, []);
                throw;
            }

            Retry.Try(() => File.Move(full + UnfinishedEnding, full, overwrite: true));
        }
        finally
        {
            _disposeLock.ExitReadLock();
        }
    }

    private static FileStream Read(string full) => new(full, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);

    // The process file alone proves nothing, because a killed game leaves it behind.
    private static bool IsPlayedIn(string folder)
    {
        try
        {
            using var mark = new StreamReader(Read(Path.Combine(folder, ProcessFile)));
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

    // The system can reuse a process number, but hardly for another run of the game.
    private static string Mark(Process player) => $"{player.Id} {player.ProcessName}";

    private static FileStreamOptions PrivateFileOptions()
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
        _disposeLock.EnterWriteLock();
        try
        {
            if (IsOpen)
            {
                AnnounceEnd();
            }

            IsOpen = false;
            _lockFile.Dispose();
        }
        finally
        {
            _disposeLock.ExitWriteLock();
        }
    }
}
