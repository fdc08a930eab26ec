/*
 * Makes a rag doll behave as a practice dummy that can be held by its limbs, dragged about and
 * moved to another place. In each frame it first corrects its position, then drips paint if it is
 * moving, and last decides whether its body stays switched on. Hold and MoveTo wake the body by
 * resetting the rest timer that the frame step counts up, and _held keeps it awake while a limb is
 * held.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Npc;

/// <summary>A cloth dummy for the first-aid club. Fresh paint on its back leaves a trail when it is dragged.</summary>
public sealed class PracticeDummy : Component
{
    public const string Tag = "PracticeDummy";

    private const float DripSeconds = 0.25f;

    private const float MovingMetresPerSecond = 0.3f;

    private const float MostDripHeightMetres = 0.5f;

    private const float HeldDamping = 3f;
    private const float FreeDamping = 0.2f;

    /// <summary>
    /// The same colours in the same order as the overalls in DummyShape, so the trail matches the
    /// dummy that leaves it.
    /// </summary>
    private static readonly Color[] Paints = [Palette.Teal, Palette.Mustard, Palette.Sky];

    private const float SettleSeconds = 3f;

    /// <summary>
    /// The text of the switch in Rows names this number too, so change both together.
    /// </summary>
    private const float RestSecondsUntilFrozen = 17f;

    private const float LeastHeightMetres = -40f;

    [Listed]
    private static readonly SettingsRows Rows = new("Game", static page =>
    {
        page.AddHeading("First-aid club");
        page.AddSwitch(
            "Dummies freeze", page.Keeper.Config.freezesDummies, on => page.Keeper.Change(c => c.freezesDummies = on),
            "After 17 seconds of rest nothing moves them until somebody takes them. This saves speed.");
    });

    private const float OverlapMetres = 0.35f;

    private const float PlaceSpacingMetres = 1.1f;

    private const float PeopleSearchMetres = 4f;

    private static readonly string[] ComparedBones = ["Head", "Hips"];

    private readonly HashSet<string> _held = [];
    /// <summary>
    /// Starts at the settling time, so that the first drop can't fall while the new dummy is still
    /// dropping to the ground.
    /// </summary>
    private float _secondsUntilDrip = SettleSeconds;
    private float _secondsHere;
    private float _secondsAtRest;
    private Vector3 _home;

    public int Number { get; init; }

    public RagDoll Body => Object.Get<RagDoll>()!;

    public Vector3 Middle => Body["Hips"]?.Middle ?? Transform.Position;

    /// <summary>
    /// Only horizontal speed counts, so a dummy that sinks straight down isn't moved. Speeds are
    /// compared as squares, which saves a root: the limit is 0.3 * 0.3 = 0.09.
    /// </summary>
    public bool IsMoved => _secondsHere > SettleSeconds && Body["Hips"] is { } hips && (hips.Velocity with { Y = 0f }).LengthSquared() > MovingMetresPerSecond * MovingMetresPerSecond;

    public void MoveTo(Vector3 to)
    {
        // The hips may lie away from the object's own position, so the object is shifted by the
        // distance the hips have to go, not set to the target.
        var way = to - Middle;
        Body.IsOn = false;
        Transform.Position += way;
        WakeUp();
    }

    public void Hold(string limb, Transform at, float strength)
    {
        _held.Add(limb);
        // A frozen body has to be switched on before the limb is attached.
        WakeUp();
        Body.Hold(limb, at, strength);
        Body[limb]?.DampingPerSecond = HeldDamping;
    }

    public void Release(string limb)
    {
        _held.Remove(limb);
        Body.Release(limb);
        Body[limb]?.DampingPerSecond = FreeDamping;
    }

    protected override void OnStart() => _home = Transform.Position;

    protected override void OnFrame(float seconds)
    {
        // A dummy that has fallen below the map returns to where it started.
        if (Middle.Y < LeastHeightMetres)
        {
            MoveTo(_home);
        }

        MoveOffPeople();

        (_secondsHere, _secondsUntilDrip) = (_secondsHere + seconds, _secondsUntilDrip - seconds);
        // The timer runs on below zero while the dummy lies still, so the first drop falls as soon
        // as it moves, and the next ones at least 0.25 seconds apart.
        if (_secondsUntilDrip <= 0f && IsMoved)
        {
            _secondsUntilDrip = DripSeconds;
            Splashes.Of(World).Drip(Middle, MostDripHeightMetres, Paints[Number % Paints.Length]);
        }

        _secondsAtRest = _held.Count > 0 || IsMoved ? 0f : _secondsAtRest + seconds;
        // The rest time is counted even with the setting off, so switching it on freezes a
        // long-resting dummy at once, and switching it off wakes it in the next frame.
        Body.IsOn = _secondsAtRest < RestSecondsUntilFrozen || !SaveGame.Instance.newJSON.jsonConfig.freezesDummies;
    }

    private void MoveOffPeople()
    {
        var middle = Middle;
        Skeleton[] lying = [.. World.Live<Person>().Select(static p => p.Object)
            .Where(o => Vector3.Distance(o.Transform.Position, middle) < PeopleSearchMetres && StandsBeside.IsVisible(o) && !StandsBeside.IsAtStandingHeight(o, "Hips")).Select(static o => o.Get<Skeleton>()!)];
        // The dummy overlaps a lying person when its head or hips come within 0.35 m of that
        // person's head or hips.
        if (Array.Find(lying, l => ComparedBones.Any(p => Body[p] is { Middle: var own } && DistanceTo(l, own) < OverlapMetres)) is not { } under)
        {
            return;
        }

        Dragging.LetGo(this);
        var (head, hips) = (under["Head"]!.Position, under["Hips"]!.Position);
        var side = Vector3.Cross(Vector3.UnitY, head - hips);
        // The cross product points level to the side of the body. It is almost zero when the head
        // is straight above the hips, and can't be normalised then.
        side = side.Length() > 0.1f ? Vector3.Normalize(side) : under.Transform.Right;
        // Turns towards the side on which the dummy already is, so that this side is tried first.
        side = Vector3.Dot(side, middle - hips) < 0f ? -side : side;
        // With two people lying nearby the tries are 1.1 and -1.1, then 2.2 and -2.2 m from the
        // hips. The first one more than 0.55 m from everybody's head and hips wins; if none is,
        // the very first is taken.
        Vector3[] places = [.. Enumerable.Range(1, lying.Length).SelectMany(i => new[] { hips + (side * PlaceSpacingMetres * i), hips - (side * PlaceSpacingMetres * i) })];
        MoveTo(places.FirstOrDefault(p => lying.All(l => DistanceTo(l, p) > PlaceSpacingMetres / 2f), places[0]));

        static float DistanceTo(Skeleton who, Vector3 at) => ComparedBones.Min(p => Vector3.Distance(who[p]!.Position, at));
    }

    /// <summary>
    /// The timer has to be reset along with the switch, or the next frame would freeze the body
    /// again.
    /// </summary>
    private void WakeUp() => (Body.IsOn, _secondsAtRest) = (true, 0f);
}
