using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Npc;

/// <summary>A door behind which a person takes a short break. The cameras that follow people stay outside.</summary>
public sealed class Washroom : Component
{
    private const float BreakRadiusMetres = 3.6f;

    private const float SameFloorMetres = 2.4f;

    public static bool IsAt(World world, Vector3 place) =>
        world.All<Washroom>().Any(w => MathF.Abs(place.Y - w.Transform.Position.Y) < SameFloorMetres
            && Vector3.DistanceSquared(place with { Y = 0f }, w.Transform.Position with { Y = 0f }) < BreakRadiusMetres * BreakRadiusMetres);
}
