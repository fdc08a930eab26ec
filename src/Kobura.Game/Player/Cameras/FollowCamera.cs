/*
 * Moves the camera with its target once per frame, after the frame's other updates. OnLateFrame
 * reads the view keys and the look input, lets Follow smooth the target's position, up direction
 * and eye height, and then computes a place for the present view. It blends that place with the
 * old one after a view change, moves the camera, and only then decides how visible the avatar is.
 * Target must be set before OnWake, which reads its position and angles.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Rides;
using Kobura.Game.Story;

namespace Kobura.Game.Player;

public sealed partial class FollowCamera : Component
{
    private const float LeastWantedMetres = 1.2f, MostWantedMetres = 7f;

    private const float UsualViewDegrees = 52f;

    private const float TeleportMetres = 3f;

    private const float NeckToEyesMetres = 0.18f;

    /// <summary>
    /// In the shoulder view, a steadily moving target is ahead of the smoothed position by its
    /// speed times LagSeconds. OnLateFrame uses this backwards for an avatar without an active
    /// body: a gap of 0.2 metres means 4 metres per second.
    /// </summary>
    private const float LagSeconds = 0.05f, ViewChangeSeconds = 0.35f;

    internal const float NearPlaneMetres = 0.08f, WidestAspectRatio = 1.8f;

    private const float LeastAimingHeadMetres = 0.55f;

    /// <summary>
    /// The gap between hiding and reappearing keeps the avatar from flickering when the camera
    /// hovers at the limit.
    /// </summary>
    private const float ExtraReappearMetres = 0.12f;

    private const float HeadRadiusMetres = 0.27f, MostHeadRadiusPerViewHeight = 0.17f, FaintHeadOpacity = 0.3f;

    private Camera _camera = null!;
    private Transform? _headBone;

    // Rotation from the world's up direction to the avatar's; they differ on a small planet.
    private Quaternion _upright = Quaternion.Identity;
    private Vector3 _smoothPosition;
    private float _smoothRise;

    private float _eyeHeight = 1.2f;
    private float _wantedDistance = 3.6f;
    private float _smoothSpeed;
    /// <summary>
    /// Starts at the full time, so that no blend runs from the unset old place in the first frame.
    /// </summary>
    private float _sinceViewChange = ViewChangeSeconds;
    private Vector3 _oldPlace;
    private Quaternion _oldTurn;
    private bool _hidesAvatar, _isHeadInTheWay;

    /// <summary>
    /// A rider moves with the ride, so the ride's body comes before the avatar's own.
    /// </summary>
    private CharacterBody? Mover => (Target.Object.Get<Rider>()?.Carrier as Ride)?.Body ?? Target.Object.Get<CharacterBody>();

    internal Vector3 Up => Vector3.Transform(Vector3.UnitY, _upright);

    private Vector3 Head => Target.Position + (Up * _eyeHeight);

    private Vector3 SmoothHead => _smoothPosition + (Up * _eyeHeight);

    public Transform Target { get; set; } = null!;

    public float DegreesPerPoint { get; set; } = UsualDegreesPerPoint;

    public float WantedDistance
    {
        get => _wantedDistance;
        set => _wantedDistance = Math.Clamp(value, LeastWantedMetres, MostWantedMetres);
    }

    /// <summary>0 for the player's own distance.</summary>
    public float CloseUpMetres
    {
        get;
        set
        {
            // Only going into or out of aiming shifts the pitch. A change from one positive
            // distance to another leaves it alone.
            if (value > 0f != field > 0f)
            {
                // The camera looks down a little in a walk, and straight ahead in aiming.
                _pitch += value > 0f ? -UsualPitchDegrees : UsualPitchDegrees;
            }

            field = value;
        }
    }

    public float CloseUpAsideMetres { get; set; }

    private bool IsAiming => CloseUpMetres > 0f;

    /// <summary>Only a new value replaces the distance that the mouse wheel has set.</summary>
    public float UsualDistance
    {
        get;
        set
        {
            if (value != field)
            {
                WantedDistance = field = value;
            }
        }
    }

    public float FieldOfView { get; set; } = UsualViewDegrees;

    public float ExtraViewDegrees { get; set; }

    public float LiftMetres { get; set; }

    protected override void OnWake()
    {
        TakeSettings();
        _camera = Object.GetOrAdd<Camera>();
        _camera.FieldOfView = UsualViewDegrees;
        _camera.NearMetres = NearPlaneMetres;
        (_walls, _obstacles) = (new WallView(_camera), new Obstacles(this, _camera));
        _yaw = Target.WorldAngles.Y;
        _smoothPosition = Target.Position;
    }

    protected override void OnLateFrame(float seconds)
    {
        // Comes before the camera moves, so that a view change stores the last frame's place as
        // the start of its blend.
        ChooseView();
        Look(seconds);
        Follow(seconds);
        var turn = ViewRotation(_yaw);
        var place = View switch
        {
            CameraView.Shoulder => PlaceBehind(turn, seconds),
            CameraView.Selfie => PlaceOfPhone(turn),
            _ => PlaceOfEyes(turn),
        };
        // Cuts and hidden things belong to the shoulder view, and would otherwise remain after
        // leaving it.
        if (View != CameraView.Shoulder)
        {
            _walls.EndCuts();
            _obstacles.ShowHiddenThing();
        }

        // A player who is led or carried doesn't walk, so the speed comes from the positions.
        float speed = Mover is { Enabled: true } mover ? mover.Velocity.Length() : Vector3.Distance(Target.Position, _smoothPosition) / LagSeconds;
        // The share grows with the frame's length, so the smoothing takes the same time at any
        // frame rate. A sixtieth of a second covers about 3 percent here.
        _smoothSpeed += (speed - _smoothSpeed) * SmoothShare(seconds, 0.5f);
        _camera.FieldOfView += (PresentFieldOfView() - _camera.FieldOfView) * SmoothShare(seconds, 0.12f);
        _camera.RightShift += ((IsBesidePanel ? PanelWidthShare : 0f) - _camera.RightShift) * SmoothShare(seconds, 0.12f);
        if (_sinceViewChange < ViewChangeSeconds)
        {
            _sinceViewChange += seconds;
            float part = MathF.Min(1f, _sinceViewChange / ViewChangeSeconds);
            // Eases the blend in and out: a quarter of the time gives about 0.16 of the way, and
            // half gives 0.5.
            part *= part * (3f - (2f * part));
            (place, turn) = (Vector3.Lerp(_oldPlace, place, part), Quaternion.Slerp(_oldTurn, turn, part));
        }

        Transform.SetPositionAndRotation(place, turn);
        _obstacles.Pass(seconds);
        // Has to follow the move, since the opacity depends on where the camera now is.
        Fading.Ask(Target.Object, this, AvatarOpacity());
    }

    protected override void OnDestroy()
    {
        World.Input.HoldsPointer = false;
        // Pass no longer runs to count down the hiding time, so the thing must be shown here.
        _obstacles.ShowHiddenThing();
    }

    private float AvatarOpacity()
    {
        // The smoothed head can trail the real one, so the nearer of the two counts.
        float near = MathF.Min(Vector3.Distance(_camera.Eye, SmoothHead), Vector3.Distance(_camera.Eye, Head));
        float tooNear = View switch
        {
            CameraView.Shoulder => IsAiming ? LeastAimingHeadMetres : LeastHeadMetres,
            CameraView.Selfie => LeastAimingHeadMetres,
            _ => 1f,
        };
        // While aiming, the avatar vanishes at 0.55 metres and reappears only beyond 0.67.
        _hidesAvatar = near <= (_hidesAvatar ? tooNear + ExtraReappearMetres : tooNear);
        _isHeadInTheWay = View == CameraView.Shoulder && IsHeadInTheWay();

        // A talk has its own camera, which must see the avatar.
        bool isInTalk = View == CameraView.Shoulder && World.First<ConversationCamera>() is not null;
        return isInTalk ? 1f : _hidesAvatar ? 0f : _isHeadInTheWay ? FaintHeadOpacity : 1f;
    }

    private bool IsHeadInTheWay()
    {
        // A player who has zoomed in wants the head that near. Outside aiming, it may only fade
        // when something has pushed the camera closer than wanted.
        bool isCloseByWish = !IsAiming && _distance > _wantedDistance - ExtraReappearMetres;
        if (IsBesidePanel || _throughWall is not null || isCloseByWish || Vector3.Dot(Target.Forward, _camera.Transform.Forward) < 0.3f)
        {
            return false;
        }

        var seen = _camera.ToView(SmoothHead, WidestAspectRatio);
        // The head's radius as a share of the view's height. At 1 metre and 52 degrees it is about
        // 0.28, above the limit of 0.17, which is reached at about 1.6 metres. The least depth of
        // 0.1 avoids dividing by zero.
        float half = HeadRadiusMetres / (MathF.Max(seen.Z, 0.1f) * 2f * MathF.Tan(float.DegreesToRadians(_camera.FieldOfView / 2f)));
        // A head that is already faint counts as larger, so that it doesn't flicker at the limit.
        half *= _isHeadInTheWay ? 1.2f : 1f;
        // The head is in the way only if it covers the middle of the view. The aspect ratio brings
        // both axes to the same unit.
        return half > MostHeadRadiusPerViewHeight && new Vector2((seen.X - 0.5f) * WidestAspectRatio, seen.Y - 0.5f).Length() < half;
    }

    private void Follow(float seconds)
    {
        var at = Target.Position;
        // After a jump of more than 3 metres, the camera goes along at once instead of sweeping
        // through the world.
        if (Vector3.DistanceSquared(at, _smoothPosition) > TeleportMetres * TeleportMetres)
        {
            (_smoothPosition, _smoothRise) = (at, 0f);
        }

        // A leaning body, such as on a slide, doesn't tip the view.
        var up = Mover?.Up ?? Target.Up;
        _upright = Quaternion.Slerp(Quaternion.Identity, Angles.Between(Up, up), SmoothShare(seconds, 0.08f)) * _upright;
        var way = at - _smoothPosition;
        float rise = Vector3.Dot(way, Up);

        // The height is smoothed twice, so that the steps of stairs aren't noticeable.
        _smoothRise += (rise - _smoothRise) * SmoothShare(seconds, 0.035f);
        // Only the shoulder view trails sideways. The other views are fixed to the head and would
        // slip off it.
        float lag = View == CameraView.Shoulder ? SmoothShare(seconds, LagSeconds) : 1f;
        _smoothPosition += (Up * (_smoothRise * SmoothShare(seconds, 0.12f))) + ((way - (Up * rise)) * lag);

        _headBone ??= Target.Object.Get<Skeleton>()?["Head"];
        // Measured along the avatar's up direction, so it also holds on a small planet. Without a
        // head bone, 1.2 metres times the scale stands in.
        float head = _headBone is null ? 1.2f * Target.WorldScale.Y : Vector3.Dot(_headBone.Position - at, Up) + NeckToEyesMetres;
        head = MathF.Max(head + (View == CameraView.Shoulder ? LiftMetres : 0f), SteadyEyeMetres(at, seconds));
        _eyeHeight += (head - _eyeHeight) * SmoothShare(seconds, 0.3f);
    }

    private Quaternion ViewRotation(float yaw) => _upright * Angles.ToRotation(_pitch, yaw, 0f);

    /// <param name="after">Seconds in which two thirds of the way are covered.</param>
    private static float SmoothShare(float seconds, float after) => 1f - MathF.Exp(-seconds / after);
}
