using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Npc;

/// <summary>A door behind which a person takes a short break. The cameras that follow people stay outside.</summary>
public sealed class Washroom : Component
{
    // Metres around the door within which a break is spent.
    private const float Reach = 3.6f;

    /// <summary>Metres up or down within which a place is on the same floor.</summary>
    private const float Height = 2.4f;

    public static bool IsAt(World world, Vector3 place) =>
        world.All<Washroom>().Any(w => MathF.Abs(place.Y - w.Transform.Position.Y) < Height
            && Vector3.DistanceSquared(place with { Y = 0f }, w.Transform.Position with { Y = 0f }) < Reach * Reach);
}
