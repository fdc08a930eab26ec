using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

// Where it looks: the player turns it, and if the player leaves it alone, it swings round behind a walking avatar.
public sealed partial class FollowCamera
{
    /// <summary>Degrees by which it usually looks down from behind the avatar.</summary>
    public const float Level = 11f;

    // Degrees a second of a gamepad's stick at the usual sensitivity.
    private const float StickSpeed = 170f;
    private const float UsualSensitivity = 0.22f;

    // Seconds after which the player's own view is no longer kept.
    private const float MostSeconds = 1.2f;

    private const float Degrees = 180f / MathF.PI;

    // Degrees a second at which it swings out of a tight spot.
    private const float Hurry = 200f;

    // Degrees that an arm reaches round from the front.
    private const float Sideways = 40f;

    // Where hips are, as a part of the way from the feet to the eyes.
    private const float Hips = 0.6f;

    private const float StandingEyes = 1.3f;

    // Degrees: riding or walking down, one wants to see ahead, too; flying down, the place to land.
    private const float Steepest = 45f, SteepestInAir = 62f;

    // Degrees from above at which a crawler is seen at the least.
    private const float OverCrawler = 22f;

    // Metres a second from which on somebody goes down rather than wavers.
    private const float Falling = 0.5f;

    // Metres within which a low viewer would look at people from below.
    private const float LookedAtWithin = 3f;

    // Metres within which somebody can be near the lens behind an avatar.
    private const float Around = 5f;

    // Size below which the lens would be lower than others' hips.
    private const float Tiny = 0.7f;

    // Seconds for which a tiny player's view stays up when those near it have gone.
    private const float StaysHigh = 4f;

    // Below this part of the wanted speed the avatar walks against something.
    private const float Unhindered = 0.8f;

    // Degrees off the straight view of two beside each other at which one still sees both.
    private const float Oblique = 25f;

    private float _highestEyes, _sinceHighest;
    private float _yaw;
    private float _pitch = Level;

    // From where it was made to look at something, and how many degrees up: from behind the avatar it can't look up so far, but the phone can.
    private (Vector3 From, float Up)? _looksUp;
    private float _sinceLook = MostSeconds;

    // Seconds that the avatar has walked since the player turned the view, or since it met a wall.
    private float _walked = MostSeconds;

    // Degrees by which it has come round to a posing avatar's face, and whether it is on its way back.
    private float _toFace;
    private bool _returns;

    // Degrees a second: along with the avatar, and to where there is room.
    private Vector2 _swing;

    /// <summary>Swings round behind a walking avatar by itself.</summary>
    public bool SwingsRound { get; set; } = true;

    /// <summary>From behind, the view never sinks below the avatar's hips, nor looks up from below those of people near the lens.</summary>
    private float LowestBehind => MathF.Max(-25f, -Degrees * MathF.Asin(Math.Clamp((_height - HighestHips()) / _wanted, 0f, 1f)));

    private bool Crawls => Target.Object.Get<ThirdPersonCharacter>()?.m_Crawling == true;

    /// <summary>How fast it does that; 1 is the usual.</summary>
    public float SwingSpeed { get; set; } = 1f;

    /// <summary>Seconds by which it waits longer.</summary>
    public float SwingDelay { get; set; }

    /// <summary>Degrees by which it looks down from behind the avatar, unless the player turns it.</summary>
    public float Slope { get; set; } = Level;

    /// <summary>Turns it round the avatar by so many degrees.</summary>
    public void Turn(float degrees) => _yaw += degrees;

    /// <summary>At once behind an avatar that was put elsewhere.</summary>
    public void GoBehind(Transform avatar)
    {
        Turn(Angles.Difference(Transform.WorldAngles.Y, avatar.WorldAngles.Y));
        LookAhead();
    }

    /// <summary>At once looks at something from behind the avatar, and stays so until the player moves.</summary>
    public void LookAt(Vector3 it)
    {
        var way = Vector3.Transform(it - Target.Position - (Up * _height), Quaternion.Inverse(_upright));
        _yaw = MathF.Atan2(way.X, way.Z) * Degrees;
        LookAhead();
        float up = MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()) * Degrees;
        (_pitch, _looksUp) = (_pitch - up, (Target.Position, up));
        (_toTurn, _toFace, _returns, _sinceLook, _walked, _swing) = (0f, 0f, false, 0f, 0f, Vector2.Zero);
    }

    /// <summary>Swings softly round to look that way.</summary>
    /// <param name="yaw">Degrees from north to the east.</param>
    public void SwingTo(float yaw) => _toTurn = Angles.Difference(_yaw, yaw);

    /// <summary>Swings round as far as needed, that the avatar and somebody close to it don't hide each other.</summary>
    public void ShowBoth(Transform other)
    {
        var way = Vector3.Transform(other.Position - Target.Position, Quaternion.Inverse(_upright));
        float aside = Angles.Difference((MathF.Atan2(way.X, way.Z) * Degrees) + 90f, _yaw);

        // From the other side one sees both as well.
        aside -= MathF.Abs(aside) > 90f ? MathF.CopySign(180f, aside) : 0f;
        if (View == CameraView.Shoulder && MathF.Abs(aside) > Oblique)
        {
            SwingTo(_yaw - aside + MathF.CopySign(Oblique, aside));
        }
    }

    /// <summary>Comes round to the avatar's face if there is room, until she walks or the player turns it.</summary>
    public void ShowFace()
    {
        var head = Target.Position + (Up * _height);
        if (View == CameraView.Shoulder && CloseUp <= 0f && Room(head, Target.Forward, Roomy, WallGap) >= Roomy)
        {
            float by = Angles.Difference(_yaw + _toTurn, Target.WorldAngles.Y + 180f);
            (_toTurn, _toFace, _returns) = (_toTurn + by, _toFace + by, false);
        }
    }

    /// <summary>Looks ahead again, as at the beginning, and no longer up or down.</summary>
    public void LookAhead() => _pitch = View == CameraView.Shoulder && CloseUp <= 0f ? Slope : 0f;

    /// <summary>The mouse turns it all the time, and there is no pointer unless the player asks for it.</summary>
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
            // Ahead is where it was before.
            float back = _toTurn - _toFace;
            (_toTurn, _toFace, _returns) = (back, 0f, true);
            Target.Object.Get<ThirdPersonUserControl>()?.KeepCourse(-back);
        }
        else if (SwingsRound && View == CameraView.Shoulder && CloseUp <= 0f && _sinceLook > SwingDelay + (_tightness > 0f ? MostSeconds / 2f : MostSeconds))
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
            // A sitting avatar can't turn to the phone, so the phone comes before the face.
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

    /// <summary>People within so many metres, who aren't looked at from below. Unseen ones don't count.</summary>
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

    /// <summary>Crawling or kneeling near people, one looks straight ahead or down, never up from below their hips.</summary>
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

    /// <summary>Above the avatar's feet: its own hips, or higher ones of a person near the lens.</summary>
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

    /// <summary>Stays as high for a while, so that the view doesn't go up and down.</summary>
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
    /// How high above a tiny avatar the eyes of those near it are. The view is from there then, which never sinks below the hips.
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

    /// <summary>A walk to the side leads the view along; a walk towards it doesn't. Between walls it swings to where there is room.</summary>
    private void SwingBehind(float seconds)
    {
        var body = Mover;
        var velocity = Vector3.Transform(body?.Velocity ?? Vector3.Zero, Quaternion.Inverse(_upright));
        float speed = new Vector2(velocity.X, velocity.Z).Length();
        float along = 0f;
        float roomier = 0f;
        if (body?.Walk is { } wanted && wanted.Length() > 0.5f && Vector3.Dot(body.Velocity, wanted) < Unhindered * wanted.LengthSquared())
        {
            // Walking against a wall, one looks for the way along it, and would lose it if the view turned.
            (_walked, _swing) = (0f, Vector2.Zero);
            return;
        }

        bool flies = Target.Object.Get<ThirdPersonCharacter>()?.m_Flying == true;
        if (speed > 0.4f)
        {
            _walked += seconds;
            float heading = MathF.Atan2(velocity.X, velocity.Z) * Degrees;

            // Sliding past a flower bed, one still wants to go ahead.
            var wish = Vector3.Transform(body!.Walk, Quaternion.Inverse(_upright));
            float wished = wish == Vector3.Zero ? heading : MathF.Atan2(wish.X, wish.Z) * Degrees;
            float aside = Angles.Difference(_yaw, wished) / Degrees;

            // In a step to the side one still looks ahead.
            along = 32f * SwingSpeed * MathF.Sin(aside) * Math.Clamp(0.12f + (1.5f * MathF.Cos(aside)), 0.12f, 1f) * MathF.Min(speed, 3f);

            // After a turn away from a wall one sees ahead, and has room behind after a few steps.
            // Others keep what is before them: for them it turns no faster than in the open.
            if (_tightness > 0f && _walked > MostSeconds)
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
            // Between a cupboard and a wall one would see nothing but the cupboard. A turned view tells where the player wants to go next.
            SwingTo(_yaw + Roomier(_yaw));
        }

        _swing += (new Vector2(along, roomier) - _swing) * Soft(seconds, 0.1f);
        _yaw += (_swing.X + _swing.Y) * seconds;
        Target.Object.Get<ThirdPersonUserControl>()?.KeepCourse(_swing.Y * seconds);
    }

    /// <summary>How much the player asks to go where the view looks: 1 for straight ahead, 0 for as much to the side, or back.</summary>
    private float Ahead()
    {
        var asked = Target.Object.Get<ThirdPersonUserControl>()?.Asked ?? Vector2.UnitY;
        return MathF.Max(0f, asked.Y - MathF.Abs(asked.X)) / MathF.Max(0.01f, asked.Length());
    }

    /// <summary>Looks up or down a little with the way; stairs behind the avatar would be in the picture.</summary>
    private void LookAlong(float rise, float speed, float steepest, float seconds)
    {
        float slope = MathF.Max(-steepest, MathF.Atan2(rise, speed) * Degrees);
        _pitch += (Slope - (slope * (slope < 0f ? 0.9f : 0.2f)) - _pitch) * Soft(seconds, slope < -5f ? 0.5f : 1.5f);
    }
}
