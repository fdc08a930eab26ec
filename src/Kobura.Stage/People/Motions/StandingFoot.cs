/*
 * Holds a foot where it touched the ground while the animation moves on. Plan reads the animated
 * pose, keeps a slip and a twist against it, feels for the ground and stores a planned ankle;
 * Place then bends the leg to it, once the pelvis has been lowered. A foot is bearing, stepping or
 * in the air: bearing renews the slip, a step takes it to zero, and in the air it fades. The
 * corrected places and the overreach carry over to the next frame.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>One foot of a person, corrected to stand on the real ground. It takes a step of its own when the body has gone too far from it.</summary>
internal sealed class StandingFoot(Skeleton bones, string side)
{
    private const float ContactMetres = 0.012f;

    private const float MostStepHeightMetres = 0.32f;

    private const float MostGoingSlipMetres = 0.13f;
    private const float MostStandingSlipMetres = 0.028f;

    private const float MostGoingTwistRadians = 0.7f;
    private const float MostStandingTwistRadians = 0.16f;

    private const float NearlyStraightShare = 0.988f;

    private const float FoldedLegShare = 0.45f;

    private const float MostHeelLiftRadians = 0.8f;

    private const float MostOverreachMetres = 0.05f;

    private const float TeleportMetres = 0.45f;

    private const float StepSeconds = 0.2f;

    private const float CorrectionFadePerSecond = 15f;

    private const float LookAheadSeconds = 0.07f;

    private const float LeastLevelNormalY = 0.999f;

    private const float LeastStairMetres = 0.03f;

    private const float SearchAgainMetres = 0.008f;

    private const int FramesBetweenSearches = 30;

    private readonly Transform _upper = bones[side + "UpLeg"]!;
    private readonly Transform _lower = bones[side + "Leg"]!;
    private readonly Transform _foot = bones[side + "Foot"]!;
    private readonly Transform _toes = bones[side + "ToeBase"]!;

    // How far the foot is from where the animation puts it: horizontal metres, and radians about the upright axis.
    private Vector3 _slip;
    private float _twist;

    /// <summary>
    /// A world height, not relative to the person, so a foot stays put when the body hops up a
    /// stair.
    /// </summary>
    private float _smoothHeight;
    private Vector3 _smoothNormal = Vector3.UnitY;

    private Vector3 _lastPlace;
    private Vector3 _lastNormal = Vector3.UnitY;

    private (float Height, Vector3 Normal) _groundBelow = (0f, Vector3.UnitY);
    private (float Height, Vector3 Normal) _groundAhead = (0f, Vector3.UnitY);

    private Vector3 _searchPlace;
    private float _searchFloor;
    private int _framesUntilSearch;
    private bool _looksAhead;

    private bool _isBearing;
    private float _lastHeading;
    private Vector3 _lastBall;
    private Vector3 _lastHeel;

    private float _stepShare = 1f;
    private Vector3 _slipAtStepStart;
    private float _twistAtStepStart;

    /// <summary>
    /// Written by Place and read by the next Plan, where more than 5 cm calls for a step.
    /// </summary>
    private float _overreachMetres;
    private Vector3 _plannedAnkle;
    private Quaternion _plannedTurn;

    private float LegLength => (_lower.LocalPosition.Length() + _foot.LocalPosition.Length()) * _upper.WorldScale.Y;

    public bool IsStepping => _stepShare < 1f;

    /// <summary>Metres by which the ground under the foot is higher than under the person.</summary>
    public float Height { get; private set; }

    public float NeededSinkMetres { get; private set; }

    public float MostSinkMetres { get; private set; }

    public bool IsCorrected { get; private set; }

    public void Plan(Transform person, bool stands, bool goes, bool mayStep, float seconds)
    {
        float floor = person.Position.Y;
        var (ankle, turn) = (_foot.Position, _foot.Rotation);
        var (ball, heel) = (Soles.Ball(_toes), Soles.Heel(_foot, _toes));
        var pivot = ball with { Y = floor };
        // Measured before any correction: the animation alone decides whether the foot is down.
        float clearance = MathF.Min(ball.Y, heel.Y) - floor;
        bool bears = stands && clearance < ContactMetres;
        if (IsStepping)
        {
            Step(seconds);
        }
        else if (bears)
        {
            // The lower end of the sole holds the ground: the heel if it is over 2 mm lower,
            // otherwise the ball.
            KeepInPlace(pivot, heel.Y < ball.Y - 0.002f ? (heel, _lastHeel) : (ball, _lastBall), Heading(turn));
            // Limits 1.6 times the going ones, 0.208 m or 1.12 radians, start a step even while
            // the other foot is in one.
            if (IsTooFar(goes) && (mayStep || _slip.Length() > MostGoingSlipMetres * 1.6f || MathF.Abs(_twist) > MostGoingTwistRadians * 1.6f))
            {
                (_stepShare, _slipAtStepStart, _twistAtStepStart) = (0f, _slip, _twist);
            }
        }
        else
        {
            float left = MathF.Exp(-seconds * CorrectionFadePerSecond);
            (_slip, _twist) = (_slip * left, _twist * left);
        }

        var twist = Quaternion.CreateFromAxisAngle(Vector3.UnitY, _twist);
        var (newBall, newHeel) = (Moved(ball), Moved(heel));
        // Only a foot in the air looks ahead, by 0.07 s of its own speed. _lastBall must still
        // hold the previous frame's place here.
        FeelGround(person, newBall, newHeel, bears || IsStepping ? Vector3.Zero : (newBall - _lastBall) / seconds * LookAheadSeconds, stands, seconds);
        (_isBearing, _lastHeading, _lastBall, _lastHeel) = (bears && !IsStepping, Heading(turn), newBall, newHeel);

        var tilt = Angles.Between(Vector3.UnitY, _smoothNormal) * twist;
        // A step while going, with 0.13 m of slip, lifts the foot by up to 0.03 + 0.026 = 0.056 m.
        float lift = IsStepping ? Lift(_stepShare) * ((goes ? 0.03f : 0.014f) + (0.2f * _slipAtStepStart.Length())) : 0f;
        _plannedAnkle = pivot + _slip + new Vector3(0f, Height + lift, 0f) + Vector3.Transform(ankle - pivot, tilt);
        _plannedTurn = tilt * turn;
        IsCorrected = Vector3.DistanceSquared(_plannedAnkle, ankle) > 1e-6f || MathF.Abs(tilt.W) < 0.99999f;
        // How far the hip may drop before the leg folds below 45% of its length: 0.42 m for a leg
        // of 0.8 m with the hip 0.78 m above the ankle.
        MostSinkMetres = MathF.Max(0f, _upper.Position.Y - _plannedAnkle.Y - (LegLength * FoldedLegShare));
        // A raised foot counts less: at 2.5 cm of clearance only half its overreach lowers the
        // body, at 5 cm nothing.
        NeededSinkMetres = stands ? Overreach() * Math.Clamp(1f - (clearance / 0.05f), 0f, 1f) : 0f;

        Vector3 Moved(Vector3 point) => pivot + _slip + Vector3.Transform(point - pivot, twist);
    }

    /// <summary>Call it after <see cref="Plan"/>. The heel lifts if the planned place is out of reach.</summary>
    public void Place()
    {
        var hip = _upper.Position;
        var knee = KneeDirection(hip);
        float length = LegLength;
        _overreachMetres = Vector3.Distance(_plannedAnkle, hip) - Reached(Vector3.Distance(_plannedAnkle, hip), length);
        // The ankle turns about the ball, which stays put, so the heel rises. An overreach of 0.03
        // m with 0.12 m from ankle to toes gives 0.25 radians.
        if (_isBearing && _overreachMetres > 0.001f)
        {
            var toes = _toes.LocalPosition * _foot.WorldScale.Y;
            var ball = _plannedAnkle + Vector3.Transform(toes, _plannedTurn);
            var roll = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Min(_overreachMetres / toes.Length(), MostHeelLiftRadians));
            _plannedTurn *= roll;
            _plannedAnkle = ball - Vector3.Transform(toes, _plannedTurn);
            // Turns the toes back by the same roll, so that they stay flat on the ground.
            _toes.LocalRotation = Quaternion.Inverse(roll) * _toes.LocalRotation;
        }

        var way = _plannedAnkle - hip;
        float far = way.Length();
        LimbSolver.Reach(_upper, _lower, _foot, hip + (way * (Reached(far, length) / far)), knee, Vector3.UnitZ);
        _foot.Rotation = _plannedTurn;
    }

    /// <summary>A leg that is nearly straight gets longer ever more slowly, or its knee would snap.</summary>
    private static float Reached(float distance, float length)
    {
        // A leg of 0.8 m follows freely up to 0.790 m; a target at 0.800 m is reached only to
        // 0.796 m, and the result never passes 0.798 m.
        float free = length * NearlyStraightShare;
        float room = length * (0.998f - NearlyStraightShare);
        return distance <= free ? distance : free + (room * (1f - MathF.Exp((free - distance) / room)));
    }

    private static float Heading(Quaternion turn)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, turn);
        return MathF.Atan2(forward.X, forward.Z);
    }

    private void KeepInPlace(Vector3 pivot, (Vector3 Now, Vector3 Last) bearing, float heading)
    {
        // At first contact there is no earlier place to hold, so the faded slip stays as it is.
        if (!_isBearing)
        {
            return;
        }

        // The remainder takes the short way round: from 3.1 to -3.1 radians is a turn of 0.083,
        // not of -6.2. The twist comes before the slip, which is measured on the turned foot.
        _twist -= MathF.IEEERemainder(heading - _lastHeading, MathF.Tau);
        var now = pivot + Vector3.Transform(bearing.Now - pivot, Quaternion.CreateFromAxisAngle(Vector3.UnitY, _twist));
        _slip = (bearing.Last - now) with { Y = 0f };
        // Beyond 0.45 m the foot is let go, rather than stretched back to a place the person has
        // left.
        if (_slip.LengthSquared() > TeleportMetres * TeleportMetres)
        {
            (_slip, _twist) = (Vector3.Zero, 0f);
        }
    }

    private bool IsTooFar(bool goes) =>
        _overreachMetres > MostOverreachMetres || _slip.Length() > (goes ? MostGoingSlipMetres : MostStandingSlipMetres) || MathF.Abs(_twist) > (goes ? MostGoingTwistRadians : MostStandingTwistRadians);

    private void Step(float seconds)
    {
        _stepShare = MathF.Min(1f, _stepShare + (seconds / StepSeconds));
        float left = 1f - (_stepShare * _stepShare * (3f - (2f * _stepShare)));
        (_slip, _twist) = (_slipAtStepStart * left, _twistAtStepStart * left);
    }

    private static float Lift(float part)
    {
        // The power moves the peak forward, to 42% of the step; the square makes lift-off and
        // touch-down soft.
        float sine = MathF.Sin(MathF.Pow(part, 0.8f) * MathF.PI);
        return sine * sine;
    }

    private void FeelGround(Transform person, Vector3 at, Vector3 heel, Vector3 ahead, bool stands, float seconds)
    {
        float floor = person.Position.Y;
        var found = stands ? FindGround(person, at, heel, ahead) : (Height: floor, Normal: Vector3.UnitY);
        float height = found.Height - floor;

        // The height to expect here: that of the last ground, continued along its slope.
        var way = at - _lastPlace;
        // On a normal of (-0.6, 0.8, 0), 0.1 m along X climbs 0.075 m. Without this, the smoothed
        // height would trail behind on slopes.
        float climb = way.LengthSquared() < TeleportMetres * TeleportMetres ? -((way.X * _lastNormal.X) + (way.Z * _lastNormal.Z)) / _lastNormal.Y : 0f;
        float last = stands ? _smoothHeight + climb - floor : Height;
        last = MathF.Abs(last) > MostStepHeightMetres ? height : last;
        (_lastPlace, _lastNormal) = (at, found.Normal);
        float t = 1f - MathF.Exp(-seconds * (height > last || ahead == Vector3.Zero ? 30f : 14f));
        Height = last + ((height - last) * t);
        _smoothHeight = floor + Height;
        _smoothNormal = Vector3.Normalize(Vector3.Lerp(_smoothNormal, found.Normal, t));
    }

    /// <summary>Searches below the foot. While the foot is in the air, every second search is ahead of it.</summary>
    private (float Height, Vector3 Normal) FindGround(Transform person, Vector3 at, Vector3 heel, Vector3 ahead)
    {
        bool isInAir = ahead.LengthSquared() > 1e-4f;
        _looksAhead = isInAir && !_looksAhead && Vector3.DistanceSquared(at, _searchPlace) < TeleportMetres * TeleportMetres;
        if (_looksAhead)
        {
            _groundAhead = GroundAt(person, at + ahead);
        }
        else if (--_framesUntilSearch < 0 || Vector3.DistanceSquared(at, _searchPlace) > SearchAgainMetres * SearchAgainMetres || MathF.Abs(person.Position.Y - _searchFloor) > SearchAgainMetres)
        {
            (_groundBelow, _searchPlace, _searchFloor, _framesUntilSearch) = (GroundAt(person, at), at, person.Position.Y, FramesBetweenSearches);

            // Down the stairs, a foot sinks only when its heel is past the edge too; until then the toes stick out.
            if (_groundBelow.Height < _smoothHeight - LeastStairMetres && GroundAt(person, heel) is { Normal.Y: > LeastLevelNormalY } upper && upper.Height > _groundBelow.Height)
            {
                _groundBelow = upper;
            }
        }

        // Ground ahead counts only if it is level and higher, so the foot rises before a stair but
        // doesn't drop early.
        return isInAir && _groundAhead.Normal.Y > LeastLevelNormalY && _groundAhead.Height > _groundBelow.Height ? _groundAhead : _groundBelow;
    }

    private static (float Height, Vector3 Normal) GroundAt(Transform person, Vector3 at)
    {
        float floor = person.Position.Y;
        var physics = person.Object.World.Get<PhysicsWorld>();
        // The ray spans 0.32 m above and below the person's floor. Characters, layers that don't
        // touch the person's and faces steeper than about 45 degrees don't count; the floor is
        // used instead.
        return physics.Raycast(at with { Y = floor + MostStepHeightMetres }, -Vector3.UnitY, out var hit, MostStepHeightMetres * 2f)
            && hit.Collider is not CharacterBody && physics.LayersTouch(person.Object.Layer, hit.Collider.Object.Layer) && hit.Normal.Y > 0.7f
            ? (hit.Point.Y, hit.Normal)
            : (floor, Vector3.UnitY);
    }

    private Vector3 KneeDirection(Vector3 hip)
    {
        var way = Vector3.Normalize(_foot.Position - hip);
        var knee = _lower.Position - hip;
        // Leaves only the part across the line from hip to foot, which points where the knee bends
        // now. Within 1 cm of straight that is too little to go by, so the thigh's forward
        // decides.
        knee -= way * Vector3.Dot(knee, way);
        return knee.LengthSquared() > 1e-4f ? knee : _upper.Forward;
    }

    private float Overreach()
    {
        var way = _upper.Position - _plannedAnkle;
        float length = LegLength * 0.994f;
        // The limit keeps the root real when the foot is far aside. With 0.795 m of usable leg,
        // 0.2 m aside and the hip 0.82 m above the ankle, the hip must drop by 0.05 m.
        float aside = MathF.Min((way.X * way.X) + (way.Z * way.Z), length * length * 0.9f);
        return MathF.Max(0f, way.Y - MathF.Sqrt((length * length) - aside));
    }
}
