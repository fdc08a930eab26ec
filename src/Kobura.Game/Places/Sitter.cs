/*
 * Seats a person, holds them on the seat while it moves, and puts them back on the ground. SitDown
 * and StayOn both begin an engagement, whose start runs GoTo: it takes the seat, works out the
 * pose and starts a routine. GetDown walks to the seat and then runs SitOn, which StayOn uses
 * directly. A wish to get up is only a flag; OnLateFrame acts on it and starts GetUp. Both that
 * routine and SetDown finish through LeaveSeat, which frees the seat, gives movement back and
 * completes the engagement.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Kobura.Stage.Things;

namespace Kobura.Game.Places;

public sealed class Sitter : Component
{
    private const float StandingDistanceMetres = 0.42f;

    private const float SitDownSeconds = 0.45f;

    private const float GetUpSeconds = 0.8f;

    /// <summary>
    /// Up to this distance from the standing place, the person neither walks nor slides there, but
    /// goes straight into sitting.
    /// </summary>
    private const float ArrivalMetres = 0.45f;

    private const float ApproachMetresPerSecond = 1.5f;

    private const float TurnSeconds = 0.15f;
    private const string SitParameter = "SitPose1";

    /// <summary>
    /// After this time the walk counts as over. The person still sits down if they got within reach
    /// of the seat.
    /// </summary>
    private const float MostWalkSeconds = 20f;

    /// <summary>
    /// Ending is slow because WantUp only notes the wish; the engagement lasts until CompleteEnd is
    /// called.
    /// </summary>
    public static readonly Engagement Kind = new("sits", Bars.Posture | Bars.Walking | Bars.Hands, Bars.Posture | Bars.Travelling) { EndsSlowly = true };

    /// <summary>
    /// IsSeatAway needs this distance both from the standing place and from where the seat was
    /// taken. The standing place can be the person's old position, far from a seat that never
    /// moved.
    /// </summary>
    private const float CarriedAwayMetres = 2.2f;

    private const float SeatReachMetres = 3f;

    private const float MiddleToCalvesMetres = 0.165f;
    private const float SeatEdgeDropMetres = 0.14f;
    private const float MostSeatEdgeDistanceMetres = 0.42f;

    /// <summary>
    /// Also the distance below which two seats count as one place. It grows with the person up to a
    /// limit: at scale 2 it would be 0.7, so 0.6 is used.
    /// </summary>
    internal const float PersonWidthMetres = 0.35f;

    private const float MostPersonWidthMetres = 0.6f;

    private const float NeighbourMetres = 1.3f;

    private const float MostKneelingHeightMetres = 0.2f;

    private const float CushionSinkMetres = 0.035f;
    private const float KneelingSetbackMetres = 0.06f;

    /// <summary>
    /// The height is also half the height of the legs' capsule, which therefore reaches from the
    /// ground to 0.6.
    /// </summary>
    private static readonly Vector3 LegsMiddle = new(0f, 0.3f, 0.24f);
    private const float LegsRadiusMetres = 0.17f;

    private const float SideStepMetres = 0.55f, ObstacleCheckHeightMetres = 0.2f, ObstacleCheckRadiusMetres = 0.08f;

    /// <summary>
    /// People are left out, so that somebody in front of a seat doesn't count as a desk.
    /// </summary>
    private static readonly int ObstacleLayers = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    private Routine? _motion;
    private SceneObject? _legs;
    private SittingHands? _hands;
    private SittingFeet? _feet;

    /// <summary>
    /// Worked out once, when the seat is taken, and then used for every sitting position.
    /// </summary>
    private float _forwardMetres;

    private Vector3 _takenSeatPosition;

    /// <summary>
    /// The style from before sitting down, which LeaveSeat restores after kneeling.
    /// </summary>
    private float _usualStyle;
    private bool _isKneeling;
    /// <summary>
    /// True once the slide onto the seat has ended; from then on OnLateFrame holds the person
    /// there.
    /// </summary>
    private bool _isOnSeat;
    /// <summary>
    /// False during the walk. Somebody who hasn't begun to sit can leave without getting up.
    /// </summary>
    private bool _hasBegunSitting;
    private bool _wantsUp;

    /// <summary>The seat that the person walks to, sits on or gets up from; null for none.</summary>
    public Seat? Seat { get; private set; }

    /// <summary>
    /// Already true on the way to the seat.
    /// </summary>
    public bool IsSeated => Seat is not null;

    public bool WaitsToGetOff => _wantsUp && IsSeatAway;

    /// <summary>Whether the seat has carried the person too far to get off. People can always get off a seat that magic has knocked loose.</summary>
    public bool IsSeatAway => _hasBegunSitting && Seat is { } seat && StandingPlace is { } ground && Vector3.Distance(seat.Transform.Position, ground) >= CarriedAwayMetres
        && Vector3.Distance(seat.Transform.Position, _takenSeatPosition) >= CarriedAwayMetres && seat.Object.GetAbove<LooseBrick>() is not { IsOut: true };

    /// <summary>The ground in front of the seat. Where there is none, the person's position before they sat down. Null without a seat.</summary>
    public Vector3? StandingPlace { get; private set; }

    /// <summary>Sits down, after a walk to the seat if the person has a path finder. False if that can't begin.</summary>
    public bool SitDown(Seat seat) =>
        !IsSeated && (seat.IsFree ? !IsPlaceTaken(seat, Object) : seat.Sitter == Object)
        && (Object.Get<NavAgent>() is not null || Vector3.Distance(seat.Transform.Position, Transform.Position) < SeatReachMetres)
        && Begin(seat, GetDown);

    /// <summary>Whether somebody sits at the same point on another seat: players can put one chair into another.</summary>
    internal static bool IsPlaceTaken(Seat seat, SceneObject who) => who.World.All<Seat>()
        .Any(s => s != seat && !s.IsFree && Vector3.Distance(s.Transform.Position, seat.Transform.Position) < MathF.Min(PersonWidthMetres * who.Transform.WorldScale.Y, MostPersonWidthMetres));

    /// <summary>Takes a seat without walking to it.</summary>
    public bool StayOn(Seat seat) => !IsSeated && Begin(seat, SitOn);

    /// <summary>
    /// Asks the engagement to end; the person gets up in a later step.
    /// </summary>
    public void StandUp() => Object.Get<Engagements>()?.End(Kind);

    /// <summary>Ends the sitting at once and puts a sitting person on the ground in front of the seat.</summary>
    public void SetDown()
    {
        if (IsSeated)
        {
            // Must be read before LeaveSeat clears it. Somebody still walking stays where they are
            // and is only set upright.
            var at = _hasBegunSitting ? StandingPlace : null;
            Object.Get<Animator>()?.SetBool(SitParameter, false);
            LeaveSeat();
            Transform.SetPositionAndRotation(at ?? Transform.Position, Upright);
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        if (Seat is not { } seat)
        {
            return;
        }

        if (_isOnSeat)
        {
            // Repeated each frame, so that a moving seat, such as a swing, carries the person
            // along.
            Transform.SetPositionAndRotation(SittingPosition(seat), seat.Transform.Rotation);
        }

        if (!_wantsUp)
        {
            return;
        }

        if (!_hasBegunSitting)
        {
            LeaveSeat();
        }
        else if (!IsSeatAway)
        {
            // A pose on the seat would continue after getting up.
            Engagements.Of(Object).Free(Bars.Posture);
            // Clearing the wish keeps GetUp from starting again in the next frame, and clearing
            // the other flag stops the hold above from working against its slide.
            _wantsUp = _isOnSeat = false;
            Object.Get<Animator>()?.SetBool(SitParameter, false);
            // The person may still be sliding onto the seat.
            _motion?.Stop();
            _motion = StartRoutine(GetUp());
        }
    }

    /// <summary>
    /// Without this, the seat would stay taken by an object that is gone.
    /// </summary>
    protected override void OnDestroy() => Seat?.Leave(Object);

    private bool Begin(Seat seat, Func<Seat, IEnumerable<Wait>> how) =>
        Engagements.Of(Object).Begin(Kind with { With = seat.Object, Begins = () => GoTo(seat, how), Ends = WantUp });

    private void WantUp()
    {
        _wantsUp = true;
        // Only the player's own person gets the notice, and not on a saddle.
        if (IsSeatAway && Seat is { IsSaddle: false } && Avatar.Own(World)?.Object == Object)
        {
            World.Interface.Notice("You get off after this round");
        }
    }

    private void GoTo(Seat seat, Func<Seat, IEnumerable<Wait>> how)
    {
        // The seat may have been taken in the meantime. The engagement has begun by now, so it has
        // to be completed here.
        if (!seat.Take(Object))
        {
            Engagements.Of(Object).CompleteEnd(Kind);
            return;
        }

        (Seat, _takenSeatPosition) = (seat, seat.Transform.Position);
        _isOnSeat = _wantsUp = _hasBegunSitting = false;
        // The order matters: kneeling depends on the standing place, and the forward distance
        // depends on kneeling.
        StandingPlace = StandingPlaceAt(seat);
        // The seat's height is measured along its own up direction. A cushion 0.1 above the ground
        // means kneeling, a chair at 0.45 doesn't.
        _isKneeling = MathF.Abs(Vector3.Dot(seat.Transform.Position - StandingPlace.Value, seat.Transform.Up)) < MostKneelingHeightMetres;
        // Sitting people move forward by whichever needs more room, a deep seat or something worn
        // on the back. Kneeling people move back a little.
        _forwardMetres = _isKneeling ? -KneelingSetbackMetres : MathF.Max(DeepSeatForwardMetres(seat), (Object.Get<Worn>()?.BackDepthMetres ?? 0f) * Transform.WorldScale.Y);
        _motion = StartRoutine(how(seat));
    }

    private void LeaveSeat()
    {
        _motion?.Stop();
        _hands?.Destroy();
        _feet?.Destroy();
        (_hands, _feet) = (null, null);
        Seat?.Leave(Object);
        // Only kneeling is undone. A style chosen to differ from the neighbours stays.
        if (_hasBegunSitting && _isKneeling)
        {
            Object.Get<Animator>()?.SetFloat(PersonController.SittingStyleParameter, _usualStyle);
        }

        (Seat, StandingPlace) = (null, null);
        SetResting(false);
        Engagements.Of(Object).CompleteEnd(Kind);
    }

    /// <summary>
    /// Sets the person's origin below the seat by the sitting height, scaled with the person, or by
    /// only 3.5 cm when kneeling.
    /// </summary>
    private Vector3 SittingPosition(Seat seat) =>
        seat.Transform.Position - (seat.Transform.Up * (_isKneeling ? CushionSinkMetres : Movements.SeatHeightMetres) * Transform.WorldScale.Y) + (seat.Transform.Forward * _forwardMetres);

    /// <summary>On a deep seat, such as a sofa, people sit further forward, so that their legs hang over its edge.</summary>
    private float DeepSeatForwardMetres(Seat seat)
    {
        var (up, forward) = (seat.Transform.Up, seat.Transform.Forward);
        // The ray starts in front of the seat, a little below its surface, and runs back to find
        // the front edge. With an edge 0.35 ahead, a person of scale 1 moves forward by 0.35 -
        // 0.165 = 0.185. An edge nearer than the calves, or none, gives 0.
        var from = seat.Transform.Position - (up * SeatEdgeDropMetres) + (forward * MostSeatEdgeDistanceMetres);
        return World.Get<PhysicsWorld>().Raycast(from, -forward, out var hit, MostSeatEdgeDistanceMetres) && hit.Collider is not CharacterBody
            ? MathF.Max(0f, Vector3.Dot(hit.Point - seat.Transform.Position, forward) - (MiddleToCalvesMetres * Transform.WorldScale.Y))
            : 0f;
    }

    private IEnumerable<Wait> GetDown(Seat seat)
    {
        var before = StandingPlace!.Value;
        if (Object.Get<NavAgent>() is { } agent && Vector3.Distance(before, Transform.Position) > ArrivalMetres)
        {
            agent.Destination = null;
            agent.Destination = before;
            double latest = World.Time.Now + MostWalkSeconds;
            // Ends on arrival, without a path, or when time runs out. Arrival doesn't count while
            // the path is still pending.
            yield return Wait.Until(() => agent.PathState == NavPathState.Missing || (agent.PathState != NavPathState.Pending && agent.HasArrived) || World.Time.Now > latest);
            agent.Destination = null;
            // Too far away to slide onto the seat, so the person gives it up.
            if (Vector3.Distance(before, Transform.Position) > SeatReachMetres)
            {
                LeaveSeat();
                yield break;
            }
        }

        // From here the position is set directly, so the body and the path finder must not move
        // the person as well.
        SetResting(true);
        var way = before - Transform.Position;
        // Takes out the height difference, so that only the distance along the ground counts.
        way -= Transform.Up * Vector3.Dot(way, Transform.Up);
        if (way.Length() is > ArrivalMetres and var length)
        {
            var (from, turn) = (Transform.Position, Angles.Look(way, Transform.Up));
            yield return Wait.Run(Glide(() => (from, turn), 0f, TurnSeconds));
            // The time follows from the distance: 1.2 m takes 0.8 seconds.
            yield return Wait.Run(Glide(() => (before, turn), 0f, length / ApproachMetresPerSecond));
        }

        yield return Wait.Run(SitOn(seat));
    }

    private IEnumerable<Wait> SitOn(Seat seat)
    {
        // Repeated here for StayOn, which skips GetDown.
        SetResting(true);
        _hasBegunSitting = true;
        if (Object.Get<Animator>() is { } animator)
        {
            _usualStyle = animator.GetFloat(PersonController.SittingStyleParameter);
            if (_isKneeling)
            {
                animator.SetFloat(PersonController.SittingStyleParameter, PersonController.KneelingStyle);
            }
            else if (Object.Get<Avatar>() is null && NeighbourStyles() is var taken && taken.Contains(StyleOf(animator)))
            {
                int[] free = [.. Enumerable.Range(0, PersonController.ChairStyleCount).Where(style => !taken.Contains(style))];
                animator.SetFloat(PersonController.SittingStyleParameter, free.Length > 0 ? free[World.Random.Next(free.Length)] / 10f : _usualStyle);
            }

            animator.SetBool(SitParameter, true);
        }

        // The goal is asked for anew in each frame, so the slide also ends correctly on a moving
        // seat.
        yield return Wait.Run(Glide(() => (SittingPosition(seat), seat.Transform.Rotation), 0f, SitDownSeconds));
        _isOnSeat = true;
        _hands = Object.Add(new SittingHands { Seat = seat });
        _feet = _isKneeling ? null : Object.Add(new SittingFeet { Seat = seat, SeatHeightMetres = Vector3.Dot(seat.Transform.Position - StandingPlace!.Value, seat.Transform.Up) });
    }

    /// <summary>
    /// Rounding is needed because tenths aren't exact as floats.
    /// </summary>
    private static int StyleOf(Animator animator) => (int)MathF.Round(animator.GetFloat(PersonController.SittingStyleParameter) * 10f);

    /// <summary>
    /// People still walking to a seat don't count, as they haven't settled on a style.
    /// </summary>
    private HashSet<int> NeighbourStyles() =>
    [
        .. World.All<Sitter>()
            .Where(s => s != this && s._hasBegunSitting && s.Seat is { } seat && Vector3.Distance(seat.Transform.Position, Seat!.Transform.Position) < NeighbourMetres)
            .Select(static s => s.Object.Get<Animator>()).OfType<Animator>().Select(StyleOf),
    ];

    private Quaternion Upright => Angles.Upright(Transform.Rotation, Object.Get<CharacterBody>()?.Up ?? Vector3.UnitY);

    private IEnumerable<Wait> GetUp()
    {
        // The goal is fixed before the slide begins. The person waits for the first half of the
        // time and moves during the second.
        var goal = (PlaceBesideDesk(Seat!) ?? StandingPlace!.Value, Upright);
        yield return Wait.Run(Glide(() => goal, GetUpSeconds / 2f, GetUpSeconds / 2f));
        LeaveSeat();
    }

    /// <summary>
    /// Free ground beside a seat that has a desk or another obstacle in front of it. Null without an obstacle, without free ground, and for a saddle.
    /// </summary>
    private Vector3? PlaceBesideDesk(Seat seat)
    {
        var physics = World.Get<PhysicsWorld>();
        var knees = seat.Transform.Position + (seat.Transform.Up * ObstacleCheckHeightMetres);
        // Looks 0.59 ahead from just above the seat: the standing distance plus the radius of the
        // legs.
        if (seat.IsSaddle || !physics.SphereCast(knees, ObstacleCheckRadiusMetres, seat.Transform.Forward, out _, StandingDistanceMetres + LegsRadiusMetres, ObstacleLayers))
        {
            return null;
        }

        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            var wanted = seat.Transform.Position + (seat.Transform.Right * (side * SideStepMetres));
            // The nearest walkable point may lie back towards the seat, so it has to be more than
            // a person's width to the wanted side. The right side is tried first.
            if (World.Get<Navigation>().NearestPoint(wanted, out var ground, SideStepMetres) && Vector3.Dot(ground - seat.Transform.Position, seat.Transform.Right) * side > PersonWidthMetres
                && !physics.SphereCast(knees, ObstacleCheckRadiusMetres, ground + (seat.Transform.Up * Vector3.Dot(knees - ground, seat.Transform.Up)) - knees, out _, SideStepMetres))
            {
                return ground;
            }
        }

        return null;
    }

    private IEnumerable<Wait> Glide(Func<(Vector3 At, Quaternion Turn)> goal, float after, float seconds)
    {
        yield return Wait.Seconds(after);
        // Read after the wait, so that the slide starts from where the person is by then.
        var (from, turned) = (Transform.Position, Transform.Rotation);
        for (float t = 0f; t < seconds; t += World.Time.Delta)
        {
            float part = t / seconds;
            // Slow at both ends: a quarter of the time gives about 0.16 of the way, half gives
            // 0.5.
            part *= part * (3f - (2f * part));
            Transform.SetPositionAndRotation(Vector3.Lerp(from, goal().At, part), Quaternion.Slerp(turned, goal().Turn, part));
            yield return Wait.Frame;
        }

        // The loop stops short of the end, so this sets the exact goal.
        Transform.SetPositionAndRotation(goal().At, goal().Turn);
    }

    private void SetResting(bool rests)
    {
        if (Object.Get<CharacterBody>() is { } body)
        {
            // Cleared in both directions, so that no old speed carries on after getting up.
            body.WalkVelocity = body.ExtraVelocity = Vector3.Zero;
            body.Enabled = !rests;
        }

        if (Object.Get<NavAgent>() is { } agent)
        {
            agent.Enabled = !rests;
            // Only people with a path finder get the leg collider. It is made once and then
            // switched on and off.
            _legs ??= MakeLegs();
            _legs.ActiveSelf = rests;
        }
    }

    /// <summary>Keeps players from standing in a sitter's legs.</summary>
    private SceneObject MakeLegs()
    {
        var legs = Object.AddChild("Legs", LegsMiddle);
        legs.Layer = Object.Layer;
        legs.Add<CapsuleCollider>(static c => (c.Radius, c.Height, c.BlocksPaths) = (LegsRadiusMetres, LegsMiddle.Y * 2f, false));
        return legs;
    }

    private Vector3 StandingPlaceAt(Seat seat)
    {
        var at = seat.Transform.Position + (seat.Transform.Forward * StandingDistanceMetres);
        // Looks for walkable ground within 1 m. The fallback means that a taken seat always has a
        // standing place.
        return World.Get<Navigation>().NearestPoint(at, out var ground, 1f) ? ground : Transform.Position;
    }
}
