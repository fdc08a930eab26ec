/*
 * Decides what using a ride does and runs the invitation to ride together. The prompt takes its
 * text from Label and calls Use, which goes to Stable or to Board. Board seats a carried student,
 * mounts the player on a free ride, or asks the host of another player's ride. When an invitation
 * begins, the host picks a seat through SeatChoice while the guest waits there for the offer.
 * CarrierOf answers for all of them which carrier an avatar can provide.
 */
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Rides;

/// <summary>Lets players get on free rides at once, and on another player's ride after both have agreed.</summary>
internal static class RidingAlong
{
    internal const string RideLabel = "Ride";

    /// <summary>
    /// Stable uses this reach too when it looks for a free ride near the player, so a change
    /// affects both.
    /// </summary>
    internal const float ReachMetres = 3.4f;

    /// <summary>
    /// Both are meant from the asking player's side: Mine is the asker's ride, Yours that of the
    /// player asked.
    /// </summary>
    private const string Mine = "MINE", Yours = "YOURS";

    [Listed]
    private static readonly Prompt GetOn = new(Ride.Tag, static (_, it) => Label(it), static (_, it) => Use(it))
    {
        RangeMetres = ReachMetres,
        MiddleHeightMetres = 1.1f,
        HalfWidthMetres = 1f,
        CostBonus = 0.35f,
        SecondLine = static it => it.Get<Ride>()?.Host is { IsOwn: false } host ? host.Name : "",
    };

    [Listed]
    private static readonly Invitation Along = new("RIDE", "Ride together", "horse")
    {
        Question = static (name, way) => way == Mine ? $"{name} would like to take you along" : $"{name} would like to ride along with you",
        Options = static () => [new(Mine, "On yours", "horse", []), new(Yours, "On theirs", "friend", [])],
        WhyNot = static (me, other, way) => CarrierOf(way == Mine ? me : other) is not null ? null
            : way == Mine ? NoRide(me.World) : $"\"{other.Name}\" has nothing to ride here",
        Begins = static it =>
        {
            // Both players must come to opposite answers. With Mine the asker gets true == true
            // and hosts, while the other gets false == true and is the guest; with Yours it is the
            // other way round.
            bool isHost = it.IsMine == (it.Option == Mine);
            if (!isHost)
            {
                it.Me.Object.Get<SeatChoice>()!.AwaitSeat(it.Other);
            }
            else if (CarrierOf(it.Me) is { } ride)
            {
                // The callback may run seconds later, once the host has chosen; only then is the
                // seat number sent to the guest.
                it.Me.Object.Get<SeatChoice>()!.AskForSeat(ride, it.Other.Object, seat => ride.World.Do(new OfferSeat(it.Other.Object.Get<NetView>()!.Id, seat.Number)));
            }
        },
    };

    internal static string NoRide(World world) =>
        world.All<Stable>().Any() ? "Call a ride at a stable first (Pause, Go to), or push a cart" : "This place has no stable. Other places have one";

    /// <summary>
    /// A steered ride comes first, then a pushed cart, then a called ride. Null means that the
    /// avatar has nothing to offer.
    /// </summary>
    internal static Carrier? CarrierOf(Avatar who)
    {
        if (who.Object.Get<Rider>()?.SteeredRide is { } ridden)
        {
            return ridden;
        }

        Carrier? called = null;
        foreach (Carrier it in who.World.Live<Carrier>())
        {
            if (it.Object.Get<ShoppingCartItself>()?.Pusher == who.Object)
            {
                return it;
            }

            // Doesn't return at once, because a cart pushed by the avatar may still follow in the
            // loop and takes precedence. The own avatar's ride is known from RideCaller, another
            // player's from the caller's number.
            called = it is Ride && (who.IsOwn ? who.Object.Get<RideCaller>()?.Called(isPushed: false) == it.Object : it.Caller is { } caller && caller.Number == who.PlayerNumber) ? it : called;
        }

        return called;
    }

    internal static bool IsSteeringOrPushing(Avatar who, Carrier it) => who.Object.Get<Rider>()?.SteeredRide == it || it.Object.Get<ShoppingCartItself>()?.Pusher == who.Object;

    /// <summary>
    /// True for two riders on one carrier, or when one rides what the other steers or pushes. The
    /// null checks keep two avatars without a carrier from counting as together.
    /// </summary>
    internal static bool AreRidingTogether(Avatar one, Avatar other)
    {
        var (ride, others) = (one.Object.Get<Rider>()?.Carrier, other.Object.Get<Rider>()?.Carrier);
        return (ride is not null && (ride == others || IsSteeringOrPushing(other, ride))) || (others is not null && IsSteeringOrPushing(one, others));
    }

    private static string Label(SceneObject it)
    {
        var ride = it.Get<Ride>();
        var own = ride is null ? null : Avatar.Own(it.World)?.Object;
        // An empty text means there is nothing to offer, for instance because the player already
        // sits. The variable own stays null without a ride, so ride can be used freely in the
        // later cases.
        return own is null || own.Get<Rider>() is not { Saddle: null } ? ""
            : own.Get<CarryingFallen>()?.Student is not null ? (ride!.IsOwn && ride.NearestFreeSeat(own) is not null ? "Take along" : "")
            : IsFree(ride!) ? Stable.StableAtPlayer(ride!) is null ? RideLabel : Stable.RideOrCallLabel
            : ride!.Saddles.Any(static s => s.Seat.IsFree) && ride.Host is { IsOwn: false } ? "Ask to ride along"
            : "";
    }

    internal static bool IsFree(Ride ride) => ride.IsOwn && ride.Driver is null;

    private static void Use(SceneObject it)
    {
        // Comparing with the label makes the action match the text. Label gives this text only
        // when StableAtPlayer finds a stable, so the result is not null here.
        if (Label(it) == Stable.RideOrCallLabel)
        {
            Stable.Use(Stable.StableAtPlayer(it.Get<Ride>()!)!);
        }
        else
        {
            Board(it);
        }
    }

    internal static void Board(SceneObject it)
    {
        if (it.Get<Ride>() is not { } ride || Avatar.Own(it.World) is not { } own)
        {
            return;
        }

        // Comes before the other cases, so that a player with a student in their arms seats the
        // student instead of mounting.
        if (own.Object.Get<CarryingFallen>()?.Student is { } student)
        {
            // A ride wakes a fainted student.
            Npc.FallingOver.Lift(student);
            RidingStudents.Invite(student, ride);
        }
        else if (IsFree(ride))
        {
            own.Object.Get<Rider>()!.GetOn(ride.Saddles[0]);
        }
        else if (ride.Host is { IsOwn: false } host)
        {
            own.Object.Get<Invitations>()!.Ask(Along, host, Yours);
        }
    }
}
