using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Story.Photos;

/// <summary>A point stands for the thing to photograph, and may lie inside it.</summary>
public static class SightLine
{
    // An obstacle this close to the point, such as the rim of a fountain, belongs to the thing. This doesn't hold for walls.
    private const float OwnPartMetres = 2.5f;

    private const float LeastWallWidthMetres = 1.25f, LeastWallHeightMetres = 2.2f;

    // A door this close to the point may be the thing itself.
    private const float OwnDoorMetres = 0.6f;

    private const float RayGapMetres = 0.01f;

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    public static bool IsFree(World world, Vector3 eye, Vector3 sight)
    {
        float far = Vector3.Distance(eye, sight);
        return !IsHidden(world.Get<PhysicsWorld>(), eye, sight) && !world.Live<Canopy>().Any(c => ((Canopy)c).Hides(eye, sight))
            && !world.All<Door>().Any(d => d.BlocksView(eye, sight, out float at) && at < far - OwnDoorMetres);
    }

    private static bool IsHidden(PhysicsWorld physics, Vector3 from, Vector3 sight)
    {
        var way = Vector3.Normalize(sight - from);
        for (float left = Vector3.Distance(from, sight); left > 0f && physics.Raycast(from, way, out var hit, left, Solid, open: false);)
        {
            var thing = hit.Collider.Bounds;
            bool isWall = thing.Size.Y > LeastWallHeightMetres && MathF.Max(thing.Size.X, thing.Size.Z) > LeastWallWidthMetres;
            if (!thing.Contains(sight) && (isWall || Vector3.Distance(hit.Point, sight) > OwnPartMetres))
            {
                return true;
            }

            // A ray ignores the obstacle in which it begins.
            left -= hit.Distance + RayGapMetres;
            from = hit.Point + (way * RayGapMetres);
        }

        return false;
    }
}
