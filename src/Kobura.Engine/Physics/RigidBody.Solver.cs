/*
 * Keeps a solver body and a scene object together in both directions. Build makes the body out of
 * the colliders it carries, and Tune passes on mass and other settings. Before a solver step,
 * FollowObject brings in what the game changed; afterwards MoveObject writes the result to the
 * transform, except for a kinematic body, whose transform leads. _version holds the state of the
 * transform on which both sides last agreed, which tells a change by the game from the body's own
 * movement.
 */
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using SolverBody = Jitter2.Dynamics.RigidBody;

namespace Kobura.Engine;

public sealed partial class RigidBody
{
    /// <summary>
    /// A kinematic body that is moved this far or further in one step jumps there, instead of
    /// pushing its way with a velocity.
    /// </summary>
    private const float LeastTeleportMetres = 1f;

    private const float LeastHeightOverSurfaceMetres = 0.005f;

    private static readonly DynamicTree.RayCastFilterPre IsSurface = static shape => shape is PlacedTriangle;

    // The solver turns bodies about their middle, the object turns about its origin.
    private Vector3 _middle;
    /// <summary>
    /// The world scale the shapes were made for; a different one calls for a rebuild.
    /// </summary>
    private Vector3 _scale;
    /// <summary>
    /// Smallest side of the pieces' boxes. Without pieces it stays at float.MaxValue, so the body
    /// doesn't count as fast.
    /// </summary>
    private float _thickness;
    private int _version;
    /// <summary>
    /// True while a kinematic body has a velocity that is meant for the present step.
    /// </summary>
    private bool _isMoving;

    internal SolverBody? Solver { get; private set; }

    internal ShownPose Shown { get; } = new();

    internal Vector3 VelocityBeforeStep { get; private set; }

    internal void Build(Jitter2.World world)
    {
        var t = Transform;
        var turnBack = Quaternion.Inverse(t.Rotation);
        var pieces = new List<(Collider Owner, Piece Piece, Vector3 Position, Quaternion Rotation)>();
        var (middle, total) = (Vector3.Zero, 0f);
        _thickness = float.MaxValue;
        foreach (var c in Object.AllBelow<Collider>())
        {
            // Colliders that have another carrier nearer to them are left to that one.
            if (!c.IsLive || c.IsTrigger || PhysicsWorld.CarrierOf(c) != this || c.ConvexOutline(c.Transform.WorldScale) is not { } piece)
            {
                continue;
            }

            // Turned into the body's directions but not divided by its scale, because the pieces
            // already have their world size.
            var position = Vector3.Transform(c.Transform.Position - t.Position, turnBack);
            var rotation = turnBack * c.Transform.Rotation;
            piece.Shape.CalculateMassInertia(out _, out var center, out float mass);
            var inPiece = piece.Offset + Vector3.Transform(center, piece.Turn);
            // Places are weighted by mass: 1 at x = 0 and 3 at x = 2 put the middle at 6 / 4 =
            // 1.5.
            middle += (position + Vector3.Transform(inPiece, rotation)) * mass;
            total += mass;
            piece.Shape.CalculateBoundingBox(JQuaternion.Identity, default, out var box);
            var size = (Vector3)(box.Max - box.Min);
            _thickness = MathF.Min(_thickness, MathF.Min(size.X, MathF.Min(size.Y, size.Z)));
            pieces.Add((c, piece, position, rotation));
        }

        _middle = total > 0f ? middle / total : Vector3.Zero;
        _scale = t.WorldScale;
        bool isNew = Solver is null;
        // Read before the solver body is made. After that, the getters would give the new body's
        // speed of zero.
        var (velocity, spin) = (Velocity, Spin);
        Solver ??= world.CreateRigidBody();
        Solver.Tag = this;
        Solver.ClearShapes(MassInertiaUpdateMode.Preserve);
        foreach (var (owner, piece, position, rotation) in pieces)
        {
            // The solver body's origin is the middle, so the pieces are shifted back by it, and
            // GoTo adds it again.
            var shape = new PlacedShape(owner, piece, position - _middle, rotation);
            Solver.AddShape(shape, MassInertiaUpdateMode.Preserve);
            owner.Shapes = [shape];
        }

        // Comes after the shapes, which were added without touching mass and inertia, because the
        // inertia depends on them.
        Tune();
        GoTo(t.Position, t.Rotation);
        if (isNew && !IsKinematic)
        {
            Solver.Velocity = velocity;
            Solver.AngularVelocity = spin / Turning.DegreesPerRadian;
        }
    }

    internal void FollowObject(Jitter2.World world, float seconds)
    {
        // The velocity of the last step has done its work. Left in place, it would carry the body
        // on after the object has stopped.
        if (_isMoving)
        {
            _isMoving = false;
            Solver!.Velocity = default;
            Solver.AngularVelocity = default;
        }

        VelocityBeforeStep = Solver!.Velocity;

        // Fast means more than half the thickness in one step, where a body could jump through a
        // thin wall. A piece 0.1 thick in steps of 0.02 seconds is fast above 2.5 metres per
        // second.
        bool isFast = !IsKinematic && VelocityBeforeStep.LengthSquared() * seconds * seconds > _thickness * _thickness * 0.25f;
        if (Solver.EnableCcd != isFast)
        {
            Solver.EnableCcd = isFast;
        }

        if (Transform.Version == _version)
        {
            return;
        }

        if (Vector3.DistanceSquared(Transform.WorldScale, _scale) > 1e-8f)
        {
            Build(world);
            return;
        }

        var (position, rotation) = (Transform.Position, Transform.Rotation);
        var turn = Quaternion.Normalize(rotation * Quaternion.Inverse(Solver!.Orientation));
        // Measured between middles, because that is the point the solver moves.
        var way = position + Vector3.Transform(_middle, rotation) - (Vector3)Solver.Position;
        // Noted before the early return, so that a change too small to matter isn't weighed again
        // in the next step.
        _version = Transform.Version;
        if (way.LengthSquared() < 1e-10f && MathF.Abs(turn.W) > 0.9999999f)
        {
            return;
        }

        if (IsKinematic && way.LengthSquared() < LeastTeleportMetres * LeastTeleportMetres)
        {
            _isMoving = true;
            // With a velocity the body pushes what is in its way: 0.1 metres in 0.02 seconds
            // become 5 metres per second.
            Solver.Velocity = way / seconds;
            Solver.AngularVelocity = Turning.AngularVelocity(turn, seconds);
        }
        else
        {
            GoTo(position, rotation);
        }
    }

    internal void MoveObject(Jitter2.World world)
    {
        if (IsKinematic)
        {
            if (_isMoving)
            {
                // The velocity may miss the place by a little, so the body is set exactly onto the
                // object.
                GoTo(Transform.Position, Transform.Rotation);
            }
        }
        else if (Solver!.IsActive)
        {
            // Needs the transform as it was before the step, so it must run before the new place
            // is written.
            StayAbove(world);
            var rotation = (Quaternion)Solver.Orientation;
            var position = (Vector3)Solver.Position - Vector3.Transform(_middle, rotation);
            Shown.Note(Transform, position, rotation);
            Transform.Rotation = rotation;
            Transform.Position = position;
            _ = Transform.WorldMatrix;
            // Noted after the writes, or FollowObject would take them for a move by the game.
            _version = Transform.Version;
        }
    }

    /// <summary>Surfaces of triangles have no inside: once a body's middle is below one, the solver would push the body further down.</summary>
    private void StayAbove(Jitter2.World world)
    {
        var before = Transform.Position + Vector3.Transform(_middle, Transform.Rotation);
        var way = (Vector3)Solver!.Position - before;
        float far = way.Length();
        // Casts from the old middle to the new one and 5 mm beyond. A triangle counts if the
        // filter lets the body's first shape touch it.
        if (far > 0f && world.DynamicTree.RayCast(before, way / far, far + LeastHeightOverSurfaceMetres, IsSurface, null, out var met, out var normal, out float at)
            && Solver.Shapes is [{ } own, ..] && world.BroadPhaseFilter!.Filter(own, met!))
        {
            var up = (Vector3)normal;
            Solver.Position = before + (way / far * at) + (up * LeastHeightOverSurfaceMetres);
            // Takes away the speed into the surface: (2, -3, 0) over level ground becomes (2, 0,
            // 0), while speed away from it is kept.
            Solver.Velocity -= up * MathF.Min(0f, Vector3.Dot(Solver.Velocity, up));
        }
    }

    internal void Leave(Jitter2.World world)
    {
        if (Solver is { } solver)
        {
            // The setters keep what the getters read from the solver.
            (Velocity, Spin) = (Velocity, Spin);
            Solver = null;
            world.Remove(solver);
        }
    }

    protected internal override void OnEnable() => World.Get<PhysicsWorld>().Add(this);

    protected internal override void OnDisable() => World.Get<PhysicsWorld>().Remove(this);

    private void GoTo(Vector3 position, Quaternion rotation)
    {
        Solver!.Position = position + Vector3.Transform(_middle, rotation);
        Solver.Orientation = rotation;
        _ = Transform.WorldMatrix;
        _version = Transform.Version;
    }

    private void Set<T>(ref T field, T value)
    {
        // An equal value costs nothing. Without a solver body the value just waits, because Build
        // calls Tune.
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            if (Solver is not null)
            {
                Tune();
            }
        }
    }

    private void Tune()
    {
        var solver = Solver!;
        float step = World.Time.PhysicsStepSeconds;
        solver.MotionType = IsKinematic ? MotionType.Kinematic : MotionType.Dynamic;
        if (solver.Shapes.Count > 0)
        {
            solver.SetMassInertia(Mass);
        }
        else
        {
            // There is no shape to work the inertia out from, so each axis gets a tenth of the
            // mass: 5 gives 0.5.
            solver.SetMassInertia(JSymmetricMatrix.CreateScale(Mass * 0.1f, Mass * 0.1f, Mass * 0.1f), Mass);
        }

        solver.Friction = Friction;
        solver.Restitution = Bounciness;
        solver.Damping = (Math.Clamp(DampingPerSecond * step, 0f, 1f), Math.Clamp(SpinDampingPerSecond * step, 0f, 1f));
        solver.AffectedByGravity = UsesGravity;
        // Takes the frozen axes out of the full set. The cast relies on Frozen using the same bits
        // as MotionAxes.
        solver.AllowedMotion = MotionAxes.All & ~(MotionAxes)(int)Frozen;
    }
}
