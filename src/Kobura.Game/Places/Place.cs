using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Places;

/// <summary>A named spot of the map, on the floor where people can stand.</summary>
public sealed class Place : Component
{
    /// <summary>The purpose of the place, such as "SOCIAL" or "GYM"; empty for none.</summary>
    public string Kind { get; set; } = "";

    /// <summary>The thing after which the place is named, if it stands elsewhere. Visitors look at it.</summary>
    public Vector3? Sight { get; set; }

    // From the floor to a point above furniture and windows, where only walls block the view. Nothing blocks it above doors, so these are checked separately.
    private static readonly Vector3 Up = new(0f, 2.4f, 0f);

    /// <summary>Whether two spots on one floor are in one room, without a wall or a door between them.</summary>
    public static bool AreInOneRoom(World world, Vector3 a, Vector3 b) =>
        world.Get<PhysicsWorld>().CanSee(a + Up, b + Up) && !world.All<Door>().Any(d => d.IsBetween(a, b));
}
