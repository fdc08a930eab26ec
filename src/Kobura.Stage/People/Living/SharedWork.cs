namespace Kobura.Stage.People;

/// <summary>
/// Results of work on worker threads, each made once for all users. A result that was not asked for in a while stays only as long as another object
/// holds on to it.
/// </summary>
internal sealed class SharedWork<TKey, T>(Workers workers, CancellationToken end)
    where TKey : notnull
    where T : class
{
    private const double UnusedSeconds = 30d;
    private const double TidyPauseSeconds = 1d;
    private readonly Dictionary<TKey, Piece> _pieces = [];
    private double _lastTidyTime;

    public IEnumerable<Task> Tasks => _pieces.Values.Select(static p => p.Task).OfType<Task>();

    /// <param name="now">Seconds on the clock that <see cref="Tidy"/> gets too.</param>
    public Task<T> Get(TKey key, double now, Func<T> make, bool hurries = false)
    {
        if (!_pieces.TryGetValue(key, out var piece))
        {
            _pieces[key] = piece = new Piece();
        }

        piece.LastRequestTime = now;
        if (piece.Task is null && piece.WeakResult?.TryGetTarget(out var lent) == true)
        {
            piece.Task = Task.FromResult(lent);
        }
        else if (piece.Task is null)
        {
            var turn = piece.QueuePlace = workers.Wait();
            piece.Task = Task.Run(() => Make(turn.Task, make));
        }

        if (hurries && piece.QueuePlace is { } waits)
        {
            piece.QueuePlace = null;
            workers.Hurry(waits);
        }

        return piece.Task;
    }

    public void LetGo(TKey key) => _pieces.GetValueOrDefault(key)?.LastRequestTime = double.NegativeInfinity;

    public void Tidy(double now)
    {
        if (now - _lastTidyTime < TidyPauseSeconds)
        {
            return;
        }

        _lastTidyTime = now;
        foreach (var (key, piece) in _pieces)
        {
            if (piece.Task is { IsCompletedSuccessfully: true } task && now - piece.LastRequestTime > UnusedSeconds)
            {
                (piece.Task, piece.WeakResult) = (null, new WeakReference<T>(task.Result));
            }
            else if (piece.Task is null && piece.WeakResult?.TryGetTarget(out _) != true)
            {
                _pieces.Remove(key);
            }
        }
    }

    private async Task<T> Make(Task turn, Func<T> make)
    {
        await turn.WaitAsync(end);
        try
        {
            return make();
        }
        finally
        {
            workers.Release();
        }
    }

    private sealed class Piece
    {
        public Task<T>? Task { get; set; }

        /// <summary>Null once the work was moved to the front of the workers' queue.</summary>
        public TaskCompletionSource? QueuePlace { get; set; }

        public WeakReference<T>? WeakResult { get; set; }

        public double LastRequestTime { get; set; }
    }
}
