/*
 * Joins a bone to the solver body that moves it, and lets a spring hold that body. Hold ties the
 * spring to a point in the world, FollowHolder moves this point along with the holder before each
 * solver step, and PoseBone copies the result to the bone. Mass and damping are passed on to the
 * solver as soon as they are set.
 */
using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.SoftBodies;
using SolverBody = Jitter2.Dynamics.RigidBody;

namespace Kobura.Engine;

public sealed class RagDollLimb
{
    // The holder may suddenly be far away, and a longer pull would tear the joints.
    private const float LongestPullMetres = 3f;

    /// <summary>
    /// From the bone's origin to the middle of the body, in the bone's own directions.
    /// </summary>
    private readonly Vector3 _middleOffset;
    private readonly float _stepSeconds;
    private SpringConstraint? _hold;
    private Transform? _holder;

    internal RagDollLimb(RagDollBone bone, Transform transform, SolverBody solver, Vector3 middle, float step)
    {
        (Bone, Transform, Solver, _middleOffset, _stepSeconds) = (bone, transform, solver, middle, step);
        // The setters from here on use Solver and _stepSeconds, which therefore must be filled in
        // first.
        Mass = bone.Mass;
        DampingPerSecond = 0.2f;
        SpinDampingPerSecond = 1.5f;
    }

    public RagDollBone Bone { get; }

    public Transform Transform { get; }

    public float Mass
    {
        get;
        set
        {
            field = MathF.Max(value, 0.001f);
            Solver.SetMassInertia(field);
        }
    }

    public float DampingPerSecond
    {
        get;
        set
        {
            field = value;
            // The solver wants the share for one step: 0.2 per second in steps of 0.02 seconds is
            // 0.004. The angular share is handed back unchanged.
            Solver.Damping = (Math.Clamp(value * _stepSeconds, 0f, 1f), Solver.Damping.angular);
        }
    }

    public float SpinDampingPerSecond
    {
        get;
        set
        {
            field = value;
            Solver.Damping = (Solver.Damping.linear, Math.Clamp(value * _stepSeconds, 0f, 1f));
        }
    }

    public Vector3 Velocity
    {
        get => Solver.Velocity;
        set => Solver.Velocity = value;
    }

    public Vector3 Middle => Solver.Position;

    internal SolverBody Solver { get; }

    internal void Hold(Jitter2.World world, Transform at, float strength, float step)
    {
        _holder = at;
        // Critical damping, which stops the limb at the place without swinging past it: strength
        // 1600 and mass 4 give 160.
        float damping = 2f * MathF.Sqrt(strength * Mass);
        _hold = Springs.Tie(world, world.NullBody, Solver, PullPoint(at), Solver.Position, 0f, strength, damping, step);
    }

    internal void Release(Jitter2.World world)
    {
        if (_hold is { IsValid: true })
        {
            world.Remove(_hold);
        }

        (_hold, _holder) = (null, null);
    }

    internal void FollowHolder()
    {
        // Moves below 0.1 mm are passed over, so that a resting limb can stay asleep. A larger one
        // has to wake it, or it wouldn't follow.
        if (_hold is not null && _holder is not null && PullPoint(_holder) is var from && Vector3.DistanceSquared(_hold.Anchor1, from) > 1e-8f)
        {
            _hold.Anchor1 = from;
            Solver.SetActivationState(true);
        }
    }

    private Vector3 PullPoint(Transform holder)
    {
        var way = holder.Position - Middle;
        float far = way.Length();
        // A holder 12 metres away pulls from a quarter of the way, and that point moves on as the
        // limb comes closer.
        return far > LongestPullMetres ? Middle + (way * (LongestPullMetres / far)) : holder.Position;
    }

    internal void PoseBone(bool isFirst)
    {
        var rotation = (Quaternion)Solver.Orientation;
        Transform.Rotation = rotation;
        // The other limbs pass on their turn alone. Their bones keep their places on the parent
        // bones, so the skeleton isn't stretched.
        if (isFirst)
        {
            Transform.Position = (Vector3)Solver.Position - Vector3.Transform(_middleOffset, rotation);
        }
    }
}
