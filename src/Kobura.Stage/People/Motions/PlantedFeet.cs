using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>
/// Lets a person stand on their feet: they neither slide nor sink into stairs and slopes, and the body follows what the legs
/// can reach. Changes the pose that the animator has set.
/// </summary>
public sealed class PlantedFeet : Component
{
    // Metres from the viewer beyond which it can't be seen how a foot stands.
    private const float SeenWithin = 11f;

    // Least upward part of a body's up direction at which feet are corrected. The ground of a small planet is nowhere uneven.
    private const float Upright = 0.999f;

    // Height of the pelvis in metres below which people lie, kneel, crawl or rise.
    private const float OnFeet = 0.49f;

    // Metres a second from which on both feet may be in the air.
    private const float Running = 2.2f;

    // Metres a second below which a person stands still.
    private const float AtRest = 0.02f;

    // Frames without a check after the feet of a standing person needed no correction.
    private const int LooksEvery = 4;

    // Most metres a second at which a body on stairs rises or sinks. The rest follows slowly.
    private const float Climb = 2f;

    // Metres a second of the hardest landing that knees soften.
    private const float HardestLanding = 5f;

    // Part of the landing's speed with which the knees give way.
    private const float Softness = 0.5f;

    private static readonly Spring Knees = new(Pull: 260f, Damping: 26f);

    private StandingFoot[] _feet = [];
    private Transform? _pelvis;
    private Animator? _animator;
    // Frames until the next check.
    private int _rests;

    // Metres by which the pelvis is lower so that both feet reach the ground, and so that stairs don't jolt it.
    private float _sink;
    private float _behind;

    // Metres by which knees give way after a landing, and their change per second.
    private float _dip;
    private float _dipping;

    // The person's height in the world and upward speed in the last frame.
    private float _floor;
    private float _rising;
    private bool _wasOnFoot;

    /// <summary>Metres by which the person ducks, with both feet on the ground.</summary>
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

    /// <summary>How far the pelvis is below its movement's, so that both feet reach the ground and stairs don't jolt.</summary>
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

    /// <summary>Knees give way after a landing, and push the body up again.</summary>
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
