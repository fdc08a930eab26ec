/*
 * Corrects the animated legs late in the frame. Both feet plan first, from the untouched
 * animation; then the pelvis is lowered, and only then are the feet placed, because placing reads
 * the moved hips. The lowering adds up what the feet lack in reach, a lag on stairs, a knee spring
 * after landing and a duck set from outside. A person who is far away, tilted, sitting or without
 * a pelvis bone is skipped.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Keeps a person's feet from sliding, and from sinking into stairs and slopes.</summary>
public sealed class PlantedFeet : Component
{
    private const float VisibleMetres = 11f;

    // A person who is tilted further stands on the little planet, whose even ground needs no correction.
    private const float LeastUprightY = 0.999f;

    private const float LeastStandingPelvisMetres = 0.49f;

    private const float RunMetresPerSecond = 2.2f;

    private const float MostRestMetresPerSecond = 0.02f;

    private const int FramesBetweenChecks = 4;

    private const float MostStairRiseMetresPerSecond = 2f;

    private const float MostLandingMetresPerSecond = 5f;

    private const float KneeGiveShare = 0.5f;

    private static readonly Spring Knees = new(Pull: 260f, Damping: 26f);

    /// <summary>
    /// Empty until OnStart finds the pelvis; the null check of _pelvis in OnLateFrame guards the
    /// indexing.
    /// </summary>
    private StandingFoot[] _feet = [];
    private Transform? _pelvis;
    private Animator? _animator;
    private int _framesUntilCheck;

    private float _reachSinkMetres;
    private float _stairLagMetres;

    private float _kneeDipMetres;
    private float _kneeDipSpeed;

    private float _lastHeight;
    private float _lastRiseSpeed;
    private bool _wasOnFoot;

    public float DuckMetres { get; set; }

    protected override void OnStart()
    {
        _animator = Object.Get<Animator>();
        if (Object.GetBelow<Skeleton>() is { } bones && bones["PelvisRoot"] is { } pelvis)
        {
            _pelvis = pelvis;
            _feet = [new StandingFoot(bones, "Right"), new StandingFoot(bones, "Left")];
        }

        _lastHeight = Transform.Position.Y;
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_pelvis is null || seconds <= 0f || _animator is not { Enabled: true } animator || Transform.Up.Y < LeastUprightY
            || World.Get<AnimationSystem>().DistanceTo(Transform) > VisibleMetres)
        {
            return;
        }

        float pace = animator.GetFloat(PaceMeter.Pace);
        // At rest with nothing to correct, the counter restarts at 4, so three frames are skipped
        // and the fourth checks again.
        if (--_framesUntilCheck > 0 && pace < MostRestMetresPerSecond)
        {
            return;
        }

        if (animator.StateName() == PersonController.SittingState)
        {
            return;
        }

        bool isOnFoot = animator.StateName() is PersonController.MovingState or PersonController.GapState;
        bool stands = isOnFoot || (pace < 0.3f && animator.GetBool("OnGround") && !animator.GetBool("SitPose1") && _pelvis.LocalPosition.Y > LeastStandingPelvisMetres);
        bool goes = pace > 0.15f || MathF.Abs(animator.GetFloat(PaceMeter.Turn)) > 0.15f;
        _feet[0].Plan(Transform, stands, goes, mayStep: pace > RunMetresPerSecond || !_feet[1].IsStepping, seconds);
        // The left foot already sees whether the right one has just begun a step, so below running
        // pace they take turns unless one is far out of place.
        _feet[1].Plan(Transform, stands, goes, mayStep: pace > RunMetresPerSecond || !_feet[0].IsStepping, seconds);
        float lowered = UpdateSinkMetres(stands, isOnFoot, seconds);
        if (MathF.Abs(lowered) < 0.001f && !_feet[0].IsCorrected && !_feet[1].IsCorrected)
        {
            _framesUntilCheck = stands ? FramesBetweenChecks : 0;
            return;
        }

        _pelvis.Position -= new Vector3(0f, lowered, 0f);
        _feet[0].Place();
        _feet[1].Place();
    }

    private float UpdateSinkMetres(bool stands, bool isOnFoot, float seconds)
    {
        float rise = Transform.Position.Y - _lastHeight;
        _lastHeight += rise;
        float slow = MostStairRiseMetresPerSecond * seconds;
        // A rise of 0.2 m in a frame of 1/60 s passes on 0.033 m and adds 0.167 m to the lag,
        // which then fades. A change of 0.4 m or more clears the lag.
        _stairLagMetres = stands && MathF.Abs(rise) < 0.4f ? _stairLagMetres + rise - Math.Clamp(rise, -slow, slow) : 0f;
        _stairLagMetres *= MathF.Exp(-seconds * 11f);

        SoftenLanding(isOnFoot, seconds, rise / seconds);

        // On steep stairs, one knee would fold up to the chest if the other foot always reached the lower step.
        float sink = MathF.Min(MathF.Max(_feet[0].NeededSinkMetres, _feet[1].NeededSinkMetres), MathF.Min(_feet[0].MostSinkMetres, _feet[1].MostSinkMetres))
            - MathF.Max(0f, MathF.Min(_feet[0].Height, _feet[1].Height));
        // The pelvis follows three times faster down than up. The value turns negative, which
        // raises the pelvis, when both feet stand above the person's floor and need no sink.
        _reachSinkMetres += (sink - _reachSinkMetres) * (1f - MathF.Exp(-seconds * (sink > _reachSinkMetres ? 30f : 10f)));
        return _reachSinkMetres + _stairLagMetres + _kneeDipMetres + (stands ? DuckMetres : 0f);
    }

    private void SoftenLanding(bool isOnFoot, float seconds, float rising)
    {
        // Only the first frame on foot pushes the knees. It uses the speed of the previous frame,
        // so _lastRiseSpeed must be updated last: a fall at 4 m/s starts a dip at 2 m/s.
        if (isOnFoot && !_wasOnFoot)
        {
            _kneeDipSpeed = Math.Clamp(-_lastRiseSpeed, 0f, MostLandingMetresPerSecond) * KneeGiveShare;
        }

        Knees.Swing(ref _kneeDipMetres, ref _kneeDipSpeed, seconds);
        (_wasOnFoot, _lastRiseSpeed) = (isOnFoot, rising);
    }
}
