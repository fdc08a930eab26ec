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
    public const float UsualPitch = 11f;

    private const float StickSpeed = 170f;

    private const float UsualSensitivity = 0.22f;

    private const float SecondsUntilSwing = 1.2f;

    private const float Degrees = 180f / MathF.PI;

    private const float FastestSwing = 200f;

    private const float PhoneReach = 40f;

    private const float Hips = 0.6f;

    private const float StandingEyes = 1.3f;

    private const float Steepest = 45f, SteepestInAir = 62f;

    private const float LowestPitchOverCrawler = 22f;

    private const float SinkingSpeed = 0.5f;

    private const float LookedAtWithin = 3f;

    private const float PeopleNearLens = 5f;

    private const float TinyScale = 0.7f;

    private const float StaysHigh = 4f;

    private const float HeldPart = 0.8f;

    private const float ObliqueAngle = 25f;

    private float _highestEyes, _sinceHighest;

    private float _yaw;
    private float _pitch = UsualPitch;

    // The avatar's position and the degrees up to the target at the last LookAt, since the phone can look up further than the camera.
    private (Vector3 From, float Up)? _targetAbove;
    private float _sinceLook = SecondsUntilSwing;

    private float _sinceBlocked = SecondsUntilSwing;

    private float _turnToCome;

    private float _turnToFace;
    private bool _turnsBack;

    // Degrees a second: X to the back of the walking avatar, Y to free space.
    private Vector2 _swing;

    public bool SwingsRound { get; set; } = true;

    /// <summary>The camera stays above the hips of the avatar and of people near the lens.</summary>
    private float LowestPitchBehind => MathF.Max(-25f, -Degrees * MathF.Asin(Math.Clamp((_eyeHeight - HighestHips()) / _wantedDistance, 0f, 1f)));

    private bool Crawls => Target.Object.Get<ThirdPersonCharacter>()?.m_Crawling == true;

    public float SwingSpeed { get; set; } = 1f;

    public float SwingDelay { get; set; }

    public float Slope { get; set; } = UsualPitch;

    public void Turn(float degrees) => _yaw += degrees;

    public void GoBehind(Transform avatar)
    {
        Turn(Angles.Difference(Transform.WorldAngles.Y, avatar.WorldAngles.Y));
        LookAhead();
    }

    public void LookAt(Vector3 it)
    {
        var way = Vector3.Transform(it - Target.Position - (Up * _eyeHeight), Quaternion.Inverse(_upright));
        _yaw = MathF.Atan2(way.X, way.Z) * Degrees;
        LookAhead();
        float up = MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()) * Degrees;
        (_pitch, _targetAbove) = (_pitch - up, (Target.Position, up));
        (_turnToCome, _turnToFace, _turnsBack, _sinceLook, _sinceBlocked, _swing) = (0f, 0f, false, 0f, 0f, Vector2.Zero);
    }

    /// <param name="yaw">Degrees, not relative to the present view.</param>
    public void SwingTo(float yaw) => _turnToCome = Angles.Difference(_yaw, yaw);

    /// <summary>Swings the camera until the avatar and a person close to it don't hide each other.</summary>
    public void ShowBoth(Transform other)
    {
        var way = Vector3.Transform(other.Position - Target.Position, Quaternion.Inverse(_upright));
        float aside = Angles.Difference((MathF.Atan2(way.X, way.Z) * Degrees) + 90f, _yaw);

        // A view from the opposite side also shows both people.
        aside -= MathF.Abs(aside) > 90f ? MathF.CopySign(180f, aside) : 0f;
        if (View == CameraView.Shoulder && MathF.Abs(aside) > ObliqueAngle)
        {
            SwingTo(_yaw - aside + MathF.CopySign(ObliqueAngle, aside));
        }
    }

    /// <summary>Moves the camera round to the avatar's face if there is room, until the avatar walks or the player turns the view.</summary>
    public void ShowFace()
    {
        var head = Target.Position + (Up * _eyeHeight);
        if (View == CameraView.Shoulder && CloseUp <= 0f && MetresToWall(head, Target.Forward, EnoughRoom, BackRadius) >= EnoughRoom)
        {
            float by = Angles.Difference(_yaw + _turnToCome, Target.WorldAngles.Y + 180f);
            (_turnToCome, _turnToFace, _turnsBack) = (_turnToCome + by, _turnToFace + by, false);
        }
    }

    public void LookAhead() => _pitch = View == CameraView.Shoulder && CloseUp <= 0f ? Slope : 0f;

    public bool HoldsPointer { get; set; }

    private void Look(float seconds)
    {
        var input = World.Input;
        input.HoldsPointer = HoldsPointer && !input.IsDown("Pointer") && Engagements.OwnCan(Bars.View)
            && !(ActionMenu.Exists && ActionMenu.Instance.IsListOpen);
        _sinceLook += seconds;
        if (!Engagements.OwnCan(Bars.View))
        {
            return;
        }

        var stick = new Vector2(input.Axis("Look.X"), -input.Axis("Look.Y"));
        var by = stick * (stick.Length() * StickSpeed * seconds * Sensitivity / UsualSensitivity);
        by += (input.HoldsPointer ? input.PointerMoved : input.Dragged("TurnView")) * Sensitivity;

        if (by != Vector2.Zero)
        {
            (_turnToCome, _turnToFace, _turnsBack) = (0f, 0f, false);
            (_sinceLook, _sinceBlocked, _swing, _targetAbove) = (0f, 0f, Vector2.Zero, null);
            Target.Object.Get<ThirdPersonUserControl>()?.FollowView();
            by.Y *= AllStaticMemberVariable.REVERSE_CAMERA_MOVEMENT ? -1f : 1f;
            _yaw += by.X;
            _pitch += by.Y;
        }
        else if (_turnToFace != 0f && Mover?.Walk.LengthSquared() > 0.1f)
        {
            // The avatar walks in the direction that was ahead before the camera turned to the face.
            float back = _turnToCome - _turnToFace;
            (_turnToCome, _turnToFace, _turnsBack) = (back, 0f, true);
            Target.Object.Get<ThirdPersonUserControl>()?.KeepCourse(-back);
        }
        else if (SwingsRound && View == CameraView.Shoulder && CloseUp <= 0f && _sinceLook > SwingDelay + (_tightness > 0f ? SecondsUntilSwing / 2f : SecondsUntilSwing))
        {
            SwingBehind(seconds);
        }

        float turn = _turnToCome * Soft(seconds, 0.18f);
        (_yaw, _turnToCome) = (_yaw + turn, _turnToCome - turn);
        if (_turnsBack)
        {
            Target.Object.Get<ThirdPersonUserControl>()?.KeepCourse(turn);
            _turnsBack = MathF.Abs(_turnToCome) > 0.1f;
        }

        if (View == CameraView.Selfie && (Rides || Target.Object.Get<Sitter>()?.IsSeated == true))
        {
            // A sitting avatar can't turn to the phone, so the phone moves before the face.
            float off = Angles.Difference(Target.WorldAngles.Y + 180f, _yaw);
            _yaw += (Math.Clamp(off, -PhoneReach, PhoneReach) - off) * Soft(seconds, 0.12f);
        }

        _pitch = View switch
        {
            CameraView.Shoulder => Math.Clamp(_pitch, LowestPitchBehind, 68f),
            CameraView.Selfie => Math.Clamp(_pitch, -12f, 40f),
            _ => Math.Clamp(_pitch, IsLowBesideSomebody() ? 0f : -60f, 68f),
        };
        if (View == CameraView.Shoulder && _pitch < LowestPitchOverCrawler && Crawls)
        {
            _pitch += (LowestPitchOverCrawler - _pitch) * Soft(seconds, 0.2f);
        }

        if (View == CameraView.Phone)
        {
            _phoneFieldOfView = Math.Clamp(_phoneFieldOfView - (input.Wheel * 4f), NarrowestView, PhoneWidest);
        }
        else if (View == CameraView.Shoulder)
        {
            View = input.Wheel > 0f && _wantedDistance <= Nearest && !IsBesidePanel ? CameraView.Eyes : View;
            Distance -= input.Wheel * 0.5f;
        }
        else if (View == CameraView.Eyes && input.Wheel != 0f)
        {
            View = input.Wheel < 0f && _eyesFieldOfView >= EyesWidest ? CameraView.Shoulder : View;
            _eyesFieldOfView = Math.Clamp(_eyesFieldOfView - (input.Wheel * 6f), NarrowestView, EyesWidest);
        }
    }

    internal static IEnumerable<Transform> SeenAround(World world, Vector3 place, float metres)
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
    private bool IsLowBesideSomebody()
    {
        var eyes = _smoothPlace + (Up * _eyeHeight);
        foreach (var other in SeenAround(World, eyes, LookedAtWithin))
        {
            if (other != Target && (Crawls || Vector3.Dot(eyes - other.Position, Up) < StandingEyes * Hips * other.WorldScale.Y))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Counted from the avatar's feet.</summary>
    private float HighestHips()
    {
        float highest = _eyeHeight * Hips;
        foreach (var other in SeenAround(World, Transform.Position, PeopleNearLens))
        {
            if (other != Target)
            {
                highest = MathF.Max(highest, Vector3.Dot(other.Position - _smoothPlace, Up) + (StandingEyes * Hips * other.WorldScale.Y));
            }
        }

        return highest;
    }

    /// <summary>The height stays for a while, so that the view doesn't go up and down.</summary>
    private float EyesToLookFrom(Vector3 feet, float seconds)
    {
        float now = HighestEyesNearby(feet);
        _sinceHighest += seconds;
        if (now >= _highestEyes || _sinceHighest > StaysHigh || Target.WorldScale.Y >= TinyScale)
        {
            (_highestEyes, _sinceHighest) = (now, 0f);
        }

        return _highestEyes;
    }

    /// <summary>Counted from the feet of a tiny avatar; 0 for other avatars.</summary>
    private float HighestEyesNearby(Vector3 feet)
    {
        float highest = 0f;
        if (Target.WorldScale.Y >= TinyScale)
        {
            return highest;
        }

        foreach (var other in SeenAround(World, feet, PeopleNearLens))
        {
            if (other != Target)
            {
                highest = MathF.Max(highest, Vector3.Dot(other.Position - feet, Up) + (StandingEyes * other.WorldScale.Y));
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
        if (body?.Walk is { } wanted && wanted.Length() > 0.5f && Vector3.Dot(body.Velocity, wanted) < HeldPart * wanted.LengthSquared())
        {
            // A player at a wall looks for a way along it. A turn of the view would disturb this search.
            (_sinceBlocked, _swing) = (0f, Vector2.Zero);
            return;
        }

        bool flies = Target.Object.Get<ThirdPersonCharacter>()?.m_Flying == true;
        if (speed > 0.4f)
        {
            _sinceBlocked += seconds;
            float heading = MathF.Atan2(velocity.X, velocity.Z) * Degrees;

            // A player who slides past an obstacle still wants to go ahead.
            var wish = Vector3.Transform(body!.Walk, Quaternion.Inverse(_upright));
            float wished = wish == Vector3.Zero ? heading : MathF.Atan2(wish.X, wish.Z) * Degrees;
            float aside = Angles.Difference(_yaw, wished) / Degrees;

            // The camera turns little for a step to the side.
            withWalk = 32f * SwingSpeed * MathF.Sin(aside) * Math.Clamp(0.12f + (1.5f * MathF.Cos(aside)), 0.12f, 1f) * MathF.Min(speed, 3f);

            // Between walls, a player who walks ahead needs a quick turn to free space.
            if (_tightness > 0f && _sinceBlocked > SecondsUntilSwing)
            {
                float most = MathF.Max(MathF.Abs(withWalk), FastestSwing * PartAhead());
                toRoom = (Math.Clamp(DegreesToMoreRoom(heading) * 5f, -most, most) - withWalk) * _tightness;
            }

            TiltWithSlope(velocity.Y, speed, flies ? SteepestInAir : Steepest, seconds);
        }
        else if (flies && velocity.Y < -SinkingSpeed)
        {
            TiltWithSlope(velocity.Y, speed, SteepestInAir, seconds);
        }
        else if (_tightness > 0f && Rides)
        {
            // A sitting avatar can't step away from a wall.
            toRoom = Math.Clamp(DegreesToMoreRoom(_yaw) * 5f, -FastestSwing, FastestSwing) * _tightness;
        }
        else if (_isCramped && _sinceBlocked > 0f && MathF.Abs(_turnToCome) < 1f
            && MetresToWall(Target.Position + (Up * _eyeHeight), Vector3.Transform(Vector3.UnitZ, Turned(_yaw)), Cramped, BackRadius) < Cramped)
        {
            // The camera would only see the furniture beside the avatar. A turned view also shows where the player wants to go next.
            SwingTo(_yaw + DegreesToMoreRoom(_yaw));
        }

        _swing += (new Vector2(withWalk, toRoom) - _swing) * Soft(seconds, 0.1f);
        _yaw += (_swing.X + _swing.Y) * seconds;
        Target.Object.Get<ThirdPersonUserControl>()?.KeepCourse(_swing.Y * seconds);
    }

    private float PartAhead()
    {
        var asked = Target.Object.Get<ThirdPersonUserControl>()?.Asked ?? Vector2.UnitY;
        return MathF.Max(0f, asked.Y - MathF.Abs(asked.X)) / MathF.Max(0.01f, asked.Length());
    }

    /// <summary>The camera tilts less on a way up, so that stairs don't fill the picture.</summary>
    private void TiltWithSlope(float rise, float speed, float steepest, float seconds)
    {
        float slope = MathF.Max(-steepest, MathF.Atan2(rise, speed) * Degrees);
        _pitch += (Slope - (slope * (slope < 0f ? 0.9f : 0.2f)) - _pitch) * Soft(seconds, slope < -5f ? 0.5f : 1.5f);
    }
}
