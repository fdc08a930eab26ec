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
    /// <summary>Usual angle in degrees at which the camera looks down from behind the avatar.</summary>
    public const float UsualPitch = 11f;

    // Degrees a second that a gamepad's stick turns the view at the usual sensitivity.
    private const float StickSpeed = 170f;

    /// <summary>Degrees that the view turns for each point of the mouse's way at the usual setting.</summary>
    private const float UsualSensitivity = 0.22f;

    // Seconds after the player's last turn of the view until the camera turns by itself, plus the delay from the settings. Half as many between walls.
    private const float SecondsUntilSwing = 1.2f;

    private const float Degrees = 180f / MathF.PI;

    // Highest speed in degrees a second at which the camera swings out of a narrow place.
    private const float FastestSwing = 200f;

    // Degrees to each side of the face that the phone can reach in the avatar's hand.
    private const float PhoneReach = 40f;

    // Height of the hips as a part of the height of the eyes.
    private const float Hips = 0.6f;

    /// <summary>Height of the eyes of a standing person of usual size, in metres.</summary>
    private const float StandingEyes = 1.3f;

    // Steepest slopes down in degrees that tilt the camera: on foot or on a ride, and in flight.
    private const float Steepest = 45f, SteepestInAir = 62f;

    // Least angle in degrees at which the camera looks down on a crawling avatar.
    private const float LowestPitchOverCrawler = 22f;

    // Speed in metres a second above which a flying avatar counts as sinking.
    private const float SinkingSpeed = 0.5f;

    // Metres within which a low camera must not look up at people.
    private const float LookedAtWithin = 3f;

    // Metres around the lens or the avatar within which the heights of people matter for the view.
    private const float PeopleNearLens = 5f;

    // Scale of an avatar below which its camera rises to the eyes of people nearby.
    private const float TinyScale = 0.7f;

    // Seconds for which a tiny player's view stays high after people nearby have left.
    private const float StaysHigh = 4f;

    // Part of the wanted speed below which an avatar counts as held by an obstacle.
    private const float HeldPart = 0.8f;

    // Degrees from a straight side view within which two people beside each other are both visible.
    private const float ObliqueAngle = 25f;

    // Metres from the feet of a tiny avatar up to the highest eyes nearby, and seconds since they were this high.
    private float _highestEyes, _sinceHighest;

    private float _yaw;
    private float _pitch = UsualPitch;

    // The avatar's position at the last call of LookAt, and the angle up to the target in degrees. The phone can look up further than the camera.
    private (Vector3 From, float Up)? _targetAbove;
    private float _sinceLook = SecondsUntilSwing;

    // Seconds of walking since the player turned the view, or since the avatar met a wall.
    private float _sinceBlocked = SecondsUntilSwing;

    // Degrees of a soft turn that are still to come.
    private float _turnToCome;

    // Degrees that the camera has turned to a posing avatar's face, and whether it is turning back.
    private float _turnToFace;
    private bool _turnsBack;

    // Speeds in degrees a second: the turn along with the avatar, and the turn to free space.
    private Vector2 _swing;

    /// <summary>Whether the camera swings round behind a walking avatar by itself.</summary>
    public bool SwingsRound { get; set; } = true;

    /// <summary>Lowest angle of the view from behind. The camera stays above the hips of the avatar and of people near the lens.</summary>
    private float LowestPitchBehind => MathF.Max(-25f, -Degrees * MathF.Asin(Math.Clamp((_eyeHeight - HighestHips()) / _wantedDistance, 0f, 1f)));

    private bool Crawls => Target.Object.Get<ThirdPersonCharacter>()?.m_Crawling == true;

    /// <summary>Factor for the speed at which the camera swings round; 1 is usual.</summary>
    public float SwingSpeed { get; set; } = 1f;

    /// <summary>Extra seconds before the camera swings round.</summary>
    public float SwingDelay { get; set; }

    /// <summary>Degrees by which the camera looks down from behind the avatar, unless the player turns it.</summary>
    public float Slope { get; set; } = UsualPitch;

    public void Turn(float degrees) => _yaw += degrees;

    /// <summary>Moves the camera at once behind an avatar that has changed its place.</summary>
    public void GoBehind(Transform avatar)
    {
        Turn(Angles.Difference(Transform.WorldAngles.Y, avatar.WorldAngles.Y));
        LookAhead();
    }

    /// <summary>Turns the view from behind the avatar to a position at once.</summary>
    public void LookAt(Vector3 it)
    {
        var way = Vector3.Transform(it - Target.Position - (Up * _eyeHeight), Quaternion.Inverse(_upright));
        _yaw = MathF.Atan2(way.X, way.Z) * Degrees;
        LookAhead();
        float up = MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()) * Degrees;
        (_pitch, _targetAbove) = (_pitch - up, (Target.Position, up));
        (_turnToCome, _turnToFace, _turnsBack, _sinceLook, _sinceBlocked, _swing) = (0f, 0f, false, 0f, 0f, Vector2.Zero);
    }

    /// <summary>Swings the camera softly to a direction.</summary>
    /// <param name="yaw">Degrees from north to the east.</param>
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

    /// <summary>Whether mouse movements turn the camera without a pressed button.</summary>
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

    /// <summary>People within some metres, except invisible ones.</summary>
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

    /// <summary>Whether the camera is low and near people. Then it never looks up.</summary>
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

    /// <summary>Height above the avatar's feet of the highest hips: the avatar's own, or those of a person near the lens.</summary>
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

    /// <summary>Height of the highest eyes nearby. It stays for a while, so that the view doesn't go up and down.</summary>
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

    /// <summary>
    /// Height of the highest eyes near a tiny avatar, above its feet; 0 for other avatars. The camera takes this height.
    /// </summary>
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

    /// <summary>Swings the camera round behind a walking avatar. Between walls the camera swings to free space.</summary>
    private void SwingBehind(float seconds)
    {
        var body = Mover;
        var velocity = Vector3.Transform(body?.Velocity ?? Vector3.Zero, Quaternion.Inverse(_upright));
        float speed = new Vector2(velocity.X, velocity.Z).Length();

        // Speeds in degrees a second: with the avatar's walk, and to free space.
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

            // Between walls the camera turns quickly to free space while the player walks ahead, and otherwise as slowly as in the open.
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

    /// <summary>The part of the player's wish that points ahead: 1 for straight ahead, 0 for sideways or back.</summary>
    private float PartAhead()
    {
        var asked = Target.Object.Get<ThirdPersonUserControl>()?.Asked ?? Vector2.UnitY;
        return MathF.Max(0f, asked.Y - MathF.Abs(asked.X)) / MathF.Max(0.01f, asked.Length());
    }

    /// <summary>Tilts the camera with the slope of the way. It tilts less on a way up, so that stairs don't fill the picture.</summary>
    private void TiltWithSlope(float rise, float speed, float steepest, float seconds)
    {
        float slope = MathF.Max(-steepest, MathF.Atan2(rise, speed) * Degrees);
        _pitch += (Slope - (slope * (slope < 0f ? 0.9f : 0.2f)) - _pitch) * Soft(seconds, slope < -5f ? 0.5f : 1.5f);
    }
}
