using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;

namespace Kobura.Game.Rides;

/// <summary>A horse for two. It trots or gallops, jumps, and swims in deep water.</summary>
public sealed class Horse : Ride
{
    // Metres a second.
    private const float Walk = 1.7f, Trot = 4.4f, Gallop = 9.5f, Swim = 2.4f, Leap = 5f;

    private const float Floating = 1.1f;

    private const float LeapAshore = 7f;

    // The water doesn't lift the horse during a leap ashore.
    private const float Ashore = 0.9f;

    private const float PushedFrom = 0.7f;

    private const float Stubborn = 0.3f;

    private const float Pirouette = 260f;

    private const string CalledPage = "RIDE_HORSE", OwnPage = "RIDE_OWN_HORSE", OwnGaits = OwnPage + "/1";

    private static readonly (string, string)[] Riding = [("Run", "Gallop"), ("Jump", "Jump"), ("MenuCANCEL", "Get off")];

    [Listed(Order = 2)]
    private static readonly RideKind Kind = new(
        "HORSE", "Horse", "horse",
        static coat => Mounts.Build(Mounts.Horse(coat), "Horse " + coat.Key, 0.22f, -0.3f) + (it => it.Add(new Horse { Coat = coat })))
    {
        Template = "Car Items/HORSE_PLUS_AI", Usual = "Brown",
    };

    private float _gait = Trot;
    private float _untilHoof, _toTurn, _leaps;
    private int _hooves;
    private float _pushed;
    private bool _swims;

    public override float Distance => 5f;

    /// <summary>The player's own horse also walks and turns on command.</summary>
    public bool KnowsDriver { get; set; }

    public override string Page => KnowsDriver ? OwnPage : CalledPage;

    public override IReadOnlyList<(string Action, string Text)> Keys => Riding;

    public override float HalfWidth => 0.42f;

    public override float HalfLength => 1.1f;

    protected override (string On, string Off, string Along) News => ("rides a horse", "gets off the horse", "takes somebody along on a horse");

    protected override bool CrossesWater => true;

    internal override void Greet(Rider rider)
    {
        base.Greet(rider);
        if (rider.Saddle is { Number: 0 })
        {
            _gait = Trot;
            AudioManagerArchive.Instance.PlayAt("horseStepSoundYelling", Transform.Position);
        }
    }

    protected override CharacterBody MakeBody() => Object.Add<CharacterBody>(b => (b.Radius, b.Height, b.StepHeight, b.Mass) = (HalfWidth, 1.7f, 0.45f, 300f));

    protected override void Jump()
    {
        bool isWet = TriggerSwimming.DepthAt(World, Transform.Position) > Floating / 2f;
        if (_swims && _leaps <= 0f)
        {
            Float(false);
            (Body.Momentum, _leaps) = (Vector3.UnitY * LeapAshore, Ashore);
        }
        else if (!Body.Jump(isWet ? LeapAshore : Leap))
        {
            return;
        }

        AudioManagerArchive.Instance.PlayAt(isWet ? "horseSwimmingSound" : "horseStepSoundBreathing", Transform.Position);
    }

    protected override void Move(float seconds)
    {
        KeepAfloat(seconds);
        if (_toTurn > 0f)
        {
            TurnRound(seconds);
            return;
        }

        GiveWay(seconds);
        float length = MathF.Min(1f, Wish.Length());
        float part = length > 0.05f ? TurnTo(PastPosts(Wish), 200f - (12f * Speed), seconds) : 0f;
        float wanted = _swims ? Swim * length : _gait == Gallop || length > 0.9f ? Gallop * length : _gait * length / 0.7f;
        Reach(wanted * part, gains: 5f, loses: 9f, seconds);
        Body.Walk = Transform.Forward * Speed;
    }

    protected override void OnFrame(float seconds)
    {
        // Each game plays the sound of the hooves itself, by the distance that the horse covers.
        float pace = Object.Get<Animator>()?.GetFloat(PaceMeter.Pace) ?? 0f;
        _untilHoof -= pace * seconds;
        if (_untilHoof <= 0f && pace > 0.5f)
        {
            _untilHoof = pace > 6f ? 1.6f : 0.8f;
            bool isWet = TriggerSwimming.DepthAt(World, Transform.Position) > Floating / 2f;
            AudioManagerArchive.Instance.PlayAt(isWet ? "horseSwimmingSound" : pace > 6f ? "horseStepSoundFast" : "horseStepSound", Transform.Position);
            if (++_hooves % 4 == 0 && pace > 6f)
            {
                AudioManagerArchive.Instance.PlayAt("horseStepSoundBreathing", Transform.Position);
            }
        }
    }

    /// <summary>Moves a horse without a rider out of a doorway if the player pushes it.</summary>
    private void GiveWay(float seconds)
    {
        var walker = Driver is null ? Avatar.Own(World)?.Object.Get<CharacterBody>() : null;
        var to = (Transform.Position - (walker?.Transform.Position ?? default)) with { Y = 0f };
        bool isPushed = walker is { Enabled: true } && to.Length() < HalfLength + PushedFrom && Vector3.Dot(walker.Walk, to) > 0f
            && walker.Walk.Length() > 0.5f && walker.Velocity.Length() < walker.Walk.Length() * 0.5f;
        _pushed = isPushed ? _pushed + seconds : 0f;
        if (_pushed > Stubborn && IsBetweenPosts)
        {
            Body.Momentum = Vector3.Normalize(walker!.Walk with { Y = 0f }) * Walk;
        }
    }

    private void KeepAfloat(float seconds)
    {
        _leaps -= seconds;
        float depth = _leaps > 0f ? 0f : TriggerSwimming.DepthAt(World, Transform.Position);
        if (_swims != depth > Floating + (_swims ? -0.1f : 0.05f))
        {
            Float(!_swims);
        }

        if (_swims)
        {
            Body.Momentum = Vector3.UnitY * Math.Clamp((depth - Floating) * 4f, -1.2f, 2f);
        }
    }

    private void Float(bool swims) => (_swims, Body.UsesGravity) = (swims, !swims);

    private void TurnRound(float seconds)
    {
        float by = MathF.Min(_toTurn, Pirouette * seconds);
        _toTurn -= by;
        Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, by * MathF.PI / 180f) * Transform.Rotation;
        UIOptions.Instance.mainCamera1?.Object.Get<FollowCamera>()?.Turn(by);
        Reach(0f, gains: 5f, loses: 14f, seconds);
        Body.Walk = Transform.Forward * Speed;
    }

    private static void Command(Action<Horse> what)
    {
        if (Avatar.Own(GameState.World)?.Object.Get<Rider>()?.Steers is Horse horse)
        {
            what(horse);
        }
    }

    private static float? Chosen => (Avatar.Own(GameState.World)?.Object.Get<Rider>()?.Steers as Horse)?._gait;

    private static bool Walks => Chosen == Walk;

    private static bool Trots => Chosen == Trot;

    private static bool Gallops => Chosen == Gallop;

    [MenuAction(OwnGaits, "V2", State = nameof(Walks))]
    private static void GoWalking() => Command(static h => h._gait = Walk);

    [MenuAction(CalledPage, "V1", State = nameof(Trots))]
    [MenuAction(OwnGaits, "V3", State = nameof(Trots))]
    private static void GoTrotting() => Command(static h => h._gait = Trot);

    [MenuAction(CalledPage, "V4", State = nameof(Gallops))]
    [MenuAction(OwnGaits, "V4", State = nameof(Gallops))]
    private static void Sprint() => Command(static h => h._gait = Gallop);

    [MenuAction(CalledPage, "V2")]
    [MenuAction(OwnPage, "V2")]
    private static void Unmount() => Avatar.Own(GameState.World)?.Object.Get<Rider>()?.GetOff();

    [MenuAction(CalledPage, "V3")]
    [MenuAction(OwnPage, "V3")]
    private static void DoJump() => Command(static h => h.Jump());

    [MenuAction(OwnPage, "V4")]
    private static void TurnBack() => Command(static h => h._toTurn = 180f);
}
