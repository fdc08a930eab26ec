using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Whose game moves a student or a ball. With all of them one could write in the air or on the ground, and nobody knew who does: for that it takes a player
/// whom one sees.
/// </summary>
internal static class Movers
{
    // Metres of free air below what hangs.
    private const float Air = 0.8f;

    /// <summary>The player who moves it, if one can tell who that is and sees them from a place.</summary>
    public static SceneObject? Seen(Vector3 place, NetView moved) =>
        (moved.Owner ?? moved.World.Room?.Master) is { } by && Avatar.Of(moved.World, by.Number) is { Object: var who }
            && PlayerNames.IsKnown(who) && moved.World.IsInSight(place, Person.HeadOf(who)) ? who : null;

    /// <summary>Whether that place is in the air, and whoever has it there isn't to be seen. Who rules in the room is known.</summary>
    public static bool LetHang(Vector3 place, NetView moved) => moved.Owner is not null && !HasGround(moved.World, place) && Seen(place, moved) is null;

    /// <summary>One ball doesn't hold up the next.</summary>
    private static bool HasGround(World world, Vector3 place) =>
        world.Get<PhysicsWorld>().Raycast(place + (Vector3.UnitY * 0.1f), -Vector3.UnitY, out var below, Air, Surroundings.Solid)
        && below.Object.GetAbove<RigidBody>() is not { IsKinematic: false };
}
