/*
 * Builds a rag doll out of solver bodies and takes it apart again. Refresh compares what should be
 * with whether there are limbs: Fall switches off what else moves the object, makes a limb for
 * each bone it finds and ties it to its parent, and Rise undoes this. In a physics step, Follow
 * moves the held places before the solver runs and MoveObject takes the object along afterwards.
 * PoseBones writes the limbs to the skeleton in the late frame.
 */
using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.Dynamics.Constraints;

namespace Kobura.Engine;

public sealed partial class RagDoll
{
    private readonly List<RagDollLimb> _limbs = [];
    /// <summary>
    /// What Fall switched off and Rise switches on again. Components that were off before are not
    /// listed, so they stay off.
    /// </summary>
    private readonly List<Component> _resting = [];

    internal bool IsMoving => _limbs.Exists(static l => l.Solver.IsActive);

    /// <summary>
    /// Null keeps RigidBody.Build from taking the rag doll in as one of its shapes.
    /// </summary>
    internal override Piece? ConvexOutline(Vector3 scale) => null;

    protected internal override void OnEnable() => Refresh();

    protected internal override void OnDisable() => Refresh();

    internal void Follow()
    {
        foreach (var limb in _limbs)
        {
            limb.FollowHolder();
        }
    }

    internal void MoveObject()
    {
        if (IsMoving)
        {
            // Puts the object below the first limb, at the lowest point of the bounds: a limb at
            // (2, 0.9, 5) and a lowest point of 0.1 give (2, 0.1, 5).
            Transform.Position = (Vector3)_limbs[0].Solver.Position with { Y = Bounds.Min.Y };
        }
    }

    internal void PoseBones()
    {
        for (int i = 0; i < _limbs.Count; i++)
        {
            _limbs[i].PoseBone(isFirst: i == 0);
        }
    }

    private void Refresh()
    {
        bool should = IsOn && IsLive;
        if (should && _limbs.Count == 0)
        {
            Fall(World.Get<PhysicsWorld>());
        }
        else if (!should && _limbs.Count > 0)
        {
            Rise(World.Get<PhysicsWorld>());
        }
    }

    private void Fall(PhysicsWorld physics)
    {
        if (Object.Get<Skeleton>() is not { } skeleton)
        {
            World.Log.WarnOnce($"The rag doll on {Object.Name} has no skeleton");
            return;
        }

        // Read before the character is switched off, so that the limbs carry on at its speed.
        var velocity = Object.Get<CharacterBody>()?.Velocity ?? Vector3.Zero;
        foreach (var component in Object.Components)
        {
            if (component is Animator or CharacterBody or NavAgent && component.Enabled)
            {
                _resting.Add(component);
            }
        }

        // Done after the loop, because switching components off can run hooks that change the list
        // it walks.
        _resting.ForEach(static c => c.Enabled = false);
        var shapes = new List<RigidBodyShape>();
        foreach (var bone in Bones)
        {
            if (skeleton[bone.Name] is { } transform)
            {
                _limbs.Add(Make(physics.Solver, bone, transform, velocity, shapes));
            }
            else
            {
                World.Log.WarnOnce($"The rag doll on {Object.Name} has no bone \"{bone.Name}\"");
            }
        }

        Shapes = shapes;
        // Ties wait until the limbs exist. A limb whose parent bone has none stays loose.
        foreach (var limb in _limbs)
        {
            if (limb.Bone.Parent is { } parent && this[parent] is { } upper)
            {
                Tie(physics.Solver, skeleton, upper, limb);
            }
        }

        physics.Add(this);
    }

    private RagDollLimb Make(Jitter2.World solver, RagDollBone bone, Transform transform, Vector3 velocity, List<RigidBodyShape> shapes)
    {
        float scale = transform.WorldScale.Y;
        var end = bone.End * scale;
        float radius = bone.Radius * scale;
        // The round ends count towards the bone's length: 0.4 with a radius of 0.05 leaves 0.3
        // between them. A bone no longer than it is thick gets 0.01.
        float length = MathF.Max(end.Length() - (2f * radius), 0.01f);
        var body = solver.CreateRigidBody();
        var along = end.LengthSquared() > 1e-8f ? Vector3.Normalize(end) : Vector3.UnitY;
        var piece = new Piece(new CapsuleShape(radius, length), Vector3.Zero, Angles.Between(Vector3.UnitY, along));
        var shape = new PlacedShape(this, piece, Vector3.Zero, Quaternion.Identity);
        body.AddShape(shape, MassInertiaUpdateMode.Preserve);
        shapes.Add(shape);
        body.Position = transform.Position + Vector3.Transform(end / 2f, transform.Rotation);
        body.Orientation = transform.Rotation;
        body.Friction = 0.6f;
        // The limb's constructor sets the mass, and the inertia comes from the shape, so the shape
        // must already be on the body.
        var limb = new RagDollLimb(bone, transform, body, end / 2f, World.Time.PhysicsStepSeconds);
        body.Velocity = velocity;
        return limb;
    }

    /// <summary>Limits count from the modelled pose, but a limb that is already bent further keeps that freedom.</summary>
    private static void Tie(Jitter2.World solver, Skeleton skeleton, RagDollLimb upper, RagDollLimb limb)
    {
        // The limb's turn as seen from the upper limb in the modelled pose. Put under the upper
        // limb's present turn, it gives rest, the direction the limb would have if the joint were
        // unbent.
        var modelled = Quaternion.Inverse(Modelled(skeleton, upper)) * Modelled(skeleton, limb);
        var end = Vector3.Normalize(limb.Bone.End);
        var now = Vector3.Transform(end, limb.Transform.Rotation);
        var rest = Vector3.Transform(Vector3.Transform(end, modelled), upper.Transform.Rotation);
        // Rounding can bring the product just past 1, where Acos gives NaN.
        float bent = MathF.Acos(Math.Clamp(Vector3.Dot(now, rest), -1f, 1f)) * Turning.DegreesPerRadian;

        var socket = solver.CreateConstraint<BallSocket>(upper.Solver, limb.Solver);
        socket.Initialize(limb.Transform.Position);
        var cone = solver.CreateConstraint<ConeLimit>(upper.Solver, limb.Solver);
        // With a swing of 50, a joint bent by 20 degrees is limited to 50, and one bent by 70 to
        // 71, so that it isn't wrenched back at the start.
        cone.Initialize(rest, now, AngularLimit.FromDegree(0f, Math.Clamp(MathF.Max(limb.Bone.Swing, bent + 1f), 1f, 179f)));
        var twist = solver.CreateConstraint<TwistAngle>(upper.Solver, limb.Solver);
        twist.Initialize(rest, now, AngularLimit.FromDegree(-limb.Bone.Twist, limb.Bone.Twist));
    }

    /// <summary>
    /// Inverts the inverse bind matrix to get the bone's turn in the model. A matrix that can't be
    /// inverted or taken apart counts as no turn.
    /// </summary>
    private static Quaternion Modelled(Skeleton skeleton, RagDollLimb limb) =>
        Matrix4x4.Invert(skeleton.InverseBind[skeleton.IndexOf(limb.Bone.Name)], out var bind) && Matrix4x4.Decompose(bind, out _, out var turn, out _)
            ? turn
            : Quaternion.Identity;

    private void Rise(PhysicsWorld physics)
    {
        physics.Remove(this);
        foreach (var limb in _limbs)
        {
            physics.Solver.Remove(limb.Solver);
        }

        _limbs.Clear();
        Shapes = [];
        foreach (var component in _resting)
        {
            if (!component.IsDestroyed)
            {
                component.Enabled = true;
            }
        }

        _resting.Clear();
    }
}
