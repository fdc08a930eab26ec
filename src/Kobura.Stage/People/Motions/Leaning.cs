using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Lets a person lean into bends, forward when setting off and back when stopping.</summary>
public sealed class Leaning : Component
{
    private const float MostDegrees = 13f;

    /// <summary>At a speed of one metre a second and a quarter turn a second.</summary>
    private const float Aside = 2.6f;

    /// <summary>For each metre a second squared.</summary>
    private const float Ahead = 1.3f;

    private const float PerSecond = 9f;

    private const float SeenWithin = 10f;

    private Transform? _spine;
    private Animator? _animator;
    private float _speed;
    private Vector2 _lean;

    protected override void OnStart()
    {
        _animator = Object.Get<Animator>();
        _spine = Object.GetBelow<Skeleton>()?["Spine1"];
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_animator is not { Enabled: true } || seconds <= 0f || World.Get<AnimationSystem>().DistanceTo(Transform) > SeenWithin)
        {
            return;
        }

        float speed = _animator.GetFloat(PaceMeter.Forward);
        var wanted = _animator.StateName() == PersonController.Moving
            ? new Vector2(_animator.GetFloat(PaceMeter.Turn) * speed * Aside, (speed - _speed) / seconds * Ahead)
            : Vector2.Zero;
        _speed = speed;
        _lean += (Vector2.Clamp(wanted, new Vector2(-MostDegrees), new Vector2(MostDegrees)) - _lean) * (1f - MathF.Exp(-seconds * PerSecond));
        if (_lean.LengthSquared() > 0.25f && _spine is not null)
        {
            // The turns of the spine's parents hardly differ from the person's own turn.
            _spine.LocalRotation = Angles.ToRotation(_lean.Y, 0f, -_lean.X) * _spine.LocalRotation;
        }
    }
}
