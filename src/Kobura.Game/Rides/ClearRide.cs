/*
 * Decides in each late frame what must fade so that the camera sees the player or, during a talk,
 * the speaker. It first finds the line from the eye to the point to be seen, then marks the rides
 * in its way, fades riders along with their rides and finally treats the treetops.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Rides;

/// <summary>Hides what is in the way of the camera: trees, during a talk also rides, and in the phone's view the player's own ride.</summary>
[PartOf(Home.View)]
public sealed class ClearRide : Component
{
    private const float ChestHeightMetres = 0.7f, NearTreeMetres = 14f;

    // A hidden thing counts as larger than a visible one. Otherwise it could flicker.
    private const float VisibleSizeFactor = 0.9f, HiddenSizeFactor = 1.05f;

    private const float TreetopSizeFactor = 1.2f;

    private const float RideSizeFactor = 1.5f;

    private readonly HashSet<Canopy> _inTheWay = [];

    protected override void OnLateFrame(float seconds)
    {
        var player = Avatar.Own(World)?.Object.Transform;
        var talk = World.First<ConversationCamera>();
        var (eye, seen) = talk is null
            ? (Object.Get<Camera>()!.Eye, player is null ? default : player.Position + (Vector3.UnitY * ChestHeightMetres))
            : (talk.Transform.Position, talk.SpeakersHead);

        var ridden = World.First<FollowCamera>() is { View: CameraView.Phone } ? player?.Object.Get<Rider>()?.Carrier : null;
        foreach (Ride ride in World.Live<Ride>())
        {
            bool carriesSpeaker = talk?.Speaker.Get<Rider>()?.Carrier == ride;
            // Hidden rides are tested at 1.5 * 1.05 = 1.575 times their size and visible ones at
            // 1.35. One in between keeps its state.
            ride.IsHidden = ride == ridden
                || (talk is not null && !carriesSpeaker && ride.BlocksView(eye, seen, RideSizeFactor * (ride.IsHidden ? HiddenSizeFactor : VisibleSizeFactor)));
        }

        // Must follow the loop above, which sets IsHidden. Everybody else is asked to be visible,
        // so a rider who gets off reappears.
        foreach (Rider rider in World.Live<Rider>())
        {
            Fading.Ask(rider.Object, this, rider.Carrier is Ride { IsHidden: true } ? 0f : 1f);
        }

        foreach (Canopy canopy in World.Live<Canopy>())
        {
            bool isNear = Vector3.DistanceSquared(canopy.Transform.Position, eye) < NearTreeMetres * NearTreeMetres;
            bool isInTheWay = isNear && canopy.IsBetween(eye, seen, TreetopSizeFactor * (_inTheWay.Contains(canopy) ? HiddenSizeFactor : VisibleSizeFactor));
            // Add and Remove return true only if the set changes, so a tree is asked to fade once
            // and not in every frame.
            if (isInTheWay ? _inTheWay.Add(canopy) : _inTheWay.Remove(canopy))
            {
                Fading.Ask(canopy.Object, this, isInTheWay ? 0f : 1f);
            }
        }
    }
}
