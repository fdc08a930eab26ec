namespace Kobura.Engine;

/// <summary>A running stepwise routine.</summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator<Wait>> _steps = new();
    private Wait _wait;
    private double _until;

    internal Routine(IEnumerable<Wait> steps, Component? owner)
    {
        _steps.Push(steps.GetEnumerator());
        Owner = owner;
    }

    public bool IsDone { get; private set; }

    internal Component? Owner { get; }

    public void Stop()
    {
        IsDone = true;
        while (_steps.TryPop(out var step))
        {
            step.Dispose();
        }
    }

    /// <summary>Goes on if what it waits for has come.</summary>
    internal void Advance(World world)
    {
        if (IsDone || !Ready(world))
        {
            return;
        }

        Continue(world);
    }

    internal void Continue(World world)
    {
        while (_steps.TryPeek(out var step))
        {
            bool more;
            try
            {
                more = step.MoveNext();
            }
            catch (Exception e)
            {
                world.Log.Error($"A routine of {Owner?.GetType().Name ?? "the world"} ended early", e);
                Stop();
                return;
            }

            if (IsDone)
            {
                return;
            }

            if (!more)
            {
                _steps.Pop().Dispose();
                continue;
            }

            _wait = step.Current;
            if (_wait.What == Wait.Kind.Steps)
            {
                _steps.Push(_wait.Inner!.GetEnumerator());
                continue;
            }

            _until = _wait.What switch
            {
                Wait.Kind.Seconds => world.Time.Now + _wait.Length,
                Wait.Kind.RealSeconds => world.Time.RealNow + _wait.Length,
                _ => 0,
            };
            return;
        }

        IsDone = true;
    }

    private bool Ready(World world) => _wait.What switch
    {
        Wait.Kind.Frame => true,
        Wait.Kind.Seconds => world.Time.Now >= _until - 1e-6,
        Wait.Kind.RealSeconds => world.Time.RealNow >= _until - 1e-6,
        Wait.Kind.Until => Holds(world),
        _ => false,
    };

    private bool Holds(World world)
    {
        try
        {
            return _wait.Condition!();
        }
        catch (Exception e)
        {
            world.Log.Error($"A routine of {Owner?.GetType().Name ?? "the world"} ended early", e);
            Stop();
            return false;
        }
    }
}
