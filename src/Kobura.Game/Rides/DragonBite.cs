/*
 * Lets the dragon that a player steers bite another player in the room. Choose picks the victim by
 * distance, and Happen checks rider and victim once more before DragonBreath.Nibble does the rest.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;

namespace Kobura.Game.Rides;

/// <param name="Ride">The dragon's number in the room.</param>
/// <param name="Victim">The player's number in the room.</param>
[Deed("dragon bites", PauseSeconds = 1.5f, ReachMetres = 8f, OwnThing = true, Custom = Customs.Rides)]
public sealed record DragonBite(int Ride, int Victim) : RoomDeed
{
    private const float BiteMetres = 5.48f;

    public override int Thing => Ride;

    /// <summary>
    /// Nearest other avatar under 5.48 m from the rider, not from the dragon's mouth. Passengers of
    /// the same dragon are left out; null if nobody is near enough.
    /// </summary>
    internal static Avatar? Choose(Dragon dragon, Avatar by) =>
        dragon.World.Live<Avatar>().Cast<Avatar>()
            .Where(other => other != by && other.Object.Get<Rider>()?.Carrier != dragon && FarFrom(by, other) < BiteMetres)
            .MinBy(other => FarFrom(by, other));

    public override Vector3? Where(World world) => Avatar.Of(world, Victim)?.Transform.Position;

    /// <summary>
    /// Does nothing if the doer no longer steers a dragon or the victim is not found.
    /// </summary>
    public override void Happen(Doer by)
    {
        if (by.Avatar is { } rider && rider.Object.Get<Rider>()?.SteeredRide is Dragon && Avatar.Of(by.World, Victim) is { } victim && victim != rider
            && !Prank.IsForbidden(rider.Object))
        {
            DragonBreath.Nibble(victim, rider);
        }
    }

    private static float FarFrom(Avatar by, Avatar other) => Vector3.Distance(other.Transform.Position, by.Transform.Position);
}
