/*
 * Moves a character by one physics step. Step first carries it along with the ground it stood on,
 * then slides it sideways, and last moves it up or down through Rise or Stand. Measure must run
 * before these, because they all use its sizes and the current Up. ExtraVelocity holds falls and
 * pushes between steps, while WalkVelocity is what the character wants. What Stand notes about the
 * ground lets the next step ride on it or be skipped.
 */
using System.Numerics;

namespace Kobura.Engine;

// The capsule floats a step above the ground and slides along walls; a small ball under it finds the ground.
public sealed partial class CharacterBody
{
    /// <summary>
    /// Sweeps look this much further and stop this much earlier, so that the capsule doesn't start
    /// its next sweep touching the wall.
    /// </summary>
    private const float WallGapMetres = 0.01f;

    private const float StepMarginMetres = 0.02f;

    private const float GroundBrakingMetresPerSecondSquared = 12f;

    private const int StepsPerGroundCheck = 8;

    private const float StepAsideMetresPerSecond = 0.8f;

    // People and placed things mustn't shut anybody in, so a blocked body soon walks through them.
    private const float MostBlockedSeconds = 1.5f;

    private const float PassingSeconds = 1.5f;

    private const float MostRideMetresPerStep = 1.5f;

    private const float RideSlackMetresPerSecond = 0.5f;

    private float _radius;
    private float _floatHeight;
    private float _halfLength;
    private float _probeRadius;
    private float _slopeLimitCosine;
    private Quaternion _tilt;
    private Matrix4x4 _groundPlace;
    private int _groundVersion;
    private int _stepsAtRest;
    /// <summary>
    /// Where the last full step ended. If something else moves the body, the positions differ and
    /// CanSkipStep refuses.
    /// </summary>
    private Vector3 _lastPosition;

    // Negative while the body walks through what has blocked it.
    private float _blockedSeconds;
    private bool _isBlocked, _isPushingPeople;

    private const float BlockedDistanceShare = 0.3f;

    internal bool GetsThroughPeople => PassesPeople || IsPassingBlockers;

    internal bool IsPassingBlockers => _blockedSeconds < 0f;

    internal void Step(PhysicsWorld physics, float seconds)
    {
        var start = Transform.Position;
        if (CanSkipStep(physics, start))
        {
            Velocity = Vector3.Zero;
            return;
        }

        if (IsNoClip)
        {
            (Ground, ExtraVelocity, Velocity) = (null, Vector3.Zero, WalkVelocity);
            Shown.Note(Transform, start + (WalkVelocity * seconds), null);
            Transform.Position = start + (WalkVelocity * seconds);
            return;
        }

        var gravity = UsesGravity ? Gravity ?? physics.Gravity : Vector3.Zero;
        // Without any pull, a body that uses gravity or has its own takes its up from the
        // Transform; others keep the last one.
        Up = gravity.LengthSquared() > 1e-6f ? -Vector3.Normalize(gravity) : UsesGravity || Gravity is not null ? Transform.Up : Up;
        Measure();
        var position = Ride(start, seconds);
        ExtraVelocity *= MathF.Max(0f, 1f - (DampingPerSecond * seconds));
        float rising = Vector3.Dot(ExtraVelocity, Up);
        var drift = ExtraVelocity - (Up * rising);
        if (OnGround)
        {
            float speed = drift.Length();
            // Takes a fixed amount off the speed, not a share. At 3 m/s and a step of 0.02 s it
            // loses 0.24 m/s, and below 0.24 m/s it stops at once.
            drift *= speed > 1e-4f ? MathF.Max(0f, 1f - (GroundBrakingMetresPerSecondSquared * seconds / speed)) : 0f;
        }

        rising += Vector3.Dot(gravity, Up) * seconds;
        var walk = UsesGravity ? WalkVelocity - (Up * Vector3.Dot(WalkVelocity, Up)) : WalkVelocity;
        var move = (walk + drift) * seconds;
        var from = position;
        _isBlocked = _isPushingPeople = false;
        position = Slide(physics, position, move);
        // Pushing people counts as being blocked only if the body got less than 0.3 of its way.
        _isBlocked |= _isPushingPeople && Vector3.Distance(position, from) < move.Length() * BlockedDistanceShare;
        // One number serves as two clocks. It grows while blocked and shrinks while free; at 1.5
        // it jumps to -1.5 and climbs back to 0, and during that time the body passes. In steps of
        // 0.5 s: 0.5, 1, 1.5, -1.5, -1, -0.5, 0.
        _blockedSeconds = _blockedSeconds < 0f ? MathF.Min(0f, _blockedSeconds + seconds)
            : !_isBlocked ? MathF.Max(0f, _blockedSeconds - seconds)
            : _blockedSeconds < MostBlockedSeconds ? _blockedSeconds + seconds
            : -PassingSeconds;
        // Gravity is already part of rising, so a standing body has a negative value and goes to
        // Stand, while a jump goes to Rise.
        if (rising > 0f || !UsesGravity)
        {
            OnGround = false;
            Ground = null;
            position = Rise(physics, position, ref rising, seconds);
        }
        else
        {
            position = Stand(physics, from, position, ref drift, ref rising, seconds);
        }

        ExtraVelocity = drift + (Up * rising);
        // Taken from the real movement, so it includes the ride and leaves out what walls held
        // back.
        Velocity = (position - start) / seconds;
        if (position != start)
        {
            Shown.Note(Transform, position, null);
            Transform.Position = position;
        }

        if (Gravity is not null && Vector3.Dot(Transform.Up, Up) < 0.999999f)
        {
            Transform.Rotation = Angles.Upright(Transform.Rotation, Up);
        }

        _lastPosition = Transform.Position;
        _stepsAtRest = 0;
    }

    /// <summary>
    /// Lets a body rest on unmoved ground without sweeps. The counter comes last, so it only rises
    /// when all else allows a skip: seven steps are skipped and the eighth looks at the ground
    /// again.
    /// </summary>
    private bool CanSkipStep(PhysicsWorld physics, Vector3 at) =>
        OnGround && WalkVelocity == Vector3.Zero && ExtraVelocity == Vector3.Zero && at == _lastPosition && !physics.IsSceneryMoving
        && Ground is { IsLive: true, Body: null } ground && ground.Transform.Version == _groundVersion && ++_stepsAtRest < StepsPerGroundCheck;

    private void Measure()
    {
        float scale = Transform.WorldScale.Y;
        float height = Height * scale;
        _radius = MathF.Min(Radius * scale, height / 2f);
        // At height 1.8, radius 0.3 and step height 0.3 the capsule floats at 0.32 and _halfLength
        // is 0.44, which puts its top at 0.32 + 0.6 + 0.88 = 1.8. The upper limit keeps a large
        // step height from leaving no room for the two round ends.
        _floatHeight = Math.Clamp((StepHeight * scale) + StepMarginMetres, StepMarginMetres, height - (2f * _radius) + StepMarginMetres);
        _halfLength = MathF.Max(0f, (height - _floatHeight - (2f * _radius)) / 2f);
        _probeRadius = _radius * 0.4f;
        // The small allowance lets slopes exactly at the limit pass despite rounding.
        _slopeLimitCosine = MathF.Cos(SlopeLimitDegrees / Turning.DegreesPerRadian) - 0.001f;
        _tilt = Angles.Between(Vector3.UnitY, Up);
    }

    private Vector3 Middle(Vector3 feet) => feet + (Up * (_floatHeight + _radius + _halfLength));

    private Vector3 Ride(Vector3 position, float seconds)
    {
        if (!OnGround || Ground is not { IsLive: true } ground || ground.Transform.Version == _groundVersion
            || !Matrix4x4.Invert(_groundPlace, out var back))
        {
            return position;
        }

        // Undoes the old place of the ground and applies the new one, which gives the ground's
        // movement since Stand noted it.
        var way = back * ground.Transform.WorldMatrix;
        var place = Vector3.Transform(position, way);
        // A loose thing that jerks away doesn't take the character along.
        float most = ground.Body is { IsKinematic: false } loose ? ((loose.Velocity.Length() * 2f) + RideSlackMetresPerSecond) * seconds : MostRideMetresPerStep;
        if (Vector3.Distance(position, place) > most)
        {
            return position;
        }

        // Only the turn about Up is taken over, so tilting ground doesn't tilt the character.
        var forward = Vector3.TransformNormal(Transform.Forward, way);
        forward -= Up * Vector3.Dot(forward, Up);
        if (forward.LengthSquared() > 0.1f && Vector3.Dot(Vector3.Normalize(forward), Transform.Forward) < 0.999999f)
        {
            Transform.Rotation = Angles.Look(forward, Up);
        }

        return place;
    }

    private Vector3 Slide(PhysicsWorld physics, Vector3 position, Vector3 move)
    {
        var first = Vector3.Zero;
        bool getsOut = false;
        // Each pass goes up to an obstacle and bends the rest of the way along it. Four passes
        // limit the cost in tight corners. The sweep runs even without a move, so that a resting
        // body still gets out of things.
        for (int i = 0; i < 4; i++)
        {
            float length = move.Length();
            var way = length > 1e-6f ? move / length : Transform.Forward;
            var sweep = physics.Sweep(this, Middle(position), _radius, _halfLength, _tilt, way, length + WallGapMetres, out var hit, getsOut);
            if (sweep == SweepResult.Stuck)
            {
                // The shortest way out of an obstacle may lead deep into the ground. Its downward part then doesn't count.
                getsOut = true;
                var wayOut = physics.WayOut(this, Middle(position), _radius, _halfLength, _tilt);
                float sinks = -Vector3.Dot(wayOut, Up);
                position += UsesGravity && sinks > _floatHeight ? wayOut + (Up * sinks) : wayOut;
                continue;
            }

            if (length <= 1e-6f || sweep == SweepResult.Free)
            {
                return position + move;
            }

            float free = MathF.Max(0f, hit.Distance - WallGapMetres);
            position += way * free;
            move -= way * free;
            // Only lighter loose bodies are shoved; heavier ones act like walls.
            if (hit.Collider.Body is { IsKinematic: false } body && body.Mass < Mass)
            {
                Shove(body, hit, way);
            }
            else if (hit.Collider is CharacterBody { PassesPeople: true, IsKinematic: false } other)
            {
                var aside = other.Transform.Position - position;
                aside -= Up * Vector3.Dot(aside, Up);
                other.ExtraVelocity = aside.LengthSquared() > 1e-6f ? Vector3.Normalize(aside) * StepAsideMetresPerSecond : other.ExtraVelocity;
                _isPushingPeople = true;
            }
            else if (hit.Collider is CharacterBody or { GivesWay: true })
            {
                _isBlocked = true;
            }

            // With gravity, walls count as upright, so that a leaning one can't lift the body or
            // press it down.
            var normal = UsesGravity ? hit.Normal - (Up * Vector3.Dot(hit.Normal, Up)) : hit.Normal;
            if (normal.LengthSquared() < 1e-6f)
            {
                return position;
            }

            normal = Vector3.Normalize(normal);
            // Removes only the part that leads into the wall: a move of (1, 0, 1) against the
            // normal (-1, 0, 0) becomes (0, 0, 1).
            move -= normal * MathF.Min(0f, Vector3.Dot(move, normal));
            // Here first still holds the normal of the wall before. If the new way leads back into
            // that one, the body is in a corner and stops instead of trembling.
            if (i > 0 && Vector3.Dot(move, first) < 0f)
            {
                return position;
            }

            first = normal;
        }

        return position;
    }

    /// <summary>
    /// Closes half the gap in speed per hit, and never slows a body that is already faster. Walking
    /// at 2 m/s into a resting body of 10 kg gives an impulse of 10.
    /// </summary>
    private void Shove(RigidBody body, in CastHit hit, Vector3 way)
    {
        float missing = Vector3.Dot(WalkVelocity, way) - Vector3.Dot(body.Velocity, way);
        if (missing > 0f)
        {
            body.AddImpulse(way * (missing * body.Mass * 0.5f), hit.Point);
        }
    }

    /// <summary>
    /// Without gravity it also moves downward, hence the sign. A hit ends the upward or downward
    /// speed, so the body doesn't keep pressing against a ceiling.
    /// </summary>
    private Vector3 Rise(PhysicsWorld physics, Vector3 position, ref float rising, float seconds)
    {
        float way = rising * seconds;
        if (way == 0f)
        {
            return position;
        }

        var sweep = physics.Sweep(this, Middle(position), _radius, _halfLength, _tilt, Up * MathF.Sign(way), MathF.Abs(way) + WallGapMetres, out var hit);
        if (sweep != SweepResult.Hit)
        {
            return position + (Up * way);
        }

        rising = 0f;
        return position + (Up * (MathF.Sign(way) * MathF.Max(0f, hit.Distance - WallGapMetres)));
    }
}
