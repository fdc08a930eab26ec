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
    public const float Level = 11f;

    // Degrees a second of a gamepad's stick at the usual sensitivity, and this sensitivity in degrees for each point of the mouse's way.
    private const float StickSpeed = 170f;
    private const float UsualSensitivity = 0.22f;

    // Seconds after the player's last turn of the view until the camera turns by itself.
    private const float PauseSeconds = 1.2f;

    /// <summary>Degrees of a radian.</summary>
    private const float Degrees = 180f / MathF.PI;

    // Highest speed in degrees a second at which the camera swings out of a narrow place.
    private const float Hurry = 200f;

    // Degrees to each side of the face that the phone can reach in the avatar's hand.
    private const float Sideways = 40f;

    // Height of the hips as a part of the height of the eyes.
    private const float Hips = 0.6f;

    /// <summary>Height of the eyes of a standing person of usual size, in metres.</summary>
    private const float StandingEyes = 1.3f;

    // Steepest angles in degrees at which the camera follows a way down: on foot or on a ride, and in flight.
    private const float Steepest = 45f, SteepestInAir = 62f;

    // Least angle in degrees from above for a crawling avatar.
    private const float OverCrawler = 22f;

    // Speed in metres a second above which a flying avatar counts as sinking.
    private const float Falling = 0.5f;

    // Metres within which a low camera must not look up at people.
    private const float LookedAtWithin = 3f;

    // Metres around an avatar within which people can be near the lens.
    private const float Around = 5f;

    // Scale of an avatar below which the lens would be lower than the hips of other people.
    private const float Tiny = 0.7f;

    // Seconds for which a tiny player's view stays high after people nearby have left.
    private const float StaysHigh = 4f;

    // Part of the wanted speed below which an obstacle holds the avatar.
    private const float Unhindered = 0.8f;

    // Degrees from a straight side view within which two people beside each other are both visible.
    private const float Oblique = 25f;

    private float _highestEyes, _sinceHighest;
    private float _yaw;
    private float _pitch = Level;

    // The avatar's position at the last call of LookAt, and the angle up to the target in degrees. The phone can look up further than the camera.
    private (Vector3 From, float Up)? _looksUp;
    private float _sinceLook = PauseSeconds;

    // Seconds of walking since the player turned the view, or since the avatar met a wall.
    private float _walked = PauseSeconds;

    // Degrees that the camera has turned to a posing avatar's face, and whether it is turning back.
    private float _toFace;
    private bool _returns;

    // Speeds in degrees a second: the turn along with the avatar, and the turn to free space.
    private Vector2 _swing;

    /// <summary>Whether the camera swings round behind a walking avatar by itself.</summary>
    public bool SwingsRound { get; set; } = true;

    /// <summary>Lowest angle of the view from behind. The camera stays above the hips of the avatar and of people near the lens.</summary>
    private float LowestBehind => MathF.Max(-25f, -Degrees * MathF.Asin(Math.Clamp((_height - HighestHips()) / _wanted, 0f, 1f)));

    private bool Crawls => Target.Object.Get<ThirdPersonCharacter>()?.m_Crawling == true;

    /// <summary>Factor for the speed at which the camera swings round; 1 is usual.</summary>
    public float SwingSpeed { get; set; } = 1f;

    /// <summary>Extra seconds before the camera swings round.</summary>
    public float SwingDelay { get; set; }

    /// <summary>Degrees by which the camera looks down from behind the avatar, unless the player turns it.</summary>
    public float Slope { get; set; } = Level;

    /// <summary>Turns the camera around the avatar by some degrees.</summary>
    public void Turn(float degrees) => _yaw += degrees;

    /// <summary>Moves the camera at once behind an avatar that has changed its place.</summary>
    public void GoBehind(Transform avatar)
    {
        Turn(Angles.Difference(Transform.WorldAngles.Y, avatar.WorldAngles.Y));
        LookAhead();
    }

    /// <summary>Looks at a position at once from behind the avatar, until the player moves.</summary>
    public void LookAt(Vector3 it)
    {
        var way = Vector3.Transform(it - Target.Position - (Up * _height), Quaternion.Inverse(_upright));
        _yaw = MathF.Atan2(way.X, way.Z) * Degrees;
        LookAhead();
        float up = MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()) * Degrees;
        (_pitch, _looksUp) = (_pitch - up, (Target.Position, up));
        (_toTurn, _toFace, _returns, _sinceLook, _walked, _swing) = (0f, 0f, false, 0f, 0f, Vector2.Zero);
    }

    /// <summary>Swings the camera softly to a direction.</summary>
    /// <param name="yaw">Degrees from north to the east.</param>
    public void SwingTo(float yaw) => _toTurn = Angles.Difference(_yaw, yaw);

    /// <summary>Swings the camera until the avatar and a person close to it don't hide each other.</summary>
    public void ShowBoth(Transform other)
    {
        var way = Vector3.Transform(other.Position - Target.Position, Quaternion.Inverse(_upright));
        float aside = Angles.Difference((MathF.Atan2(way.X, way.Z) * Degrees) + 90f, _yaw);

        // A view from the opposite side also shows both people.
        aside -= MathF.Abs(aside) > 90f ? MathF.CopySign(180f, aside) : 0f;
        if (View == CameraView.Shoulder && MathF.Abs(aside) > Oblique)
        {
            SwingTo(_yaw - aside + MathF.CopySign(Oblique, aside));
        }
    }

    /// <summary>Moves the camera round to the avatar's face if there is room, until the avatar walks or the player turns the view.</summary>
    public void ShowFace()
    {
        var head = Target.Position + (Up * _height);
        if (View == CameraView.Shoulder && CloseUp <= 0f && Room(head, Target.Forward, Roomy, WallGap) >= Roomy)
        {
            float by = Angles.Difference(_yaw + _toTurn, Target.WorldAngles.Y + 180f);
            (_toTurn, _toFace, _returns) = (_toTurn + by, _toFace + by, false);
        }
    }

    /// <summary>Resets the camera's angle up or down.</summary>
    public void LookAhead() => _pitch = View == CameraView.Shoulder && CloseUp <= 0f ? Slope : 0f;

    /// <summary>Whether mouse movements always turn the camera. The pointer is hidden unless the player asks for it.</summary>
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
            (_toTurn, _toFace, _returns) = (0f, 0f, false);
            (_sinceLook, _walked, _swing, _looksUp) = (0f, 0f, Vector2.Zero, null);
            Target.Object.Get<ThirdPersonUserControl>()?.FollowView();
            by.Y *= AllStaticMemberVariable.REVERSE_CAMERA_MOVEMENT ? -1f : 1f;
            _yaw += by.X;
            _pitch += by.Y;
        }
        else if (_toFace != 0f && Mover?.Walk.LengthSquared() > 0.1f)
        {
            // Ahead is the direction from before the turn.
            float back = _toTurn - _toFace;
            (_toTurn, _toFace, _returns) = (back, 0f, true);
            Target.Object.Get<ThirdPersonUserControl>()?.KeepCourse(-back);
        }
        else if (SwingsRound && View == CameraView.Shoulder && CloseUp <= 0f && _sinceLook > SwingDelay + (_tightness > 0f ? PauseSeconds / 2f : PauseSeconds))
        {
            SwingBehind(seconds);
        }

        float turn = _toTurn * Soft(seconds, 0.18f);
        (_yaw, _toTurn) = (_yaw + turn, _toTurn - turn);
        if (_returns)
        {
            Target.Object.Get<ThirdPersonUserControl>()?.KeepCourse(turn);
            _returns = MathF.Abs(_toTurn) > 0.1f;
        }

        if (View == CameraView.Selfie && (Rides || Target.Object.Get<Sitter>()?.IsSeated == true))
        {
            // A sitting avatar can't turn to the phone, so the phone moves before the face.
            float off = Angles.Difference(Target.WorldAngles.Y + 180f, _yaw);
            _yaw += (Math.Clamp(off, -Sideways, Sideways) - off) * Soft(seconds, 0.12f);
        }

        _pitch = View switch
        {
            CameraView.Shoulder => Math.Clamp(_pitch, LowestBehind, 68f),
            CameraView.Selfie => Math.Clamp(_pitch, -12f, 40f),
            _ => Math.Clamp(_pitch, IsLowBesideSomebody() ? 0f : -60f, 68f),
        };
        if (View == CameraView.Shoulder && _pitch < OverCrawler && Crawls)
        {
            _pitch += (OverCrawler - _pitch) * Soft(seconds, 0.2f);
        }

        if (View == CameraView.Phone)
        {
            _phoneWidth = Math.Clamp(_phoneWidth - (input.Wheel * 4f), Narrowest, Widest);
        }
        else if (View == CameraView.Shoulder)
        {
            View = input.Wheel > 0f && _wanted <= Nearest && !IsBesidePanel ? CameraView.Eyes : View;
            Distance -= input.Wheel * 0.5f;
        }
        else if (View == CameraView.Eyes && input.Wheel != 0f)
        {
            View = input.Wheel < 0f && _eyesWidth >= EyesWidest ? CameraView.Shoulder : View;
            _eyesWidth = Math.Clamp(_eyesWidth - (input.Wheel * 6f), Narrowest, EyesWidest);
        }
    }

    /// <summary>Visible people within some metres, who must not be looked at from below.</summary>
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
        var eyes = _focus + (Up * _height);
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
        float highest = _height * Hips;
        foreach (var other in SeenAround(World, Transform.Position, Around))
        {
            if (other != Target)
            {
                highest = MathF.Max(highest, Vector3.Dot(other.Position - _focus, Up) + (StandingEyes * Hips * other.WorldScale.Y));
            }
        }

        return highest;
    }

    /// <summary>Height of the highest eyes nearby. It stays for a while, so that the view doesn't go up and down.</summary>
    private float HighestEyes(Vector3 feet, float seconds)
    {
        float now = EyesNearby(feet);
        _sinceHighest += seconds;
        if (now >= _highestEyes || _sinceHighest > StaysHigh || Target.WorldScale.Y >= Tiny)
        {
            (_highestEyes, _sinceHighest) = (now, 0f);
        }

        return _highestEyes;
    }

    /// <summary>
    /// Height of the highest eyes near a tiny avatar, above its feet; 0 for other avatars. The camera takes this height.
    /// </summary>
    private float EyesNearby(Vector3 feet)
    {
        float highest = 0f;
        if (Target.WorldScale.Y >= Tiny)
        {
            return highest;
        }

        foreach (var other in SeenAround(World, feet, Around))
        {
            if (other != Target)
            {
                highest = MathF.Max(highest, Vector3.Dot(other.Position - feet, Up) + (StandingEyes * other.WorldScale.Y));
            }
        }

        return highest;
    }

    /// <summary>Swings the camera round with a walk away from it or to the side. Between walls the camera swings to free space.</summary>
    private void SwingBehind(float seconds)
    {
        var body = Mover;
        var velocity = Vector3.Transform(body?.Velocity ?? Vector3.Zero, Quaternion.Inverse(_upright));
        float speed = new Vector2(velocity.X, velocity.Z).Length();
        float along = 0f;
        float roomier = 0f;
        if (body?.Walk is { } wanted && wanted.Length() > 0.5f && Vector3.Dot(body.Velocity, wanted) < Unhindered * wanted.LengthSquared())
        {
            // A player at a wall looks for a way along it. A turn of the view would disturb this search.
            (_walked, _swing) = (0f, Vector2.Zero);
            return;
        }

        bool flies = Target.Object.Get<ThirdPersonCharacter>()?.m_Flying == true;
        if (speed > 0.4f)
        {
            _walked += seconds;
            float heading = MathF.Atan2(velocity.X, velocity.Z) * Degrees;

            // A player who slides past an obstacle still wants to go ahead.
            var wish = Vector3.Transform(body!.Walk, Quaternion.Inverse(_upright));
            float wished = wish == Vector3.Zero ? heading : MathF.Atan2(wish.X, wish.Z) * Degrees;
            float aside = Angles.Difference(_yaw, wished) / Degrees;

            // The camera turns little for a step to the side.
            along = 32f * SwingSpeed * MathF.Sin(aside) * Math.Clamp(0.12f + (1.5f * MathF.Cos(aside)), 0.12f, 1f) * MathF.Min(speed, 3f);

            // After a turn away from a wall, the camera quickly turns ahead and has room behind the avatar after a few steps.
            // For players who walk in other directions, it turns as slowly as in the open.
            if (_tightness > 0f && _walked > PauseSeconds)
            {
                float most = MathF.Max(MathF.Abs(along), Hurry * Ahead());
                roomier = (Math.Clamp(Roomier(heading) * 5f, -most, most) - along) * _tightness;
            }

            LookAlong(velocity.Y, speed, flies ? SteepestInAir : Steepest, seconds);
        }
        else if (flies && velocity.Y < -Falling)
        {
            LookAlong(velocity.Y, speed, SteepestInAir, seconds);
        }
        else if (_tightness > 0f && Rides)
        {
            // A sitting avatar can't step away from a wall.
            roomier = Math.Clamp(Roomier(_yaw) * 5f, -Hurry, Hurry) * _tightness;
        }
        else if (_isCramped && _walked > 0f && MathF.Abs(_toTurn) < 1f
            && Room(Target.Position + (Up * _height), Vector3.Transform(Vector3.UnitZ, Turned(_yaw)), Cramped, WallGap) < Cramped)
        {
            // The camera would only see the furniture beside the avatar. A turned view also shows where the player wants to go next.
            SwingTo(_yaw + Roomier(_yaw));
        }

        _swing += (new Vector2(along, roomier) - _swing) * Soft(seconds, 0.1f);
        _yaw += (_swing.X + _swing.Y) * seconds;
        Target.Object.Get<ThirdPersonUserControl>()?.KeepCourse(_swing.Y * seconds);
    }

    /// <summary>The part of the player's wish that points ahead: 1 for straight ahead, 0 for sideways or back.</summary>
    private float Ahead()
    {
        var asked = Target.Object.Get<ThirdPersonUserControl>()?.Asked ?? Vector2.UnitY;
        return MathF.Max(0f, asked.Y - MathF.Abs(asked.X)) / MathF.Max(0.01f, asked.Length());
    }

    /// <summary>Tilts the camera with the slope of the way. It tilts less on a way up, so that stairs don't fill the picture.</summary>
    private void LookAlong(float rise, float speed, float steepest, float seconds)
    {
        float slope = MathF.Max(-steepest, MathF.Atan2(rise, speed) * Degrees);
        _pitch += (Slope - (slope * (slope < 0f ? 0.9f : 0.2f)) - _pitch) * Soft(seconds, slope < -5f ? 0.5f : 1.5f);
    }
}
