using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Places;

/// <summary>A spot of the map that has a meaning. It lies on the floor, where somebody can stand.</summary>
public sealed class Place : Component
{
    /// <summary>What it is good for, in the words of the girls' needs, such as "CLASS_ROOM" or "GYM"; may be empty.</summary>
    public string Kind { get; set; } = "";

    /// <summary>What it is named for, if that isn't the spot itself: visitors look at it.</summary>
    public Vector3? Sight { get; set; }

    // Above furniture and windows: there only walls stand in the way, and none over doors.
    private static readonly Vector3 Up = new(0f, 2.4f, 0f);

    /// <summary>Whether neither a wall nor a door stands between two spots on one floor.</summary>
    public static bool AreInOneRoom(World world, Vector3 a, Vector3 b) =>
        world.Get<PhysicsWorld>().CanSee(a + Up, b + Up) && !world.All<Door>().Any(d => d.IsBetween(a, b));
}
