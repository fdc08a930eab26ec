/*
 * Mirrors a character into the solver as one static body with a capsule shape. Enter creates both,
 * TryMoveCapsule copies the transform to them whenever its version has changed, and Leave takes
 * them out again. Position and tilt are updated in place, but the size is fixed when the shape is
 * made, so a caller of TryMoveCapsule has to act on a false result.
 */
using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;

namespace Kobura.Engine;

// The body in the solver: a capsule that stands still during each step and is moved after it.
public sealed partial class CharacterBody
{
    private Jitter2.Dynamics.RigidBody? _solver;
    private int _version;
    private Vector3 _scale;
    private Vector3 _solverUp;

    internal ShownPose Shown { get; } = new();

    internal override Piece? ConvexOutline(Vector3 scale)
    {
        // Width follows the Y scale too, which keeps the capsule round. The defaults at scale 1
        // give radius 0.2 and length 1.45 - 0.4 = 1.05; the lower limits keep both positive when
        // the height is less than two radii.
        float radius = MathF.Max(Radius * scale.Y, 0.01f);
        float length = MathF.Max((Height * scale.Y) - (2f * radius), 0.001f);
        // The origin is at the feet, so the centre lies radius plus half the length above it: 0.2
        // + 0.525 = 0.725.
        return new Piece(new CapsuleShape(radius, length), new Vector3(0f, radius + (length / 2f), 0f), Quaternion.Identity);
    }

    internal void Enter(Jitter2.World solver)
    {
        _scale = Transform.WorldScale;
        _solver = solver.CreateRigidBody();
        _solver.MotionType = MotionType.Static;
        var shape = new PlacedShape(this, ConvexOutline(_scale)!.Value, Vector3.Zero, Quaternion.Identity);
        _solver.AddShape(shape, MassInertiaUpdateMode.Preserve);
        Shapes = [shape];
        // Makes the version differ, so that the call below places the new body.
        _version = -1;
        _solverUp = Vector3.UnitY;
        TryMoveCapsule();
    }

    internal void Leave(Jitter2.World solver)
    {
        if (_solver is not null)
        {
            solver.Remove(_solver);
            _solver = null;
            Shapes = [];
        }
    }

    /// <summary>False if the object's scale has changed, which needs a new capsule.</summary>
    internal bool TryMoveCapsule()
    {
        if (Transform.Version != _version)
        {
            if (Vector3.DistanceSquared(Transform.WorldScale, _scale) > 1e-6f)
            {
                // _version stays old here, so later calls go on returning false until the body
                // enters again.
                return false;
            }

            _solver!.Position = Transform.Position;
            var up = Transform.Up;
            if (Vector3.DistanceSquared(up, _solverUp) > 1e-6f)
            {
                _solverUp = up;
                // Only tilt is copied: turning a capsule about its own axis changes nothing.
                _solver.Orientation = Angles.Between(Vector3.UnitY, up);
            }

            _version = Transform.Version;
        }

        return true;
    }

    protected internal override void OnEnable() => World.Get<PhysicsWorld>().Add(this);

    protected internal override void OnDisable()
    {
        Velocity = Vector3.Zero;
        World.Get<PhysicsWorld>().Remove(this);
    }
}
