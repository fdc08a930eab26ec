/*
 * Runs a dragon that walks, flies, breathes fire, bites and roars. Move turns steering, keys and
 * timed orders into velocity, while OnFrame drives animation, sounds and idling. Flying and
 * standing still are bits of Carrier's State, so other players' games see them too. Deeds go
 * through World.Do as a DragonDeed, and Show plays one with its sound and effects. TakeOff starts
 * a flight, and the ground check at the end of Move finishes it.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

public sealed class Dragon : Ride
{
    // Metres a second.
    private const float WalkSpeed = 2.4f, TrotSpeed = 5.5f, GlideSpeed = 8f, FastFlightSpeed = 13f, RiseSpeed = 4.5f;

    private const float CeilingMetres = 21f;

    private const float LeanDegrees = 24f;

    private const byte FlyingBit = 1, StillBit = 2;

    private const float RoarChancePerSecond = 3f / 200f;

    private const float RoarSeconds = 3.4f, SecondsBeforeRoar = 5f;

    private const float ActionSeconds = 2.4f;

    private const float SecondsUntilMouthCloses = 0.2f;

    private const float BreathSeconds = 4.2f;

    private const int BreathsPerDeepBreath = 13;

    private static readonly (string, string)[]
        OnFoot = [("Jump", "Take to the air"), ("Strike", "Fire"), ("MenuCANCEL", "Get off")],
        InFlight = [("Jump", "Higher"), ("Crawl", "Lower"), ("Strike", "Fire"), ("MenuCANCEL", "Get off")];

    /// <summary>
    /// The two actions are joined and run in this order, so the mount is built before the Dragon is
    /// added to it.
    /// </summary>
    [Listed(Order = 4)]
    private static readonly RideKind Kind = new("DRAGON", "Dragon", "dragon", static coat =>
        Mounts.Build(Mounts.Dragon(coat), "Dragon " + coat.Key, 0.36f, 0.02f, -0.32f) + (it => it.Add(new Dragon { Coat = coat })))
    { UsualTemplate = "Car Items/DRAGON_AI", UsualCoatKey = "DragonGreen", Refusal = DragonEggs.WhyNot };

    // _riseOrderSeconds is negative after an order to fly lower or to land.
    private float _leanDegrees, _riseMetresPerSecond, _secondsUntilStepSound, _riseOrderSeconds, _roarSeconds, _actionSeconds, _secondsUntilRoar, _secondsUntilBreath;
    private int _breaths;
    private bool _wasFlying;

    public bool IsFlying => (State & FlyingBit) != 0;

    public override float CameraToRiderMetres => 7f;

    protected override (string On, string Off, string Along) News => ("", "", "takes somebody along on a dragon");

    public override string Page => "RIDE_DRAGON";

    public override IReadOnlyList<(string Action, string Text)> Keys => IsFlying ? InFlight : OnFoot;

    public override float HalfWidth => 0.6f;

    public override float HalfLength => 1.6f;

    private Animator Animator => Object.Get<Animator>()!;

    public override void Act() => Do("fire");

    public bool IsRoaring => _roarSeconds > 0f;

    // A dragon whose rider gets off in the air still lands.
    private bool IsHeld => IsRoaring || (IsStill && Driver is not null);

    public bool IsStill
    {
        get => (State & StillBit) != 0;
        // Changes one bit and leaves the flying bit as it is.
        set => State = (byte)(value ? State | StillBit : State & ~StillBit);
    }

    public void FlyUp()
    {
        if (Listens())
        {
            // Comes first, because TakeOff sets an order of 0.9 seconds, which the next line
            // replaces. A dragon already in the air only gets the new order.
            TakeOff();
            _riseOrderSeconds = 1.2f;
        }
    }

    public void FlyDown() => _riseOrderSeconds = Listens() ? -1.2f : _riseOrderSeconds;

    /// <summary>
    /// The time is ample on purpose: touching the ground sets the order back to 0.
    /// </summary>
    public void Land() => _riseOrderSeconds = -60f;

    /// <summary>Does one of the actions "eat", "fire" and "whip", visible to all players.</summary>
    public void Do(string what)
    {
        // Eating and whipping are refused in the air, and on the ground while the dragon is held.
        // Fire is let through in both cases.
        if (IsFlying && what != "fire")
        {
            Refuse();
        }
        else if (what == "fire" || Listens())
        {
            World.Do(new DragonDeed(View?.Id ?? 0, what));
        }
    }

    internal override void Greet(Rider rider)
    {
        base.Greet(rider);
        // Only a new driver ends the stillness; a passenger leaves it as it is.
        if (rider.Saddle is { Number: 0 })
        {
            IsStill = false;
        }
    }

    internal void Show(string what, Avatar? by)
    {
        Object.Get<Animal>()!.Do(what);
        (_actionSeconds, _roarSeconds) = (what == "roar" ? RoarSeconds : ActionSeconds, what == "roar" ? RoarSeconds : 0f);
        switch (what)
        {
            case "roar":
                AudioManagerArchive.Instance.PlayAt("dragonRoar", Transform.Position);
                break;
            case "fire":
                AudioManagerArchive.Instance.PlayAt("dragonFire", Transform.Position);
                Object.GetOrAdd<DragonBreath>().Blow();
                Onlookers.Tell(by, "lets a dragon breathe fire");
                break;
            case "eat":
                AudioManagerArchive.Instance.PlayAt("dragonBite", Transform.Position);
                // Only the game of the player who gave the order chooses a victim, so there is one
                // choice for all.
                if (by is { IsOwn: true })
                {
                    StartRoutine(Bite(by));
                }

                break;
            default:
                AudioManagerArchive.Instance.PlayAt("dragonWhip", Transform.Position);
                break;
        }
    }

    private IEnumerable<Wait> Bite(Avatar by)
    {
        yield return Wait.Seconds(SecondsUntilMouthCloses);
        // The player can have gone during the wait, so this is checked before choosing.
        if (!by.IsDestroyed && DragonBite.Choose(this, by) is { } victim)
        {
            World.Do(new DragonBite(View?.Id ?? 0, victim.PlayerNumber));
        }
    }

    protected override bool CrossesWater => IsFlying;

    protected override CharacterBody MakeBody() => Object.Add<CharacterBody>(b => (b.Radius, b.Height, b.StepHeight, b.Mass) = (HalfWidth, 2f, 0.5f, 900f));

    protected override void Jump()
    {
        if (!IsHeld)
        {
            TakeOff();
        }
    }

    protected override void Move(float seconds)
    {
        if (IsHeld)
        {
            (Speed, _riseMetresPerSecond, Body.WalkVelocity) = (0f, 0f, Vector3.Zero);
            return;
        }

        float length = MathF.Min(1f, SteerDirection.Length());
        float before = Transform.WorldAngles.Y;
        float part = length > 0.05f ? TurnTo(SteerDirection, IsFlying ? 85f : 120f, seconds) : 0f;
        // Degrees a second actually turned in this step. It sets the lean further down.
        float turning = Angles.Difference(before, Transform.WorldAngles.Y) / seconds;
        if (!IsFlying)
        {
            // The jump key also counts if the player pressed it earlier and still holds it.
            if (Driver?.Get<Avatar>() is { IsOwn: true } && World.Input.IsDown("Jump"))
            {
                TakeOff();
            }

            ApproachSpeed((length > 0.9f ? TrotSpeed : WalkSpeed * length / 0.7f) * part, gains: 3f, loses: 8f, seconds);
            Body.WalkVelocity = Transform.Forward * Speed;
            Settle(0f, 0f, seconds);
            return;
        }

        // Full steering gives 13 m/s; a length of 0.7 gives 8. Part counts as at least 0.55, so
        // the dragon flies on through a sharp turn, while on foot it may slow down to a stop.
        ApproachSpeed(MathF.Max(part, 0.55f) * length * (length > 0.9f ? FastFlightSpeed : GlideSpeed / 0.7f), gains: 4f, loses: 5f, seconds);
        var input = World.Input;
        bool isSteered = Driver?.Get<Avatar>() is { IsOwn: true };
        // Keys go before timed orders. Without the own player as driver the dragon sinks at 0.6 of
        // its rising speed until it lands.
        float wish = !isSteered ? -0.6f : input.IsDown("Jump") ? 1f : input.IsDown("Crawl") ? -1f : Math.Clamp(_riseOrderSeconds, -1f, 1f);
        // Moves the order towards 0 by the length of the step, from either side and without
        // passing 0: -1.2 becomes -1.18 after 0.02 seconds.
        _riseOrderSeconds -= Math.Clamp(_riseOrderSeconds, -seconds, seconds);
        wish = wish > 0f && Transform.Position.Y > CeilingMetres ? 0f : wish;
        // The rate changes by at most 7 m/s in a second. From full rise the dragon therefore goes
        // about 1.4 m beyond the ceiling before it stops.
        _riseMetresPerSecond += Math.Clamp((wish * RiseSpeed) - _riseMetresPerSecond, -7f * seconds, 7f * seconds);
        if (TriggerSwimming.DepthAt(World, Transform.Position) is > FordDepthMetres and var depth)
        {
            // Lifts the dragon out of water, faster the deeper it is: half a metre too deep gives
            // at least 2 m/s upwards, whatever the order.
            _riseMetresPerSecond = MathF.Max(_riseMetresPerSecond, (depth - FordDepthMetres) * 4f);
        }

        // Forward loses its height because Settle tilts the nose. Otherwise the tilt would add to
        // the rise.
        Body.WalkVelocity = ((Transform.Forward with { Y = 0f }) * Speed) + (Vector3.UnitY * _riseMetresPerSecond);
        // A turn of 85 degrees a second leans the dragon by 24 degrees from 8 m/s on, and by 12 at
        // 4 m/s. At full rise the nose tilts by about 10 degrees.
        Settle(-turning / 85f * LeanDegrees * MathF.Min(1f, Speed / GlideSpeed), -_riseMetresPerSecond * 2.2f, seconds);

        // Lands with ground within 0.25 m below, but only while sinking. Without this condition a
        // dragon that has just taken off would land at once.
        if (_riseMetresPerSecond < -0.3f && World.Get<PhysicsWorld>().Raycast(Transform.Position + (Vector3.UnitY * 0.3f), -Vector3.UnitY, 0.55f, ~(1 << Object.Layer)))
        {
            (State, Body.UsesGravity, _riseOrderSeconds, _riseMetresPerSecond) = ((byte)(State & ~FlyingBit), true, 0f, 0f);
            AudioManagerArchive.Instance.PlayAt("dragonStepSound", Transform.Position);
        }
    }

    protected override void OnFrame(float seconds)
    {
        // Compares with the last frame instead of relying on TakeOff, so dragons moved by another
        // game also change their animation and raise dust.
        if (IsFlying != _wasFlying)
        {
            _wasFlying = IsFlying;
            Animator.SetBool(AnimalKind.FlyingParameter, _wasFlying);
            if (!_wasFlying)
            {
                Object.Get<RideDust>()?.Burst();
            }
        }

        Animator.Speed = IsStill ? 0f : 1f;
        float pace = Animator.GetFloat(PaceMeter.Pace);
        bool stands = !_wasFlying && pace < 0.1f && !IsStill;
        _roarSeconds -= seconds;
        // The time runs down inside the condition, so Stand is called just once, in the frame in
        // which the action ends, and not if the dragon is moving by then.
        if (_actionSeconds > 0f && (_actionSeconds -= seconds) <= 0f && stands)
        {
            Object.Get<Animal>()!.Stand();
        }

        // Begins again at 5 seconds whenever the dragon moves or has no driver, so it roars by
        // itself only under a driver who lets it stand.
        _secondsUntilRoar = stands && Driver is not null ? _secondsUntilRoar - seconds : SecondsBeforeRoar;
        if (stands && _actionSeconds <= 0f)
        {
            Idle(seconds);
        }

        _secondsUntilStepSound -= seconds;
        if (_secondsUntilStepSound <= 0f)
        {
            _secondsUntilStepSound = _wasFlying ? 1.1f : 0.7f;
            if (_wasFlying || pace > 0.6f)
            {
                AudioManagerArchive.Instance.PlayAt(_wasFlying ? "dragonWingSound" : "dragonStepSound", Transform.Position);
            }
        }
    }

    private void Idle(float seconds)
    {
        _secondsUntilBreath -= seconds;
        if (_secondsUntilBreath <= 0f)
        {
            _secondsUntilBreath = BreathSeconds;
            AudioManagerArchive.Instance.PlayAt(++_breaths % BreathsPerDeepBreath == 0 ? "dragonBreathing1" : "dragonBreathing2", Transform.Position);
        }

        // One try a second with a chance of 0.015, so about 67 seconds on average. Only the game
        // for which IsMine holds tries; otherwise each player's game would add roars.
        if (_secondsUntilRoar <= 0f && IsMine)
        {
            _secondsUntilRoar = 1f;
            if (World.Random.NextSingle() < RoarChancePerSecond)
            {
                World.Do(new DragonDeed(View?.Id ?? 0, "roar"));
            }
        }
    }

    private bool Listens()
    {
        if (IsHeld)
        {
            Refuse();
        }

        return !IsHeld;
    }

    private static void Refuse() => MotionTextManager.Instance.instentiateTextWithMotion2D("You can't do this now");

    private void TakeOff()
    {
        // Keeps a repeated call, as from a held jump key, from starting the rise again in flight.
        if (!IsFlying && IsMine)
        {
            (State, Body.UsesGravity, _riseMetresPerSecond, _riseOrderSeconds) = ((byte)(State | FlyingBit), false, RiseSpeed, 0.9f);
            AudioManagerArchive.Instance.PlayAt("dragonSoar", Transform.Position);
        }
    }

    private void Settle(float lean, float nose, float seconds)
    {
        float part = 1f - MathF.Exp(-seconds / 0.35f);
        _leanDegrees += (lean - _leanDegrees) * part;
        var now = Transform.WorldAngles;
        // Angles come as 0 to 360. 350 has to become -10, or the nose would swing the long way
        // round to level.
        float pitch = now.X > 180f ? now.X - 360f : now.X;
        Transform.Rotation = Angles.ToRotation(pitch + ((nose - pitch) * part), now.Y, _leanDegrees);
    }
}
