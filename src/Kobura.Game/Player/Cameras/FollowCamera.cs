using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Rides;
using Kobura.Game.Story;

namespace Kobura.Game.Player;

/// <summary>The player's camera. It usually follows the avatar over the shoulder.</summary>
public sealed partial class FollowCamera : Component
{
    private const float Nearest = 1.2f;

    private const float Farthest = 7f;

    private const float UsualFieldOfView = 52f;

    private const float Leap = 3f;

    private const float EyesOverNeck = 0.18f;

    private const float SecondsLate = 0.05f;

    private const float ChangeSeconds = 0.35f;

    private Camera _camera = null!;
    private Transform? _head;

    // Rotation from the world's up direction to the avatar's; they differ on a small planet.
    private Quaternion _upright = Quaternion.Identity;
    private Vector3 _smoothPlace;
    private float _smoothRise;

    private float _eyeHeight = 1.2f;
    private float _wantedDistance = 3.6f;
    private float _speed;
    private float _sinceChange = ChangeSeconds;
    private Vector3 _oldPlace;
    private Quaternion _oldTurn;

    private CharacterBody? Mover => (Target.Object.Get<Rider>()?.Carrier as Ride)?.Body ?? Target.Object.Get<CharacterBody>();

    private Vector3 Up => Vector3.Transform(Vector3.UnitY, _upright);

    public Transform Target { get; set; } = null!;

    public float Sensitivity { get; set; } = UsualSensitivity;

    public float Distance
    {
        get => _wantedDistance;
        set => _wantedDistance = Math.Clamp(value, Nearest, Farthest);
    }

    /// <summary>0 for the player's own distance.</summary>
    public float CloseUp
    {
        get;
        set
        {
            if (value > 0f != field > 0f)
            {
                // The camera looks down a little in a walk, and straight ahead in aiming.
                _pitch += value > 0f ? -UsualPitch : UsualPitch;
            }

            field = value;
        }
    }

    public float CloseAside { get; set; }

    /// <summary>Only a new value replaces the distance that the mouse wheel has set.</summary>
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

    public float FieldOfView { get; set; } = UsualFieldOfView;

    public float Rush { get; set; }

    public float Lift { get; set; }

    protected override void OnWake()
    {
        TakeSettings();
        _camera = Object.GetOrAdd<Camera>();
        _camera.FieldOfView = UsualFieldOfView;
        _camera.Near = NearPlane;
        _walls = new WallView(_camera);
        _yaw = Target.WorldAngles.Y;
        _smoothPlace = Target.Position;
    }

    protected override void OnLateFrame(float seconds)
    {
        ChooseView();
        Look(seconds);
        Follow(seconds);
        var turn = Turned(_yaw);
        var place = View switch
        {
            CameraView.Shoulder => PlaceBehind(turn, seconds),
            CameraView.Selfie => PlaceOfPhone(turn),
            _ => PlaceOfEyes(turn),
        };
        if (View != CameraView.Shoulder)
        {
            _walls.EndCuts();
        }

        // A player who is led or carried doesn't walk, so the speed comes from the positions.
        float speed = Mover is { Enabled: true } mover ? mover.Velocity.Length() : Vector3.Distance(Target.Position, _smoothPlace) / SecondsLate;
        _speed += (speed - _speed) * Soft(seconds, 0.5f);
        _camera.FieldOfView += (PresentFieldOfView() - _camera.FieldOfView) * Soft(seconds, 0.12f);
        _camera.Aside += ((IsBesidePanel ? PanelShare : 0f) - _camera.Aside) * Soft(seconds, 0.12f);
        if (_sinceChange < ChangeSeconds)
        {
            _sinceChange += seconds;
            float part = MathF.Min(1f, _sinceChange / ChangeSeconds);
            part *= part * (3f - (2f * part));
            (place, turn) = (Vector3.Lerp(_oldPlace, place, part), Quaternion.Slerp(_oldTurn, turn, part));
        }

        Transform.SetPositionAndRotation(place, turn);
        _trunkHiddenSeconds -= seconds;
        if (_trunkHiddenSeconds < 0f || View != CameraView.Shoulder)
        {
            ShowTrunk();
        }

        var eye = _camera.Eye;
        float near = MathF.Min(Vector3.Distance(eye, _smoothPlace + (Up * _eyeHeight)), Vector3.Distance(eye, Target.Position + (Up * _eyeHeight)));
        float tooNear = View switch
        {
            CameraView.Shoulder => CloseUp > 0f ? AtArmsLength : HeadFillsView,
            CameraView.Selfie => AtArmsLength,
            _ => 1f,
        };
        _hidesAvatar = near <= (_hidesAvatar ? tooNear + ExtraToReappear : tooNear);

        _isHeadInTheWay = View == CameraView.Shoulder && IsHeadInTheWay();

        // Another camera shows a talk, so the avatar stays visible.
        Fading.Ask(Target.Object, this, View == CameraView.Shoulder && World.First<ConversationCamera>() is not null ? 1f : _hidesAvatar ? 0f : _isHeadInTheWay ? FaintHead : 1f);
    }

    protected override void OnDestroy()
    {
        World.Input.HoldsPointer = false;
        ShowTrunk();
    }

    private void Follow(float seconds)
    {
        var at = Target.Position;
        if (Vector3.DistanceSquared(at, _smoothPlace) > Leap * Leap)
        {
            (_smoothPlace, _smoothRise) = (at, 0f);
        }

        // A leaning body, such as on a slide, doesn't tip the view.
        var up = Mover?.Up ?? Target.Up;
        _upright = Quaternion.Slerp(Quaternion.Identity, Angles.Between(Up, up), Soft(seconds, 0.08f)) * _upright;
        var way = at - _smoothPlace;
        var rise = Up * Vector3.Dot(way, Up);

        // The height is smoothed twice, so that the steps of stairs aren't noticeable.
        _smoothRise += (Vector3.Dot(way, Up) - _smoothRise) * Soft(seconds, 0.035f);
        _smoothPlace += (Up * (_smoothRise * Soft(seconds, 0.12f))) + ((way - rise) * (View == CameraView.Shoulder ? Soft(seconds, SecondsLate) : 1f));
        _head ??= Target.Object.Get<Skeleton>()?["Head"];
        float head = _head is null ? 1.2f * Target.WorldScale.Y : Vector3.Dot(_head.Position - at, Up) + EyesOverNeck;
        head = MathF.Max(head + (View == CameraView.Shoulder ? Lift : 0f), EyesToLookFrom(at, seconds));
        _eyeHeight += (head - _eyeHeight) * Soft(seconds, 0.3f);
    }

    private Quaternion Turned(float yaw) => _upright * Angles.ToRotation(_pitch, yaw, 0f);

    /// <param name="after">Seconds in which two thirds of the way are covered.</param>
    private static float Soft(float seconds, float after) => 1f - MathF.Exp(-seconds / after);
}
