/*
 * Mirrors colliders without a carrier into the solver and keeps them in step with their
 * transforms. Place builds the shapes, picks a shared static, separate static or kinematic body
 * and subscribes to the transform, whose later changes only queue the collider. Follow works
 * through that queue: small moves become velocities, while jumps and new scales rebuild the
 * collider through Remove and Place. CorrectMovers belongs after the solver step that uses those
 * velocities.
 */
using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using SolverBody = Jitter2.Dynamics.RigidBody;

namespace Kobura.Engine;

/// <summary>
/// Everything solid that belongs to no <see cref="RigidBody"/> and no <see cref="CharacterBody"/>. Still scenery without hollows shares a few bodies
/// of the solver. Moving scenery, such as a door or a lift, has a body of its own that pushes whatever is in its way.
/// </summary>
internal sealed class Scenery(Jitter2.World solver)
{
    /// <summary>
    /// Checked before a shape is added. A shared placement adds at most one, so a body ends at 256.
    /// </summary>
    private const int MostShapesPerBody = 256;

    private const float LeastTeleportMetres = 1f;

    /// <summary>
    /// A mover turns back into still scenery in the 51st Follow in a row that finds it at rest.
    /// </summary>
    private const int StepsUntilStill = 50;

    private readonly List<Collider> _all = [];
    private readonly List<Collider> _movers = [];
    /// <summary>
    /// The spot is kept beside the collider so that Follow can recognise entries whose spot has
    /// been replaced since.
    /// </summary>
    private readonly List<(Collider Collider, ScenerySpot Spot)> _moved = [];
    private Jitter2.World _solver = solver;
    private SolverBody? _sharedBody;

    public IReadOnlyList<Collider> All => _all;

    public IReadOnlyList<Collider> Movers => _movers;

    public bool IsMoving { get; private set; }

    /// <summary>Raised with the area in which scenery that blocks paths has changed.</summary>
    public event Action<Bounds>? Changed;

    /// <summary>Call this only while there is no scenery.</summary>
    public void UseSolver(Jitter2.World solver) => (_solver, _sharedBody) = (solver, null);

    public void Add(Collider c) => Place(c, asMover: false);

    public void Remove(Collider c)
    {
        if (c.Spot is not { } spot)
        {
            return;
        }

        RaiseChanged(c);
        c.Transform.Moved -= spot.MovedHandler;
        // The last collider fills the gap, so nothing shifts: with five, removing number 1 puts
        // number 4 there and renumbers it. c may itself be the last, so its Spot must stay set
        // until this is done.
        var last = _all[^1];
        _all[spot.Number] = last;
        last.Spot!.Number = spot.Number;
        _all.RemoveAt(_all.Count - 1);
        _movers.Remove(c);
        if (spot.SharesBody)
        {
            spot.Body.RemoveShapes(c.Shapes, MassInertiaUpdateMode.Preserve);
            // The current shared body stays even when empty, because SharedBody goes on filling
            // it.
            if (spot.Body.Shapes.Count == 0 && spot.Body != _sharedBody)
            {
                _solver.Remove(spot.Body);
            }
        }
        else
        {
            _solver.Remove(spot.Body);
        }

        c.Spot = null;
        c.Shapes = [];
    }

    /// <returns>Colliders that now belong to a body and are no scenery any more.</returns>
    public List<Collider>? Follow(float seconds)
    {
        List<Collider>? gone = null;
        IsMoving = false;
        // Runs backwards because Remove takes c out of this list.
        for (int i = _movers.Count - 1; i >= 0; i--)
        {
            var c = _movers[i];
            var spot = c.Spot!;
            if (spot.IsMoving)
            {
                // The velocity was meant for a single step; without this reset the body would
                // drift on.
                spot.IsMoving = false;
                spot.StillSteps = 0;
                spot.Body.Velocity = default;
                spot.Body.AngularVelocity = default;
            }
            else if (++spot.StillSteps > StepsUntilStill)
            {
                Remove(c);
                Place(c, asMover: false);
            }
        }

        for (int i = 0; i < _moved.Count; i++)
        {
            var (c, spot) = _moved[i];
            spot.IsQueued = false;
            // Skips colliders removed or rebuilt since they were queued, and changes that the spot
            // already includes.
            if (c.Spot != spot || c.Transform.Version == spot.Version)
            {
                continue;
            }

            // Such a collider is only reported here and keeps its spot and shapes until Remove is
            // called for it.
            if (PhysicsWorld.CarrierOf(c) is not null)
            {
                (gone ??= []).Add(c);
            }
            else
            {
                Move(c, spot, seconds);
            }
        }

        _moved.Clear();
        return gone;
    }

    /// <summary>
    /// Sets each body that moved in this step to its exact target, so that rounding in the solver's
    /// integration doesn't add up.
    /// </summary>
    public void CorrectMovers()
    {
        foreach (var c in _movers)
        {
            if (c.Spot is { IsMoving: true } spot)
            {
                spot.Body.Position = spot.Position;
                spot.Body.Orientation = spot.Rotation;
            }
        }
    }

    private void Move(Collider c, ScenerySpot spot, float seconds)
    {
        var (position, rotation, scale) = (c.Transform.Position, c.Transform.Rotation, c.Transform.WorldScale);
        spot.Version = c.Transform.Version;
        var way = position - spot.Position;
        // The turn from the old rotation to the new one. W is the cosine of half its angle, so the
        // limit of 0.7 below means about 91 degrees.
        var turn = Quaternion.Normalize(rotation * Quaternion.Inverse(spot.Rotation));
        bool isTurned = MathF.Abs(turn.W) < 0.9999999f;
        bool isScaled = Vector3.DistanceSquared(scale, spot.Scale) > 1e-8f;
        // spot.Position keeps its old value here, so tiny moves add up until they pass the limit
        // of 0.01 mm.
        if (!isScaled && !isTurned && way.LengthSquared() < 1e-10f)
        {
            return;
        }

        IsMoving = true;
        // As a velocity, a jump of 2 m within a step of 0.02 s would strike things at 100 m/s, so
        // c is placed anew without any.
        if (isScaled || way.LengthSquared() > LeastTeleportMetres * LeastTeleportMetres || MathF.Abs(turn.W) < 0.7f)
        {
            Remove(c);
            Place(c, asMover: false);
            return;
        }

        if (spot.SharesBody || spot.Body.MotionType == MotionType.Static)
        {
            // Place puts the new kinematic body at the target at once. It goes back to the old
            // pose so that the velocity carries it over the way and pushes what it meets.
            var (from, facing) = (spot.Position, spot.Rotation);
            Remove(c);
            Place(c, asMover: true);
            spot = c.Spot!;
            spot.Body.Position = from;
            spot.Body.Orientation = facing;
        }

        spot.Position = position;
        spot.Rotation = rotation;
        spot.IsMoving = true;
        spot.Body.Velocity = way / seconds;
        spot.Body.AngularVelocity = Turning.AngularVelocity(turn, seconds);
    }

    private void Place(Collider c, bool asMover)
    {
        var t = c.Transform;
        var (position, rotation, scale) = (t.Position, t.Rotation, t.WorldScale);
        var surface = c.Surface(scale);
        // PlacedTriangle takes no pose, so a surface needs a body of its own to carry it.
        bool isShared = !asMover && surface is null;
        RigidBodyShape[] shapes;
        if (surface is not null)
        {
            shapes = new RigidBodyShape[surface.Indices.Length];
            for (int i = 0; i < shapes.Length; i++)
            {
                shapes[i] = new PlacedTriangle(c, surface, i);
            }
        }
        else if (c.ConvexOutline(scale) is { } piece)
        {
            // A shared body stays at the origin, so the shape itself holds the pose; otherwise the
            // body does.
            shapes = [isShared ? new PlacedShape(c, piece, position, rotation) { IsStillScenery = true } : new PlacedShape(c, piece, default, Quaternion.Identity)];
        }
        else
        {
            shapes = [];
        }

        var body = isShared ? SharedBody() : _solver.CreateRigidBody();
        if (!isShared)
        {
            body.MotionType = asMover ? MotionType.Kinematic : MotionType.Static;
            body.Position = position;
            body.Orientation = rotation;
        }

        body.AddShapes(shapes, MassInertiaUpdateMode.Preserve);
        c.Shapes = shapes;
        var spot = c.Spot = new ScenerySpot
        {
            Body = body,
            SharesBody = isShared,
            Scale = scale,
            Position = position,
            Rotation = rotation,
            Version = t.Version,
            Number = _all.Count,
        };
        spot.MovedHandler = () => QueueMove(c, spot);
        t.Moved += spot.MovedHandler;
        _all.Add(c);
        if (asMover)
        {
            _movers.Add(c);
        }
        else
        {
            // Movers skip this, so a sliding door doesn't raise Changed in every step; its next
            // still placement does.
            RaiseChanged(c);
        }
    }

    /// <summary>
    /// Queues a collider once, however often its transform changes between two calls of Follow.
    /// </summary>
    private void QueueMove(Collider c, ScenerySpot spot)
    {
        if (!spot.IsQueued)
        {
            spot.IsQueued = true;
            _moved.Add((c, spot));
        }
    }

    private void RaiseChanged(Collider c)
    {
        if (c.BlocksPaths)
        {
            Changed?.Invoke(c.Bounds);
        }
    }

    private SolverBody SharedBody()
    {
        if (_sharedBody is null || _sharedBody.Shapes.Count >= MostShapesPerBody)
        {
            _sharedBody = _solver.CreateRigidBody();
            _sharedBody.MotionType = MotionType.Static;
        }

        return _sharedBody;
    }
}
