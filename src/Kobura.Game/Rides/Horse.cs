using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;
using Kobura.Game.Things.Animals;

namespace Kobura.Game.Rides;

/// <summary>A horse for two. It trots, or gallops if its driver wants to run, and jumps.</summary>
public sealed class Horse : Ride
{
    private const float Trot = 4.4f, Gallop = 9.5f, Leap = 5f;

    private static readonly (string, string)[] Riding = [("Run", "Gallop"), ("Jump", "Jump"), ("MenuCANCEL", "Get off")];

    [Listed(Order = 2)]
    private static readonly RideKind Kind = new("HORSE", "Horse", "horse", static coat => Mounts.Build(Mounts.Horse(coat), "Horse " + coat.Key, 0.22f, -0.3f) + (it => it.Add(new Horse { Coat = coat })))
    { Template = "Car Items/HORSE_PLUS_AI", Usual = "Brown" };

    private bool _gallops;
    private float _untilHoof;

    public override float Distance => 5f;

    public override string Page => "RIDE_HORSE";

    public override IReadOnlyList<(string Action, string Text)> Keys => Riding;

    public override float HalfWidth => 0.42f;

    public override float HalfLength => 1.1f;

    protected override CharacterBody MakeBody() => Object.Add<CharacterBody>(b => (b.Radius, b.Height, b.StepHeight, b.Mass) = (HalfWidth, 1.7f, 0.45f, 300f));

    protected override void Jump()
    {
        if (Body.Jump(Leap))
        {
            AudioManagerArchive.Instance.PlayAt("horseStepSoundBreathing", Transform.Position);
        }
    }

    protected override void Move(float seconds)
    {
        float length = MathF.Min(1f, Wish.Length());
        float part = length > 0.05f ? TurnTo(Wish, 200f - (12f * Speed), seconds) : 0f;
        float wanted = _gallops || length > 0.9f ? Gallop * length : Trot * length / 0.7f;
        Reach(wanted * part, gains: 5f, loses: 9f, seconds);
        Body.Walk = Transform.Forward * Speed;
    }

    protected override void OnFrame(float seconds)
    {
        // Hooves are heard on every machine, by the way that it covers.
        float pace = Object.Get<Animator>()?.GetFloat(Customization.Motions.PaceMeter.Pace) ?? 0f;
        _untilHoof -= pace * seconds;
        if (_untilHoof <= 0f && pace > 0.5f)
        {
            _untilHoof = pace > 6f ? 1.6f : 0.8f;
            AudioManagerArchive.Instance.PlayAt(pace > 6f ? "horseStepSoundFast" : "horseStepSound", Transform.Position);
        }
    }

    private static void Command(Action<Horse> what)
    {
        if (Avatar.Own(GameState.World)?.Object.Get<Rider>()?.Steers is Horse horse)
        {
            what(horse);
        }
    }

    [MenuAction("RIDE_HORSE", "V1")]
    private static void GoTrotting() => Command(static h => h._gallops = false);

    [MenuAction("RIDE_HORSE", "V2")]
    private static void Unmount() => Avatar.Own(GameState.World)?.Object.Get<Rider>()?.GetOff();

    [MenuAction("RIDE_HORSE", "V3")]
    private static void DoJump() => Command(static h => h.Jump());

    [MenuAction("RIDE_HORSE", "V4")]
    private static void Sprint() => Command(static h => h._gallops = true);
}
