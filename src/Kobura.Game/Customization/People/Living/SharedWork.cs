namespace Kobura.Game.Customization.People;

/// <summary>
/// Things that are made on worker threads, each once for all who share it. One that nobody has asked for in a while
/// stays only for as long as somebody holds on to it.
/// </summary>
/// <param name="hands">Free workers.</param>
/// <param name="end">Nobody waits any more for what isn't begun by then.</param>
internal sealed class SharedWork<TKey, T>(SemaphoreSlim hands, CancellationToken end)
    where TKey : notnull
    where T : class
{
    private const double Patience = 30d;
    private const double BetweenTidying = 1d;
    private readonly Dictionary<TKey, Piece> _pieces = [];
    private double _tidied;

    /// <summary>All that is being made or ready at hand.</summary>
    public IEnumerable<Task> Tasks => _pieces.Values.Select(static p => p.Task).OfType<Task>();

    /// <param name="now">The time in seconds.</param>
    public Task<T> Get(TKey key, double now, Func<T> make)
    {
        if (!_pieces.TryGetValue(key, out var piece))
        {
            _pieces[key] = piece = new Piece();
        }

        piece.Asked = now;
        return piece.Task ??= piece.Lent?.TryGetTarget(out var lent) == true ? Task.FromResult(lent) : Task.Run(() => Make(make));
    }

    /// <summary>Keeps it no longer than others hold on to it.</summary>
    public void LetGo(TKey key) => _pieces.GetValueOrDefault(key)?.Asked = double.NegativeInfinity;

    /// <summary>Lets go of what nobody has asked for lately.</summary>
    public void Tidy(double now)
    {
        if (now - _tidied < BetweenTidying)
        {
            return;
        }

        _tidied = now;
        foreach (var (key, piece) in _pieces)
        {
            if (piece.Task is { IsCompletedSuccessfully: true } task && now - piece.Asked > Patience)
            {
                (piece.Task, piece.Lent) = (null, new WeakReference<T>(task.Result));
            }
            else if (piece.Task is null && piece.Lent?.TryGetTarget(out _) != true)
            {
                _pieces.Remove(key);
            }
        }
    }

    private async Task<T> Make(Func<T> make)
    {
        await hands.WaitAsync(end);
        try
        {
            return make();
        }
        finally
        {
            hands.Release();
        }
    }

    private sealed class Piece
    {
        public Task<T>? Task { get; set; }

        public WeakReference<T>? Lent { get; set; }

        public double Asked { get; set; }
    }
}
