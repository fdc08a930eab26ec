namespace Kobura.Server.Pacing;

/// <summary>
/// Lets a few in at a time, whoever came last first. Where more come than can get in, those who have waited long have given up, or are sent away, before it
/// would be their turn.
/// </summary>
internal sealed class NewestFirst(int most)
{
    private readonly LinkedList<TaskCompletionSource> _waiting = [];
    private int _free = most;

    /// <summary>Waits for a turn, which ends when it is disposed, once.</summary>
    public async Task<IDisposable> Take(CancellationToken gone)
    {
        var turn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (_waiting)
        {
            if (_free == 0)
            {
                _waiting.AddLast(turn);
            }
            else
            {
                _free--;
                turn.SetResult();
            }
        }

        using (gone.Register(() => GiveUp(turn, gone)))
        {
            await turn.Task.ConfigureAwait(false);
        }

        return new Turn(this);
    }

    private void GiveUp(TaskCompletionSource turn, CancellationToken gone)
    {
        lock (_waiting)
        {
            if (_waiting.Remove(turn))
            {
                turn.SetCanceled(gone);
            }
        }
    }

    private void Next()
    {
        lock (_waiting)
        {
            if (_waiting.Last is { } next)
            {
                _waiting.RemoveLast();
                next.Value.SetResult();
            }
            else
            {
                _free++;
            }
        }
    }

    private sealed class Turn(NewestFirst line) : IDisposable
    {
        public void Dispose() => line.Next();
    }
}
