/*
 * Starts new components and calls their repeated hooks. Add puts a component into the hook lists
 * that its type needs, and into the waiting list if it hasn't started. StartNew then runs OnStart,
 * and until that has happened the hook lists pass the component over. World.Acting names the
 * object whose code is running and is cleared after each pass.
 */
namespace Kobura.Engine;

internal sealed class ComponentLists
{
    private readonly HookList _frame = new();
    private readonly HookList _physics = new();
    private readonly HookList _late = new();
    private readonly List<Component> _new = [];

    public void Add(Component c)
    {
        if (!c.IsStarted)
        {
            _new.Add(c);
        }

        var hooks = ComponentHooksOf.Type(c.GetType());
        if (hooks.HasFlag(ComponentHooks.Frame)) { _frame.Add(c); }
        if (hooks.HasFlag(ComponentHooks.Physics)) { _physics.Add(c); }
        if (hooks.HasFlag(ComponentHooks.LateFrame)) { _late.Add(c); }
    }

    public void Remove(Component c)
    {
        var hooks = ComponentHooksOf.Type(c.GetType());
        if (hooks.HasFlag(ComponentHooks.Frame)) { _frame.Remove(c); }
        if (hooks.HasFlag(ComponentHooks.Physics)) { _physics.Remove(c); }
        if (hooks.HasFlag(ComponentHooks.LateFrame)) { _late.Remove(c); }
    }

    public void StartNew(World world)
    {
        // Count is read anew each time, so a component added by another's OnStart still starts in
        // this pass.
        for (int i = 0; i < _new.Count; i++)
        {
            var c = _new[i];
            // Remove leaves the waiting list alone, so a component may be no longer live here, or
            // listed twice. The flag is set before OnStart, so the second entry is skipped.
            if (c.IsLive && !c.IsStarted)
            {
                c.IsStarted = true;
                world.Acting = c.Object;
                world.Guard(c, static c => c.OnStart());
            }
        }

        world.Acting = null;

        _new.Clear();
    }

    public void Frame(World world, float seconds) => _frame.Call(world, seconds, static (c, s) => c.OnFrame(s));

    public void Physics(World world, float seconds) => _physics.Call(world, seconds, static (c, s) => c.OnPhysicsStep(s));

    public void LateFrame(World world, float seconds) => _late.Call(world, seconds, static (c, s) => c.OnLateFrame(s));

    /// <summary>A list that may change during a loop. Removed components leave gaps that are closed afterwards.</summary>
    private sealed class HookList
    {
        private readonly List<Component?> _items = [];
        private readonly Dictionary<Component, int> _places = [];
        private int _gaps;

        public void Add(Component c)
        {
            _places[c] = _items.Count;
            _items.Add(c);
        }

        public void Remove(Component c)
        {
            if (_places.Remove(c, out int place))
            {
                // Only a gap is left, because moving later items would make a running loop skip
                // one and would falsify their places.
                _items[place] = null;
                _gaps++;
            }
        }

        public void Call(World world, float seconds, Action<Component, float> hook)
        {
            // Components added by a hook lie beyond this count and wait for the next call.
            int count = _items.Count;
            for (int i = 0; i < count; i++)
            {
                if (_items[i] is not { IsStarted: true } c || (world.Time.IsPaused && c is not Screen && c.Object.Scene == world.ActiveScene))
                {
                    continue;
                }

                world.Acting = c.Object;
                try
                {
                    hook(c, seconds);
                }
                catch (Exception e)
                {
                    world.Log.Error($"{c.GetType().Name} on {c.Object.Name} failed", e);
                }
            }

            world.Acting = null;
            // Closing gaps costs a pass over the whole list, so it waits until they are many: 33
            // gaps suffice among 100 items, but 200 items need 51.
            if (_gaps > 32 && _gaps > _items.Count / 4)
            {
                _items.RemoveAll(static c => c is null);
                _gaps = 0;
                for (int i = 0; i < _items.Count; i++)
                {
                    _places[_items[i]!] = i;
                }
            }
        }
    }
}
