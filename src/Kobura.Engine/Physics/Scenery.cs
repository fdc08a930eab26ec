using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using SolverBody = Jitter2.Dynamics.RigidBody;

namespace Kobura.Engine;

/// <summary>
/// Everything solid that belongs to no body. Still scenery without hollows shares a few bodies of the
/// solver. Moving scenery, such as a door or a lift, has a body of its own that pushes others on its way.
/// </summary>
internal sealed class Scenery(Jitter2.World solver)
{
    private const int ShapesPerBody = 256;

    private const float LongestMove = 1f;

    private const int StepsToSettle = 50;

    private readonly List<Collider> _all = [];
    private readonly List<Collider> _moving = [];
    private readonly List<(Collider Collider, ScenerySpot Spot)> _moved = [];
    private Jitter2.World _solver = solver;
    private SolverBody? _open;

    public IReadOnlyList<Collider> All => _all;

    public IReadOnlyList<Collider> Movers => _moving;

    public bool IsMoving { get; private set; }

    /// <summary>Raised with the area in which scenery that blocks paths has changed.</summary>
    public event Action<Bounds>? Changed;

    /// <summary>Call this only while there is no scenery.</summary>
    public void GoOnWith(Jitter2.World solver) => (_solver, _open) = (solver, null);

    public void Add(Collider c) => Place(c, asMover: false);

    public void Remove(Collider c)
    {
        if (c.Spot is not { } spot)
        {
            return;
        }

        Tell(c);
        c.Transform.Moved -= spot.Note;
        var last = _all[^1];
        _all[spot.Number] = last;
        last.Spot!.Number = spot.Number;
        _all.RemoveAt(_all.Count - 1);
        _moving.Remove(c);
        if (spot.IsShared)
        {
            spot.Body.RemoveShapes(c.Shapes, MassInertiaUpdateMode.Preserve);
            if (spot.Body.Shapes.Count == 0 && spot.Body != _open)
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
        for (int i = _moving.Count - 1; i >= 0; i--)
        {
            var c = _moving[i];
            var spot = c.Spot!;
            if (spot.IsMoving)
            {
                spot.IsMoving = false;
                spot.Rest = 0;
                spot.Body.Velocity = default;
                spot.Body.AngularVelocity = default;
            }
            else if (++spot.Rest > StepsToSettle)
            {
                Remove(c);
                Place(c, asMover: false);
            }
        }

        for (int i = 0; i < _moved.Count; i++)
        {
            var (c, spot) = _moved[i];
            spot.IsNoted = false;
            if (c.Spot != spot || c.Transform.Version == spot.Version)
            {
                continue;
            }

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

    // The solver moves bodies with small errors.
    public void Settle()
    {
        foreach (var c in _moving)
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
        var turn = Quaternion.Normalize(rotation * Quaternion.Inverse(spot.Rotation));
        bool isTurned = MathF.Abs(turn.W) < 0.9999999f;
        bool isScaled = Vector3.DistanceSquared(scale, spot.Scale) > 1e-8f;
        if (!isScaled && !isTurned && way.LengthSquared() < 1e-10f)
        {
            return;
        }

        IsMoving = true;
        if (isScaled || way.LengthSquared() > LongestMove * LongestMove || MathF.Abs(turn.W) < 0.7f)
        {
            Remove(c);
            Place(c, asMover: false);
            return;
        }

        if (spot.IsShared || spot.Body.MotionType == MotionType.Static)
        {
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
        spot.Body.AngularVelocity = Turning.Speed(turn, seconds);
    }

    private void Place(Collider c, bool asMover)
    {
        var t = c.Transform;
        var (position, rotation, scale) = (t.Position, t.Rotation, t.WorldScale);
        var surface = c.Surface(scale);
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
        else if (c.Outline(scale) is { } piece)
        {
            shapes = [isShared ? new PlacedShape(c, piece, position, rotation) { StandsStill = true } : new PlacedShape(c, piece, default, Quaternion.Identity)];
        }
        else
        {
            shapes = [];
        }

        var body = isShared ? Open() : _solver.CreateRigidBody();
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
            IsShared = isShared,
            Scale = scale,
            Position = position,
            Rotation = rotation,
            Version = t.Version,
            Number = _all.Count,
        };
        spot.Note = () => Note(c, spot);
        t.Moved += spot.Note;
        _all.Add(c);
        if (asMover)
        {
            _moving.Add(c);
        }
        else
        {
            Tell(c);
        }
    }

    private void Note(Collider c, ScenerySpot spot)
    {
        if (!spot.IsNoted)
        {
            spot.IsNoted = true;
            _moved.Add((c, spot));
        }
    }

    private void Tell(Collider c)
    {
        if (c.BlocksWay)
        {
            Changed?.Invoke(c.Bounds);
        }
    }

    private SolverBody Open()
    {
        if (_open is null || _open.Shapes.Count >= ShapesPerBody)
        {
            _open = _solver.CreateRigidBody();
            _open.MotionType = MotionType.Static;
        }

        return _open;
    }
}
