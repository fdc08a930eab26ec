using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Rides;

/// <summary>
/// Nothing large stands between the player's avatar and the view: no crown of a tree or other canopy under which they are, and in a talk
/// no ride beside which they stand, nor before their phone the head of the one that carries them; otherwise <see cref="ClearView"/> lets rides fade.
/// </summary>
[PartOf(Home.View)]
public sealed class ClearRide : Component
{
    // Metres from the avatar's feet to what shall be seen, and from the camera within which it matters.
    private const float Chest = 0.7f, Near = 14f;

    // Sizes of a thing at which it goes and comes back: it doesn't flicker.
    private const float Goes = 0.9f, Comes = 1.05f;

    // By how much larger a canopy counts, which fills the view also right beside it.
    private const float Wide = 1.2f;

    // By how much larger a ride counts while somebody talks.
    private const float Broad = 1.5f;

    private readonly HashSet<Canopy> _inTheWay = [];

    protected override void OnLateFrame(float seconds)
    {
        var player = Avatar.Own(World)?.Object.Transform;
        var talk = World.First<ConversationCamera>();
        var (eye, seen) = talk is null
            ? (Object.Get<Camera>()!.Eye, player is null ? default : player.Position + (Vector3.UnitY * Chest))
            : (talk.Transform.Position, talk.Seen);

        // Beside the lens even a leg would fill the picture, also one of the ride that the player talks from. Nobody is left sitting in the air.
        var ridden = World.First<FollowCamera>() is { View: CameraView.Phone } ? player?.Object.Get<Rider>()?.Carrier : null;
        foreach (Ride ride in World.Live<Ride>())
        {
            bool carriesSpeaker = talk?.Speaker.Get<Rider>()?.Carrier == ride;
            ride.IsHidden = ride == ridden
                || (talk is not null && !carriesSpeaker && ride.IsBetween(eye, seen, Broad * (ride.IsHidden ? Comes : Goes)));
        }

        foreach (Rider rider in World.Live<Rider>())
        {
            Fading.Ask(rider.Object, this, rider.Carrier is Ride { IsHidden: true } ? 0f : 1f);
        }

        foreach (Canopy canopy in World.Live<Canopy>())
        {
            // A trunk without its crown would look sawn off: a tree goes as a whole.
            bool isNear = Vector3.DistanceSquared(canopy.Transform.Position, eye) < Near * Near;
            bool isInTheWay = isNear && canopy.IsBetween(eye, seen, Wide * (_inTheWay.Contains(canopy) ? Comes : Goes));
            if (isInTheWay ? _inTheWay.Add(canopy) : _inTheWay.Remove(canopy))
            {
                Fading.Ask(canopy.Object, this, isInTheWay ? 0f : 1f);
            }
        }
    }
}
