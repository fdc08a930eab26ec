using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

public sealed partial class FollowCamera
{
    public const float UsualPitchDegrees = 11f;

    private const float DegreesPerRadian = 180f / MathF.PI;

    private const float StickDegreesPerSecond = 170f, UsualDegreesPerPoint = 0.22f;

    private const float SecondsUntilSwing = 1.2f, MostSwingDegreesPerSecond = 200f;

    private const float WalkMetresPerSecond = 0.4f, LeastSinkingMetresPerSecond = 0.5f, BlockedSpeedShare = 0.8f;

    private const float MostSlopeDegrees = 45f, MostFlightSlopeDegrees = 62f;

    private const float ObliqueDegrees = 25f, PhoneReachDegrees = 40f, LeastCrawlerPitchDegrees = 22f;

    private const float StandingEyeMetres = 1.3f, StandingHipMetres = StandingEyeMetres * HipsShareOfEyeHeight, HipsShareOfEyeHeight = 0.6f;

    private const float NearPeopleMetres = 3f, ComparedPeopleMetres = 5f;

    private const float MostTinyScale = 0.7f, HighViewSeconds = 4f;

    private float _yaw;
    private float _pitch = UsualPitchDegrees;

    // Where the avatar stood at the last LookAt, and how many degrees above its eyes the viewed place was.
    // The phone is aimed there again, since the phone can look higher than the usual view.
    private (Vector3 From, float Up)? _lastLookAt;

    private float _sincePlayerTurn = SecondsUntilSwing, _freeWalkSeconds = SecondsUntilSwing;

    // What is left of a turn, and how far the camera turns back from the avatar's face at the next walk.
    private float _degreesToTurn, _faceTurnDegrees;
    private bool _isTurningBack;

    // Degrees a second: X to the back of the walking avatar, Y to free space.
    private Vector2 _swing;

    private float _highestEyeMetres, _sinceHighest;

    public bool HasMouseLook { get; set; }

    public bool SwingsBehindAvatar { get; set; } = true;

    public float SwingSpeedFactor { get; set; } = 1f;

    public float ExtraSwingDelaySeconds { get; set; }

    public float PitchBehindDegrees { get; set; } = UsualPitchDegrees;

    private ThirdPersonUserControl? Control => Target.Object.Get<ThirdPersonUserControl>();

    private bool IsCrawling => Target.Object.Get<ThirdPersonCharacter>()?.m_Crawling == true;

    private bool IsFlying => Target.Object.Get<ThirdPersonCharacter>()?.m_Flying == true;

    public void Turn(float degrees) => _yaw += degrees;

    public void GoBehind(Transform avatar)
    {
        Turn(Angles.Difference(Transform.WorldAngles.Y, avatar.WorldAngles.Y));
        LookAhead();
    }

    public void LookAhead() => _pitch = View == CameraView.Shoulder && !IsAiming ? PitchBehindDegrees : 0f;

    public void LookAt(Vector3 it)
    {
        var way = ToUpright(it - Head);
        float up = MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()) * DegreesPerRadian;
        EndSwings();
        LookAhead();
        (_yaw, _pitch, _lastLookAt) = (YawOf(way), _pitch - up, (Target.Position, up));
    }

    /// <param name="yaw">Degrees, not relative to the present view.</param>
    public void SwingTo(float yaw) => _degreesToTurn = Angles.Difference(_yaw, yaw);

    /// <summary>Swings the camera until the avatar and a person close to it don't hide each other.</summary>
    public void ShowBoth(Transform other)
    {
        float aside = Angles.Difference(YawOf(ToUpright(other.Position - Target.Position)) + 90f, _yaw);

        // A view from the opposite side also shows both people.
        aside -= MathF.Abs(aside) > 90f ? MathF.CopySign(180f, aside) : 0f;
        if (View == CameraView.Shoulder && MathF.Abs(aside) > ObliqueDegrees)
        {
            SwingTo(_yaw - aside + MathF.CopySign(ObliqueDegrees, aside));
        }
    }

    /// <summary>Moves the camera round to the avatar's face if there is room, until the avatar walks or the player turns the view.</summary>
    public void ShowFace()
    {
        if (View == CameraView.Shoulder && !IsAiming && _obstacles.MetresToWall(Head, Target.Forward, EnoughRoomMetres) >= EnoughRoomMetres)
        {
            float by = Angles.Difference(_yaw + _degreesToTurn, Target.WorldAngles.Y + 180f);
            (_degreesToTurn, _faceTurnDegrees, _isTurningBack) = (_degreesToTurn + by, _faceTurnDegrees + by, false);
        }
    }

    private void Look(float seconds)
    {
        var input = World.Input;
        bool canLook = Engagements.OwnCan(Bars.View);
        input.HoldsPointer = HasMouseLook && canLook && !input.IsDown("Pointer") && !(ActionMenu.Exists && ActionMenu.Instance.IsListOpen);
        _sincePlayerTurn += seconds;
        if (!canLook)
        {
            return;
        }

        var stick = new Vector2(input.Axis("Look.X"), -input.Axis("Look.Y"));
        var by = stick * (stick.Length() * StickDegreesPerSecond * seconds * DegreesPerPoint / UsualDegreesPerPoint);
        by += (input.HoldsPointer ? input.PointerMoved : input.Dragged("TurnView")) * DegreesPerPoint;
        float swingDelay = ExtraSwingDelaySeconds + (Narrowness > 0f ? SecondsUntilSwing / 2f : SecondsUntilSwing);
        if (by != Vector2.Zero)
        {
            EndSwings();
            _lastLookAt = null;
            Control?.FollowView();
            _yaw += by.X;
            _pitch += AllStaticMemberVariable.REVERSE_CAMERA_MOVEMENT ? -by.Y : by.Y;
        }
        else if (_faceTurnDegrees != 0f && Mover?.WalkVelocity.LengthSquared() > 0.1f)
        {
            // The avatar walks in the direction that was ahead before the camera turned to the face.
            (_degreesToTurn, _faceTurnDegrees, _isTurningBack) = (_degreesToTurn - _faceTurnDegrees, 0f, true);
            Control?.KeepCourse(-_degreesToTurn);
        }
        else if (SwingsBehindAvatar && View == CameraView.Shoulder && !IsAiming && _sincePlayerTurn > swingDelay)
        {
            SwingBehind(seconds);
        }

        float turn = _degreesToTurn * SmoothShare(seconds, 0.18f);
        (_yaw, _degreesToTurn) = (_yaw + turn, _degreesToTurn - turn);
        if (_isTurningBack)
        {
            Control?.KeepCourse(turn);
            _isTurningBack = MathF.Abs(_degreesToTurn) > 0.1f;
        }

        LimitAngles(seconds);
        Zoom(input.Wheel);
    }

    private void EndSwings()
    {
        (_degreesToTurn, _faceTurnDegrees, _isTurningBack) = (0f, 0f, false);
        (_sincePlayerTurn, _freeWalkSeconds, _swing) = (0f, 0f, Vector2.Zero);
    }

    private void LimitAngles(float seconds)
    {
        if (View == CameraView.Selfie && (IsRiding || Target.Object.Get<Sitter>()?.IsSeated == true))
        {
            // A sitting avatar can't turn to the phone, so the phone stays in front of the face.
            float off = Angles.Difference(Target.WorldAngles.Y + 180f, _yaw);
            _yaw += (Math.Clamp(off, -PhoneReachDegrees, PhoneReachDegrees) - off) * SmoothShare(seconds, 0.12f);
        }

        _pitch = View switch
        {
            CameraView.Shoulder => Math.Clamp(_pitch, LeastPitchBehind(), 68f),
            CameraView.Selfie => Math.Clamp(_pitch, -12f, 40f),
            _ => Math.Clamp(_pitch, IsLowNearPeople() ? 0f : -60f, 68f),
        };
        if (View == CameraView.Shoulder && _pitch < LeastCrawlerPitchDegrees && IsCrawling)
        {
            _pitch += (LeastCrawlerPitchDegrees - _pitch) * SmoothShare(seconds, 0.2f);
        }
    }

    private void SwingBehind(float seconds)
    {
        var (velocity, wanted) = (Mover?.Velocity ?? Vector3.Zero, Mover?.WalkVelocity ?? Vector3.Zero);
        if (wanted.Length() > 0.5f && Vector3.Dot(velocity, wanted) < BlockedSpeedShare * wanted.LengthSquared())
        {
            // A player at a wall looks for a way along it. A turn of the view would disturb this search.
            (_freeWalkSeconds, _swing) = (0f, Vector2.Zero);
            return;
        }

        velocity = ToUpright(velocity);
        float speed = new Vector2(velocity.X, velocity.Z).Length();
        var swing = Vector2.Zero;
        if (speed > WalkMetresPerSecond)
        {
            _freeWalkSeconds += seconds;
            swing = SwingInWalk(YawOf(velocity), ToUpright(wanted), speed);
            TiltWithSlope(velocity.Y, speed, seconds);
        }
        else if (IsFlying && velocity.Y < -LeastSinkingMetresPerSecond)
        {
            TiltWithSlope(velocity.Y, speed, seconds);
        }
        else if (Narrowness > 0f && IsRiding)
        {
            // A sitting avatar can't step away from a wall.
            swing.Y = SwingToRoom(_yaw, MostSwingDegreesPerSecond) * Narrowness;
        }
        else if (_freeMetres < LeastHeadMetres && _freeWalkSeconds > 0f && MathF.Abs(_degreesToTurn) < 1f
            && _obstacles.MetresToWall(Head, Vector3.Transform(Vector3.UnitZ, ViewRotation(_yaw)), CrampedMetres) < CrampedMetres)
        {
            // The camera would only see the furniture beside the avatar. A turned view also shows where the player wants to go next.
            SwingTo(_yaw + DegreesToMoreRoom(_yaw));
        }

        _swing += (swing - _swing) * SmoothShare(seconds, 0.1f);
        _yaw += (_swing.X + _swing.Y) * seconds;
        Control?.KeepCourse(_swing.Y * seconds);
    }

    /// <param name="heading">Direction of the real movement in degrees. It differs from the wish while the avatar slides along an obstacle.</param>
    private Vector2 SwingInWalk(float heading, Vector3 wish, float speed)
    {
        // The camera turns little for a step to the side.
        float aside = Angles.Difference(_yaw, wish == Vector3.Zero ? heading : YawOf(wish)) / DegreesPerRadian;
        float withWalk = 32f * SwingSpeedFactor * MathF.Sin(aside) * Math.Clamp(0.12f + (1.5f * MathF.Cos(aside)), 0.12f, 1f) * MathF.Min(speed, 3f);
        if (Narrowness == 0f || _freeWalkSeconds <= SecondsUntilSwing)
        {
            return new(withWalk, 0f);
        }

        // Between walls, a player who walks ahead needs a quick turn to free space.
        var asked = Control?.PlayerWish ?? Vector2.UnitY;
        float aheadShare = MathF.Max(0f, asked.Y - MathF.Abs(asked.X)) / MathF.Max(0.01f, asked.Length());
        float most = MathF.Max(MathF.Abs(withWalk), MostSwingDegreesPerSecond * aheadShare);
        return new(withWalk, (SwingToRoom(heading, most) - withWalk) * Narrowness);
    }

    /// <summary>In degrees a second.</summary>
    private float SwingToRoom(float heading, float most) => Math.Clamp(DegreesToMoreRoom(heading) * 5f, -most, most);

    /// <summary>The camera tilts less on a way up, so that stairs don't fill the picture.</summary>
    private void TiltWithSlope(float rise, float speed, float seconds)
    {
        float slope = MathF.Max(IsFlying ? -MostFlightSlopeDegrees : -MostSlopeDegrees, MathF.Atan2(rise, speed) * DegreesPerRadian);
        _pitch += (PitchBehindDegrees - (slope * (slope < 0f ? 0.9f : 0.2f)) - _pitch) * SmoothShare(seconds, slope < -5f ? 0.5f : 1.5f);
    }

    private Vector3 ToUpright(Vector3 way) => Vector3.Transform(way, Quaternion.Inverse(_upright));

    private static float YawOf(Vector3 way) => MathF.Atan2(way.X, way.Z) * DegreesPerRadian;

    internal static IEnumerable<Transform> VisiblePeopleNear(World world, Vector3 place, float metres)
    {
        foreach (var person in world.Live<Person>())
        {
            if (Vector3.DistanceSquared(person.Transform.Position, place) < metres * metres && person.Object.Get<Disguise>() is not { IsUnseen: true })
            {
                yield return person.Transform;
            }
        }
    }

    private IEnumerable<Transform> OthersNear(Vector3 place, float metres) => VisiblePeopleNear(World, place, metres).Where(p => p != Target);

    /// <summary>The highest eyes or hips of the people around a place, counted from an avatar's feet; at least 0.</summary>
    private float HighestMetres(Vector3 place, Vector3 feet, float bodyMetres) =>
        OthersNear(place, ComparedPeopleMetres).Select(p => Vector3.Dot(p.Position - feet, Up) + (bodyMetres * p.WorldScale.Y)).Append(0f).Max();

    /// <summary>A low camera near people must not look up.</summary>
    private bool IsLowNearPeople() =>
        OthersNear(SmoothHead, NearPeopleMetres).Any(p => IsCrawling || Vector3.Dot(SmoothHead - p.Position, Up) < StandingHipMetres * p.WorldScale.Y);

    /// <summary>The camera stays above the hips of the avatar and of people near the lens.</summary>
    private float LeastPitchBehind()
    {
        float hips = MathF.Max(_eyeHeight * HipsShareOfEyeHeight, HighestMetres(Transform.Position, _smoothPosition, StandingHipMetres));
        return MathF.Max(-25f, -DegreesPerRadian * MathF.Asin(Math.Clamp((_eyeHeight - hips) / _wantedDistance, 0f, 1f)));
    }

    /// <summary>Height of the highest eyes near a tiny avatar; 0 for other avatars. Its fall is delayed to keep the view steady.</summary>
    private float SteadyEyeMetres(Vector3 feet, float seconds)
    {
        bool isTiny = Target.WorldScale.Y < MostTinyScale;
        float now = isTiny ? HighestMetres(feet, feet, StandingEyeMetres) : 0f;
        _sinceHighest += seconds;
        if (!isTiny || now >= _highestEyeMetres || _sinceHighest > HighViewSeconds)
        {
            (_highestEyeMetres, _sinceHighest) = (now, 0f);
        }

        return _highestEyeMetres;
    }
}
