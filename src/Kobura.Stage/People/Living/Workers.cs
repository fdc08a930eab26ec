namespace Kobura.Stage.People;

/// <summary>Lets only a few tasks run at once: urgent ones first, all others in their order.</summary>
internal sealed class Workers(int count)
{
    private readonly Lock _gate = new();
    private readonly Queue<TaskCompletionSource> _urgent = [], _waiting = [];
    private int _freeWorkers = count;

    /// <summary>A task that is done when a worker is free. Give the worker back with <see cref="Release"/>.</summary>
    public TaskCompletionSource Wait()
    {
        var turn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (_gate)
        {
            _waiting.Enqueue(turn);
            StartNext();
        }

        return turn;
    }

    public void Hurry(TaskCompletionSource turn)
    {
        lock (_gate)
        {
            _urgent.Enqueue(turn);
        }
    }

    public void Release()
    {
        lock (_gate)
        {
            _freeWorkers++;
            StartNext();
        }
    }

    private void StartNext()
    {
        while (_freeWorkers > 0 && (_urgent.TryDequeue(out var turn) || _waiting.TryDequeue(out turn)))
        {
            // Urgent work is in both queues, but runs once.
            _freeWorkers -= turn.TrySetResult() ? 1 : 0;
        }
    }
}
