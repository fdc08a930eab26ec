/*
 * Drives a car for its riders, by the player's movement wish or by menu buttons that set speed
 * steps and short turns. Move turns those inputs into speed, steering and the body's velocity;
 * OnLateFrame then shows the result in wheels, lids, tilt and engine sound, measured from the way
 * really covered. The bits of State say which lids and doors are open: the menu flips them, and
 * driving off clears them. For the player whose car it is, a trigger zone offers seats and lids
 * nearby.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Rides;

public sealed class Car : Ride
{
    private const int SpeedSteps = 10;

    /// <summary>
    /// Steps up to this one change without the gas sound; step 5 is the first to play it.
    /// </summary>
    private const int HighestQuietStep = 4;

    /// <summary>
    /// Ten steps of 2 make a top speed of 20 m/s.
    /// </summary>
    private const float MetresPerSecondPerStep = 2f, BackwardsMetresPerSecond = 4f;

    private const float DoorsCloseMetresPerSecond = 1.5f;

    private const float StuckSeconds = 1.2f;

    /// <summary>
    /// One press of a turn button steers this long, and a further press starts the time anew.
    /// </summary>
    private const float ButtonTurnSeconds = 0.45f;

    private const float ButtonTurnShare = 0.7f;

    private const float TurnDegreesPerSecond = 85f;

    private const float HalfWheelBase = 1f, HalfTrack = 0.65f;

    /// <summary>
    /// Along takes the last row of Driving, so "Get out" must stay last, and Driving must be set
    /// before Along.
    /// </summary>
    private static readonly (string, string)[] Driving = [("WalkAhead", "Gas"), ("WalkBack", "Brake, back up"), ("MenuCANCEL", "Get out")], Along = [Driving[^1]];

    // In the order of their bits in the state.
    private static readonly (string Name, Vector3 Open, string Text)[] Parts =
    [
        ("Trunk", new(62f, 0f, 0f), "Boot lid"), ("Engine", new(-55f, 0f, 0f), "Bonnet"), ("LeftDoor", new(0f, 58f, 0f), "Left door"),
        ("RightDoor", new(0f, -58f, 0f), "Right door"),
    ];

    [Listed(Order = 0)]
    private static readonly RideKind Kind = new("CAR", "Car", "car", CarTemplate.Make) { UsualTemplate = "Car Items/SPORT_CAR", UsualCoatKey = "CarCoral" };

    private readonly List<Transform> _wheels = [];
    private SoundSource? _engine;
    private Transform _chassis = null!;
    private Vector3 _lastPosition;
    private int _speedStep;
    private bool _isOnGas;
    private float _steering, _wheelAngle, _secondsUntilDriftSound, _stuckSeconds, _buttonSteering, _buttonSeconds, _soundedSpeed;

    public override float CameraToRiderMetres => 6.2f;

    public override string Page => "DRIVE";

    public override IReadOnlyList<(string Action, string Text)> Keys => Driving;

    public override IReadOnlyList<(string Action, string Text)> PassengerKeys => Along;

    public override float HalfWidth => 0.8f;

    public override float HalfLength => 1.65f;

    private const float ReachMetres = 2.2f;

    /// <summary>
    /// The position in Parts is also the bit in State, so rows, Toggle and the moving lids rely on
    /// the same order.
    /// </summary>
    private IEnumerable<ActionRow> PartRows() => Parts.Select((part, i) => new ActionRow(part.Text, () => Toggle(i)) { IsTicked = () => (State & (1 << i)) != 0 });

    /// <summary>
    /// Flips one bit, so part 2, the left door, changes State by 4. OnLateFrame swings the part to
    /// its new place.
    /// </summary>
    public void Toggle(int part)
    {
        State ^= (byte)(1 << part);
        AudioManagerArchive.Instance.PlayAt("carDoor", Transform.Position);
    }

    public void Forward()
    {
        if (_speedStep < SpeedSteps)
        {
            _speedStep++;
            Gas(_speedStep <= HighestQuietStep);
            Tell();
        }
    }

    /// <summary>Changes to the next lower speed step. At rest the driver gets out.</summary>
    public void Break()
    {
        if (_speedStep == 0 && MathF.Abs(Speed) < 1f)
        {
            Driver?.Get<Rider>()?.GetOff();
            return;
        }

        // Counts from the real speed if that is lower than the step: at step 6 but only 5 m/s, the
        // ceiling of 2.5 is 3, so the new step is 2. Otherwise the car could go on gaining speed
        // after a brake.
        _speedStep = Math.Max(0, Math.Min(_speedStep, (int)MathF.Ceiling(Speed / MetresPerSecondPerStep)) - 1);
        Tell();
    }

    /// <param name="way">1 to the right, -1 to the left.</param>
    public void Turn(float way) => (_buttonSteering, _buttonSeconds) = (way * ButtonTurnShare, ButtonTurnSeconds);

    internal override void Greet(Rider rider)
    {
        base.Greet(rider);
        AudioManagerArchive.Instance.PlayAt("carEngineOn", Transform.Position);
    }

    internal override void SayGoodbye(Rider rider, Saddle left)
    {
        base.SayGoodbye(rider, left);
        // Read after the base call, so a passenger who leaves doesn't change the speed while
        // somebody still drives.
        _speedStep = Driver is null ? 0 : _speedStep;
    }

    protected override CharacterBody MakeBody() => Object.Add<CharacterBody>(b => (b.Radius, b.Height, b.StepHeight, b.Mass) = (HalfWidth, 1.65f, 0.28f, 900f));

    protected override void OnStart()
    {
        // The model must have a "Chassis", with the wheels directly below it and named "Wheel...".
        // The chassis tilts apart from the body that moves.
        _chassis = Object.Find("Chassis")!.Transform;
        _wheels.AddRange(_chassis.Children.Where(static c => c.Object.Name.StartsWith("Wheel", StringComparison.Ordinal)));
        _engine = Object.Add<SoundSource>(static s => (s.Sound, s.PlaysAtStart, s.Range) = (AudioManagerArchive.Instance.Sounds["carLoop"], false, 30f));
        _lastPosition = Transform.Position;
        if (IsOwn)
        {
            var beside = Object.AddChild("CAR_COLLIDER", new Vector3(0f, 0.8f, 0f));
            beside.Add<SphereCollider>(static c => (c.Radius, c.IsTrigger) = (ReachMetres, true));
            beside.Add<TriggerZone>(z => (z.Entered, z.Left) = (Offer, static _ => ActionMenu.Instance.CloseList(Kind.Title)));
        }
    }

    private void Offer(SceneObject player)
    {
        // Offered only to a player with free hands who doesn't ride yet. Seat 0 drives, seat 1
        // sits beside.
        if (ActionMenu.Exists && Engagements.Of(player).Can(Bars.Hands) && player.Get<Rider>() is { Saddle: null } rider)
        {
            ActionMenu.Instance.ShowList(Kind.Title, () => [new("Drive", () => Enter(0), "car"), new("Sit beside the driver", () => Enter(1), "friend"), .. PartRows()]);
        }

        void Enter(int seat)
        {
            ActionMenu.Instance.CloseList();
            rider.GetOn(Saddles[seat]);
        }
    }

    /// <summary>
    /// The movement wish wins over the speed step and clears it, so the car rolls out when the
    /// player lets go. Without a wish the car holds the step's speed.
    /// </summary>
    protected override void Move(float seconds)
    {
        // Only the player's own avatar at the wheel gives a wish; for anyone else it stays zero.
        var asked = Driver?.Get<Avatar>() is { IsOwn: true } own ? own.Object.Get<ThirdPersonUserControl>()?.PlayerWish ?? default : default;
        asked = SteerDirection == Vector3.Zero ? default : asked;
        // A full wish allows 20 m/s, a weaker one 12.
        float most = SpeedSteps * MetresPerSecondPerStep * (asked.Length() > 0.9f ? 1f : 0.6f);
        if (asked.Y > 0.1f)
        {
            // Must come before the flag is set: the gas sounds on the first frame of a press and
            // then stays quiet until release.
            Gas(_isOnGas);
            _isOnGas = true;
            ApproachSpeed(most, gains: 5f, loses: 4f, seconds);
            _speedStep = 0;
        }
        else if (asked.Y < -0.1f)
        {
            // Brakes hard down to 0.3 m/s, and only then backs up.
            ApproachSpeed(Speed > 0.3f ? 0f : -BackwardsMetresPerSecond, gains: 4f, loses: 14f, seconds);
            _speedStep = 0;
        }
        else
        {
            ApproachSpeed(_speedStep * MetresPerSecondPerStep, gains: 4f, loses: _speedStep > 0 ? 4f : 3f, seconds);
        }

        _isOnGas &= asked.Y > 0.1f;

        // Comparing before and after the count shows the message once per halt. Letting go of the
        // gas or moving again starts the count over.
        bool wasHeld = _stuckSeconds > StuckSeconds;
        _stuckSeconds = _isOnGas && Speed < 0.3f ? _stuckSeconds + seconds : 0f;
        if (!wasHeld && _stuckSeconds > StuckSeconds)
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D("There is no way ahead: back up");
        }

        if (MathF.Abs(Speed) > DoorsCloseMetresPerSecond)
        {
            State = 0;
        }

        _buttonSeconds -= seconds;
        // A pressed button goes before the wish. Steering changes by at most 4 a second, so from 0
        // to 1 takes a quarter of a second.
        _steering += Math.Clamp((_buttonSeconds > 0f ? _buttonSteering : asked.X / 0.7f) - _steering, -4f * seconds, 4f * seconds);
        // At rest the car can't turn, and backwards the turn is reversed. From 5 m/s on the share
        // falls, from about 0.89 to 0.55 at 20 m/s, which keeps fast curves wide.
        float way = Math.Clamp(Speed / 5f, -1f, 1f) * (1f - (0.45f * MathF.Min(1f, MathF.Abs(Speed) / 20f)));
        Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, _steering * way * TurnDegreesPerSecond * seconds * MathF.PI / 180f) * Transform.Rotation;
        Body.WalkVelocity = Transform.Forward * Speed;
        _secondsUntilDriftSound -= seconds;
        if (MathF.Abs(_steering) > 0.8f && Speed > 9f && _secondsUntilDriftSound <= 0f)
        {
            _secondsUntilDriftSound = 1.6f;
            AudioManagerArchive.Instance.PlayAt("carDrift", Transform.Position);
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        // Speed is taken from the change of position, not from Speed, so the wheels stand still
        // when something holds the car.
        var gone = Transform.Position - _lastPosition;
        _lastPosition = Transform.Position;
        float speed = Vector3.Dot(gone, Transform.Forward) / MathF.Max(seconds, 0.001f);
        // A way of 0.3 m turns the wheel by one radian.
        _wheelAngle += speed * seconds / 0.3f;
        Tilt(seconds);
        foreach (var wheel in _wheels)
        {
            // Only wheels ahead of the middle steer. The roll is applied first and the steering
            // after it, so a turned wheel still rolls around its own axle.
            wheel.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, wheel.LocalPosition.Z > 0f ? _steering * 0.45f : 0f)
                * Quaternion.CreateFromAxisAngle(Vector3.UnitX, _wheelAngle);
        }

        // This share gives the same movement at any frame rate: about 63 % of the way is done
        // after 0.2 s.
        float part = 1f - MathF.Exp(-seconds / 0.2f);
        for (int i = 0; i < Parts.Length; i++)
        {
            if (_chassis.Object.Find(Parts[i].Name)?.Transform is { } lid)
            {
                lid.LocalRotation = Quaternion.Slerp(lid.LocalRotation, (State & (1 << i)) != 0 ? Angles.ToRotation(Parts[i].Open) : Quaternion.Identity, part);
            }
        }

        bool runs = Driver is not null;
        // Play and Stop are called only on a change, or the loop would start again each frame.
        if (runs != _engine!.IsPlaying)
        {
            if (runs)
            {
                _engine.Play();
            }
            else
            {
                _engine.Stop();
            }
        }

        // Smoothed so that the pitch doesn't jump. It climbs from 0.75 at rest to 1.85 at 20 m/s;
        // the volume is full from 10 m/s.
        _soundedSpeed += (MathF.Min(MathF.Abs(speed), SpeedSteps * MetresPerSecondPerStep) - _soundedSpeed) * (1f - MathF.Exp(-seconds / 0.15f));
        (_engine.Pitch, _engine.Volume) = (0.75f + (_soundedSpeed * 0.055f), 0.7f + MathF.Min(0.3f, _soundedSpeed * 0.03f));
    }

    /// <summary>
    /// Compares the ground at four points: a front 0.2 m higher than the back gives about -0.1
    /// radians, nose up. If one point of a pair finds no ground, that axis stays level. Driving
    /// forwards in a curve adds a slight lean.
    /// </summary>
    private void Tilt(float seconds)
    {
        float? front = Ground(new(0f, 0f, HalfWheelBase)), back = Ground(new(0f, 0f, -HalfWheelBase)), left = Ground(new(-HalfTrack, 0f, 0f)), right = Ground(new(HalfTrack, 0f, 0f));
        float nose = front is { } f && back is { } b ? MathF.Atan2(b - f, HalfWheelBase * 2f) : 0f;
        float lean = left is { } l && right is { } r ? MathF.Atan2(r - l, HalfTrack * 2f) : 0f;
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitX, Math.Clamp(nose, -0.6f, 0.6f))
            * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Math.Clamp(lean, -0.5f, 0.5f) + (_steering * Math.Clamp(Speed / 20f, 0f, 1f) * 0.06f));
        _chassis.LocalRotation = Quaternion.Slerp(_chassis.LocalRotation, turn, 1f - MathF.Exp(-seconds / 0.1f));

        // Looks from 0.8 m above the point to 0.8 m below it. The car's own layer and people are
        // left out, or the car would tilt on them.
        float? Ground(Vector3 below) =>
            World.Get<PhysicsWorld>().Raycast(
                Transform.Point(below) + (Vector3.UnitY * 0.8f), -Vector3.UnitY, out var hit, 1.6f,
                ~((1 << Object.Layer) | (1 << AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC))) ? hit.Point.Y : null;
    }

    private void Gas(bool isQuiet)
    {
        if (!isQuiet)
        {
            AudioManagerArchive.Instance.PlayAt("carGas", Transform.Position);
        }
    }

    private void Tell() => MotionTextManager.Instance.instentiateTextWithMotion2D($"Speed {_speedStep}");

    /// <summary>
    /// Does nothing unless the player's own avatar steers a car, so the menu actions need no check
    /// of their own.
    /// </summary>
    private static void Command(Action<Car> what)
    {
        if (Avatar.Own(Stage.GameState.World)?.Object?.Get<Rider>()?.SteeredRide is Car car)
        {
            what(car);
        }
    }

    [MenuAction("DRIVE", "V2")]
    private static void Stop() => Command(static c => c.Break());

    [MenuAction("DRIVE", "V4")]
    private static void Drive() => Command(static c => c.Forward());

    [MenuAction("DRIVE", "V1", Repeats = true)]
    private static void TurnLeft() => Command(static c => c.Turn(-1f));

    [MenuAction("DRIVE", "V3", Repeats = true)]
    private static void TurnRight() => Command(static c => c.Turn(1f));
}
