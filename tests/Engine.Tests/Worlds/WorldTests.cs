/*
 * Tests the world that holds the game's objects, components, systems, routines and scenes. Tests
 * build a world, change it and advance it by Step for one frame or Run for a stretch of game time,
 * because much of the work, such as destroying objects and loading scenes, is done inside a step.
 * Small component types record their calls or misbehave on purpose. The remaining tests cover the
 * log, moving objects between parents and the conversion of angles.
 */
using System.Diagnostics;
using System.Numerics;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Worlds;

public sealed class WorldTests
{
    /// <summary>
    /// Creates an object while it is being destroyed, which would leave something of the old scene
    /// behind in the new one.
    /// </summary>
    private sealed class Leaver : Component
    {
        protected override void OnDestroy() => World.Create("left behind");
    }

    private sealed class Plain : Component;

    /// <summary>
    /// Each type argument gives a separate system type, which makes it cheap to add many systems to
    /// one world.
    /// </summary>
    private sealed class Service<T> : WorldSystem;

    private sealed class Recorder : Component
    {
        public List<string> Calls { get; } = [];

        public int Frames { get; private set; }

        public int PhysicsSteps { get; private set; }

        protected override void OnWake() => Calls.Add("wake");

        protected override void OnEnable() => Calls.Add("enable");

        protected override void OnStart() => Calls.Add("start");

        protected override void OnDisable() => Calls.Add("disable");

        protected override void OnDestroy() => Calls.Add("destroy");

        protected override void OnFrame(float seconds) => Frames++;

        protected override void OnPhysicsStep(float seconds) => PhysicsSteps++;
    }

    /// <summary>
    /// Fails in two places at each step. The second message contains the frame number and so
    /// differs from frame to frame.
    /// </summary>
    private sealed class Broken : WorldSystem
    {
        protected override void OnBeforeSteps() => throw new InvalidOperationException("steps");

        protected override void OnFrame(float seconds) => throw new InvalidOperationException($"frame {World.Time.Frame}");
    }

    [Fact]
    public void A_fault_in_a_system_is_logged_and_the_world_goes_on()
    {
        var lines = new List<string>();
        using var world = new World(log: new Log { Write = lines.Add });
        world.Get<Broken>();
        var recorder = world.Create("child").Add<Recorder>();
        world.Run(1f, 0.05f);
        // One second in frames of 0.05 s makes 20 frames, and 50 physics steps means 0.02 s for
        // each, whatever the frame rate.
        Assert.Equal((20, 50), (recorder.Frames, recorder.PhysicsSteps));
        // One line for each of the two failing methods, although the message of OnFrame keeps
        // changing. A fault must not fill the log at every frame.
        Assert.Equal(2, lines.Count(static l => l.Contains("Broken failed", StringComparison.Ordinal)));
    }

    [Fact]
    public void Removing_a_thousand_of_many_components_holds_up_no_frame()
    {
        using var world = new World();
        Add("many", 20_000);
        // Takes the best of ten tries, so that a pause caused by something else on the machine
        // doesn't fail the test.
        Assert.InRange(Enumerable.Range(0, 10).Min(_ =>
        {
            Add("some", 1000).Destroy();
            // The clock starts after Destroy, because the components are really removed in the
            // step.
            long start = Stopwatch.GetTimestamp();
            world.Step(0.02f);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }), 0d, 10d);
        Assert.Equal(20_000, world.All<Plain>().Count);

        SceneObject Add(string name, int count)
        {
            var it = world.Create(name);
            for (int i = 0; i < count; i++)
            {
                it.Add<Plain>();
            }

            return it;
        }
    }

    [Fact]
    public void Waiting_for_something_in_the_game_takes_longer_on_a_slow_machine()
    {
        using var world = new World();
        // Each check sleeps for 50 ms, so it takes several of them before RealNow passes 0.25 s.
        // The limit of 0.3 must not run out before that.
        Assert.True(world.RunUntil(
            () =>
            {
                Thread.Sleep(50);
                return world.Time.RealNow > 0.25d;
            },
            0.3f));
        Assert.False(world.RunUntil(static () => false, 0.3f));
    }

    [Fact]
    public void A_log_that_cannot_be_written_does_not_stop_the_game()
    {
        var log = new Log { Write = static _ => throw new IOException("The disk is full") };
        log.Info("hello");
        // The line is kept in memory even though writing it has thrown.
        Assert.Single(log.Recent);
    }

    [Fact]
    public void A_log_says_a_thing_once_and_remembers_no_endless_list()
    {
        var lines = new List<string>();
        var log = new Log { Write = lines.Add };
        log.WarnOnce("first");
        log.WarnOnce("first");
        Assert.Single(lines);
        // So many other warnings push the first one out of the memory, which is why it is written
        // a second time below. The memory is bounded at the price of a rare repetition.
        for (int i = 0; i < 5000; i++)
        {
            log.WarnOnce($"{i}");
        }

        log.WarnOnce("first");
        Assert.Equal(2, lines.Count(static l => l.EndsWith("first", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_component_lives_from_waking_to_destruction()
    {
        using var world = new World();
        var parent = world.Create("parent");
        parent.ActiveSelf = false;
        var recorder = world.Create("child", parent.Transform).Add<Recorder>();
        world.Run(0.5f);
        // A component below an inactive parent isn't even woken, so the calls begin when the
        // parent becomes active.
        Assert.Empty(recorder.Calls);

        parent.ActiveSelf = true;
        world.Run(1f, 0.05f);
        Assert.Equal((20, 50), (recorder.Frames, recorder.PhysicsSteps));

        parent.Destroy();
        world.Run(1f);
        Assert.Equal(["wake", "enable", "start", "disable", "destroy"], recorder.Calls);
        // Destroy takes effect within the next step, so the component still gets one frame, the
        // 21st.
        Assert.Equal(20, recorder.Frames - 1);
        Assert.Null(world.Find("child"));
    }

    [Fact]
    public void Routines_wait_nest_and_end_with_their_owner()
    {
        using var world = new World();
        var owner = world.Create("owner").Add<Recorder>();
        var log = new List<string>();

        IEnumerable<Wait> Inner()
        {
            yield return Wait.Seconds(1f);
            log.Add("inner");
        }

        IEnumerable<Wait> Outer()
        {
            log.Add("begin");
            yield return Wait.Run(Inner());
            log.Add("outer");
            yield return Wait.Seconds(5f);
            log.Add("never");
        }

        var routine = owner.StartRoutine(Outer());
        world.Run(0.9f);
        Assert.Equal(["begin"], log);
        // Now 1.2 s have passed, more than the inner wait of 1 s. The outer routine goes on after
        // the inner one has ended.
        world.Run(0.3f);
        Assert.Equal(["begin", "inner", "outer"], log);
        // The outer routine is in its wait of 5 s. The 10 s that follow would be enough to reach
        // "never" if the routine outlived its owner.
        owner.Object.Destroy();
        world.Run(10f);
        Assert.True(routine.IsDone);
        Assert.Equal(3, log.Count);
    }

    [Fact]
    public void A_routine_that_fails_to_clear_up_keeps_no_object_from_being_destroyed()
    {
        using var world = new World();
        bool isCleared = false;
        // The finally block runs when the iterator is disposed, provided that its body has already
        // entered the try.
        IEnumerable<Wait> Clearing(Wait until, Action clear)
        {
            try
            {
                yield return until;
            }
            finally
            {
                clear();
            }
        }

        var owner = world.Create("owner").Add<Recorder>();
        // The inner routine throws while clearing up. The outer one must still get its turn, and
        // the other object must still be destroyed in the same step.
        var inner = Clearing(Wait.Seconds(100f), static () => throw new InvalidOperationException("not cleared up"));
        owner.StartRoutine(Clearing(Wait.Run(inner), () => isCleared = true));
        owner.Object.Destroy();
        var other = world.Create("other");
        other.Destroy();
        world.Step(0.02f);
        Assert.True(isCleared && owner.IsDestroyed && other.IsDestroyed);
    }

    [Fact]
    public void Scenes_build_in_portions_and_replace_each_other_but_for_kept_objects()
    {
        var catalogue = new Catalogue();
        catalogue.AddScene("town", Town);
        using var world = new World(catalogue);
        var old = world.Create("old");
        old.Add<Leaver>();
        world.Create("kept").KeepAlive();

        var load = world.LoadScene("town");
        world.Step(0.02f);
        // The first step runs the scene up to its yield, whose value becomes the progress. The
        // house exists by then but can't be found until the scene is complete.
        Assert.Equal((0.5f, false), (load.Progress, load.IsDone));
        Assert.Null(world.Find("house"));

        world.Run(0.1f);
        Assert.True(load.IsDone);
        Assert.True(old.IsDestroyed);
        // This object was created by the Leaver during the change of scenes and has to go with the
        // old scene.
        Assert.Null(world.Find("left behind"));
        Assert.NotNull(world.Find("kept"));
        Assert.Contains("wake", world.Find("house")!.Get<Recorder>()!.Calls);
        // An unknown name gives a failed load instead of an exception, and the present scene stays
        // as it is.
        Assert.True(world.LoadScene("nowhere") is var bad && Step(world, bad).HasFailed);
        Assert.NotNull(world.Find("house"));

        static IEnumerable<float> Town(Scene scene)
        {
            scene.Add("house").Add<Recorder>();
            yield return 0.5f;
            scene.Add("tree");
        }

        static SceneLoad Step(World world, SceneLoad load)
        {
            world.Step(0.02f);
            return load;
        }
    }

    [Fact]
    public async Task Workers_find_a_worlds_systems_while_others_are_added()
    {
        // Builds one delegate of World.Get for each of eight service types, so that the loop below
        // can add eight systems to a world without the cost of reflection each time.
        var joins = new[] { typeof(byte), typeof(short), typeof(int), typeof(long), typeof(float), typeof(double), typeof(char), typeof(string) }
            .Select(static t => typeof(World).GetMethod(nameof(World.Get))!.MakeGenericMethod(typeof(Service<>).MakeGenericType(t)))
            .Select(static m => m.CreateDelegate<Func<World, WorldSystem>>()).ToArray();
        var first = new World().Get<Service<bool>>();
        bool ends = false;
        Task[] workers = [.. Enumerable.Range(0, 3).Select(_ => Task.Run(() =>
        {
            while (!Volatile.Read(ref ends))
            {
                var known = Volatile.Read(ref first);
                // A worker asks for a system that is already there while the main thread adds
                // others to the same world. It must get the same instance and not a second one.
                Assert.Same(known, known.World.Get<Service<bool>>());
            }
        }))];
        for (int i = 0; i < 20_000; i++)
        {
            Array.ForEach(joins, join => join(first.World));
            // A fresh world each round repeats the moment at which the first systems are added,
            // since a clash between threads shows up just now and then.
            Volatile.Write(ref first, new World().Get<Service<bool>>());
        }

        Volatile.Write(ref ends, true);
        // Awaiting the workers also brings their failed assertions into the test.
        await Task.WhenAll(workers);
    }

    [Fact]
    public void A_child_keeps_its_place_in_the_world_when_it_changes_parents()
    {
        using var world = new World();
        var a = world.Create("a").Transform;
        a.LocalPosition = new Vector3(3, 1, -2);
        a.LocalAngles = new Vector3(20, 130, 5);
        a.LocalScale = new Vector3(2);
        var b = world.Create("b").Transform;
        b.Position = new Vector3(1, 2, 3);
        b.WorldAngles = new Vector3(10, 40, 0);

        b.SetParent(a);
        Assert.True(Vector3.Distance(b.Position, new Vector3(1, 2, 3)) < 1e-4f);
        Assert.True(Vector3.Distance(b.WorldAngles, new Vector3(10, 40, 0)) < 1e-2f);
        // The parent is scaled by 2, so the child's own scale has to be halved to look unchanged
        // in the world.
        Assert.True(Vector3.Distance(b.WorldScale, Vector3.One) < 1e-4f);
        b.SetParent(null);
        Assert.True(Vector3.Distance(b.LocalPosition, new Vector3(1, 2, 3)) < 1e-4f);
        // The first call succeeds. The second would make a ring of parents and must throw.
        Assert.Throws<InvalidOperationException>(() => { b.SetParent(a); a.SetParent(b); });
    }

    /// <summary>
    /// Angles come back between 0 and 360, so 355 must not turn into -5. At 90 degrees about X the
    /// turns about Y and Z fall together, and the whole turn is expected in Y.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(30, 200, 75)]
    [InlineData(350, 10, 355)]
    [InlineData(90, 45, 0)]
    public void Angles_survive_the_way_through_a_rotation(float x, float y, float z)
    {
        var back = Angles.FromRotation(Angles.ToRotation(x, y, z));
        Assert.True(Vector3.Distance(new Vector3(x, y, z), back) < 0.05f, back.ToString());
    }

    [Fact]
    public void Looking_forward_turns_the_forward_axis()
    {
        using var world = new World();
        var t = world.Create("eye").Transform;
        t.LookAt(new Vector3(5, 0, 0));
        Assert.True(Vector3.Distance(t.Forward, Vector3.UnitX) < 1e-5f);
        // With Y up and Z forward at rest, a quarter turn takes forward to +X and right from +X to
        // -Z.
        Assert.True(Vector3.Distance(t.Right, -Vector3.UnitZ) < 1e-5f);
    }
}
