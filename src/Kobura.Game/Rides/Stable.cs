/*
 * Offers rides to a player at a stable, by a prompt and by a list that opens on its own. OnWake
 * sets up a trigger zone that starts Offer after entry and closes the list on leaving. Use either
 * boards the ride that was just called or calls Open, which lists a free ride nearby and the rows
 * of RideCaller. RidingAlong shares StableAtPlayer and Use, so that a ride's own prompt can lead
 * here.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Minigames;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Rides;

public sealed class Stable : Component
{
    private const string Tag = "Stable";

    internal const string RideOrCallLabel = "Ride, or call another";

    private const string CallLabel = "Call a ride";

    private const float ReachMetres = 2.6f;

    /// <summary>
    /// The order matters: a newly called ride is boarded directly, so it is checked before other
    /// free rides, which only add a row to the list.
    /// </summary>
    [Listed]
    private static readonly Prompt Call = new(Tag, static (_, it) => Avatar.Own(it.World)?.Object.Get<Rider>() is not { Saddle: null } ? ""
        : CalledRideAt(it) is not null ? RidingAlong.RideLabel
        : NearestFreeRide(it.World) is not null ? RideOrCallLabel
        : CallLabel, static (_, it) => Use(it))
    {
        RangeMetres = ReachMetres, MiddleHeightMetres = 1.2f, CostBonus = 0.2f,
    };

    private const float NearbyRideMetres = 8f;

    private const float OfferDelaySeconds = 1f;

    private Routine? _offer;

    protected override void OnWake()
    {
        Object.Tag = Tag;
        Object.Add<SphereCollider>(static c => (c.Center, c.Radius, c.IsTrigger) = (new Vector3(0f, 0.8f, 0.6f), 1.6f, true));
        Object.Add<TriggerZone>(z =>
        {
            // Kept so that leaving within the first second stops the offer before the list opens.
            z.Entered = _ => _offer = StartRoutine(Offer());
            z.Left = _ =>
            {
                _offer?.Stop();
                ActionMenu.Instance.CloseList(CallLabel);
            };
        });
    }

    private IEnumerable<Wait> Offer()
    {
        yield return Wait.Seconds(OfferDelaySeconds);
        // The list doesn't open by itself during the player's own game round or when a free ride
        // already stands within 8 m of the stable.
        if (World.First<GameField>()?.OwnRound?.Player is null
            && !World.All<Ride>().Any(r => RidingAlong.IsFree(r) && Vector3.Distance(r.Transform.Position, Transform.Position) < NearbyRideMetres))
        {
            Open(World);
        }
    }

    /// <summary>
    /// Finds the player's called ride only while it has no driver, has not been ridden yet and is
    /// near the stable. After its first use the stable offers the list again.
    /// </summary>
    private static Ride? CalledRideAt(SceneObject stable) =>
        Avatar.Own(stable.World)?.Object.Get<RideCaller>()?.Called(isPushed: false)?.Get<Ride>() is { Driver: null, HasBeenRidden: false } ride
        && Vector3.Distance(ride.Transform.Position, stable.Transform.Position) < NearbyRideMetres ? ride : null;

    /// <summary>
    /// Measured from the player, not from the stable, so only a ride within the player's reach
    /// counts.
    /// </summary>
    private static Ride? NearestFreeRide(World world) =>
        Avatar.Own(world)?.Transform.Position is { } player
            ? world.All<Ride>().Where(r => RidingAlong.IsFree(r) && Vector3.Distance(r.Transform.Position, player) < RidingAlong.ReachMetres)
                .MinBy(r => Vector3.Distance(r.Transform.Position, player))
            : null;

    /// <summary>Null if no stable is near the player, or if a newly called ride waits beside it.</summary>
    internal static SceneObject? StableAtPlayer(Ride ride) =>
        Avatar.Own(ride.World)?.Transform.Position is { } player
            ? ride.World.FindAllTagged(Tag).FirstOrDefault(s => Vector3.Distance(s.Transform.Position, player) < ReachMetres && CalledRideAt(s) is null)
            : null;

    internal static void Use(SceneObject stable)
    {
        // The same check as in the prompt, so a text that promises a ride doesn't open the list.
        if (CalledRideAt(stable) is { } ride)
        {
            ActionMenu.Instance.CloseList();
            RidingAlong.Board(ride.Object);
        }
        else
        {
            Open(stable.World);
        }
    }

    private static void Open(World world)
    {
        // Does nothing without an own avatar with a RideCaller, without a menu, or while an
        // engagement bars the view.
        if (Avatar.Own(world)?.Object.Get<RideCaller>() is { } caller && ActionMenu.Exists && Engagements.OwnCan(Bars.View))
        {
            // The rows come from a function, so each evaluation looks again for a free ride, which
            // goes above those of the caller.
            ActionMenu.Instance.ShowList(CallLabel, () => [.. Here(), .. caller.Rows()]);
        }

        IEnumerable<ActionRow> Here() => NearestFreeRide(world) is not { } ride ? [] :
        [
            new("Ride the one that is here", () =>
            {
                ActionMenu.Instance.CloseList();
                RidingAlong.Board(ride.Object);
            }, "horse"),
        ];
    }
}
