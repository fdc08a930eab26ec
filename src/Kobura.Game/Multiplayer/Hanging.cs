using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// What another game tells to be in the air. One could write there with all balls and students of the school, and nobody knew who does: it takes a player whom
/// one sees to hold something up.
/// </summary>
internal static class Hanging
{
    // Metres of free air below what hangs.
    private const float Air = 0.8f;

    /// <summary>Whether that place is in the air, and whoever moves it there isn't to be seen. Who rules in the room is known.</summary>
    public static bool IsAt(Vector3 place, NetView moved) => moved.Owner is { } by && !HasGround(moved.World, place)
        && !(Avatar.Of(moved.World, by.Number) is { Object: var who } && PlayerNames.IsKnown(who) && moved.World.IsInSight(place, Person.HeadOf(who)));

    /// <summary>One ball doesn't hold up the next.</summary>
    private static bool HasGround(World world, Vector3 place) =>
        world.Get<PhysicsWorld>().Raycast(place + (Vector3.UnitY * 0.1f), -Vector3.UnitY, out var below, Air, Surroundings.Solid)
        && below.Object.GetAbove<RigidBody>() is not { IsKinematic: false };
}
