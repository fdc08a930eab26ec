/*
 * Moves a horse that players ride, with three gaits, swimming, jumps and a half turn. Move does
 * the steps in a fixed order: it settles whether the horse swims, finishes a half turn if one is
 * under way, and only then gives way and steers. OnFrame adds the hoof sounds. The menu methods at
 * the end reach the horse through Command and just set fields such as _gait and _degreesToTurn,
 * which the next Move reads; a jump runs at once.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;

namespace Kobura.Game.Rides;

public sealed class Horse : Ride
{
    // Metres a second.
    private const float WalkSpeed = 1.7f, TrotSpeed = 4.4f, GallopSpeed = 9.5f, SwimSpeed = 2.4f, JumpSpeed = 5f;

    private const float SwimDepthMetres = 1.1f;

    private const float LeapAshoreMetresPerSecond = 7f;

    /// <summary>
    /// While this runs, KeepAfloat takes the depth as 0. Otherwise the horse would swim again at
    /// once and lose its upward speed.
    /// </summary>
    private const float LeapAshoreSeconds = 0.9f;

    private const float PushReachMetres = 0.7f;

    /// <summary>
    /// A push must last longer than this; one frame without it starts the count again.
    /// </summary>
    private const float LeastPushSeconds = 0.3f;

    private const float TurnBackDegreesPerSecond = 260f;

    private const string CalledPage = "RIDE_HORSE", OwnPage = "RIDE_OWN_HORSE", OwnGaits = OwnPage + "/1";

    private static readonly (string, string)[] Riding = [("Run", "Gallop"), ("Jump", "Jump"), ("MenuCANCEL", "Get off")];

    /// <summary>
    /// The two joined actions run in order, so the animal and its saddles exist before the Horse is
    /// added.
    /// </summary>
    [Listed(Order = 2)]
    private static readonly RideKind Kind = new(
        "HORSE", "Horse", "horse",
        static coat => Mounts.Build(Mounts.Horse(coat), "Horse " + coat.Key, 0.22f, -0.3f) + (it => it.Add(new Horse { Coat = coat })))
    {
        UsualTemplate = "Car Items/HORSE_PLUS_AI", UsualCoatKey = "Brown",
    };

    private float _gait = TrotSpeed;
    /// <summary>
    /// _degreesToTurn above 0 means that a half turn is under way and steering is ignored.
    /// </summary>
    private float _metresUntilHoofSound, _degreesToTurn, _leapSeconds;
    private int _hoofSounds;
    private float _pushedSeconds;
    private bool _isSwimming;

    public override float CameraToRiderMetres => 5f;

    public bool IsPlayersHorse { get; set; }

    public override string Page => IsPlayersHorse ? OwnPage : CalledPage;

    public override IReadOnlyList<(string Action, string Text)> Keys => Riding;

    public override float HalfWidth => 0.42f;

    public override float HalfLength => 1.1f;

    protected override (string On, string Off, string Along) News => ("rides a horse", "gets off the horse", "takes somebody along on a horse");

    protected override bool CrossesWater => true;

    internal override void Greet(Rider rider)
    {
        base.Greet(rider);
        // Only the rider on the front saddle resets the gait; a passenger who gets on leaves it
        // alone.
        if (rider.Saddle is { Number: 0 })
        {
            _gait = TrotSpeed;
            AudioManagerArchive.Instance.PlayAt("horseStepSoundYelling", Transform.Position);
        }
    }

    protected override CharacterBody MakeBody() => Object.Add<CharacterBody>(b => (b.Radius, b.Height, b.StepHeight, b.Mass) = (HalfWidth, 1.7f, 0.45f, 300f));

    protected override void Jump()
    {
        // Half the swimming depth, 0.55 m, already counts as wet and gives the stronger jump.
        bool isWet = TriggerSwimming.DepthAt(World, Transform.Position) > SwimDepthMetres / 2f;
        // A swimming horse has no gravity, so it gets that back first and is then thrown upwards
        // at 7 m/s.
        if (_isSwimming && _leapSeconds <= 0f)
        {
            Float(false);
            (Body.ExtraVelocity, _leapSeconds) = (Vector3.UnitY * LeapAshoreMetresPerSecond, LeapAshoreSeconds);
        }
        else if (!Body.Jump(isWet ? LeapAshoreMetresPerSecond : JumpSpeed))
        {
            // No jump, no sound.
            return;
        }

        AudioManagerArchive.Instance.PlayAt(isWet ? "horseSwimmingSound" : "horseStepSoundBreathing", Transform.Position);
    }

    protected override void Move(float seconds)
    {
        KeepAfloat(seconds);
        if (_degreesToTurn > 0f)
        {
            TurnRound(seconds);
            return;
        }

        GiveWay(seconds);
        float length = MathF.Min(1f, SteerDirection.Length());
        // The faster the horse, the less it can turn: the limit is 200 at rest and 200 - 12 * 9.5
        // = 86 at a full gallop. Without steering, part is 0 and the horse slows to a halt.
        float part = length > 0.05f ? TurnTo(AvoidObstacle(SteerDirection), 200f - (12f * Speed), seconds) : 0f;
        // Steering beyond 0.9 gallops in any gait. Below that, 0.7 gives the gait's own speed: a
        // trot at 0.7 is 4.4 m/s, at 0.35 it is 2.2 m/s.
        float wanted = _isSwimming ? SwimSpeed * length : _gait == GallopSpeed || length > 0.9f ? GallopSpeed * length : _gait * length / 0.7f;
        ApproachSpeed(wanted * part, gains: 5f, loses: 9f, seconds);
        Body.WalkVelocity = Transform.Forward * Speed;
    }

    protected override void OnFrame(float seconds)
    {
        float pace = Object.Get<Animator>()?.GetFloat(PaceMeter.Pace) ?? 0f;
        // Counts down the way to the next sound by the Animator's pace: 0.8 m between sounds, or
        // 1.6 m above 6 m/s.
        _metresUntilHoofSound -= pace * seconds;
        if (_metresUntilHoofSound <= 0f && pace > 0.5f)
        {
            _metresUntilHoofSound = pace > 6f ? 1.6f : 0.8f;
            bool isWet = TriggerSwimming.DepthAt(World, Transform.Position) > SwimDepthMetres / 2f;
            AudioManagerArchive.Instance.PlayAt(isWet ? "horseSwimmingSound" : pace > 6f ? "horseStepSoundFast" : "horseStepSound", Transform.Position);
            // At that fast pace, every fourth sound comes with a breath.
            if (++_hoofSounds % 4 == 0 && pace > 6f)
            {
                AudioManagerArchive.Instance.PlayAt("horseStepSoundBreathing", Transform.Position);
            }
        }
    }

    /// <summary>
    /// Lets a horse without a driver be pushed out of a doorway that it blocks.
    /// </summary>
    private void GiveWay(float seconds)
    {
        var walker = Driver is null ? Avatar.Own(World)?.Object.Get<CharacterBody>() : null;
        var to = (Transform.Position - (walker?.Transform.Position ?? default)) with { Y = 0f };
        // Pushed means that the player walks towards the horse within 1.1 + 0.7 = 1.8 m but gets
        // less than half the wanted speed. Wanting 2 m/s and moving at 0.5 counts; moving at 1.5
        // does not.
        bool isPushed = walker is { Enabled: true } && to.Length() < HalfLength + PushReachMetres && Vector3.Dot(walker.WalkVelocity, to) > 0f
            && walker.WalkVelocity.Length() > 0.5f && walker.Velocity.Length() < walker.WalkVelocity.Length() * 0.5f;
        _pushedSeconds = isPushed ? _pushedSeconds + seconds : 0f;
        if (_pushedSeconds > LeastPushSeconds && IsInDoorway)
        {
            // The length can't be zero here, since the walking direction had a positive product
            // with the flat vector to the horse.
            Body.ExtraVelocity = Vector3.Normalize(walker!.WalkVelocity with { Y = 0f }) * WalkSpeed;
        }
    }

    private void KeepAfloat(float seconds)
    {
        _leapSeconds -= seconds;
        float depth = _leapSeconds > 0f ? 0f : TriggerSwimming.DepthAt(World, Transform.Position);
        // Swimming starts above 1.15 m and ends at 1 m or less. The gap keeps a horse at the edge
        // from switching in each frame.
        if (_isSwimming != depth > SwimDepthMetres + (_isSwimming ? -0.1f : 0.05f))
        {
            Float(!_isSwimming);
        }

        if (_isSwimming)
        {
            // Drives the horse towards a depth of 1.1 m: at 1.3 m it rises at 0.8 m/s, at 1.05 m
            // it sinks at 0.2 m/s.
            Body.ExtraVelocity = Vector3.UnitY * Math.Clamp((depth - SwimDepthMetres) * 4f, -1.2f, 2f);
        }
    }

    private void Float(bool swims) => (_isSwimming, Body.UsesGravity) = (swims, !swims);

    private void TurnRound(float seconds)
    {
        // The smaller value keeps the last step from turning too far. 180 degrees take about 0.7
        // seconds.
        float by = MathF.Min(_degreesToTurn, TurnBackDegreesPerSecond * seconds);
        _degreesToTurn -= by;
        Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, by * MathF.PI / 180f) * Transform.Rotation;
        // The camera turns by the same angle, so it stays behind the horse.
        UIOptions.Instance.mainCamera1?.Object.Get<FollowCamera>()?.Turn(by);
        ApproachSpeed(0f, gains: 5f, loses: 14f, seconds);
        Body.WalkVelocity = Transform.Forward * Speed;
    }

    private static void Command(Action<Horse> what)
    {
        if (Avatar.Own(GameState.World)?.Object.Get<Rider>()?.SteeredRide is Horse horse)
        {
            what(horse);
        }
    }

    /// <summary>
    /// Null if the player steers no horse, so no gait is marked in the menu. Comparing floats
    /// exactly works because _gait only ever gets one of the three constants.
    /// </summary>
    private static float? ChosenGait => (Avatar.Own(GameState.World)?.Object.Get<Rider>()?.SteeredRide as Horse)?._gait;

    private static bool Walks => ChosenGait == WalkSpeed;

    private static bool Trots => ChosenGait == TrotSpeed;

    private static bool Gallops => ChosenGait == GallopSpeed;

    [MenuAction(OwnGaits, "V2", State = nameof(Walks))]
    private static void GoWalking() => Command(static h => h._gait = WalkSpeed);

    [MenuAction(CalledPage, "V1", State = nameof(Trots))]
    [MenuAction(OwnGaits, "V3", State = nameof(Trots))]
    private static void GoTrotting() => Command(static h => h._gait = TrotSpeed);

    [MenuAction(CalledPage, "V4", State = nameof(Gallops))]
    [MenuAction(OwnGaits, "V4", State = nameof(Gallops))]
    private static void Sprint() => Command(static h => h._gait = GallopSpeed);

    [MenuAction(CalledPage, "V2")]
    [MenuAction(OwnPage, "V2")]
    private static void Unmount() => Avatar.Own(GameState.World)?.Object.Get<Rider>()?.GetOff();

    [MenuAction(CalledPage, "V3")]
    [MenuAction(OwnPage, "V3")]
    private static void DoJump() => Command(static h => h.Jump());

    [MenuAction(OwnPage, "V4")]
    private static void TurnBack() => Command(static h => h._degreesToTurn = 180f);
}
