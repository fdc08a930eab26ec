using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interactions;
using Kobura.Game.Player;

namespace Kobura.Game.Rides;

/// <summary>How people get onto rides: their own at once, that of somebody else as soon as both agree.</summary>
internal static class RidingAlong
{
    private const string Mine = "MINE", Yours = "YOURS";

    [Listed]
    private static readonly Prompt GetOn = new(Ride.Tag, static (_, it) => Label(it), static (_, it) => Board(it)) { Range = 3.4f, Height = 1.1f, Weight = 0.25f };

    [Listed]
    private static readonly Invitation Along = new("RIDE", "Ride together", "horse")
    {
        Question = static (name, way) => way == Mine ? $"{name} would like to take you along" : $"{name} would like to ride along with you",
        Options = static () => [new(Mine, "On yours", "horse", []), new(Yours, "On theirs", "friend", [])],
        Begins = static it =>
        {
            // One of the two has the ride, the other one takes a seat behind.
            bool isHost = it.IsMine == (it.Option == Mine);
            if (!isHost)
            {
                Follow(it.Me, it.Other);
            }
        },
    };

    /// <summary>What somebody has called, or sits on in front.</summary>
    private static Ride? Of(Avatar who) =>
        who.Object.Get<Rider>()?.Steers
        ?? who.World.Live<Ride>().Cast<Ride>().FirstOrDefault(r => who.IsOwn ? r.IsOwn && r.Caller is not null : r.Caller?.Number == who.Player && who.Player > 0);

    private static void Follow(Avatar me, Avatar host)
    {
        if (Of(host)?.Saddles.Skip(1).FirstOrDefault(static s => s.Seat.IsFree) is not { } saddle || me.Object.Get<Rider>()?.GetOn(saddle) != true)
        {
            Interface.MotionTextManager.Instance.instentiateTextWithMotion2D("There is no free seat");
        }
    }

    private static string Label(SceneObject it)
    {
        var ride = it.Get<Ride>();
        var own = ride is null ? null : Avatar.Own(it.World)?.Object.Get<Rider>();
        return own is null or { Saddle: not null } ? ""
            : ride!.IsOwn && ride.Driver is null ? "Ride"
            : ride.Saddles.Any(static s => s.Seat.IsFree) && Host(ride) is not null ? "Ask to ride along"
            : "";
    }

    private static Avatar? Host(Ride ride) =>
        ride.Driver?.Get<Avatar>() ?? (ride.Caller is { } caller ? Avatar.Of(ride.World, caller.Number) : null);

    private static void Board(SceneObject it)
    {
        if (it.Get<Ride>() is not { } ride || Avatar.Own(it.World) is not { } own)
        {
            return;
        }

        if (ride.IsOwn && ride.Driver is null)
        {
            own.Object.Get<Rider>()!.GetOn(ride.Saddles[0]);
        }
        else if (Host(ride) is { IsOwn: false } host)
        {
            own.Object.Get<Invitations>()!.Ask(Along, host, Yours);
        }
    }
}
