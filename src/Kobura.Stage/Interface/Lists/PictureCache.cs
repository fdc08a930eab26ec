using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>
/// Fetches the pictures of lists, a few at a time and the latest request first. It keeps some in memory and more on the disk. A picture
/// that leaves the view before its turn isn't fetched.
/// </summary>
public sealed class PictureCache : WorldSystem
{
    /// <summary>Slow pictures don't count.</summary>
    private const int AtOnce = 4;

    private const int MostPixels = 6_000_000;

    private const double Glance = 0.5d;

    public const double RetryAfter = 8d;

    /// <summary>The maker of a picture may have withdrawn it.</summary>
    private const double Fresh = 60d;

    private readonly Dictionary<string, Entry> _entries = [];
    private readonly KeptPictures _kept = new();
    private int _running;
    private int _pixels;

    /// <summary>
    /// The picture, or null while it is loading. Widgets call this in each frame until it comes. <paramref name="isBroken"/> says that it isn't available now.
    /// </summary>
    public Texture? Find(PictureSource source, out bool isBroken)
    {
        double now = World.Time.RealNow;
        if (source.CanGo && _entries.GetValueOrDefault(source.Key) is { } old && now - old.Came > Fresh)
        {
            Forget(source);
        }

        if (!_entries.TryGetValue(source.Key, out var entry))
        {
            _entries[source.Key] = entry = new Entry(source, now);
        }

        entry.Seen = now;
        isBroken = entry.Failed is { } failed && now - failed < RetryAfter;
        entry.IsWanted = entry.Texture is null && !entry.IsRunning && !isBroken;
        return entry.Texture;
    }

    public void Forget(PictureSource source)
    {
        if (_entries.GetValueOrDefault(source.Key) is { Texture: not null } entry)
        {
            _pixels -= entry.Pixels;
            _entries.Remove(source.Key);
        }
    }

    public IEnumerable<Wait> TakeAhead(PictureSource source)
    {
        if (!KeptPictures.Has(source.Key) && !_entries.ContainsKey(source.Key))
        {
            var fetched = source.Fetch();
            yield return Wait.For(fetched);
            if (fetched is { IsCompletedSuccessfully: true, Result: { } file })
            {
                yield return Wait.For(Task.Run(() => _kept.Write(source.Key, file)));
            }
        }
    }

    protected override void OnFrame(float seconds)
    {
        while (_running < AtOnce && Next() is { } entry)
        {
            (entry.IsWanted, entry.IsRunning) = (false, true);
            _running++;
            World.Routines.Start(Bring(entry));
        }
    }

    private Entry? Next()
    {
        double now = World.Time.RealNow;
        foreach (var (key, _) in _entries.Where(e => e.Value.IsWanted && now - e.Value.Seen > Glance))
        {
            _entries.Remove(key);
        }

        return _entries.Values.Where(static e => e.IsWanted).MaxBy(static e => (!e.Source.CanWait, e.Seen, e.Asked));
    }

    private IEnumerable<Wait> Bring(Entry entry)
    {
        var source = entry.Source;
        Texture? picture = null;
        bool isKept = source is { IsLocal: false, CanGo: false };
        if (isKept)
        {
            var read = Task.Run(() => Open(source, _kept.Read(source.Key)));
            yield return Wait.For(read);
            picture = read.IsCompletedSuccessfully ? read.Result : null;
        }

        if (picture is null)
        {
            if (source is { IsLocal: false, IsMadeElsewhere: false })
            {
                yield return Wait.Until(World.Get<FetchPace>().Take);
            }

            _running -= source.IsMadeElsewhere ? 1 : 0;
            var fetched = source.Fetch();
            yield return Wait.For(fetched);
            _running += source.IsMadeElsewhere ? 1 : 0;
            byte[]? file = fetched.IsCompletedSuccessfully ? fetched.Result : null;
            var opened = Task.Run(() => Open(source, file));
            yield return Wait.For(opened);
            picture = opened.IsCompletedSuccessfully ? opened.Result : null;
            if (picture is not null && isKept)
            {
                _ = Task.Run(() => _kept.Write(source.Key, file!));
            }
        }

        if (picture is not null)
        {
            var arrival = World.Get<Graphics>().Bring(picture);
            yield return Wait.Until(() => arrival.IsReady);
        }

        (entry.Texture, entry.Came) = (picture, World.Time.RealNow);
        _running--;
        entry.IsRunning = false;
        entry.Failed = entry.Texture is null ? World.Time.RealNow : null;
        _pixels += entry.Pixels;
        MakeRoom();
    }

    private Texture? Open(PictureSource source, byte[]? file)
    {
        if (file is null || PictureFiles.Decode(file) is not { } picture)
        {
            return null;
        }

        var texture = new Texture(source.IsLocal ? picture : PictureFiles.Fit(picture, source.LongestSide)) { OnlyShown = true };
        return World.Get<Graphics>().HasWindow ? texture.Prepare() : texture;
    }

    /// <summary>Removes the pictures whose last request was longest ago. Cards that still show one keep it.</summary>
    private void MakeRoom()
    {
        if (_pixels <= MostPixels)
        {
            return;
        }

        foreach (var entry in _entries.Values.Where(static e => !e.IsRunning).OrderBy(static e => e.Seen).ToArray())
        {
            if (_pixels <= MostPixels * 3 / 4)
            {
                return;
            }

            _pixels -= entry.Pixels;
            _entries.Remove(entry.Source.Key);
        }
    }

    private sealed class Entry(PictureSource source, double asked)
    {
        public PictureSource Source => source;

        public double Asked => asked;

        public Texture? Texture { get; set; }

        public double Came { get; set; }

        public double Seen { get; set; }

        public double? Failed { get; set; }

        public bool IsWanted { get; set; }

        public bool IsRunning { get; set; }

        public int Pixels => Texture is null ? 0 : Texture.Width * Texture.Height;
    }
}
