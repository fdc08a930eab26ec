using System.Buffers.Text;
using System.Collections.Concurrent;
using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Creations;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent;

/// <summary>
/// What players made of one kind and show each other, by its number on the server. It is kept on this machine too, and used as long
/// as the server shows it to this player.
/// </summary>
/// <param name="world">Whose time counts.</param>
/// <param name="kind">The server's word for the kind.</param>
/// <param name="folder">Where it is kept.</param>
public sealed class SharedFiles(World world, string kind, string folder)
{
    /// <summary>Seconds after which the server is asked again: makers and moderators may have taken it back, or let it pass.</summary>
    public const float Fresh = 60f;

    /// <summary>Behind the name of one that the player made.</summary>
    public const string Own = ".own";

    private const int AtOnce = 4;

    // Limit of other players' files on the disk, and downloads between two clean-ups.
    private const int MostFiles = 500, BetweenTidying = 100;

    // What the server said last holds until it has answered again.
    private readonly Dictionary<string, (Task<bool> Task, double At, bool WasShown)> _asked = [];

    private readonly ConcurrentQueue<string> _renewed = [];
    private int _written;

    private static PrivateStorage? Storage => GameState.IsRunning ? GameState.Storage : null;

    /// <summary>Whether a name is a number on the server.</summary>
    public static bool IsNumber(string name) => long.TryParse(name, NumberStyles.None, CultureInfo.InvariantCulture, out _);

    public bool IsShown(string name) =>
        _asked.TryGetValue(name, out var asked) && (asked.Task.IsCompleted ? asked.Task is { IsCompletedSuccessfully: true, Result: true } : asked.WasShown);

    /// <summary>Null for one that was never fetched.</summary>
    public byte[]? Read(string name) => Storage?.ReadBytes(PathOf(name));

    /// <summary>The file, if the server shows it to this player now; without a server, the one that was fetched last.</summary>
    public async Task<byte[]?> Find(string name) => await Fetch(name, Storage).ConfigureAwait(false) ? Read(name) : null;

    /// <summary>Keeps one that the server just gave or took.</summary>
    public void Keep(string name, byte[] file)
    {
        Write(Storage, name, file);
        _asked[name] = (Task.FromResult(true), world.Time.RealNow, true);
    }

    /// <summary>Names of files that have come since the last call: readers of old ones read them anew.</summary>
    public IEnumerable<string> TakeRenewed()
    {
        while (_renewed.TryDequeue(out string? name))
        {
            yield return name;
        }
    }

    /// <summary>Asks the server for all of these, a few at a time, as long as somebody wants them.</summary>
    public IEnumerable<Wait> Fetch(IEnumerable<string> names, Func<bool> isWanted)
    {
        foreach (string[] few in names.Chunk(AtOnce))
        {
            var running = new List<Task>();
            foreach (string name in few)
            {
                if (!_asked.TryGetValue(name, out var asked) || (asked.Task.IsCompleted && world.Time.RealNow - asked.At > Fresh - 1f))
                {
                    yield return Wait.Until(() => !isWanted() || world.Get<FetchPace>().Take());
                    if (!isWanted())
                    {
                        yield break;
                    }

                    _asked[name] = asked = (Fetch(name, Storage), world.Time.RealNow, IsShown(name));
                }

                running.Add(asked.Task);
            }

            yield return Wait.For(Task.WhenAll(running));
        }
    }

    /// <summary>Whether it can be used. Without a server, what was fetched before can.</summary>
    private async Task<bool> Fetch(string name, PrivateStorage? storage)
    {
        bool isKept = storage?.Exists(PathOf(name)) == true;
        string known = isKept ? TimeOf(storage!, name) : CreationLibrary.NothingYet;
        var reply = await WebApi.Ask("downloadCreation", [new("kind", kind), new("id", name), new("known", known)]).ConfigureAwait(false);
        if (reply.IsOk && reply[1].Length > 0 && Base64.IsValid(reply[1]))
        {
            byte[] file = Convert.FromBase64String(reply[1]);
            if (storage?.ReadBytes(PathOf(name)) is { } old && !old.AsSpan().SequenceEqual(file))
            {
                _renewed.Enqueue(name);
            }

            Write(storage, name, file);
        }
        else if (reply.Status == "FAIL" && reply.Message.StartsWith(ListedCreation.Missing, StringComparison.Ordinal))
        {
            // Its maker can go on with it, also if it lies nowhere else any more.
            if (storage?.Exists(PathOf(name + Own)) == false)
            {
                storage.Delete(PathOf(name));
            }

            return false;
        }

        return storage?.Exists(PathOf(name)) == true;
    }

    private string TimeOf(PrivateStorage storage, string name) => File.GetLastWriteTimeUtc(storage.FullPath(PathOf(name))).Ticks.ToString(CultureInfo.InvariantCulture);

    internal static string PathOf(string folder, string name) => ServerFiles.Shared($"{folder}/{name}");

    private string PathOf(string name) => PathOf(folder, name);

    /// <param name="isChosen">Whether the player has put it on or made it. All else is what others wear.</param>
    private void Write(PrivateStorage? storage, string name, byte[] file)
    {
        try
        {
            storage?.WriteBytes(PathOf(name), file);
            if (Interlocked.Increment(ref _written) % BetweenTidying == 1)
            {
                storage?.KeepNewest(ServerFiles.Shared(folder), MostFiles, f => f.EndsWith(Own, StringComparison.Ordinal) || storage.Exists(PathOf(f + Own)));
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            // It isn't worn now, and next time it is fetched again.
        }
    }
}
