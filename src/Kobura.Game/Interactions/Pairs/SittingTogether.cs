/*
 * Seats two players next to each other after one has accepted the other's invitation. The inviting
 * player sits first, on a free seat with a free neighbour or else on the ground, and the other one
 * waits for that and takes the place beside. Both routines finish in UntilUp, which stops the
 * invitation once the own player is up. End undoes the rest: it leaves the companion, stands up
 * and removes the ground seat.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Interactions;

[PartOf(Home.OwnAvatar)]
public sealed class SittingTogether : AvatarPart
{
    private const float MostSeatGapMetres = 1.1f, GroundGapMetres = 0.6f, SeatReachMetres = 2.8f;

    private const float MostSecondsToSit = 5f;

    private const float SettleSeconds = 0.7f;

    private Routine? _sits;
    private SceneObject? _groundSeat;

    internal void Begin(Accord it) => _sits = StartRoutine(it.IsMine ? SitFirst(it) : SitBeside(it));

    internal void End()
    {
        // Comes before standing up, as UntilUp would otherwise notice that and stop the invitation
        // again.
        _sits?.Stop();
        Object.Get<Companion>()!.Leave();
        Object.Get<Sitter>()?.StandUp();
        // The seat is passed along because the field is cleared at once. It is destroyed only when
        // nobody of this avatar sits on it any more.
        StartRoutine(RemoveGroundSeat(_groundSeat));
        _groundSeat = null;
    }

    private IEnumerable<Wait> RemoveGroundSeat(SceneObject? ground)
    {
        yield return Wait.Until(() => !IsSeated);
        ground?.Destroy();
    }

    /// <summary>
    /// Has no yield, so leading and sitting down happen right within Begin, and only the returned
    /// UntilUp is spread over frames.
    /// </summary>
    private IEnumerable<Wait> SitFirst(Accord it)
    {
        Object.Get<Companion>()!.Lead(it.Other, PairGames.ComingNear);
        Sit(PairNear(Transform.Position) ?? MakeGroundSeat(Transform.Position, Transform.Rotation));
        return UntilUp(it);
    }

    private IEnumerable<Wait> SitBeside(Accord it)
    {
        var (other, body) = (it.Other.Object, it.Other.Object.Get<ThirdPersonCharacter>()!);
        double latest = World.Time.Now + MostSecondsToSit;
        // Waits up to 5 seconds to see the other one sit; without that there is nothing to sit
        // beside, and the invitation stops.
        yield return Wait.Until(() => other.IsDestroyed || body.isSitting() || World.Time.Now > latest);
        if (other.IsDestroyed || !body.isSitting())
        {
            Object.Get<Invitations>()!.Stop(it);
            yield break;
        }

        yield return Wait.Seconds(0.6f);
        // Null if no seat has the other as its sitter or if no suitable one is next to it; a place
        // on the ground is tried then.
        var seat = World.All<Seat>().FirstOrDefault(s => s.Sitter == other) is { } theirs ? Neighbour(theirs) : null;
        if (seat is null && PlaceBeside(other) is { } place)
        {
            seat = MakeGroundSeat(place, other.Transform.Rotation);
        }

        if (seat is null || IsBehindWall(seat))
        {
            Tell("There is no room for that");
            Object.Get<Invitations>()!.Stop(it);
            yield break;
        }

        // A seat beyond 2.8 metres is approached as a companion first. Leaving comes before Sit,
        // so that the two don't overlap.
        if (Vector3.Distance(seat.Transform.Position, Transform.Position) > SeatReachMetres)
        {
            var companion = Object.Get<Companion>()!;
            companion.Join(it.Other, PairGames.ComingNear);
            yield return Wait.Seconds(PairGames.ComingNear.ArrivalSeconds);
            companion.Leave();
        }

        Sit(seat);
        yield return Wait.Run(UntilUp(it));
    }

    private IEnumerable<Wait> UntilUp(Accord it)
    {
        double latest = World.Time.Now + MostSecondsToSit;
        // If sitting down fails, the time limit ends this wait, the later ones find nobody seated,
        // and the invitation stops.
        yield return Wait.Until(() => IsSeated || World.Time.Now > latest);
        yield return Wait.Until(() => !IsSeated || it.Other.IsDestroyed || it.Other.Object.Get<ThirdPersonCharacter>()?.isSitting() == true);
        yield return Wait.Seconds(SettleSeconds);
        if (IsSeated && !it.Other.IsDestroyed)
        {
            World.First<FollowCamera>()?.ShowBoth(it.Other.Transform);
        }

        yield return Wait.Until(() => !IsSeated);
        Object.Get<Invitations>()!.Stop(it);
    }

    private bool IsSeated => Object.Get<Sitter>() is { IsSeated: true };

    private bool IsBehindWall(Seat seat) =>
        !World.Get<PhysicsWorld>().CanSee(Transform.Position + Vector3.UnitY, seat.Transform.Position + Vector3.UnitY, Surroundings.Solid);

    private void Sit(Seat seat) => Object.GetOrAdd<Sitter>().SitDown(seat);

    private Seat? PairNear(Vector3 place) => World.All<Seat>()
        .Where(s => s is { IsFree: true, IsSaddle: false } && Vector3.Distance(s.Transform.Position, place) < SeatReachMetres && Neighbour(s) is not null)
        .MinBy(s => Vector3.Distance(s.Transform.Position, place));

    /// <summary>
    /// The nearest free seat within 1.1 metres that faces nearly the same way: a product above 0.9
    /// allows about 25 degrees between them.
    /// </summary>
    private Seat? Neighbour(Seat seat) => World.All<Seat>()
        .Where(s => s != seat && s is { IsFree: true, IsSaddle: false } && Vector3.Distance(s.Transform.Position, seat.Transform.Position) < MostSeatGapMetres
            && Vector3.Dot(s.Transform.Forward, seat.Transform.Forward) > 0.9f && !Sitter.IsPlaceTaken(s, Object))
        .MinBy(s => Vector3.Distance(s.Transform.Position, seat.Transform.Position));

    /// <summary>
    /// Takes the side with more room, the right one if equal, and gives null if a person doesn't
    /// fit there.
    /// </summary>
    private static Vector3? PlaceBeside(SceneObject other)
    {
        var right = other.Transform.Right;
        var way = Surroundings.FreeMetres(other, right, GroundGapMetres) >= Surroundings.FreeMetres(other, -right, GroundGapMetres) ? right : -right;
        float room = Surroundings.FreeMetres(other, way, GroundGapMetres);
        return room < Sitter.PersonWidthMetres ? null : Surroundings.OnGround(other, other.Transform.Position + (way * room));
    }

    private Seat MakeGroundSeat(Vector3 place, Quaternion turn)
    {
        // Kept in the field so that End can remove it.
        _groundSeat = World.Create("Ground");
        _groundSeat.Transform.SetPositionAndRotation(place, Angles.Upright(turn, Body.m_Capsule?.Up ?? Vector3.UnitY));
        return _groundSeat.Add<Seat>();
    }
}
