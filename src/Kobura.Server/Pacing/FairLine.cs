namespace Kobura.Server.Pacing;

/// <summary>Lets a few in at a time. Who has asked longest ago, or never, comes before all who ask again and again, however many these are.</summary>
internal sealed class FairLine(int most)
{
    /// <summary>So many are remembered at least.</summary>
    private const int Remembered = 10_000;

    private readonly Dictionary<string, long> _asked = [];
    private readonly PriorityQueue<TaskCompletionSource, (long Asked, long Came)> _waiting = new();
    private int _free = most;
    private long _count;

    /// <summary>Waits for a turn, which ends when it is disposed.</summary>
    public async Task<IDisposable> Take(string who, CancellationToken gone)
    {
        var turn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (_waiting)
        {
            long before = _asked.GetValueOrDefault(who);
            _asked[who] = ++_count;
            Forget();
            if (_free > 0)
            {
                _free--;
                turn.SetResult();
            }
            else
            {
                _waiting.Enqueue(turn, (before, _count));
            }
        }

        using (gone.Register(() => turn.TrySetCanceled(gone)))
        {
            await turn.Task.ConfigureAwait(false);
        }

        return new Turn(this);
    }

    private void Forget()
    {
        if (_asked.Count > 2 * Remembered)
        {
            foreach (var (who, _) in _asked.Where(a => a.Value <= _count - Remembered).ToList())
            {
                _asked.Remove(who);
            }
        }
    }

    private void Next()
    {
        lock (_waiting)
        {
            while (_waiting.TryDequeue(out var next, out _))
            {
                if (next.TrySetResult())
                {
                    return;
                }
            }

            _free++;
        }
    }

    private sealed class Turn(FairLine line) : IDisposable
    {
        private int _isOver;

        public void Dispose()
        {
            if (Interlocked.Exchange(ref _isOver, 1) == 0)
            {
                line.Next();
            }
        }
    }
}
