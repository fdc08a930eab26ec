/*
 * Runs a stepwise routine, which yields a Wait whenever it wants to pause. Continue runs the steps
 * up to the next real pause, and Advance does so only once that pause is over. Nested steps lie on
 * a stack with the innermost on top. An exception in a step or a condition is logged and ends the
 * whole routine.
 */
namespace Kobura.Engine;

public sealed class Routine
{
    private readonly World _world;
    private readonly Stack<IEnumerator<Wait>> _steps = new();
    private Wait _wait;
    private double _until;

    internal Routine(World world, IEnumerable<Wait> steps, Component? owner)
    {
        _steps.Push(steps.GetEnumerator());
        (_world, Owner) = (world, owner);
    }

    public bool IsDone { get; private set; }

    internal Component? Owner { get; }

    public void Stop()
    {
        IsDone = true;
        // Disposing runs the finally blocks of unfinished steps, from the innermost outwards. One
        // that throws doesn't keep the others from being disposed.
        while (_steps.TryPop(out var step))
        {
            try
            {
                step.Dispose();
            }
            catch (Exception e)
            {
                Complain(e);
            }
        }
    }

    internal void Advance()
    {
        if (IsDone || !Ready())
        {
            return;
        }

        Continue();
    }

    internal void Continue()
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
                Complain(e);
                Stop();
                return;
            }

            // The step may have stopped its own routine. The stack is then empty, and the Pop
            // below would throw.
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
            if (_wait.WaitKind == Wait.Kind.Steps)
            {
                // Nested steps begin at once, without losing a frame. When they end, the loop goes
                // on with the steps that yielded them.
                _steps.Push(_wait.Inner!.GetEnumerator());
                continue;
            }

            _until = _wait.WaitKind switch
            {
                Wait.Kind.Seconds => _world.Time.Now + _wait.WaitSeconds,
                Wait.Kind.RealSeconds => _world.Time.RealNow + _wait.WaitSeconds,
                _ => 0,
            };
            return;
        }

        IsDone = true;
    }

    private bool Ready() => _wait.WaitKind switch
    {
        Wait.Kind.Frame => true,
        Wait.Kind.Seconds => _world.Time.Now >= _until - 1e-6,
        Wait.Kind.RealSeconds => _world.Time.RealNow >= _until - 1e-6,
        Wait.Kind.Until => Holds(),
        _ => false,
    };

    private bool Holds()
    {
        try
        {
            return _wait.Condition!();
        }
        catch (Exception e)
        {
            Complain(e);
            Stop();
            return false;
        }
    }

    private void Complain(Exception e) => _world.Log.Error($"A routine of {Owner?.GetType().Name ?? "the world"} ended early", e);
}
