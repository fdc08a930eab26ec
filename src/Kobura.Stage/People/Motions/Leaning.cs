using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

public sealed class Leaning : Component
{
    private const float MostLeanDegrees = 13f;

    /// <summary>At a speed of one metre a second and a quarter turn a second.</summary>
    private const float SideDegrees = 2.6f;

    /// <summary>For each metre a second squared.</summary>
    private const float ForwardDegrees = 1.3f;

    private const float FollowPerSecond = 9f;

    private const float VisibleMetres = 10f;

    private Transform? _spine;
    private Animator? _animator;
    private float _lastSpeed;
    private Vector2 _leanDegrees;

    protected override void OnStart()
    {
        _animator = Object.Get<Animator>();
        _spine = Object.GetBelow<Skeleton>()?["Spine1"];
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_animator is not { Enabled: true } || seconds <= 0f || World.Get<AnimationSystem>().DistanceTo(Transform) > VisibleMetres)
        {
            return;
        }

        float speed = _animator.GetFloat(PaceMeter.Forward);
        var wanted = _animator.StateName() == PersonController.MovingState
            ? new Vector2(_animator.GetFloat(PaceMeter.Turn) * speed * SideDegrees, (speed - _lastSpeed) / seconds * ForwardDegrees)
            : Vector2.Zero;
        _lastSpeed = speed;
        _leanDegrees += (Vector2.Clamp(wanted, new Vector2(-MostLeanDegrees), new Vector2(MostLeanDegrees)) - _leanDegrees) * (1f - MathF.Exp(-seconds * FollowPerSecond));
        if (_leanDegrees.LengthSquared() > 0.25f && _spine is not null)
        {
            // The spine's parents are hardly turned, so the lean may use the person's axes.
            _spine.LocalRotation = Angles.ToRotation(_leanDegrees.Y, 0f, -_leanDegrees.X) * _spine.LocalRotation;
        }
    }
}
