using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Story.Photos;

/// <summary>What keeps eyes from something to photograph. A point stands for it, which may lie within it.</summary>
public static class SightLine
{
    // What is that near before the point belongs to the thing, such as the rim of a fountain; a wall or a shut door never does.
    private const float Part = 2.5f;

    // Metres from which on something hides a whole thing.
    private const float WallWidth = 1.25f, WallHeight = 2.2f;

    // Some things are doors themselves.
    private const float AtDoor = 0.6f;

    // Past what a ray has met.
    private const float Past = 0.01f;

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    /// <summary>Whether nothing stands before it.</summary>
    public static bool IsFree(World world, Vector3 eye, Vector3 sight)
    {
        float far = Vector3.Distance(eye, sight);
        return !IsHidden(world.Get<PhysicsWorld>(), eye, sight) && !world.Live<Canopy>().Any(c => ((Canopy)c).Hides(eye, sight))
            && !world.All<Door>().Any(d => d.Closes(eye, sight, out float at) && at < far - AtDoor);
    }

    private static bool IsHidden(PhysicsWorld physics, Vector3 from, Vector3 sight)
    {
        var way = Vector3.Normalize(sight - from);
        for (float left = Vector3.Distance(from, sight); left > 0f && physics.Raycast(from, way, out var hit, left, Solid, open: false);)
        {
            var thing = hit.Collider.Bounds;
            bool isWall = thing.Size.Y > WallHeight && MathF.Max(thing.Size.X, thing.Size.Z) > WallWidth;
            if (!thing.Contains(sight) && (isWall || Vector3.Distance(hit.Point, sight) > Part))
            {
                return true;
            }

            // A ray doesn't see what it begins in.
            left -= hit.Distance + Past;
            from = hit.Point + (way * Past);
        }

        return false;
    }
}
