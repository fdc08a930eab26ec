using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

// The direction of the camera. The player turns it; otherwise it swings round behind a walking avatar.
public sealed partial class FollowCamera
{
    public const float UsualPitchDegrees = 11f;

    private const float StickDegreesPerSecond = 170f;

    private const float UsualDegreesPerPoint = 0.22f;

    private const float SecondsUntilSwing = 1.2f;

    private const float DegreesPerRadian = 180f / MathF.PI;

    private const float MostSwingDegreesPerSecond = 200f;

    private const float PhoneReachDegrees = 40f;

    private const float HipsShareOfEyeHeight = 0.6f;

    private const float StandingEyeMetres = 1.3f;

    private const float MostSlopeDegrees = 45f, MostFlightSlopeDegrees = 62f;

    private const float LeastCrawlerPitchDegrees = 22f;

    private const float SinkingMetresPerSecond = 0.5f;

    private const float NearPeopleMetres = 3f;

    private const float ComparedPeopleMetres = 5f;

    private const float MostTinyScale = 0.7f;

    private const float HighViewSeconds = 4f;

    private const float BlockedSpeedShare = 0.8f;

    private const float ObliqueDegrees = 25f;

    private float _highestEyeMetres, _sinceHighest;

    private float _yaw;
    private float _pitch = UsualPitchDegrees;

    // Where the avatar stood at the last LookAt, and how many degrees the target was above its eyes. The phone can show it even if it is too high for
    // the usual view.
    private (Vector3 From, float Up)? _lastLookAt;
    private float _sincePlayerTurn = SecondsUntilSwing;

    private float _freeWalkSeconds = SecondsUntilSwing;

    private float _degreesToTurn;

    private float _faceTurnDegrees;
    private bool _isTurningBack;

    // Degrees a second: X to the back of the walking avatar, Y to free space.
    private Vector2 _swing;

    public bool SwingsBehindAvatar { get; set; } = true;

    /// <summary>The camera stays above the hips of the avatar and of people near the lens.</summary>
    private float LeastPitchBehind => MathF.Max(-25f, -DegreesPerRadian * MathF.Asin(Math.Clamp((_eyeHeight - HighestHipMetres()) / _wantedDistance, 0f, 1f)));

    private bool IsCrawling => Target.Object.Get<ThirdPersonCharacter>()?.m_Crawling == true;

    public float SwingSpeedFactor { get; set; } = 1f;

    public float ExtraSwingDelaySeconds { get; set; }

    public float PitchBehindDegrees { get; set; } = UsualPitchDegrees;

    public void Turn(float degrees) => _yaw += degrees;

    public void GoBehind(Transform avatar)
    {
        Turn(Angles.Difference(Transform.WorldAngles.Y, avatar.WorldAngles.Y));
        LookAhead();
    }

    public void LookAt(Vector3 it)
    {
        var way = Vector3.Transform(it - Target.Position - (Up * _eyeHeight), Quaternion.Inverse(_upright));
        _yaw = MathF.Atan2(way.X, way.Z) * DegreesPerRadian;
        LookAhead();
        float up = MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()) * DegreesPerRadian;
        (_pitch, _lastLookAt) = (_pitch - up, (Target.Position, up));
        (_degreesToTurn, _faceTurnDegrees, _isTurningBack, _sincePlayerTurn, _freeWalkSeconds, _swing) = (0f, 0f, false, 0f, 0f, Vector2.Zero);
    }

    /// <param name="yaw">Degrees, not relative to the present view.</param>
    public void SwingTo(float yaw) => _degreesToTurn = Angles.Difference(_yaw, yaw);

    /// <summary>Swings the camera until the avatar and a person close to it don't hide each other.</summary>
    public void ShowBoth(Transform other)
    {
        var way = Vector3.Transform(other.Position - Target.Position, Quaternion.Inverse(_upright));
        float aside = Angles.Difference((MathF.Atan2(way.X, way.Z) * DegreesPerRadian) + 90f, _yaw);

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
        if (View == CameraView.Shoulder && CloseUpMetres <= 0f && _obstacles.MetresToWall(Head, Target.Forward, EnoughRoomMetres) >= EnoughRoomMetres)
        {
            float by = Angles.Difference(_yaw + _degreesToTurn, Target.WorldAngles.Y + 180f);
            (_degreesToTurn, _faceTurnDegrees, _isTurningBack) = (_degreesToTurn + by, _faceTurnDegrees + by, false);
        }
    }

    public void LookAhead() => _pitch = View == CameraView.Shoulder && CloseUpMetres <= 0f ? PitchBehindDegrees : 0f;

    public bool HasMouseLook { get; set; }

    private void Look(float seconds)
    {
        var input = World.Input;
        input.HoldsPointer = HasMouseLook && !input.IsDown("Pointer") && Engagements.OwnCan(Bars.View)
            && !(ActionMenu.Exists && ActionMenu.Instance.IsListOpen);
        _sincePlayerTurn += seconds;
        if (!Engagements.OwnCan(Bars.View))
        {
            return;
        }

        var stick = new Vector2(input.Axis("Look.X"), -input.Axis("Look.Y"));
        var by = stick * (stick.Length() * StickDegreesPerSecond * seconds * DegreesPerPoint / UsualDegreesPerPoint);
        by += (input.HoldsPointer ? input.PointerMoved : input.Dragged("TurnView")) * DegreesPerPoint;

        if (by != Vector2.Zero)
        {
            (_degreesToTurn, _faceTurnDegrees, _isTurningBack) = (0f, 0f, false);
            (_sincePlayerTurn, _freeWalkSeconds, _swing, _lastLookAt) = (0f, 0f, Vector2.Zero, null);
            Target.Object.Get<ThirdPersonUserControl>()?.FollowView();
            by.Y *= AllStaticMemberVariable.REVERSE_CAMERA_MOVEMENT ? -1f : 1f;
            _yaw += by.X;
            _pitch += by.Y;
        }
        else if (_faceTurnDegrees != 0f && Mover?.WalkVelocity.LengthSquared() > 0.1f)
        {
            // The avatar walks in the direction that was ahead before the camera turned to the face.
            float back = _degreesToTurn - _faceTurnDegrees;
            (_degreesToTurn, _faceTurnDegrees, _isTurningBack) = (back, 0f, true);
            Target.Object.Get<ThirdPersonUserControl>()?.KeepCourse(-back);
        }
        else if (SwingsBehindAvatar && View == CameraView.Shoulder && CloseUpMetres <= 0f && _sincePlayerTurn > ExtraSwingDelaySeconds + (Narrowness > 0f ? SecondsUntilSwing / 2f : SecondsUntilSwing))
        {
            SwingBehind(seconds);
        }

        float turn = _degreesToTurn * SmoothShare(seconds, 0.18f);
        (_yaw, _degreesToTurn) = (_yaw + turn, _degreesToTurn - turn);
        if (_isTurningBack)
        {
            Target.Object.Get<ThirdPersonUserControl>()?.KeepCourse(turn);
            _isTurningBack = MathF.Abs(_degreesToTurn) > 0.1f;
        }

        if (View == CameraView.Selfie && (IsRiding || Target.Object.Get<Sitter>()?.IsSeated == true))
        {
            // A sitting avatar can't turn to the phone, so the phone stays in front of the face.
            float off = Angles.Difference(Target.WorldAngles.Y + 180f, _yaw);
            _yaw += (Math.Clamp(off, -PhoneReachDegrees, PhoneReachDegrees) - off) * SmoothShare(seconds, 0.12f);
        }

        _pitch = View switch
        {
            CameraView.Shoulder => Math.Clamp(_pitch, LeastPitchBehind, 68f),
            CameraView.Selfie => Math.Clamp(_pitch, -12f, 40f),
            _ => Math.Clamp(_pitch, IsLowNearPeople() ? 0f : -60f, 68f),
        };
        if (View == CameraView.Shoulder && _pitch < LeastCrawlerPitchDegrees && IsCrawling)
        {
            _pitch += (LeastCrawlerPitchDegrees - _pitch) * SmoothShare(seconds, 0.2f);
        }

        if (View == CameraView.Phone)
        {
            _phoneFieldOfView = Math.Clamp(_phoneFieldOfView - (input.Wheel * 4f), LeastViewDegrees, MostPhoneViewDegrees);
        }
        else if (View == CameraView.Shoulder)
        {
            View = input.Wheel > 0f && _wantedDistance <= LeastWantedMetres && !IsBesidePanel ? CameraView.Eyes : View;
            WantedDistance -= input.Wheel * 0.5f;
        }
        else if (View == CameraView.Eyes && input.Wheel != 0f)
        {
            View = input.Wheel < 0f && _eyesFieldOfView >= MostEyesViewDegrees ? CameraView.Shoulder : View;
            _eyesFieldOfView = Math.Clamp(_eyesFieldOfView - (input.Wheel * 6f), LeastViewDegrees, MostEyesViewDegrees);
        }
    }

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

    /// <summary>A low camera near people must not look up.</summary>
    private bool IsLowNearPeople()
    {
        var eyes = _smoothPosition + (Up * _eyeHeight);
        foreach (var other in VisiblePeopleNear(World, eyes, NearPeopleMetres))
        {
            if (other != Target && (IsCrawling || Vector3.Dot(eyes - other.Position, Up) < StandingEyeMetres * HipsShareOfEyeHeight * other.WorldScale.Y))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Counted from the avatar's feet.</summary>
    private float HighestHipMetres()
    {
        float highest = _eyeHeight * HipsShareOfEyeHeight;
        foreach (var other in VisiblePeopleNear(World, Transform.Position, ComparedPeopleMetres))
        {
            if (other != Target)
            {
                highest = MathF.Max(highest, Vector3.Dot(other.Position - _smoothPosition, Up) + (StandingEyeMetres * HipsShareOfEyeHeight * other.WorldScale.Y));
            }
        }

        return highest;
    }

    /// <summary>The height stays for a while, so that the view doesn't go up and down.</summary>
    private float SteadyEyeMetres(Vector3 feet, float seconds)
    {
        float now = HighestEyeMetresNearby(feet);
        _sinceHighest += seconds;
        if (now >= _highestEyeMetres || _sinceHighest > HighViewSeconds || Target.WorldScale.Y >= MostTinyScale)
        {
            (_highestEyeMetres, _sinceHighest) = (now, 0f);
        }

        return _highestEyeMetres;
    }

    /// <summary>Counted from the feet of a tiny avatar; 0 for other avatars.</summary>
    private float HighestEyeMetresNearby(Vector3 feet)
    {
        float highest = 0f;
        if (Target.WorldScale.Y >= MostTinyScale)
        {
            return highest;
        }

        foreach (var other in VisiblePeopleNear(World, feet, ComparedPeopleMetres))
        {
            if (other != Target)
            {
                highest = MathF.Max(highest, Vector3.Dot(other.Position - feet, Up) + (StandingEyeMetres * other.WorldScale.Y));
            }
        }

        return highest;
    }

    private void SwingBehind(float seconds)
    {
        var body = Mover;
        var velocity = Vector3.Transform(body?.Velocity ?? Vector3.Zero, Quaternion.Inverse(_upright));
        float speed = new Vector2(velocity.X, velocity.Z).Length();

        // Degrees a second.
        float withWalk = 0f;
        float toRoom = 0f;
        if (body?.WalkVelocity is { } wanted && wanted.Length() > 0.5f && Vector3.Dot(body.Velocity, wanted) < BlockedSpeedShare * wanted.LengthSquared())
        {
            // A player at a wall looks for a way along it. A turn of the view would disturb this search.
            (_freeWalkSeconds, _swing) = (0f, Vector2.Zero);
            return;
        }

        bool flies = Target.Object.Get<ThirdPersonCharacter>()?.m_Flying == true;
        if (speed > 0.4f)
        {
            _freeWalkSeconds += seconds;
            float heading = MathF.Atan2(velocity.X, velocity.Z) * DegreesPerRadian;

            // A player who slides past an obstacle still wants to go ahead.
            var wish = Vector3.Transform(body!.WalkVelocity, Quaternion.Inverse(_upright));
            float wished = wish == Vector3.Zero ? heading : MathF.Atan2(wish.X, wish.Z) * DegreesPerRadian;
            float aside = Angles.Difference(_yaw, wished) / DegreesPerRadian;

            // The camera turns little for a step to the side.
            withWalk = 32f * SwingSpeedFactor * MathF.Sin(aside) * Math.Clamp(0.12f + (1.5f * MathF.Cos(aside)), 0.12f, 1f) * MathF.Min(speed, 3f);

            // Between walls, a player who walks ahead needs a quick turn to free space.
            if (Narrowness > 0f && _freeWalkSeconds > SecondsUntilSwing)
            {
                float most = MathF.Max(MathF.Abs(withWalk), MostSwingDegreesPerSecond * AheadShare());
                toRoom = (Math.Clamp(DegreesToMoreRoom(heading) * 5f, -most, most) - withWalk) * Narrowness;
            }

            TiltWithSlope(velocity.Y, speed, flies ? MostFlightSlopeDegrees : MostSlopeDegrees, seconds);
        }
        else if (flies && velocity.Y < -SinkingMetresPerSecond)
        {
            TiltWithSlope(velocity.Y, speed, MostFlightSlopeDegrees, seconds);
        }
        else if (Narrowness > 0f && IsRiding)
        {
            // A sitting avatar can't step away from a wall.
            toRoom = Math.Clamp(DegreesToMoreRoom(_yaw) * 5f, -MostSwingDegreesPerSecond, MostSwingDegreesPerSecond) * Narrowness;
        }
        else if (_freeMetres < LeastHeadMetres && _freeWalkSeconds > 0f && MathF.Abs(_degreesToTurn) < 1f
            && _obstacles.MetresToWall(Head, Vector3.Transform(Vector3.UnitZ, ViewRotation(_yaw)), CrampedMetres) < CrampedMetres)
        {
            // The camera would only see the furniture beside the avatar. A turned view also shows where the player wants to go next.
            SwingTo(_yaw + DegreesToMoreRoom(_yaw));
        }

        _swing += (new Vector2(withWalk, toRoom) - _swing) * SmoothShare(seconds, 0.1f);
        _yaw += (_swing.X + _swing.Y) * seconds;
        Target.Object.Get<ThirdPersonUserControl>()?.KeepCourse(_swing.Y * seconds);
    }

    private float AheadShare()
    {
        var asked = Target.Object.Get<ThirdPersonUserControl>()?.PlayerWish ?? Vector2.UnitY;
        return MathF.Max(0f, asked.Y - MathF.Abs(asked.X)) / MathF.Max(0.01f, asked.Length());
    }

    /// <summary>The camera tilts less on a way up, so that stairs don't fill the picture.</summary>
    private void TiltWithSlope(float rise, float speed, float steepest, float seconds)
    {
        float slope = MathF.Max(-steepest, MathF.Atan2(rise, speed) * DegreesPerRadian);
        _pitch += (PitchBehindDegrees - (slope * (slope < 0f ? 0.9f : 0.2f)) - _pitch) * SmoothShare(seconds, slope < -5f ? 0.5f : 1.5f);
    }
}
