using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>One foot of a person, corrected to stand on the real ground. It takes a step of its own when the body has gone too far from it.</summary>
internal sealed class StandingFoot(Skeleton bones, string side)
{
    private const float Touching = 0.012f;

    private const float Highest = 0.32f;

    private const float MostGoing = 0.13f;
    private const float MostStanding = 0.028f;

    private const float MostTurned = 0.7f;
    private const float MostTurnedStanding = 0.16f;

    private const float Straight = 0.988f;

    private const float Folded = 0.45f;

    private const float MostRolled = 0.8f;

    private const float MostOver = 0.05f;

    private const float Leap = 0.45f;

    private const float StepTime = 0.2f;

    private const float Forgetting = 15f;

    private const float Foresight = 0.07f;

    private const float Level = 0.999f;

    private const float Edge = 0.03f;

    private const float Same = 0.008f;

    private const int Remembers = 30;

    private readonly Transform _upper = bones[side + "UpLeg"]!;
    private readonly Transform _lower = bones[side + "Leg"]!;
    private readonly Transform _foot = bones[side + "Foot"]!;
    private readonly Transform _toes = bones[side + "ToeBase"]!;

    // The foot's distance from its place in the movement: horizontal metres, and radians about the upright axis.
    private Vector3 _slip;
    private float _twist;

    private float _ground;
    private Vector3 _normal = Vector3.UnitY;

    private Vector3 _felt;
    private Vector3 _under = Vector3.UnitY;

    private (float Height, Vector3 Normal) _here = (0f, Vector3.UnitY);
    private (float Height, Vector3 Normal) _next = (0f, Vector3.UnitY);

    private Vector3 _searched;
    private float _searchedFrom;
    private int _known;
    private bool _looksAhead;

    private bool _bore;
    private float _heading;
    private Vector3 _ball;
    private Vector3 _heel;

    private float _step = 1f;
    private Vector3 _slipBefore;
    private float _twistBefore;

    private float _over;
    private Vector3 _ankle;
    private Quaternion _turn;

    private float Length => (_lower.LocalPosition.Length() + _foot.LocalPosition.Length()) * _upper.WorldScale.Y;

    public bool Steps => _step < 1f;

    /// <summary>Metres by which the ground under it is higher than under the person.</summary>
    public float Height { get; private set; }

    public float Sink { get; private set; }

    public float Room { get; private set; }

    public bool IsMoved { get; private set; }

    /// <param name="stands">Whether the person is on their feet.</param>
    /// <param name="goes">Whether the body travels or turns, so that steps come by themselves.</param>
    public void Plan(Transform person, bool stands, bool goes, bool mayStep, float seconds)
    {
        float floor = person.Position.Y;
        var (ankle, turn) = (_foot.Position, _foot.Rotation);
        var (ball, heel) = (Soles.Ball(_toes), Soles.Heel(_foot, _toes));
        var pivot = ball with { Y = floor };
        float clearance = MathF.Min(ball.Y, heel.Y) - floor;
        bool bears = stands && clearance < Touching;
        if (Steps)
        {
            Step(seconds);
        }
        else if (bears)
        {
            Hold(pivot, heel.Y < ball.Y - 0.002f ? (heel, _heel) : (ball, _ball), Heading(turn));
            if (IsTooFar(goes) && (mayStep || _slip.Length() > MostGoing * 1.6f || MathF.Abs(_twist) > MostTurned * 1.6f))
            {
                (_step, _slipBefore, _twistBefore) = (0f, _slip, _twist);
            }
        }
        else
        {
            float left = MathF.Exp(-seconds * Forgetting);
            (_slip, _twist) = (_slip * left, _twist * left);
        }

        var twist = Quaternion.CreateFromAxisAngle(Vector3.UnitY, _twist);
        var (newBall, newHeel) = (Moved(ball), Moved(heel));
        FeelGround(person, newBall, newHeel, bears || Steps ? Vector3.Zero : (newBall - _ball) / seconds * Foresight, stands, seconds);
        (_bore, _heading, _ball, _heel) = (bears && !Steps, Heading(turn), newBall, newHeel);

        var tilt = Angles.Between(Vector3.UnitY, _normal) * twist;
        float lift = Steps ? Lift(_step) * ((goes ? 0.03f : 0.014f) + (0.2f * _slipBefore.Length())) : 0f;
        _ankle = pivot + _slip + new Vector3(0f, Height + lift, 0f) + Vector3.Transform(ankle - pivot, tilt);
        _turn = tilt * turn;
        IsMoved = Vector3.DistanceSquared(_ankle, ankle) > 1e-6f || MathF.Abs(tilt.W) < 0.99999f;
        Room = MathF.Max(0f, _upper.Position.Y - _ankle.Y - (Length * Folded));
        Sink = stands ? Overreach() * Math.Clamp(1f - (clearance / 0.05f), 0f, 1f) : 0f;

        Vector3 Moved(Vector3 point) => pivot + _slip + Vector3.Transform(point - pivot, twist);
    }

    /// <summary>Call it after <see cref="Plan"/>. The heel lifts if the planned place is out of reach.</summary>
    public void Place()
    {
        var hip = _upper.Position;
        var knee = Knee(hip);
        float length = Length;
        _over = Vector3.Distance(_ankle, hip) - Reached(Vector3.Distance(_ankle, hip), length);
        if (_bore && _over > 0.001f)
        {
            var toes = _toes.LocalPosition * _foot.WorldScale.Y;
            var ball = _ankle + Vector3.Transform(toes, _turn);
            var roll = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Min(_over / toes.Length(), MostRolled));
            _turn *= roll;
            _ankle = ball - Vector3.Transform(toes, _turn);
            _toes.LocalRotation = Quaternion.Inverse(roll) * _toes.LocalRotation;
        }

        var way = _ankle - hip;
        float far = way.Length();
        LimbSolver.Reach(_upper, _lower, _foot, hip + (way * (Reached(far, length) / far)), knee, Vector3.UnitZ);
        _foot.Rotation = _turn;
    }

    /// <summary>A leg that is nearly straight gets longer ever more slowly, or its knee would snap.</summary>
    private static float Reached(float distance, float length)
    {
        float free = length * Straight;
        float room = length * (0.998f - Straight);
        return distance <= free ? distance : free + (room * (1f - MathF.Exp((free - distance) / room)));
    }

    private static float Heading(Quaternion turn)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, turn);
        return MathF.Atan2(forward.X, forward.Z);
    }

    private void Hold(Vector3 pivot, (Vector3 Now, Vector3 Last) bearing, float heading)
    {
        if (!_bore)
        {
            return;
        }

        _twist -= MathF.IEEERemainder(heading - _heading, MathF.Tau);
        var now = pivot + Vector3.Transform(bearing.Now - pivot, Quaternion.CreateFromAxisAngle(Vector3.UnitY, _twist));
        _slip = (bearing.Last - now) with { Y = 0f };
        if (_slip.LengthSquared() > Leap * Leap)
        {
            (_slip, _twist) = (Vector3.Zero, 0f);
        }
    }

    private bool IsTooFar(bool goes) =>
        _over > MostOver || _slip.Length() > (goes ? MostGoing : MostStanding) || MathF.Abs(_twist) > (goes ? MostTurned : MostTurnedStanding);

    private void Step(float seconds)
    {
        _step = MathF.Min(1f, _step + (seconds / StepTime));
        float left = 1f - (_step * _step * (3f - (2f * _step)));
        (_slip, _twist) = (_slipBefore * left, _twistBefore * left);
    }

    /// <summary>A foot comes up early, but not at once.</summary>
    private static float Lift(float part)
    {
        float sine = MathF.Sin(MathF.Pow(part, 0.8f) * MathF.PI);
        return sine * sine;
    }

    private void FeelGround(Transform person, Vector3 at, Vector3 heel, Vector3 ahead, bool stands, float seconds)
    {
        float floor = person.Position.Y;
        var found = stands ? Search(person, at, heel, ahead) : (Height: floor, Normal: Vector3.UnitY);
        float height = found.Height - floor;

        // The height to expect here: that of the last ground, continued along its slope.
        var way = at - _felt;
        float climb = way.LengthSquared() < Leap * Leap ? -((way.X * _under.X) + (way.Z * _under.Z)) / _under.Y : 0f;
        float last = stands ? _ground + climb - floor : Height;
        last = MathF.Abs(last) > Highest ? height : last;
        (_felt, _under) = (at, found.Normal);
        float t = 1f - MathF.Exp(-seconds * (height > last || ahead == Vector3.Zero ? 30f : 14f));
        Height = last + ((height - last) * t);
        _ground = floor + Height;
        _normal = Vector3.Normalize(Vector3.Lerp(_normal, found.Normal, t));
    }

    /// <summary>A foot in the air looks down and ahead by turns.</summary>
    private (float Height, Vector3 Normal) Search(Transform person, Vector3 at, Vector3 heel, Vector3 ahead)
    {
        bool isInAir = ahead.LengthSquared() > 1e-4f;
        _looksAhead = isInAir && !_looksAhead && Vector3.DistanceSquared(at, _searched) < Leap * Leap;
        if (_looksAhead)
        {
            _next = Ground(person, at + ahead);
        }
        else if (--_known < 0 || Vector3.DistanceSquared(at, _searched) > Same * Same || MathF.Abs(person.Position.Y - _searchedFrom) > Same)
        {
            (_here, _searched, _searchedFrom, _known) = (Ground(person, at), at, person.Position.Y, Remembers);

            // Down the stairs the heel must be over the edge too, and toes may stick out over it.
            if (_here.Height < _ground - Edge && Ground(person, heel) is { Normal.Y: > Level } upper && upper.Height > _here.Height)
            {
                _here = upper;
            }
        }

        return isInAir && _next.Normal.Y > Level && _next.Height > _here.Height ? _next : _here;
    }

    private static (float Height, Vector3 Normal) Ground(Transform person, Vector3 at)
    {
        float floor = person.Position.Y;
        var physics = person.Object.World.Get<PhysicsWorld>();
        return physics.Raycast(at with { Y = floor + Highest }, -Vector3.UnitY, out var hit, Highest * 2f)
            && hit.Collider is not CharacterBody && physics.LayersTouch(person.Object.Layer, hit.Collider.Object.Layer) && hit.Normal.Y > 0.7f
            ? (hit.Point.Y, hit.Normal)
            : (floor, Vector3.UnitY);
    }

    private Vector3 Knee(Vector3 hip)
    {
        var way = Vector3.Normalize(_foot.Position - hip);
        var knee = _lower.Position - hip;
        knee -= way * Vector3.Dot(knee, way);
        return knee.LengthSquared() > 1e-4f ? knee : _upper.Forward;
    }

    private float Overreach()
    {
        var way = _upper.Position - _ankle;
        float length = Length * 0.994f;
        float aside = MathF.Min((way.X * way.X) + (way.Z * way.Z), length * length * 0.9f);
        return MathF.Max(0f, way.Y - MathF.Sqrt((length * length) - aside));
    }
}
