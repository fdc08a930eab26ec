using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Lets a person stand on their feet: they neither slide nor sink into stairs and slopes.</summary>
public sealed class PlantedFeet : Component
{
    private const float SeenWithin = 11f;

    // On a small planet people lean, and its ground is even.
    private const float Upright = 0.999f;

    private const float OnFeet = 0.49f;

    private const float Running = 2.2f;

    private const float AtRest = 0.02f;

    private const int LooksEvery = 4;

    private const float Climb = 2f;

    private const float HardestLanding = 5f;

    private const float Softness = 0.5f;

    private static readonly Spring Knees = new(Pull: 260f, Damping: 26f);

    private StandingFoot[] _feet = [];
    private Transform? _pelvis;
    private Animator? _animator;
    private int _rests;

    private float _sink;
    private float _behind;

    private float _dip;
    private float _dipping;

    private float _floor;
    private float _rising;
    private bool _wasOnFoot;

    public float Ducks { get; set; }

    protected override void OnStart()
    {
        _animator = Object.Get<Animator>();
        if (Object.GetBelow<Skeleton>() is { } bones && bones["PelvisRoot"] is { } pelvis)
        {
            _pelvis = pelvis;
            _feet = [new StandingFoot(bones, "Right"), new StandingFoot(bones, "Left")];
        }

        _floor = Transform.Position.Y;
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_pelvis is null || seconds <= 0f || _animator is not { Enabled: true } animator || Transform.Up.Y < Upright
            || World.Get<AnimationSystem>().DistanceTo(Transform) > SeenWithin)
        {
            return;
        }

        float pace = animator.GetFloat(PaceMeter.Pace);
        if (--_rests > 0 && pace < AtRest)
        {
            return;
        }

        // Feet hang from a seat.
        if (animator.StateName() == PersonController.Sitting)
        {
            return;
        }

        bool isOnFoot = animator.StateName() is PersonController.Moving or PersonController.Gap;
        bool stands = isOnFoot || (pace < 0.3f && animator.GetBool("OnGround") && !animator.GetBool("SitPose1") && _pelvis.LocalPosition.Y > OnFeet);
        bool goes = pace > 0.15f || MathF.Abs(animator.GetFloat(PaceMeter.Turn)) > 0.15f;
        _feet[0].Plan(Transform, stands, goes, mayStep: pace > Running || !_feet[1].Steps, seconds);
        _feet[1].Plan(Transform, stands, goes, mayStep: pace > Running || !_feet[0].Steps, seconds);
        float lowered = Lower(stands, isOnFoot, seconds);
        if (MathF.Abs(lowered) < 0.001f && !_feet[0].IsMoved && !_feet[1].IsMoved)
        {
            _rests = stands ? LooksEvery : 0;
            return;
        }

        _pelvis.Position -= new Vector3(0f, lowered, 0f);
        _feet[0].Place();
        _feet[1].Place();
    }

    private float Lower(bool stands, bool isOnFoot, float seconds)
    {
        float rise = Transform.Position.Y - _floor;
        _floor += rise;
        float slow = Climb * seconds;
        _behind = stands && MathF.Abs(rise) < 0.4f ? _behind + rise - Math.Clamp(rise, -slow, slow) : 0f;
        _behind *= MathF.Exp(-seconds * 11f);

        Land(isOnFoot, seconds, rise / seconds);

        // On steep stairs the upper leg would fold up to the chest if the lower one always reached the ground.
        float sink = MathF.Min(MathF.Max(_feet[0].Sink, _feet[1].Sink), MathF.Min(_feet[0].Room, _feet[1].Room))
            - MathF.Max(0f, MathF.Min(_feet[0].Height, _feet[1].Height));
        _sink += (sink - _sink) * (1f - MathF.Exp(-seconds * (sink > _sink ? 30f : 10f)));
        return _sink + _behind + _dip + (stands ? Ducks : 0f);
    }

    private void Land(bool isOnFoot, float seconds, float rising)
    {
        if (isOnFoot && !_wasOnFoot)
        {
            _dipping = Math.Clamp(-_rising, 0f, HardestLanding) * Softness;
        }

        Knees.Swing(ref _dip, ref _dipping, seconds);
        (_wasOnFoot, _rising) = (isOnFoot, rising);
    }
}
