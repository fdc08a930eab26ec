using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Rides;
using Kobura.Game.Story;

namespace Kobura.Game.Player;

/// <summary>
/// What the player looks through. Usually it follows the avatar over the shoulder; it glides from each view to the next.
/// </summary>
public sealed partial class FollowCamera : Component
{
    /// <summary>Metres to the avatar at the least.</summary>
    private const float Nearest = 1.2f;

    /// <summary>Metres to the avatar at the most.</summary>
    private const float Farthest = 7f;

    /// <summary>Degrees of the view from top to bottom.</summary>
    private const float UsualWidth = 52f;

    // Further than anyone goes in a frame: the avatar was put somewhere else.
    private const float Leap = 3f;

    // A head's bone is where the neck ends.
    private const float OverNeck = 0.18f;

    // Seconds by which it is late behind the avatar.
    private const float SecondsLate = 0.05f;

    // Seconds in which one view becomes another.
    private const float Change = 0.35f;

    private Camera _camera = null!;
    private Transform? _head;

    // On a small planet every place has its own up.
    private Quaternion _upright = Quaternion.Identity;
    private Vector3 _focus;
    private float _rise;
    private float _height = 1.2f;
    private float _wanted = 3.6f;
    private float _speed;
    private float _sinceChange = Change;
    private Vector3 _oldPlace;
    private Quaternion _oldTurn;

    /// <summary>What carries the avatar about: its own feet, or a ride.</summary>
    private CharacterBody? Mover => (Target.Object.Get<Rider>()?.Carrier as Ride)?.Body ?? Target.Object.Get<CharacterBody>();

    private Vector3 Up => Vector3.Transform(Vector3.UnitY, _upright);

    public Transform Target { get; set; } = null!;

    /// <summary>Degrees for each unit that the pointer moves.</summary>
    public float Sensitivity { get; set; } = 0.22f;

    /// <summary>Metres to the avatar while nothing is in the way; the wheel changes it too.</summary>
    public float Distance
    {
        get => _wanted;
        set => _wanted = Math.Clamp(value, Nearest, Farthest);
    }

    /// <summary>Metres to which it comes close over the shoulder, as for aiming; 0 for the player's own choice.</summary>
    public float CloseUp
    {
        get;
        set
        {
            if (value > 0f != field > 0f)
            {
                // In a walk the view comes from a little above; in aiming it is level.
                _pitch += value > 0f ? -Level : Level;
            }

            field = value;
        }
    }

    /// <summary>Metres beside the head at which it looks past the avatar in aiming.</summary>
    public float CloseAside { get; set; }

    /// <summary>The distance that the player has set; where the wheel has led since then counts until that changes.</summary>
    public float Usual
    {
        get;
        set
        {
            if (value != field)
            {
                Distance = field = value;
            }
        }
    }

    /// <summary>Degrees that it sees from top to bottom.</summary>
    public float FieldOfView { get; set; } = UsualWidth;

    /// <summary>Degrees by which speed widens that.</summary>
    public float Rush { get; set; }

    /// <summary>Metres above the avatar's eyes.</summary>
    public float Lift { get; set; }

    protected override void OnWake()
    {
        TakeSettings();
        _camera = Object.GetOrAdd<Camera>();
        _camera.FieldOfView = UsualWidth;
        _camera.Near = NearEdge;
        _walls = new WallView(_camera);
        _yaw = Target.WorldAngles.Y;
        _focus = Target.Position;
    }

    protected override void OnLateFrame(float seconds)
    {
        ChooseView();
        Look(seconds);
        Follow(seconds);
        var turn = Turned(_yaw);
        var place = View switch
        {
            CameraView.Shoulder => Behind(turn, seconds),
            CameraView.Selfie => Hand(turn),
            _ => Eye(turn),
        };
        if (View != CameraView.Shoulder)
        {
            _walls.Leave();
        }

        // A led or carried player doesn't go by themselves, and yet gets on.
        float speed = Mover is { Enabled: true } mover ? mover.Velocity.Length() : Vector3.Distance(Target.Position, _focus) / SecondsLate;
        _speed += (speed - _speed) * Soft(seconds, 0.5f);
        _camera.FieldOfView += (Width() - _camera.FieldOfView) * Soft(seconds, 0.12f);
        _camera.Aside += ((IsBesidePanel ? Panel : 0f) - _camera.Aside) * Soft(seconds, 0.12f);
        if (_sinceChange < Change)
        {
            _sinceChange += seconds;
            float part = MathF.Min(1f, _sinceChange / Change);
            part *= part * (3f - (2f * part));
            (place, turn) = (Vector3.Lerp(_oldPlace, place, part), Quaternion.Slerp(_oldTurn, turn, part));
        }

        Transform.SetPositionAndRotation(place, turn);
        _trunkAway -= seconds;
        if (_trunkAway < 0f || View != CameraView.Shoulder)
        {
            ShowTrunk();
        }

        var eye = _camera.Eye;
        float near = MathF.Min(Vector3.Distance(eye, _focus + (Up * _height)), Vector3.Distance(eye, Target.Position + (Up * _height)));
        float tooNear = View switch
        {
            CameraView.Shoulder => CloseUp > 0f ? AtArmsLength : TooNear,
            CameraView.Selfie => AtArmsLength,
            _ => 1f,
        };
        _hidesAvatar = near <= (_hidesAvatar ? tooNear + Again : tooNear);

        _isHeadInTheWay = View == CameraView.Shoulder && IsHeadInTheWay();

        // A talk is seen from elsewhere.
        Fading.Ask(Target.Object, this, View == CameraView.Shoulder && World.First<ConversationCamera>() is not null ? 1f : _hidesAvatar ? 0f : _isHeadInTheWay ? Faint : 1f);
    }

    protected override void OnDestroy()
    {
        World.Input.HoldsPointer = false;
        ShowTrunk();
    }

    /// <summary>Goes after the avatar softly. Steps and stairs shall not shake the view.</summary>
    private void Follow(float seconds)
    {
        var at = Target.Position;
        if (Vector3.DistanceSquared(at, _focus) > Leap * Leap)
        {
            (_focus, _rise) = (at, 0f);
        }

        // A body that leans, as on a slide, doesn't tip the view.
        var up = Mover?.Up ?? Target.Up;
        _upright = Quaternion.Slerp(Quaternion.Identity, Angles.Between(Up, up), Soft(seconds, 0.08f)) * _upright;
        var way = at - _focus;
        var rise = Up * Vector3.Dot(way, Up);

        // Eased twice, or each step of a stair would be felt.
        _rise += (Vector3.Dot(way, Up) - _rise) * Soft(seconds, 0.035f);
        _focus += (Up * (_rise * Soft(seconds, 0.12f))) + ((way - rise) * (View == CameraView.Shoulder ? Soft(seconds, SecondsLate) : 1f));
        _head ??= Target.Object.Get<Skeleton>()?["Head"];
        float head = _head is null ? 1.2f * Target.WorldScale.Y : Vector3.Dot(_head.Position - at, Up) + OverNeck;
        head = MathF.Max(head + (View == CameraView.Shoulder ? Lift : 0f), HighestEyes(at, seconds));
        _height += (head - _height) * Soft(seconds, 0.3f);
    }

    private Quaternion Turned(float yaw) => _upright * Angles.ToRotation(_pitch, yaw, 0f);

    /// <summary>The part of a way to go in this frame if two thirds shall be done after some seconds.</summary>
    private static float Soft(float seconds, float after) => 1f - MathF.Exp(-seconds / after);
}
