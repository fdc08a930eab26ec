/*
 * Seats an avatar on a Saddle, carries it along with the seat and sets it down again. GetOn begins
 * an engagement whose callbacks are Sit and Leave, and GetOff ends it, so Saddle changes only
 * through those two. While Saddle is set, OnFrame advances the mounting time and MoveWithSeat
 * places the body; Riders repeats that placement in the late frame. The start position stored by
 * Sit serves the mounting blend and later, for a passenger, as a possible place to return to.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Rides;

[PartOf(Home.Avatar)]
public sealed class Rider : AvatarPart, IInHands
{
    private const float MountSeconds = 0.45f;

    private const float HopMetres = 0.35f;

    private const float RemountPauseSeconds = 5f;

    private const float MostStepDownMetres = 1.6f;

    private const float TiltLimitCosine = 0.7f;

    internal static readonly Engagement Kind =
        new("rides", Bars.Walking | Bars.Posture | Bars.Hands, Bars.Posture | Bars.Hands | Bars.Travelling | Bars.Dressing) { EndButton = "CANCEL" };

    internal static readonly (string, string)[] PassengerKeys = [("MenuCANCEL", "Get off")];

    private Vector3 _startPosition;
    private Quaternion _startRotation;
    private float _seatedSeconds;
    private float _oldCameraDistance;

    public Saddle? Saddle { get; private set; }

    /// <summary>
    /// Null as soon as the saddle is destroyed, although Saddle itself stays set until Leave runs.
    /// </summary>
    public Carrier? Carrier => Saddle is { IsDestroyed: false } saddle ? saddle.Carrier : null;

    /// <summary>
    /// Null for passengers, and also on seat 0 of a carrier that is not a Ride.
    /// </summary>
    public Ride? SteeredRide => Saddle is { Number: 0 } ? Carrier as Ride : null;

    int IInHands.Rank => Saddle is null ? 0 : 30;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => SteeredRide?.Keys ?? (Carrier as Ride)?.PassengerKeys ?? PassengerKeys;

    private bool IsTakenAlong => IsOwn && Saddle is { Number: not 0 };

    private static FollowCamera? Eye => UIOptions.Instance.mainCamera1?.Object.Get<FollowCamera>();

    public bool GetOn(Saddle saddle)
    {
        // Leave starts this pause under the name of this method, so the own avatar can't mount
        // again for five seconds after getting off.
        if (IsPauseRunning(nameof(GetOn)))
        {
            Tell(Refusal(nameof(GetOn)));
            return false;
        }

        // A seat that this object already holds counts as available too.
        return Saddle is null && (saddle.Seat.IsFree || saddle.Seat.Sitter == Object)
            && Engagements.Begin(Kind with { With = saddle.Object, Begins = () => Sit(saddle), Ends = Leave });
    }

    public void GetOff() => Engagements.End(Kind);

    void IInHands.Use() => SteeredRide?.Act();

    void IInHands.PutDown() => GetOff();

    bool IInHands.Receive(SceneObject thing) => thing.Get<Saddle>() is { } saddle && (saddle == Saddle || GetOn(saddle));

    internal void MoveWithSeat()
    {
        if (Saddle is not { IsDestroyed: false } saddle)
        {
            return;
        }

        var seat = saddle.Transform;
        var ride = saddle.Carrier.Transform;
        // A passenger falls off when the ride leans more than about 45 degrees (Up.Y below 0.7) or
        // when the seat has jumped further away than a leap.
        if (IsTakenAlong && (ride.Up.Y < TiltLimitCosine || Vector3.Distance(Transform.Position, seat.Position) > Surroundings.LeapMetres))
        {
            GetOff();
            return;
        }

        // A seat that points almost straight up or down has no usable level heading, so the rider
        // then keeps the current rotation. Otherwise the rider takes on 60 percent of the seat's
        // tilt.
        var ahead = seat.Forward with { Y = 0f };
        var turn = ahead.LengthSquared() > 0.05f ? Quaternion.Slerp(Angles.Look(ahead), seat.Rotation, 0.6f) : Transform.Rotation;
        float size = Transform.WorldScale.Y;
        var at = saddle.IsChair ? seat.Position - (seat.Up * Movements.SeatHeightMetres * size) : seat.Position - (seat.Forward * 0.08f * size);
        float part = Math.Clamp(_seatedSeconds / MountSeconds, 0f, 1f);
        // Eases the start and end: a quarter of the time gives 0.0625 * 2.5, about 0.16 of the
        // way. The hop is zero at both ends and reaches 0.35 m halfway, so a finished mount sits
        // exactly on the seat.
        part *= part * (3f - (2f * part));
        var hop = Vector3.UnitY * (HopMetres * 4f * part * (1f - part));
        Transform.SetPositionAndRotation(Vector3.Lerp(_startPosition, at, part) + hop, Quaternion.Slerp(_startRotation, turn, part));
    }

    protected override void OnStart() => World.Get<Riders>();

    protected override void OnFrame(float seconds)
    {
        if (Saddle is not null)
        {
            _seatedSeconds += seconds;
            MoveWithSeat();
        }
    }

    private void Sit(Saddle saddle)
    {
        // The seat can be lost between the check in GetOn and this call. Saddle is still null
        // then, so Leave returns at its first check.
        if (!saddle.Seat.Take(Object))
        {
            GetOff();
            return;
        }

        (Saddle, _startPosition, _startRotation, _seatedSeconds) = (saddle, Transform.Position, Transform.Rotation, 0f);
        Object.Get<SoftLanding>()?.Destroy();
        // Body and NavAgent are switched off because MoveWithSeat now writes the position each
        // frame and they would compete with it. Leave switches them on again.
        if (Body.m_Capsule is { } body)
        {
            body.WalkVelocity = body.ExtraVelocity = Vector3.Zero;
            body.Enabled = false;
        }

        Object.Get<NavAgent>()?.Enabled = false;
        Object.Get<PaceMeter>()?.Enabled = false;
        Body.setAnimationBool(saddle.IsChair ? "action/Drive" : "RidingHorseIdle", true);
        saddle.Carrier.Greet(this);
        if (IsOwn)
        {
            if (Eye is { } eye)
            {
                _oldCameraDistance = eye.WantedDistance;
                eye.WantedDistance = saddle.Carrier.CameraToRiderMetres;
                eye.SwingTo(saddle.Carrier.Transform.WorldAngles.Y);
            }

            if (ActionMenu.Exists && SteeredRide?.Page is { Length: > 0 } page)
            {
                ActionMenu.Instance.Enter(page);
            }
        }
    }

    private void Leave()
    {
        if (Saddle is not { } saddle)
        {
            return;
        }

        // Must be read before Saddle is cleared, because IsTakenAlong depends on it.
        bool isTakenAlong = IsTakenAlong;
        Saddle = null;
        if (!saddle.IsDestroyed)
        {
            saddle.Seat.Leave(Object);
            saddle.Carrier.SayGoodbye(this, saddle);
        }

        Body.setAnimationBool("action/Drive", false);
        Body.setAnimationBool("RidingHorseIdle", false);
        Object.Get<PaceMeter>()?.Enabled = true;
        Body.m_Capsule?.Enabled = true;
        // Another player's avatar is not placed from here. The own avatar and riders without an
        // Avatar component go on to be set down.
        if (Object.Get<Avatar>() is { IsOwn: false })
        {
            return;
        }

        if (IsOwn)
        {
            RestoreView();
            if (!saddle.IsDestroyed)
            {
                Eye?.SwingTo(saddle.Carrier.Transform.WorldAngles.Y);
            }

            StartPause(RemountPauseSeconds, what: nameof(GetOn));
        }

        var (place, isGround) = Landing.Beside(Object, saddle.IsDestroyed ? null : saddle, MostStepDownMetres);
        // A passenger goes back to where they got on if FirstFree picks that spot over the one
        // beside the saddle. It counts as ground, so no SoftLanding is added.
        if (isTakenAlong && Surroundings.FirstFree(Object, _startPosition, place) == _startPosition)
        {
            (place, isGround) = (_startPosition, true);
        }

        // Drops the pitch and roll taken over from the seat, so the avatar stands upright.
        Transform.SetPositionAndRotation(place, Angles.Look(Transform.Forward with { Y = 0f }));
        Object.Get<NavAgent>()?.Enabled = true;
        Object.Get<NavAgent>()?.Warp(place);
        if (!isGround)
        {
            Object.Add<SoftLanding>();
        }
    }

    private void RestoreView()
    {
        Eye?.WantedDistance = _oldCameraDistance;
        // Replaces only a riding or driving page; a different page that is open by now stays.
        if (ActionMenu.Exists && ActionMenu.Instance.Page.Key is var page && (page.StartsWith("RIDE_", StringComparison.Ordinal) || page == "DRIVE"))
        {
            ActionMenu.Instance.Enter(ActionMenu.UsualPage);
        }
    }
}
