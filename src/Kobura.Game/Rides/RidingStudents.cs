/*
 * Lets a student ride along with the player. Invite checks carrier, distance and free seat, then
 * has SeatChoice pick a saddle and gives the student's Mind the routine Along. That routine walks
 * the student to the saddle, mounts through Rider and stays until the ride has gone without its
 * host for a while.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Rides;

internal static class RidingStudents
{
    private const float InviteMetres = 12f, BoardingMetres = 2.6f;

    private const float ApproachSeconds = 12f;

    private const float DriverlessSeconds = 6f;

    private static readonly Engagement Favour = new("rides along", Bars.Posture, Bars.Talking);

    [Listed]
    private static readonly StudentCommand Come = new("Ride along", "horse", static who => Invite(who));

    /// <param name="on">The ride to sit on; null for the one that the player steers, pushes or has called.</param>
    public static void Invite(SceneObject student, Carrier? on = null)
    {
        if (Avatar.Own(student.World) is not { } own || (on ?? RidingAlong.CarrierOf(own)) is not { } ride)
        {
            Tell(RidingAlong.NoRide(student.World));
        }
        else if (Vector3.Distance(ride.Transform.Position, student.Transform.Position) > InviteMetres)
        {
            Tell("Your ride is too far away: bring it here first");
        }
        else if (ride.NearestFreeSeat(student) is null)
        {
            Tell("There is no free seat");
        }
        else if (student.Get<Mind>() is { } mind)
        {
            // The choice can take some seconds, so the routine starts only from the callback and
            // has to check the saddle again.
            own.Object.Get<SeatChoice>()!.AskForSeat(ride, student, saddle => mind.Ask(Favour, Along(mind, own, saddle)));
        }
    }

    private static IEnumerable<Wait> Along(Mind mind, Avatar host, Saddle saddle)
    {
        var (who, world) = (mind.Object, mind.World);
        double latest = world.Time.Now + ApproachSeconds;
        // Measured at the student's own height, so that a high saddle doesn't count as distance.
        // After twelve seconds the walk ends and boarding is tried from wherever the student
        // stands.
        while (!saddle.IsDestroyed && Vector3.Distance(saddle.Transform.Position with { Y = who.Transform.Position.Y }, who.Transform.Position) > BoardingMetres && world.Time.Now < latest)
        {
            // The target lies to the right of the saddle and is worked out anew on each pass,
            // which follows a moving ride.
            yield return Wait.Run(mind.WalkTo(saddle.Transform.Position + (saddle.Transform.Right * 1.2f), 1.5f));
        }

        var rider = who.GetOrAdd<Rider>();
        if (saddle.IsDestroyed || !rider.GetOn(saddle))
        {
            yield break;
        }

        try
        {
            double left = world.Time.Now + DriverlessSeconds;
            while (rider.Saddle is not null && world.Time.Now < left)
            {
                // Each check with the host steering or pushing moves the deadline on. If the host
                // was last seen doing so at second 20, the student gets off at about second 26.
                left = !host.IsDestroyed && RidingAlong.IsSteeringOrPushing(host, saddle.Carrier) ? world.Time.Now + DriverlessSeconds : left;
                yield return Wait.Seconds(0.5f);
            }
        }
        finally
        {
            // In a finally block so that the student also gets off when the routine is disposed
            // halfway.
            rider.GetOff();
        }
    }

    private static void Tell(string text) => MotionTextManager.Instance.instentiateTextWithMotion2D(text);
}
