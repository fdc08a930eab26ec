using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Kobura.Stage.Things;

namespace Kobura.Game.Places;

/// <summary>Lets a person sit down on a <see cref="Seat"/> and get up again.</summary>
public sealed class Sitter : Component
{
    private const float Before = 0.42f;

    private const float GettingDown = 0.45f;

    private const float GettingUp = 0.8f;

    private const float BesideMetres = 0.45f;

    private const float Pace = 1.5f;

    private const float TurningRound = 0.15f;
    private const string Sits = "SitPose1";

    private const float LongestWay = 20f;

    public static readonly Engagement Kind = new("sits", Bars.Posture | Bars.Walking | Bars.Hands, Bars.Posture | Bars.Travelling) { EndsSlowly = true };

    private const float StepOff = 2.2f;

    private const float Reach = 3f;

    private const float Thigh = 0.165f;
    private const float Calf = 0.14f;
    private const float Deepest = 0.42f;

    internal const float Lap = 0.35f;

    // Tall people can sit side by side on a sofa.
    private const float WidestLap = 0.6f;

    private const float Neighbours = 1.3f;

    private const float Low = 0.2f;

    private const float Softness = 0.035f;
    private const float Knees = 0.06f;

    private static readonly Vector3 Legs = new(0f, 0.3f, 0.24f);
    private const float Round = 0.17f;

    private const float Aisle = 0.55f, AboveKnees = 0.2f, Thin = 0.08f;

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    private Routine? _motion;
    private SceneObject? _legs;
    private SittingHands? _hands;
    private SittingFeet? _feet;

    private float _ahead;

    private Vector3 _taken;

    private float _usualStyle;
    private bool _kneels;
    private bool _rests;
    private bool _isDown;
    private bool _wantsUp;

    /// <summary>The person's seat, from the way to it until the end of getting up.</summary>
    public Seat? Seat { get; private set; }

    public bool IsSeated => Seat is not null;

    public bool WaitsToGetOff => _wantsUp && IsFarOff;

    /// <summary>Whether the seat has carried the person too far to get off. A brick that was knocked loose doesn't count.</summary>
    public bool IsFarOff => _isDown && Seat is { } seat && Standing is { } ground && Vector3.Distance(seat.Transform.Position, ground) >= StepOff
        && Vector3.Distance(seat.Transform.Position, _taken) >= StepOff && seat.Object.GetAbove<LooseBrick>() is not { IsOut: true };

    /// <summary>On the ground before the seat; null without a seat.</summary>
    public Vector3? Standing { get; private set; }

    /// <summary>Sits down, after a walk to the seat if the person has a path finder. False if that can't begin.</summary>
    public bool SitDown(Seat seat) =>
        !IsSeated && (seat.IsFree ? !IsLap(seat, Object) : seat.Sitter == Object)
        && (Object.Get<NavAgent>() is not null || Vector3.Distance(seat.Transform.Position, Transform.Position) < Reach)
        && Begin(seat, GetDown);

    /// <summary>Whether somebody sits there on another seat: players can put one chair into another.</summary>
    internal static bool IsLap(Seat seat, SceneObject who) => who.World.All<Seat>()
        .Any(s => s != seat && !s.IsFree && Vector3.Distance(s.Transform.Position, seat.Transform.Position) < MathF.Min(Lap * who.Transform.WorldScale.Y, WidestLap));

    /// <summary>Takes a seat without walking to it.</summary>
    public bool StayOn(Seat seat) => !IsSeated && Begin(seat, SitOn);

    public void StandUp() => Object.Get<Engagements>()?.End(Kind);

    /// <summary>Ends the sitting at once and puts a sitting person on the ground before the seat.</summary>
    public void SetDown()
    {
        if (IsSeated)
        {
            var at = _isDown ? Standing : null;
            Object.Get<Animator>()?.SetBool(Sits, false);
            Free();
            Transform.SetPositionAndRotation(at ?? Transform.Position, Upright);
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        if (Seat is not { } seat)
        {
            return;
        }

        if (_rests)
        {
            Transform.SetPositionAndRotation(Place(seat), seat.Transform.Rotation);
        }

        if (!_wantsUp)
        {
            return;
        }

        if (!_isDown)
        {
            Free();
        }
        else if (!IsFarOff)
        {
            // A pose on the seat would continue after getting up.
            Engagements.Of(Object).Free(Bars.Posture);
            _wantsUp = _rests = false;
            Object.Get<Animator>()?.SetBool(Sits, false);
            _motion?.Stop();
            _motion = StartRoutine(GetUp());
        }
    }

    protected override void OnDestroy() => Seat?.Leave(Object);

    private bool Begin(Seat seat, Func<Seat, IEnumerable<Wait>> how) =>
        Engagements.Of(Object).Begin(Kind with { With = seat.Object, Begins = () => GoTo(seat, how), Ends = WantUp });

    private void WantUp()
    {
        _wantsUp = true;
        if (IsFarOff && Seat is { IsSaddle: false } && Avatar.Own(World)?.Object == Object)
        {
            World.Interface.Notice("You get off after this round");
        }
    }

    private void GoTo(Seat seat, Func<Seat, IEnumerable<Wait>> how)
    {
        if (!seat.Take(Object))
        {
            Engagements.Of(Object).Over(Kind);
            return;
        }

        (Seat, _taken) = (seat, seat.Transform.Position);
        _rests = _wantsUp = _isDown = false;
        Standing = OnGround(seat);
        _kneels = MathF.Abs(Vector3.Dot(seat.Transform.Position - Standing.Value, seat.Transform.Up)) < Low;
        _ahead = _kneels ? -Knees : MathF.Max(Ahead(seat), (Object.Get<Worn>()?.Behind ?? 0f) * Transform.WorldScale.Y);
        _motion = StartRoutine(how(seat));
    }

    private void Free()
    {
        _motion?.Stop();
        _hands?.Destroy();
        _feet?.Destroy();
        (_hands, _feet) = (null, null);
        Seat?.Leave(Object);
        if (_isDown && _kneels)
        {
            Object.Get<Animator>()?.SetFloat(PersonController.Seated, _usualStyle);
        }

        (Seat, Standing) = (null, null);
        Rest(false);
        Engagements.Of(Object).Over(Kind);
    }

    private Vector3 Place(Seat seat) =>
        seat.Transform.Position - (seat.Transform.Up * (_kneels ? Softness : Movements.SeatHeight) * Transform.WorldScale.Y) + (seat.Transform.Forward * _ahead);

    /// <summary>On a deep seat, such as a sofa, people sit further forward, so that their legs hang before its edge.</summary>
    private float Ahead(Seat seat)
    {
        var (up, forward) = (seat.Transform.Up, seat.Transform.Forward);
        var from = seat.Transform.Position - (up * Calf) + (forward * Deepest);
        return World.Get<PhysicsWorld>().Raycast(from, -forward, out var hit, Deepest) && hit.Collider is not CharacterBody
            ? MathF.Max(0f, Vector3.Dot(hit.Point - seat.Transform.Position, forward) - (Thigh * Transform.WorldScale.Y))
            : 0f;
    }

    private IEnumerable<Wait> GetDown(Seat seat)
    {
        var before = Standing!.Value;
        if (Object.Get<NavAgent>() is { } agent && Vector3.Distance(before, Transform.Position) > BesideMetres)
        {
            agent.Destination = null;
            agent.Destination = before;
            double latest = World.Time.Now + LongestWay;
            yield return Wait.Until(() => agent.PathState == NavPathState.Missing || (agent.PathState != NavPathState.Pending && agent.HasArrived) || World.Time.Now > latest);
            agent.Destination = null;
            if (Vector3.Distance(before, Transform.Position) > Reach)
            {
                Free();
                yield break;
            }
        }

        Rest(true);
        var way = before - Transform.Position;
        way -= Transform.Up * Vector3.Dot(way, Transform.Up);
        if (way.Length() is > BesideMetres and var length)
        {
            var (from, turn) = (Transform.Position, Angles.Look(way, Transform.Up));
            yield return Wait.Run(Glide(() => (from, turn), 0f, TurningRound));
            yield return Wait.Run(Glide(() => (before, turn), 0f, length / Pace));
        }

        yield return Wait.Run(SitOn(seat));
    }

    private IEnumerable<Wait> SitOn(Seat seat)
    {
        Rest(true);
        _isDown = true;
        if (Object.Get<Animator>() is { } animator)
        {
            _usualStyle = animator.GetFloat(PersonController.Seated);
            if (_kneels)
            {
                animator.SetFloat(PersonController.Seated, PersonController.Kneeling);
            }
            else if (Object.Get<Avatar>() is null && TakenStyles() is var taken && taken.Contains(StyleOf(animator)))
            {
                int[] free = [.. Enumerable.Range(0, PersonController.SittingStyles).Where(style => !taken.Contains(style))];
                animator.SetFloat(PersonController.Seated, free.Length > 0 ? free[World.Random.Next(free.Length)] / 10f : _usualStyle);
            }

            animator.SetBool(Sits, true);
        }

        yield return Wait.Run(Glide(() => (Place(seat), seat.Transform.Rotation), 0f, GettingDown));
        _rests = true;
        _hands = Object.Add(new SittingHands { Seat = seat });
        _feet = _kneels ? null : Object.Add(new SittingFeet { Seat = seat, Height = Vector3.Dot(seat.Transform.Position - Standing!.Value, seat.Transform.Up) });
    }

    private static int StyleOf(Animator animator) => (int)MathF.Round(animator.GetFloat(PersonController.Seated) * 10f);

    /// <summary>Neighbours in equal poses would look like dolls.</summary>
    private HashSet<int> TakenStyles() =>
    [
        .. World.All<Sitter>()
            .Where(s => s != this && s._isDown && s.Seat is { } seat && Vector3.Distance(seat.Transform.Position, Seat!.Transform.Position) < Neighbours)
            .Select(static s => s.Object.Get<Animator>()).OfType<Animator>().Select(StyleOf),
    ];

    private Quaternion Upright => Angles.Upright(Transform.Rotation, Object.Get<CharacterBody>()?.Up ?? Vector3.UnitY);

    private IEnumerable<Wait> GetUp()
    {
        var goal = (AsideOfDesk(Seat!) ?? Standing!.Value, Upright);
        yield return Wait.Run(Glide(() => goal, GettingUp / 2f, GettingUp / 2f));
        Free();
    }

    /// <summary>Free ground beside a seat; null if there is none, or if nothing blocks the way forward.</summary>
    private Vector3? AsideOfDesk(Seat seat)
    {
        var physics = World.Get<PhysicsWorld>();
        var knees = seat.Transform.Position + (seat.Transform.Up * AboveKnees);
        if (seat.IsSaddle || !physics.SphereCast(knees, Thin, seat.Transform.Forward, out _, Before + Round, Solid))
        {
            return null;
        }

        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            var wanted = seat.Transform.Position + (seat.Transform.Right * (side * Aisle));
            if (World.Get<Navigation>().NearestPoint(wanted, out var ground, Aisle) && Vector3.Dot(ground - seat.Transform.Position, seat.Transform.Right) * side > Lap
                && !physics.SphereCast(knees, Thin, ground + (seat.Transform.Up * Vector3.Dot(knees - ground, seat.Transform.Up)) - knees, out _, Aisle))
            {
                return ground;
            }
        }

        return null;
    }

    /// <summary>Moves the person to a goal that may itself move.</summary>
    private IEnumerable<Wait> Glide(Func<(Vector3 At, Quaternion Turn)> goal, float after, float seconds)
    {
        yield return Wait.Seconds(after);
        var (from, turned) = (Transform.Position, Transform.Rotation);
        for (float t = 0f; t < seconds; t += World.Time.Delta)
        {
            float part = t / seconds;
            part *= part * (3f - (2f * part));
            Transform.SetPositionAndRotation(Vector3.Lerp(from, goal().At, part), Quaternion.Slerp(turned, goal().Turn, part));
            yield return Wait.Frame;
        }

        Transform.SetPositionAndRotation(goal().At, goal().Turn);
    }

    private void Rest(bool rests)
    {
        if (Object.Get<CharacterBody>() is { } body)
        {
            body.Walk = body.Momentum = Vector3.Zero;
            body.Enabled = !rests;
        }

        if (Object.Get<NavAgent>() is { } agent)
        {
            agent.Enabled = !rests;
            _legs ??= MakeLegs();
            _legs.ActiveSelf = rests;
        }
    }

    /// <summary>Keeps players from standing in a sitter's legs.</summary>
    private SceneObject MakeLegs()
    {
        var legs = Object.AddChild("Legs", Legs);
        legs.Layer = Object.Layer;
        legs.Add<CapsuleCollider>(static c => (c.Radius, c.Height, c.BlocksWay) = (Round, Legs.Y * 2f, false));
        return legs;
    }

    private Vector3 OnGround(Seat seat)
    {
        var at = seat.Transform.Position + (seat.Transform.Forward * Before);
        return World.Get<Navigation>().NearestPoint(at, out var ground, 1f) ? ground : Transform.Position;
    }
}
