using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Kobura.Engine;

/// <summary>
/// The game's own folder on this machine. Paths are relative to it, with "/" between names; a path that would leave
/// it is refused. A file is written aside and then swapped in, so that after a crash at any instant either the old or
/// the new text is there, whole. Once it is disposed, nothing is written any more: what a worker still holds then comes
/// too late and gets an <see cref="ObjectDisposedException"/>.
/// </summary>
public sealed class PrivateStorage : IDisposable
{
    private const string Aside = ".new";

    /// <summary>Keeps the folder for one game. Scanners and back-ups hold it for a while, too.</summary>
    private const string Lock = "in-use";

    /// <summary>Names the process that plays here, until it is about to end.</summary>
    private const string Player = "played-by";

    /// <summary>How long a start waits for whoever holds the lock and isn't a game that goes on.</summary>
    private static readonly TimeSpan Longest = TimeSpan.FromSeconds(20);

    /// <summary>Time until a disk that took something no more is tried again.</summary>
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(10);

    /// <summary>In bytes; disks take 255, and marks such as "new" come behind. A letter has up to four.</summary>
    public const int LongestName = 240;

    /// <summary>What Windows keeps for devices, whatever ending stands behind it.</summary>
    private static readonly string[] Devices = ["CON", "PRN", "AUX", "NUL", .. Enumerable.Range(1, 9).SelectMany(static i => new[] { $"COM{i}", $"LPT{i}" })];

    private readonly FileStream _lock;

    // Entered by all who write, and alone by who ends it.
    private readonly ReaderWriterLockSlim _end = new();

    // One writer for each file, so that none waits for a file that it doesn't want.
    private readonly ConcurrentDictionary<string, object> _gates = [];

    // What is written, or deleted where it is null, as soon as others let go of its file or the disk has room. Here it counts as done.
    private readonly ConcurrentDictionary<string, byte[]?> _late = [];

    private int _isWaiting;

    private PrivateStorage(string root, FileStream hold)
    {
        Root = root;
        _lock = hold;
    }

    public string Root { get; }

    public bool IsOpen { get; private set; } = true;

    /// <summary>Whether the disk doesn't take what it should keep. It is tried again and again.</summary>
    public bool LacksRoom { get; private set; }

    /// <summary>Bytes of the disk that stay free for what the player makes.</summary>
    public long Reserve { get; set; } = 50_000_000;

    /// <summary>
    /// The folder that somebody has named for the game, or one in it if other things lie there: the game deletes what has the names of its own files.
    /// </summary>
    /// <param name="own">What the one in it is called.</param>
    public static string In(string named, string own) =>
        !Directory.Exists(named) || File.Exists(Path.Combine(named, Lock)) || File.Exists(Path.Combine(named, Player)) || !Directory.EnumerateFileSystemEntries(named).Any()
            ? named : Path.Combine(named, own);

    /// <summary>
    /// Opens a folder for this process alone; while another game uses it, the next free one beside it is taken
    /// ("name-2", "name-3"), so that a second window is a second player. For a game that is about to end, and for anybody else
    /// who holds the folder, it waits, so that who starts again is the same player.
    /// </summary>
    public static PrivateStorage Open(string root)
    {
        root = Path.GetFullPath(root);
        var waited = Stopwatch.StartNew();
        for (int i = 1; ;)
        {
            string folder = i == 1 ? root : $"{root}-{i}";
            Directory.CreateDirectory(folder);
            LetWrite(folder);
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

    /// <summary>What comes from a CD, or from some back-ups, is read-only: the game could neither start nor keep anything.</summary>
    private static void LetWrite(string folder)
    {
        if (new FileInfo(Path.Combine(folder, Lock)) is { Exists: true, IsReadOnly: true })
        {
            // Folders come before what is in them.
            foreach (var one in new DirectoryInfo(folder).EnumerateFileSystemInfos("*", SearchOption.AllDirectories).Prepend(new DirectoryInfo(folder)))
            {
                one.Attributes &= ~FileAttributes.ReadOnly;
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
        if (full != Root && !full.StartsWith(Root + Path.DirectorySeparatorChar, StringComparison.Ordinal))
        {
            throw new ArgumentException($"\"{path}\" lies outside the game's folder");
        }

        return full;
    }

    public bool Exists(string path) => FullPath(path) is var full && (_late.TryGetValue(full, out byte[]? late) ? late is not null : File.Exists(full));

    /// <summary>The file's text, or null if there is no such file.</summary>
    public string? ReadText(string path) => ReadBytes(path) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    public byte[]? ReadBytes(string path)
    {
        if (_late.TryGetValue(FullPath(path), out byte[]? late))
        {
            return late;
        }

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
        WriteLate(full);
        return File.Exists(full) ? Patience.Try(() => Read(full)) : null;
    }

    /// <summary>
    /// Keeps a file open, so that nobody can bar the game from it until it is let go. False while somebody does. There may be no
    /// such file.
    /// </summary>
    public bool TryHold(string path, out IDisposable? held)
    {
        string full = FullPath(path);
        held = null;
        try
        {
            held = !_late.ContainsKey(full) && File.Exists(full) ? Read(full) : null;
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

    /// <summary>
    /// Throws on a disk that is nearly full. Call it before you write what can be made or fetched again: others may send large things all day, and then the
    /// player's own found no room.
    /// </summary>
    public void CheckRoom()
    {
        try
        {
            if (new DriveInfo(Root).AvailableFreeSpace < Reserve)
            {
                throw new IOException("The disk is nearly full");
            }
        }
        catch (ArgumentException)
        {
            // Folders of other machines don't tell.
        }
    }

    /// <summary>
    /// The same without an error: false if the disk doesn't take it now. Then it is written as soon as there is room, and whoever reads it
    /// here gets it already.
    /// </summary>
    public bool TryWriteBytes(string path, byte[] bytes) => Change(FullPath(path), bytes, isKept: true);

    public bool TryWriteText(string path, string text) => TryWriteBytes(path, Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// Replaces the file as a whole. On a full disk the old file stays and the error reaches the caller. It never waits, as a frame may
    /// ask for it: while somebody else has the file open, it is replaced later, and whoever reads it here gets the new one already.
    /// </summary>
    public void WriteBytes(string path, byte[] bytes) => Change(FullPath(path), bytes);

    /// <summary>The same for a file that is better written bit by bit, or must be on the disk when this returns: it waits some seconds for others.</summary>
    public void Write<T>(string path, T content, Action<Stream, T> write)
        where T : allows ref struct
    {
        string full = FullPath(path);
        lock (GateOf(full))
        {
            _late.TryRemove(full, out _);
            Replace(full, content, write, Patience.Try);
        }
    }

    /// <summary>Gives a file another name, which must be free.</summary>
    public void Move(string path, string to)
    {
        WriteLate(FullPath(path));
        Directory.CreateDirectory(Path.GetDirectoryName(FullPath(to))!);
        Patience.Try(() => File.Move(FullPath(path), FullPath(to)));
    }

    /// <summary>Deletes a file, if it is there. It doesn't wait for others either.</summary>
    public void Delete(string path) => Change(FullPath(path), null);

    public void DeleteFolder(string folder)
    {
        string full = FullPath(folder);
        if (full != Root && Directory.Exists(full))
        {
            foreach (string late in _late.Keys.Where(f => f.StartsWith(full + Path.DirectorySeparatorChar, StringComparison.Ordinal)))
            {
                _late.TryRemove(late, out _);
            }

            Patience.Try(() => Directory.Delete(full, recursive: true));
        }
    }

    /// <summary>Names of the files directly in a folder, in order; none if there is no such folder.</summary>
    public IReadOnlyList<string> Files(string folder, string pattern = "*")
    {
        string full = FullPath(folder);
        return !Directory.Exists(full)
            ? []
            : [.. Directory.EnumerateFiles(full, pattern).Select(f => Path.GetFileName(f))
                .Where(f => !f.EndsWith(Aside, StringComparison.Ordinal) && Exists(Path.Combine(full, f))).Order(StringComparer.Ordinal)];
    }

    /// <summary>Deletes the oldest files of a folder beyond so many, or so many bytes: others can send ever new ones, all as large as they may be.</summary>
    /// <param name="stays">Tells which are none of them, however old; null for none.</param>
    public void KeepNewest(string folder, int most, Func<string, bool>? stays = null, long mostBytes = 250_000_000)
    {
        long bytes = 0;
        foreach (var old in Files(folder).Where(f => stays?.Invoke(f) != true).Select(f => new FileInfo(Path.Combine(FullPath(folder), f)))
            .OrderByDescending(static f => f.LastWriteTimeUtc).Where((f, i) => (bytes += f.Exists ? f.Length : 0) > mostBytes || i >= most))
        {
            Change(old.FullName, null);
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

        Patience.Try(() => File.Move(full, $"{full}.damaged-{i}"));
        return Path.GetFileName($"{full}.damaged-{i}");
    }

    private void Replace<T>(string full, T content, Action<Stream, T> write, Action<Action> attempt)
        where T : allows ref struct
    {
        _end.EnterReadLock();
        try
        {
            ObjectDisposedException.ThrowIf(!IsOpen, this);
            Directory.CreateDirectory(Path.GetDirectoryName(full)!);
            FileStream? aside = null;
            attempt(() => aside = new FileStream(full + Aside, ForOwner()));
            try
            {
                using (aside)
                {
                    write(aside!, content);
                    aside!.Flush(flushToDisk: true);
                }
            }
            catch (IOException)
            {
                // Half of it would take the room that smaller files still find.
                File.WriteAllBytes(full + Aside, []);
                throw;
            }

            attempt(() => File.Move(full + Aside, full, overwrite: true));
        }
        finally
        {
            _end.ExitReadLock();
        }
    }

    private object GateOf(string full) => _gates.GetOrAdd(full, static _ => new());

    /// <param name="isKept">Whether it waits for room instead of failing.</param>
    private bool Change(string full, byte[]? bytes, bool isKept = false)
    {
        object gate = GateOf(full);
        if (Monitor.TryEnter(gate))
        {
            bool hasWaited = _late.TryRemove(full, out byte[]? waiting);
            try
            {
                ChangeNow(full, bytes, static work => work());
                return true;
            }
            catch (Exception e) when (Patience.IsHeld(e))
            {
                // By whoever looks through all files.
            }
            catch (Exception e) when (isKept && e is IOException or UnauthorizedAccessException)
            {
                _late[full] = bytes;
                WaitForRoom();
                return false;
            }
            catch (Exception e) when (hasWaited && e is IOException or UnauthorizedAccessException)
            {
                // The caller hears that nothing has changed: what this should have replaced still waits for room.
                _late.TryAdd(full, waiting);
                WaitForRoom();
                throw;
            }
            finally
            {
                Monitor.Exit(gate);
            }
        }

        _late[full] = bytes;
        Task.Run(() => WriteLate(full));
        return true;
    }

    private void WaitForRoom()
    {
        LacksRoom = true;
        if (Interlocked.Exchange(ref _isWaiting, 1) == 0)
        {
            Task.Delay(Pause).ContinueWith(_ => WriteAllLate(), TaskScheduler.Default);
        }
    }

    private void WriteAllLate()
    {
        _isWaiting = 0;
        foreach (string full in IsOpen ? _late.Keys : [])
        {
            WriteLate(full);
        }

        LacksRoom &= !_late.IsEmpty;
    }

    private void ChangeNow(string full, byte[]? bytes, Action<Action> attempt)
    {
        if (bytes is not null)
        {
            Replace(full, bytes, static (file, all) => file.Write(all), attempt);
        }
        else if (File.Exists(full))
        {
            attempt(() => File.Delete(full));
        }
    }

    private void WriteLate(string full)
    {
        if (!_late.ContainsKey(full))
        {
            return;
        }

        lock (GateOf(full))
        {
            try
            {
                if (_late.TryGetValue(full, out byte[]? bytes))
                {
                    ChangeNow(full, bytes, Patience.Try);
                    _late.TryRemove(KeyValuePair.Create(full, bytes));
                }
            }
            catch (ObjectDisposedException)
            {
                // The game has ended.
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                WaitForRoom();
            }
        }
    }

    private static FileStream Read(string full) => new(full, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);

    /// <summary>Whether the game that has marked the folder goes on. One that was killed has left its mark, too.</summary>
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

    /// <summary>Numbers of processes come again, but hardly for another game.</summary>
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
        foreach (string full in _late.Keys)
        {
            WriteLate(full);
        }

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
