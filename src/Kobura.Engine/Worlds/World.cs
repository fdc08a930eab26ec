using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// A frame is one <see cref="Step"/>, which reads no real clock. So the same game runs in a window and, many times faster, in a test.
/// </summary>
public sealed partial class World : IDisposable
{
    private const float LongestFrameSeconds = 0.1f;

    private readonly List<WorldSystem> _systemOrder = [];
    private readonly ComponentLists _lists = new();
    private readonly List<(SceneObject Object, double At)> _laterDestructions = [];
    private readonly List<SceneObject> _pendingDestructions = [];
    private double _physicsDebtSeconds;

    // Workers read this dictionary too. So it never changes; a new one replaces it.
    private volatile Dictionary<Type, WorldSystem> _systems = [];

    public World(Catalogue? catalogue = null, int seed = 1, Log? log = null)
    {
        Log = log ?? new Log();
        Catalogue = catalogue ?? new Catalogue();
        Random = new Random(seed);
        Routines = new RoutineRunner(this);
        KeptScene = new Scene(this, "Kept") { IsLive = true };
        ActiveScene = new Scene(this, "Empty") { IsLive = true };
    }

    public WorldTime Time { get; } = new();

    public Random Random { get; set; }

    public Log Log { get; }

    public Catalogue Catalogue { get; }

    public RoutineRunner Routines { get; }

    public IReadOnlyList<WorldSystem> Systems => _systemOrder;

    /// <summary>The object that causes the present events; null if it is unknown. It becomes the <see cref="SceneObject.Maker"/> of new objects.</summary>
    public SceneObject? Acting { get; set; }

    internal ObjectIndex Index { get; } = new();

    /// <summary>A system is made on first use, which is allowed only on the world's own thread.</summary>
    public T Get<T>()
        where T : WorldSystem, new()
    {
        if (_systems.TryGetValue(typeof(T), out var known))
        {
            return (T)known;
        }

        return Add(new T());
    }

    public T Add<T>(T system)
        where T : WorldSystem
    {
        system.World = this;
        _systems = new(_systems) { { typeof(T), system } };
        _systemOrder.Add(system);
        system.OnAdded();
        return system;
    }

    /// <summary>A long frame counts as a shorter one, so that a delay doesn't throw things through walls.</summary>
    public void Step(float seconds)
    {
        AdvanceSceneLoad();
        Time.Frame++;
        Time.RealDelta = Math.Clamp(seconds, 0f, LongestFrameSeconds);
        Time.Delta = Time.IsPaused ? 0f : Time.RealDelta * Time.Scale;
        Time.RealNow += Time.RealDelta;
        Time.Now += Time.Delta;

        _lists.StartNew(this);
        _physicsDebtSeconds += Time.Delta;
        if (_physicsDebtSeconds >= Time.PhysicsStepSeconds - 1e-6)
        {
            RunSystems(0f, static (s, _) => s.OnBeforeSteps());
        }

        while (_physicsDebtSeconds >= Time.PhysicsStepSeconds - 1e-6)
        {
            _physicsDebtSeconds -= Time.PhysicsStepSeconds;
            StepPhysics(Time.PhysicsStepSeconds);
        }

        RunSystems((float)(_physicsDebtSeconds / Time.PhysicsStepSeconds), static (s, part) => s.OnAfterSteps(part));

        _lists.StartNew(this);
        _lists.Frame(this, Time.Delta);
        Routines.Frame();
        RunSystems(Time.Delta, static (s, seconds) => s.OnFrame(seconds));

        _lists.LateFrame(this, Time.Delta);
        RunSystems(Time.Delta, static (s, seconds) => s.OnLateFrame(seconds));

        DestroyPending();
    }

    public void Run(float seconds, float frame = 1f / 30f)
    {
        int frames = (int)MathF.Ceiling((seconds / frame) - 1e-3f);
        for (int i = 0; i < frames; i++)
        {
            Step(frame);
        }
    }

    /// <summary>For tests that wait for work outside the world, such as a request.</summary>
    /// <param name="patienceSeconds">Counted by the clock and by the world's frames, so that a slow machine plays no less.</param>
    public bool RunUntil(Func<bool> condition, float patienceSeconds = 30f, float frame = 1f / 30f)
    {
        var clock = System.Diagnostics.Stopwatch.StartNew();
        double end = Time.RealNow + patienceSeconds;
        while (!condition())
        {
            if (clock.Elapsed.TotalSeconds > patienceSeconds && Time.RealNow > end)
            {
                return false;
            }

            Step(frame);
            Thread.Sleep(1);
        }

        return true;
    }

    public void Dispose()
    {
        EndScene(ActiveScene);
        EndScene(KeptScene);
        for (int i = _systemOrder.Count - 1; i >= 0; i--)
        {
            _systemOrder[i].OnRemoved();
        }

        _systemOrder.Clear();
        _systems = [];
    }

    internal void RefreshLive(Component c)
    {
        bool live = c.Enabled && c.Object.Active && !c.IsDestroyed;
        if (c.Object.Active && !c.IsAwake && !c.IsDestroyed)
        {
            c.IsAwake = true;
            Guard(c, static c => c.OnWake());
            live = c.Enabled && c.Object.Active && !c.IsDestroyed;
        }

        if (live == c.IsLive)
        {
            return;
        }

        c.IsLive = live;
        if (live)
        {
            Index.Add(c);
            _lists.Add(c);
            Guard(c, static c => c.OnEnable());
        }
        else
        {
            Index.Forget(c);
            _lists.Remove(c);
            Guard(c, static c => c.OnDisable());
        }
    }

    internal void Guard(Component c, Action<Component> hook)
    {
        try
        {
            hook(c);
        }
        catch (Exception e)
        {
            Log.Error($"{c.GetType().Name} on {c.Object.Name} failed", e);
        }
    }

    private void StepPhysics(float seconds)
    {
        _lists.Physics(this, seconds);
        RunSystems(seconds, static (s, seconds) => s.OnPhysicsStep(seconds));
    }

    private void RunSystems(float value, Action<WorldSystem, float> hook)
    {
        int count = _systemOrder.Count;
        for (int i = 0; i < count && i < _systemOrder.Count; i++)
        {
            var system = _systemOrder[i];
            try
            {
                hook(system, value);
            }
            catch (Exception e)
            {
                Log.Error($"{system.GetType().Name} failed", e);
            }
        }
    }
}
