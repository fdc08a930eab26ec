/*
 * Runs the physics of a world and owns its solver. OnPhysicsStep brings what the game changed into
 * the solver, lets it step, writes the results back to the objects, then moves the characters and
 * tells the touches last. OnAfterSteps puts the shown poses on bodies and characters, and
 * OnBeforeSteps takes them back before the next steps. Scenery, bodies and rag dolls share the
 * solver, while the ghosts have a tree of their own.
 */
using System.Numerics;
using Jitter2;
using Jitter2.Collision;

namespace Kobura.Engine;

/// <summary>The simulation is deterministic: the same steps give the same result.</summary>
public sealed partial class PhysicsWorld : WorldSystem
{
    // The joints of rag dolls would tear in longer steps.
    private const int JointSubsteps = 4;

    /// <summary>
    /// Length of the tree's node array above which an empty world gets a new solver.
    /// </summary>
    private const int MostSolverNodes = 16_384;

    private readonly SolidFilter _filter = new();
    private readonly Scenery _scenery;
    private readonly Ghosts _ghosts;
    /// <summary>
    /// The solver's tree, then that of the ghosts. The first must be exchanged together with
    /// _solver.
    /// </summary>
    private readonly DynamicTree[] _trees;
    private Jitter2.World _solver;

    public PhysicsWorld()
    {
        _solver = MakeSolver();
        _scenery = new Scenery(_solver);
        _ghosts = new Ghosts(_filter);
        _trees = [_solver.DynamicTree, _ghosts.Tree];
        // Set last, because the setter writes through to the solver.
        Gravity = new Vector3(0f, -9.81f, 0f);
    }

    /// <summary>
    /// Kept here as well as in the solver, so that a new solver can be given the same value.
    /// </summary>
    public Vector3 Gravity { get; set => _solver.Gravity = field = value; }

    internal Jitter2.World Solver => _solver;

    internal SurfaceCache Surfaces { get; } = new();

    internal IReadOnlyList<Collider> SceneryColliders => _scenery.All;

    /// <summary>The first use of the physics code is slow: call this early on a worker, so that no frame is delayed.</summary>
    public static void Rehearse()
    {
        // A throwaway world with a mesh floor, a box, a ball and a walker, set 3 apart so that
        // they keep clear of each other. Twelve steps of 0.05 make 0.6 seconds.
        using var world = new World();
        world.Create("Floor").Add<MeshCollider>(static c => c.Mesh = Shapes.Box(new Vector3(9f, 1f, 9f)));
        Drop<BoxCollider>(0f);
        Drop<SphereCollider>(3f);
        var walker = world.Create("Walker");
        walker.Transform.Position = new Vector3(-3f, 0.5f, 0f);
        var body = walker.Add<CharacterBody>();
        for (int i = 0; i < 12; i++)
        {
            body.WalkVelocity = Vector3.UnitZ;
            world.Step(0.05f);
        }

        void Drop<T>(float x)
            where T : Collider, new()
        {
            var thing = world.Create("Thing");
            thing.Transform.Position = new Vector3(x, 1.1f, 0f);
            thing.Add<T>();
            thing.Add<RigidBody>();
        }
    }

    public void SetLayersTouch(int a, int b, bool touch) => _filter.SetLayersTouch(a, b, touch);

    public bool LayersTouch(int a, int b) => _filter.LayersTouch(a, b);

    /// <summary>Holds until one of the colliders is disabled.</summary>
    public void Ignore(Collider a, Collider b, bool ignore = true) => _filter.SetIgnored(a, b, ignore);

    protected internal override void OnBeforeSteps()
    {
        foreach (var body in _bodies)
        {
            // The steps must begin from the simulated pose, not from the one that was shown.
            body.Shown.Undo();
        }

        foreach (var character in _characters)
        {
            character.Shown.Undo();
        }
    }

    protected internal override void OnAfterSteps(float part)
    {
        foreach (var body in _bodies)
        {
            body.Shown.Show(part);
        }

        foreach (var character in _characters)
        {
            character.Shown.Show(part);
        }
    }

    protected internal override void OnPhysicsStep(float seconds)
    {
        // Comes before Follow, which may fill the empty world again.
        ReplaceLargeSolver();
        Follow(seconds);
        _ragDolls.ForEach(static r => r.Follow());
        // A single rag doll makes the whole solver work in finer parts: a step of 0.02 seconds
        // becomes four of 0.005.
        _solver.SubstepCount = _ragDolls.Count > 0 ? JointSubsteps : 1;
        _solver.Step(seconds, multiThread: false);
        _scenery.CorrectMovers();
        foreach (var body in _bodies)
        {
            body.MoveObject(_solver);
        }

        _ragDolls.ForEach(static r => r.MoveObject());
        // Characters move after the bodies, so their sweeps meet things where this step has left
        // them.
        MoveCharacters(seconds);
        TellTouches();
    }

    protected internal override void OnLateFrame(float seconds) => _ragDolls.ForEach(static r => r.PoseBones());

    protected internal override void OnRemoved()
    {
        _solver.Dispose();
        _ghosts.Dispose();
    }

    private Jitter2.World MakeSolver()
    {
        var solver = new Jitter2.World { SolveMode = SolveMode.Deterministic, BroadPhaseFilter = _filter };
        solver.DynamicTree.Filter = SolidFilter.CanPush;
        return solver;
    }

    // Solvers never free memory, so a large one is replaced while the world is empty.
    private void ReplaceLargeSolver()
    {
        // Nothing may be left that holds a part of the old solver. Colliders waiting in _new don't
        // stand in the way, because Follow places them afterwards, in the new one.
        if (_solver.DynamicTree.Nodes.Length > MostSolverNodes && _scenery.All.Count + _bodies.Count + _characters.Count + _ragDolls.Count == 0)
        {
            _solver.Dispose();
            _solver = MakeSolver();
            // The new solver starts blank, so gravity, the scenery's reference and the first tree
            // must all be handed over.
            _solver.Gravity = Gravity;
            _scenery.UseSolver(_solver);
            _trees[0] = _solver.DynamicTree;
        }
    }
}
