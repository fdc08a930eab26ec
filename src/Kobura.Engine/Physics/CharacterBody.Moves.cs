using System.Numerics;

namespace Kobura.Engine;

// The capsule floats a step above the ground and slides along walls; a small ball under it finds the ground.
public sealed partial class CharacterBody
{
    private const float Skin = 0.01f;

    private const float StepMargin = 0.02f;

    private const float GroundBrake = 12f;

    private const int StepsAtRest = 8;

    private const float MakingRoom = 0.8f;

    // People and placed things mustn't shut anybody in, so a blocked body soon walks through them.
    private const float SecondsUntilThrough = 1.5f;

    private const float Passing = 1.5f;

    private const float Leap = 1.5f;

    private const float Nudge = 0.5f;

    private float _radius;
    private float _lift;
    private float _half;
    private float _ball;
    private float _flat;
    private Quaternion _turn;
    private Matrix4x4 _groundPlace;
    private int _groundVersion;
    private int _rest;
    private Vector3 _place;

    // Negative while the body walks through what has blocked it.
    private float _held;
    private bool _isHeld, _pushes;

    private const float HeldBelow = 0.3f;

    internal bool GetsThroughPeople => PassesPeople || IsPassing;

    internal bool IsPassing => _held < 0f;

    internal void Step(PhysicsWorld physics, float seconds)
    {
        var start = Transform.Position;
        if (CanRest(physics, start))
        {
            Velocity = Vector3.Zero;
            return;
        }

        if (IsFree)
        {
            (Ground, Momentum, Velocity) = (null, Vector3.Zero, Walk);
            Shown.Note(Transform, start + (Walk * seconds), null);
            Transform.Position = start + (Walk * seconds);
            return;
        }

        var gravity = UsesGravity ? Gravity ?? physics.Gravity : Vector3.Zero;
        Up = gravity.LengthSquared() > 1e-6f ? -Vector3.Normalize(gravity) : UsesGravity || Gravity is not null ? Transform.Up : Up;
        Measure();
        var position = Ride(start, seconds);
        Momentum *= MathF.Max(0f, 1f - (Damping * seconds));
        float rising = Vector3.Dot(Momentum, Up);
        var drift = Momentum - (Up * rising);
        if (OnGround)
        {
            float speed = drift.Length();
            drift *= speed > 1e-4f ? MathF.Max(0f, 1f - (GroundBrake * seconds / speed)) : 0f;
        }

        rising += Vector3.Dot(gravity, Up) * seconds;
        var walk = UsesGravity ? Walk - (Up * Vector3.Dot(Walk, Up)) : Walk;
        var move = (walk + drift) * seconds;
        var from = position;
        _isHeld = _pushes = false;
        position = Slide(physics, position, move);
        _isHeld |= _pushes && Vector3.Distance(position, from) < move.Length() * HeldBelow;
        _held = _held < 0f ? MathF.Min(0f, _held + seconds)
            : !_isHeld ? MathF.Max(0f, _held - seconds)
            : _held < SecondsUntilThrough ? _held + seconds
            : -Passing;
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

        Momentum = drift + (Up * rising);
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

        _place = Transform.Position;
        _rest = 0;
    }

    private bool CanRest(PhysicsWorld physics, Vector3 at) =>
        OnGround && Walk == Vector3.Zero && Momentum == Vector3.Zero && at == _place && !physics.IsSceneryMoving
        && Ground is { IsLive: true, Body: null } ground && ground.Transform.Version == _groundVersion && ++_rest < StepsAtRest;

    private void Measure()
    {
        float scale = Transform.WorldScale.Y;
        float height = Height * scale;
        _radius = MathF.Min(Radius * scale, height / 2f);
        _lift = Math.Clamp((StepHeight * scale) + StepMargin, StepMargin, height - (2f * _radius) + StepMargin);
        _half = MathF.Max(0f, (height - _lift - (2f * _radius)) / 2f);
        _ball = _radius * 0.4f;
        _flat = MathF.Cos(SlopeLimit / Turning.Degrees) - 0.001f;
        _turn = Angles.Between(Vector3.UnitY, Up);
    }

    private Vector3 Middle(Vector3 feet) => feet + (Up * (_lift + _radius + _half));

    private Vector3 Ride(Vector3 position, float seconds)
    {
        if (!OnGround || Ground is not { IsLive: true } ground || ground.Transform.Version == _groundVersion
            || !Matrix4x4.Invert(_groundPlace, out var back))
        {
            return position;
        }

        var way = back * ground.Transform.WorldMatrix;
        var place = Vector3.Transform(position, way);
        // A loose thing that jerks away leaves the body behind.
        float most = ground.Body is { IsKinematic: false } loose ? ((loose.Velocity.Length() * 2f) + Nudge) * seconds : Leap;
        if (Vector3.Distance(position, place) > most)
        {
            return position;
        }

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
        for (int i = 0; i < 4; i++)
        {
            float length = move.Length();
            var way = length > 1e-6f ? move / length : Transform.Forward;
            var sweep = physics.Sweep(this, Middle(position), _radius, _half, _turn, way, length + Skin, out var hit, getsOut);
            if (sweep == SweepResult.Stuck)
            {
                // The shortest way out may lead deep into the ground, as at the foot of a tower: its downward part then doesn't count.
                getsOut = true;
                var wayOut = physics.WayOut(this, Middle(position), _radius, _half, _turn);
                float sinks = -Vector3.Dot(wayOut, Up);
                position += UsesGravity && sinks > _lift ? wayOut + (Up * sinks) : wayOut;
                continue;
            }

            if (length <= 1e-6f || sweep == SweepResult.Free)
            {
                return position + move;
            }

            float free = MathF.Max(0f, hit.Distance - Skin);
            position += way * free;
            move -= way * free;
            if (hit.Collider.Body is { IsKinematic: false } body && body.Mass < Mass)
            {
                Shove(body, hit, way);
            }
            else if (hit.Collider is CharacterBody { PassesPeople: true, IsSimple: false } other)
            {
                var aside = other.Transform.Position - position;
                aside -= Up * Vector3.Dot(aside, Up);
                other.Momentum = aside.LengthSquared() > 1e-6f ? Vector3.Normalize(aside) * MakingRoom : other.Momentum;
                _pushes = true;
            }
            else if (hit.Collider is CharacterBody or { GivesWay: true })
            {
                _isHeld = true;
            }

            // Walls count as upright for a walking body.
            var normal = UsesGravity ? hit.Normal - (Up * Vector3.Dot(hit.Normal, Up)) : hit.Normal;
            if (normal.LengthSquared() < 1e-6f)
            {
                return position;
            }

            normal = Vector3.Normalize(normal);
            move -= normal * MathF.Min(0f, Vector3.Dot(move, normal));
            if (i > 0 && Vector3.Dot(move, first) < 0f)
            {
                return position;
            }

            first = normal;
        }

        return position;
    }

    private void Shove(RigidBody body, in CastHit hit, Vector3 way)
    {
        float missing = Vector3.Dot(Walk, way) - Vector3.Dot(body.Velocity, way);
        if (missing > 0f)
        {
            body.AddImpulse(way * (missing * body.Mass * 0.5f), hit.Point);
        }
    }

    private Vector3 Rise(PhysicsWorld physics, Vector3 position, ref float rising, float seconds)
    {
        float way = rising * seconds;
        if (way == 0f)
        {
            return position;
        }

        var sweep = physics.Sweep(this, Middle(position), _radius, _half, _turn, Up * MathF.Sign(way), MathF.Abs(way) + Skin, out var hit);
        if (sweep != SweepResult.Hit)
        {
            return position + (Up * way);
        }

        rising = 0f;
        return position + (Up * (MathF.Sign(way) * MathF.Max(0f, hit.Distance - Skin)));
    }
}
