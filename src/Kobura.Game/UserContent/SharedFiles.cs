/*
 * Downloads shared files by number, keeps copies in private storage and remembers for each name
 * whether the server showed it. Callers run the Fetch coroutine over the names they need, then
 * check IsShown and call Read; Find does one name at once and records no answer. Downloads go on
 * beside the game, so what they change is a concurrent queue and an interlocked counter, while the
 * plain dictionary of answers is left to the coroutine and Keep.
 */
using System.Buffers.Text;
using System.Collections.Concurrent;
using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Creations;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent;

/// <summary>
/// Files of one kind that players share, by their numbers on the server. This machine keeps copies, which are used as long
/// as the server shows the original to this player.
/// </summary>
public sealed class SharedFiles(World world, string kind, string folder)
{
    public const float AnswerLifetimeSeconds = 60f;

    /// <summary>
    /// A file with this suffix next to a copy keeps that copy from being deleted when the server no
    /// longer has the original.
    /// </summary>
    public const string OwnSuffix = ".own";

    private const int MostParallelDownloads = 4;

    private const int MostCopies = 500, WritesPerCleanup = 100;

    /// <summary>
    /// At is when the request began, in real seconds. WasShown is the result before it, used while
    /// the task still runs.
    /// </summary>
    private readonly Dictionary<string, (Task<bool> Task, double At, bool WasShown)> _answers = [];

    private readonly ConcurrentQueue<string> _renewed = [];
    private int _writes;

    private static PrivateStorage? Storage => GameState.IsRunning ? GameState.Storage : null;

    /// <summary>
    /// Digits only: "42" passes, while "", "-1", " 42" and numbers too large for a long don't.
    /// </summary>
    public static bool IsNumber(string name) => long.TryParse(name, NumberStyles.None, CultureInfo.InvariantCulture, out _);

    /// <summary>
    /// A renewed request doesn't hide a file that was shown until then. A request that threw counts
    /// as not shown.
    /// </summary>
    public bool IsShown(string name) =>
        _answers.TryGetValue(name, out var asked) && (asked.Task.IsCompleted ? asked.Task is { IsCompletedSuccessfully: true, Result: true } : asked.WasShown);

    public byte[]? Read(string name) => Storage?.ReadBytes(PathOf(name));

    /// <summary>The file, if the server shows it to this player now. Without a server, the copy.</summary>
    public async Task<byte[]?> Find(string name) => await Fetch(name, Storage).ConfigureAwait(false) ? Read(name) : null;

    /// <summary>Saves a copy of a file that the server has just sent or accepted.</summary>
    public void Keep(string name, byte[] file)
    {
        Write(Storage, name, file);
        _answers[name] = (Task.FromResult(true), world.Time.RealNow, true);
    }

    /// <summary>
    /// Hands out each queued name once; names left when the caller stops early stay for the next
    /// call.
    /// </summary>
    public IEnumerable<string> TakeRenewed()
    {
        while (_renewed.TryDequeue(out string? name))
        {
            yield return name;
        }
    }

    public IEnumerable<Wait> Fetch(IEnumerable<string> names, Func<bool> isWanted)
    {
        foreach (string[] few in names.Chunk(MostParallelDownloads))
        {
            var running = new List<Task>();
            foreach (string name in few)
            {
                // An answer from second 10 is asked for again after second 69; a running request
                // is joined, however old.
                if (!_answers.TryGetValue(name, out var asked) || (asked.Task.IsCompleted && world.Time.RealNow - asked.At > AnswerLifetimeSeconds - 1f))
                {
                    // The wait also ends when the names are no longer wanted, hence the second
                    // check.
                    yield return Wait.Until(() => !isWanted() || world.Get<FetchPace>().TryTake());
                    if (!isWanted())
                    {
                        yield break;
                    }

                    // IsShown still reads the former answer here, since the new one is stored only
                    // afterwards.
                    _answers[name] = asked = (Fetch(name, Storage), world.Time.RealNow, IsShown(name));
                }

                running.Add(asked.Task);
            }

            yield return Wait.For(Task.WhenAll(running));
        }
    }

    private async Task<bool> Fetch(string name, PrivateStorage? storage)
    {
        bool isKept = storage?.Exists(PathOf(name)) == true;
        string known = isKept ? TimeOf(storage!, name) : CreationLibrary.NoCopy;
        var reply = await WebApi.Ask("downloadCreation", [new("kind", kind), new("id", name), new("known", known)]).ConfigureAwait(false);
        if (reply.IsOk && reply[1].Length > 0 && Base64.IsValid(reply[1]))
        {
            byte[] file = Convert.FromBase64String(reply[1]);
            // Compared before Write replaces the old copy. A first download or an equal file isn't
            // reported as renewed.
            if (storage?.ReadBytes(PathOf(name)) is { } old && !old.AsSpan().SequenceEqual(file))
            {
                _renewed.Enqueue(name);
            }

            Write(storage, name, file);
        }
        else if (reply.Status == "FAIL" && reply.Message.StartsWith(ListedCreation.Missing, StringComparison.Ordinal))
        {
            // The maker's own file stays, since it may be the last copy.
            if (storage?.Exists(PathOf(name + OwnSuffix)) == false)
            {
                storage.Delete(PathOf(name));
            }

            return false;
        }

        // Reached also when the server sent no file or couldn't be asked: then an existing copy
        // decides.
        return storage?.Exists(PathOf(name)) == true;
    }

    private string TimeOf(PrivateStorage storage, string name) => File.GetLastWriteTimeUtc(storage.FullPath(PathOf(name))).Ticks.ToString(CultureInfo.InvariantCulture);

    internal static string PathOf(string folder, string name) => ServerFiles.Shared($"{folder}/{name}");

    private string PathOf(string name) => PathOf(folder, name);

    private void Write(PrivateStorage? storage, string name, byte[] file)
    {
        try
        {
            storage?.WriteBytes(PathOf(name), file);
            // Cleans up at writes 1, 101, 201 and so on, so also early in each session.
            if (Interlocked.Increment(ref _writes) % WritesPerCleanup == 1)
            {
                storage?.KeepNewest(ServerFiles.Shared(folder), MostCopies, f => f.EndsWith(OwnSuffix, StringComparison.Ordinal) || storage.Exists(PathOf(f + OwnSuffix)));
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            // The copy stays missing or old until the next download.
        }
    }
}
