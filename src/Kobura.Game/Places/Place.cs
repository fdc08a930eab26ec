using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Places;

/// <summary>A named spot of the map, on the floor where people can stand.</summary>
public sealed class Place : Component
{
    /// <summary>The purpose of the place, such as "SOCIAL" or "GYM"; empty for none.</summary>
    public string Kind { get; set; } = "";

    /// <summary>The point that players face after they teleport to this place; null for none.</summary>
    public Vector3? Landmark { get; set; }

    // Only walls block the view at this height. Doors are lower, and checked separately.
    private static readonly Vector3 AboveFurniture = new(0f, 2.4f, 0f);

    public static bool AreInOneRoom(World world, Vector3 a, Vector3 b) =>
        world.Get<PhysicsWorld>().CanSee(a + AboveFurniture, b + AboveFurniture) && !world.All<Door>().Any(d => d.IsBetween(a, b));
}
