/*
 * Find only returns what is there and marks missing pictures as wanted. OnFrame starts fetches for
 * them in the order that Next decides. FetchPicture tries the disk, then the source, decodes in a
 * background task, waits for the graphics and stores the result, and MakeRoom then drops old
 * entries. The background tasks leave _entries and the counters alone, so these need no lock.
 * FetchToDisk bypasses the queue and fills only the disk.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>
/// Fetches the pictures of lists, a few at a time and the latest request first. It keeps some in memory and more on the disk. A picture
/// that leaves the view before its turn isn't fetched.
/// </summary>
public sealed class PictureCache : WorldSystem
{
    /// <summary>Slow pictures don't count.</summary>
    private const int MostFetches = 4;

    /// <summary>
    /// Counts pixels, not bytes: a picture of 512 x 512 takes 262,144, so about 22 of them fit.
    /// </summary>
    private const int MostPixelsInMemory = 6_000_000;

    private const double OutOfViewSeconds = 0.5d;

    public const double RetrySeconds = 8d;

    private const double RecheckSeconds = 60d;

    private readonly Dictionary<string, Entry> _entries = [];
    private readonly KeptPictures _diskCache = new();
    private int _runningFetches;
    private int _pixelsInMemory;

    /// <summary>Call it in each frame until the picture comes.</summary>
    public Texture? Find(PictureSource source, out bool isBroken)
    {
        double now = World.Time.RealNow;
        // An entry that is still being fetched has an ArrivedAt of 0 and can pass this test, but
        // Forget leaves entries without a texture alone.
        if (source.CanBeWithdrawn && _entries.GetValueOrDefault(source.Key) is { } old && now - old.ArrivedAt > RecheckSeconds)
        {
            Forget(source);
        }

        if (!_entries.TryGetValue(source.Key, out var entry))
        {
            _entries[source.Key] = entry = new Entry(source, now);
        }

        entry.LastRequested = now;
        // A failure at second 100 counts as broken until 108. After that the entry becomes wanted
        // again by the next line.
        isBroken = entry.FailedAt is { } failed && now - failed < RetrySeconds;
        entry.IsWanted = entry.Texture is null && !entry.IsRunning && !isBroken;
        return entry.Texture;
    }

    public void Forget(PictureSource source)
    {
        // An entry without a texture stays, since a running FetchPicture may still have to fill
        // it.
        if (_entries.GetValueOrDefault(source.Key) is { Texture: not null } entry)
        {
            _pixelsInMemory -= entry.Pixels;
            _entries.Remove(source.Key);
        }
    }

    public IEnumerable<Wait> FetchToDisk(PictureSource source)
    {
        // Skips what is on the disk or already has an entry. This fetch doesn't count towards
        // MostFetches or wait for FetchPace, so the caller sets its pace.
        if (!KeptPictures.Has(source.Key) && !_entries.ContainsKey(source.Key))
        {
            var fetched = source.Fetch();
            yield return Wait.For(fetched);
            if (fetched is { IsCompletedSuccessfully: true, Result: { } file })
            {
                yield return Wait.For(Task.Run(() => _diskCache.Write(source.Key, file)));
            }
        }
    }

    protected override void OnFrame(float seconds)
    {
        // Each turn clears IsWanted before Next is asked again, or the loop would start the same
        // entry twice.
        while (_runningFetches < MostFetches && Next() is { } entry)
        {
            (entry.IsWanted, entry.IsRunning) = (false, true);
            _runningFetches++;
            World.Routines.Start(FetchPicture(entry));
        }
    }

    private Entry? Next()
    {
        double now = World.Time.RealNow;
        // Find renews LastRequested in each frame that shows the picture, so an old value means it
        // has left the view. Removing during the loop is allowed for a .NET Dictionary; adding
        // wouldn't be.
        foreach (var (key, _) in _entries.Where(e => e.Value.IsWanted && now - e.Value.LastRequested > OutOfViewSeconds))
        {
            _entries.Remove(key);
        }

        // True ranks above false, so normal priority wins, then the latest request. If two were
        // last requested in the same frame, the one first requested at 9.5 beats the one from 9.0.
        // Null, when nothing is wanted, ends the loop in OnFrame.
        return _entries.Values.Where(static e => e.IsWanted).MaxBy(static e => (!e.Source.HasLowPriority, e.LastRequested, e.FirstRequested));
    }

    private IEnumerable<Wait> FetchPicture(Entry entry)
    {
        var source = entry.Source;
        Texture? picture = null;
        // Pictures that can be withdrawn stay off the disk, where a copy would outlast the
        // recheck.
        bool isKept = source is { IsLocal: false, CanBeWithdrawn: false };
        if (isKept)
        {
            var read = Task.Run(() => Open(source, _diskCache.Read(source.Key)));
            yield return Wait.For(read);
            // A file that can't be decoded also gives null, so it is fetched anew and written
            // over.
            picture = read.IsCompletedSuccessfully ? read.Result : null;
        }

        if (picture is null)
        {
            if (source is { IsLocal: false, IsSlow: false })
            {
                yield return Wait.Until(World.Get<FetchPace>().TryTake);
            }

            // A slow source gives its place to others during the fetch and takes it back
            // afterwards. The count can therefore pass MostFetches for a while, and the decrement
            // at the end still balances.
            _runningFetches -= source.IsSlow ? 1 : 0;
            var fetched = source.Fetch();
            yield return Wait.For(fetched);
            _runningFetches += source.IsSlow ? 1 : 0;
            byte[]? file = fetched.IsCompletedSuccessfully ? fetched.Result : null;
            var opened = Task.Run(() => Open(source, file));
            yield return Wait.For(opened);
            picture = opened.IsCompletedSuccessfully ? opened.Result : null;
            if (picture is not null && isKept)
            {
                _ = Task.Run(() => _diskCache.Write(source.Key, file!));
            }
        }

        if (picture is not null)
        {
            var arrival = World.Get<Graphics>().Preload(picture);
            yield return Wait.Until(() => arrival.IsReady);
        }

        (entry.Texture, entry.ArrivedAt) = (picture, World.Time.RealNow);
        _runningFetches--;
        entry.IsRunning = false;
        // Starts the delay before a retry, or clears an earlier failure.
        entry.FailedAt = entry.Texture is null ? World.Time.RealNow : null;
        _pixelsInMemory += entry.Pixels;
        MakeRoom();
    }

    private Texture? Open(PictureSource source, byte[]? file)
    {
        if (file is null || PictureFiles.Decode(file) is not { } picture)
        {
            return null;
        }

        var texture = new Texture(source.IsLocal ? picture : PictureFiles.Fit(picture, source.MostSidePixels)) { OnlyShown = true };
        return World.Get<Graphics>().HasWindow ? texture.Prepare() : texture;
    }

    private void MakeRoom()
    {
        if (_pixelsInMemory <= MostPixelsInMemory)
        {
            return;
        }

        // Running entries must stay because their routine will still write to them. The rest go
        // from the longest unseen on.
        foreach (var entry in _entries.Values.Where(static e => !e.IsRunning).OrderBy(static e => e.LastRequested).ToArray())
        {
            // Goes down to 4,500,000 and not just below the limit, so that the next picture
            // doesn't start another clean-up.
            if (_pixelsInMemory <= MostPixelsInMemory * 3 / 4)
            {
                return;
            }

            _pixelsInMemory -= entry.Pixels;
            _entries.Remove(entry.Source.Key);
        }
    }

    private sealed class Entry(PictureSource source, double asked)
    {
        public PictureSource Source => source;

        public double FirstRequested => asked;

        public Texture? Texture { get; set; }

        public double ArrivedAt { get; set; }

        public double LastRequested { get; set; }

        public double? FailedAt { get; set; }

        public bool IsWanted { get; set; }

        public bool IsRunning { get; set; }

        public int Pixels => Texture is null ? 0 : Texture.Width * Texture.Height;
    }
}
