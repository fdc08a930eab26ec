/*
 * Moves the player's avatar from input. OnFrame catches key presses, and OnPhysicsStep turns the
 * wish from WorldWish into steering for a mount, standing up from a seat, or a walking velocity
 * for the body. _walkVelocity carries the speed from step to step and is changed gradually, while
 * climbing and slipping past corners are added to the body's velocity alone. The kept course in
 * _detourDegrees fades here and is set by the other methods of the class.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Places;
using Kobura.Game.Rides;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Player;

public sealed partial class ThirdPersonUserControl : Component
{
    private const float UsualSpeedFactor = 0.9f;

    private const float GroundMetresPerSecondSquared = 18f;
    private const float AirMetresPerSecondSquared = 5f;

    private const float DetourDegreesPerSecond = 20f;

    private const float CornerSlipMetres = 0.32f;
    private const float SearchRadiusMetres = 0.17f;

    private const float FlightRiseMetresPerSecond = 3f;

    private const float FlightBrakingMetres = 1.6f;

    private const float SpeedPerFreeMetre = 3f, LeastFlightMetresPerSecond = 0.8f;

    /// <summary>
    /// A press is remembered this long, so a jump asked for just before landing still happens.
    /// </summary>
    private const float JumpBufferSeconds = 0.15f;

    private ThirdPersonCharacter _character = null!;
    private CharacterBody _body = null!;
    private Sitter _sitter = null!;
    private Vector3 _walkVelocity;
    private float _jumpSecondsLeft;

    public Transform? m_Cam { get; private set; }

    /// <summary>
    /// Multiplies the walking speed along with Grip; increaseSpeedSkill raises it to 1.3 until
    /// defaultSpeed puts it back.
    /// </summary>
    public float speedMeUp { get; set; } = UsualSpeedFactor;

    /// <summary>From 0 to 1; low on ice.</summary>
    public float Grip { get; set; } = 1f;

    public bool slowDown { get; set; }

    /// <summary>Highest speed while <see cref="slowDown"/> is on, as a part of a run.</summary>
    public float slowDownLimit { get; set; } = 0.6f;

    /// <summary>Null for an avatar that turns to the direction of its walk.</summary>
    public float? DegreesFromView { get; set; }

    public void updateMainCamera(Transform curMainCamera) => m_Cam = curMainCamera;

    public void defaultSpeed() => speedMeUp = UsualSpeedFactor;

    public void increaseSpeedSkill()
    {
        AudioManagerArchive.Instance.playFastWalking();
        speedMeUp = 1.3f;
    }

    protected override void OnStart()
    {
        _character = Object.Get<ThirdPersonCharacter>()!;
        _body = Object.Get<CharacterBody>()!;
        _sitter = Object.GetOrAdd<Sitter>();
    }

    protected override void OnFrame(float seconds)
    {
        // Presses are read in frames and used up in physics steps, as the two needn't run at the
        // same rate.
        if (CanMove && World.Input.WasPressed("Jump"))
        {
            _jumpSecondsLeft = JumpBufferSeconds;
        }

        // In the editor, the gamepad's button for crawling means "back".
        bool isEditing = World.Interface.Screen<BuildScreen>() is not null;
        // Seats, mounts and saddles rule out crawling. In the phone view the key puts the phone
        // away instead.
        if (CanMove && !isEditing && !_sitter.IsSeated && Mount is null && Object.Get<Rider>()?.Saddle is null && World.Input.WasPressed("Crawl"))
        {
            if (World.First<FollowCamera>() is { IsPhone: true } view)
            {
                view.View = CameraView.Shoulder;
            }
            else
            {
                Object.Get<Crawling>()?.Toggle();
            }
        }
    }

    protected override void OnPhysicsStep(float seconds)
    {
        var wish = CanMove ? WorldWish() : Vector3.Zero;
        // A mount comes first because the rider may also be seated, and the seat's branch would
        // take the wish as standing up. The jump goes to the mount once and is then used up.
        if (Mount is { } mount)
        {
            mount.Steer(wish, _jumpSecondsLeft > 0f, seconds);
            _jumpSecondsLeft = 0f;
            return;
        }

        // A rider in a saddle without steering, such as a passenger, doesn't walk. The jump is
        // dropped so that it can't go off after getting down.
        if (Object.Get<Rider>()?.Saddle is not null)
        {
            _jumpSecondsLeft = 0f;
            return;
        }

        if (_sitter.IsSeated)
        {
            // Walking starts from rest after standing up, not with the speed from before sitting
            // down.
            _walkVelocity = Vector3.Zero;
            if (wish != Vector3.Zero || _jumpSecondsLeft > 0f)
            {
                _jumpSecondsLeft = 0f;
                _sitter.StandUp();
            }

            return;
        }

        _character.FacingDirection = DegreesFromView is { } beside ? Turned(Ahead(), beside) : null;
        _character.Move(wish, crouch: false, isThisMainPlayer: true);
        // Largest change of speed in this step. With a step of 0.02 seconds that is 0.36 m/s on
        // the ground or without gravity, and 0.1 m/s in the air.
        float most = (_body.OnGround || !_body.UsesGravity ? GroundMetresPerSecondSquared : AirMetresPerSecondSquared) * seconds;
        // Keep this order of operands: WantedVelocity may turn _walkVelocity to the avatar's
        // direction, and the subtraction has to read the turned value.
        var change = WantedVelocity(wish) - _walkVelocity;
        _walkVelocity += change.LengthSquared() > most * most ? Vector3.Normalize(change) * most : change;
        _body.WalkVelocity = _walkVelocity + FlightClimb();

        // The kept direction slowly returns to the direction of the view, and faster if it leads against a wall.
        bool isHeld = _walkVelocity.Length() > 0.5f && Vector3.Dot(_body.Velocity, _walkVelocity) < 0.5f * _walkVelocity.LengthSquared();
        // Above 20 degrees the detour shrinks by 20 degrees a second, or 160 when held by a wall.
        // Below that it slows in proportion, so it eases out without overshooting.
        _detourDegrees -= Math.Clamp(_detourDegrees, -DetourDegreesPerSecond, DetourDegreesPerSecond) * (isHeld ? 8f : 1f) * seconds;
        if (isHeld)
        {
            _body.WalkVelocity += SlipPastCorner();
        }

        if (_jumpSecondsLeft > 0f)
        {
            // Tried again in each step until Jump succeeds or the 0.15 seconds are over.
            _jumpSecondsLeft = Object.Get<Jumping>()?.Jump() == true ? 0f : _jumpSecondsLeft - seconds;
        }
    }

    /// <summary>
    /// The body may still be null if this is disabled before OnStart.
    /// </summary>
    protected override void OnDisable() => _body?.WalkVelocity = _walkVelocity = Vector3.Zero;

    /// <summary>
    /// Looks for a way around an edge, left first, then right. A side counts if there is room to
    /// move 0.32 m across and, from there, 0.6 m ahead. The caller makes sure that _walkVelocity
    /// isn't zero, which Normalize needs.
    /// </summary>
    private Vector3 SlipPastCorner()
    {
        var physics = World.Get<PhysicsWorld>();
        var way = Vector3.Normalize(_walkVelocity);
        var right = Vector3.Cross(Transform.Up, way);
        var middle = Transform.Position + (Transform.Up * _body.Height * 0.6f);
        for (int side = -1; side <= 1; side += 2)
        {
            var aside = right * side;
            if (!physics.SphereCast(middle, SearchRadiusMetres, aside, out _, CornerSlipMetres) && !physics.SphereCast(middle + (aside * CornerSlipMetres), SearchRadiusMetres, way, out _, 0.6f))
            {
                return aside * 0.9f;
            }
        }

        return Vector3.Zero;
    }

    private Vector3 FlightClimb()
    {
        if (!_character.m_Flying || !CanMove)
        {
            return Vector3.Zero;
        }

        bool sinks = World.Input.IsDown("Crawl");
        // The ray starts 0.1 above the feet and is 0.2 long, so sinking turns into landing within
        // 0.1 of the ground.
        if (sinks && World.Get<PhysicsWorld>().Raycast(Transform.Position + (Transform.Up * 0.1f), -Transform.Up, 0.2f))
        {
            Object.Get<Flying>()?.Land();
            return Vector3.Zero;
        }

        return Transform.Up * (sinks ? -FlightRiseMetresPerSecond : World.Input.IsDown("Jump") ? FlightRiseMetresPerSecond : 0f);
    }

    /// <summary>
    /// A ride that the rider steers wins over a vehicle found above the seat; null means that the
    /// avatar moves by itself.
    /// </summary>
    private ISteered? Mount => Object.Get<Rider>()?.SteeredRide ?? _sitter.Seat?.Object.GetAbove<ISteered>();

    private bool CanMove => Engagements.Of(Object).Can(Bars.Walking);

    private Vector3 WantedVelocity(Vector3 wish)
    {
        var pace = Pace.Of(_character);
        float length = wish.Length();
        if (DegreesFromView is not null)
        {
            // The avatar never runs backwards.
            float ahead = length > 0f ? Vector3.Dot(wish, Transform.Forward) / length : 0f;
            // The limit is 1.1 ahead, 0.9 sideways and 0.7 backwards. On foot a full wish thus
            // gives 5.45, 4.3 or 1.75 m/s before the factors.
            return length > 0f ? wish / length * (pace.SpeedAt(MathF.Min(length, 0.9f + (0.2f * ahead))) * speedMeUp * Grip) : Vector3.Zero;
        }

        // The avatar walks in the direction of its body, so it slows down while it turns. A jump keeps its direction.
        _walkVelocity = _body.OnGround || !_body.UsesGravity ? Transform.Forward * _walkVelocity.Length() : _walkVelocity;
        // Only the part of the wish along the body counts. A full wish 60 degrees aside gives 0.5,
        // on foot 0.8 m/s, and one from behind gives 0 until the avatar has turned.
        float speed = pace.SpeedAt(MathF.Max(0f, Vector3.Dot(wish, Transform.Forward))) * speedMeUp * Grip;
        return Transform.Forward * (_character.m_Flying ? MathF.Min(speed, MostFlightSpeed()) : speed);
    }

    /// <summary>
    /// Brakes before walls: with the wall at 1.0 and a body radius of 0.3, the limit is 2.1 m/s. It
    /// doesn't fall below 0.8, so the flyer can still move close to a wall, and without a wall in
    /// reach there is no limit.
    /// </summary>
    private float MostFlightSpeed()
    {
        var chest = Transform.Position + (Transform.Up * _body.Height * 0.7f);
        return World.Get<PhysicsWorld>().SphereCast(
            chest, SearchRadiusMetres, Transform.Forward, out var wall, FlightBrakingMetres,
            Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc))
            ? MathF.Max(LeastFlightMetresPerSecond, (wall.Distance - _body.Radius) * SpeedPerFreeMetre)
            : float.PositiveInfinity;
    }
}
