/*
 * Keeps the unfinished routines of a world and advances each once per call of Frame. Stopped
 * routines stay listed until the end of Frame, so that stopping one never shifts the places of
 * others during a loop.
 */
namespace Kobura.Engine;

public sealed class RoutineRunner
{
    private readonly World _world;
    private readonly List<Routine> _routines = [];

    internal RoutineRunner(World world) => _world = world;

    /// <summary>The first part runs at once. The routine ends with its owner at the latest.</summary>
    public Routine Start(IEnumerable<Wait> steps, Component? owner = null)
    {
        var routine = new Routine(_world, steps, owner);
        routine.Continue();
        if (!routine.IsDone)
        {
            _routines.Add(routine);
        }

        return routine;
    }

    internal void StopAllOf(Component owner)
    {
        for (int i = 0; i < _routines.Count; i++)
        {
            if (_routines[i].Owner == owner)
            {
                _routines[i].Stop();
            }
        }
    }

    internal void Frame()
    {
        // Routines started during this loop have already run their first part, so they wait for
        // the next frame.
        int count = _routines.Count;
        for (int i = 0; i < count; i++)
        {
            _world.Acting = _routines[i].Owner?.Object;
            _routines[i].Advance();
        }

        _world.Acting = null;

        _routines.RemoveAll(static r => r.IsDone);
    }
}
